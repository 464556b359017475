import type { NotificationRecord } from 'contract';
import { BaseAPI } from '../base';

export class NotificationsAPI extends BaseAPI {
  getNotifications(min_timestamp: number) {
    return this.gateway.sendWithToken<NotificationRecord[]>('GET', '/notifications', { min_timestamp });
  }

  setNotificationsRead(notification_ids: readonly string[]) {
    return this.gateway.sendWithToken('PUT', '/notifications/read', { notification_ids });
  }
}
