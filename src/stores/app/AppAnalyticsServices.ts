/*
 * Passes screen views, events and the user's public id on to the platform's analytics.
 */
import { analytics } from '~/platform/analytics';
import { BaseService } from '../base';

export class AppAnalyticsServices extends BaseService {
  logScreenView(screenClass: string, screenName: string): void {
    analytics.logScreenView(screenClass, screenName);
  }

  logEvent(name: string, parameters: Record<string, unknown>): void {
    analytics.logEvent(name, parameters);
  }

  setUser(): void {
    const { publicId } = this.states.user;
    // Without a public id, no call is made.
    if (publicId) analytics.setUser(publicId);
  }
}
