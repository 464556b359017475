import { BaseMQTT } from '../base';

/** The subject of these notifications was deleted. */
export class NotificationsMQTT extends BaseMQTT {
  override async init(): Promise<void> {
    this.gateway.register('delete_notifications', ({ payload }) =>
      this.states.notifications.remove(payload.notification_ids ?? []),
    );
  }
}
