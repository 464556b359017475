import { BaseService } from '../base';

export class NotificationsServices extends BaseService {
  /** Asks for the permission and handles the notice that opened the app. */
  async initial(): Promise<void> {}

  /** Removes the delivered notices. */
  async clearNotifications(): Promise<void> {}

  async reset(): Promise<void> {}
}
