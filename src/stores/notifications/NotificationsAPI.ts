import { BaseAPI } from '../base';

export class NotificationsAPI extends BaseAPI {
  getNotifications(min_timestamp: number) {
    return this.gateway.sendWithToken('GET', '/notifications', { min_timestamp });
  }

  setNotificationsRead(notification_ids: readonly string[]) {
    return this.gateway.sendWithToken('PUT', '/notifications/read', { notification_ids });
  }
}
