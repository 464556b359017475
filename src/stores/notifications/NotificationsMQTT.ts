import { BaseMQTT } from '../base';

/** What a notice was about is gone, and so is the notice. */
export class NotificationsMQTT extends BaseMQTT {
  override async init(): Promise<void> {
    this.gateway.register('delete_notifications', ({ payload }) =>
      this.states.notifications.remove(payload.notification_ids ?? []),
    );
  }
}
