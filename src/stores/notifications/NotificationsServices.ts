import { runInAction } from 'mobx';
import { FetchResult, type NoticeData, Notifications } from '~/common/device';
import { type APIResponse, nothingToSend } from '~/common/http';
import { getCurrentTimestamp } from '~/common/time';
import { asyncTime } from '~/common/timings';
import { matchesWholeSegment, Throttler } from '~/common/utilities';
import { BaseService } from '../base';
import { NotificationsAPI } from './NotificationsAPI';
import { NotificationTasksServices } from './NotificationTasksServices';

const THIRTY_DAYS = 30 * 86_400;
/** A busy chat sends a push for every message. */
const RELOAD_INTERVAL = 5000;

/** Push notifications, and the notification list in the app. */
export class NotificationsServices extends BaseService {
  readonly api = new NotificationsAPI();
  readonly tasks = new NotificationTasksServices(this.services, this.states);
  /** A phone may deliver the tap that launched the app twice. */
  private opening: string | null = null;
  private readonly reload = new Throttler(
    () => this.states.user.userId !== null && this.getNotifications(),
    RELOAD_INTERVAL,
  );

  override async init(): Promise<void> {
    Notifications.setHooks(
      (registration) => this.onRegisterNotifications(registration),
      (data, finish) => this.onNotificationReceived(data, finish),
      (data) => void this.onNotificationTapped(data),
      // After a sign-out without a connection, pushes for the last user still arrive on Android.
      (data) => this.states.auth.isLoggedIn && this.shouldPresentNotification(data),
    );
  }

  onRegisterNotifications(registration?: { token: string }): void {
    if (!registration) return;
    const { uniqueId, systemName, deviceId, deviceModel } = this.states.app.device;
    const type = `${systemName} - ${deviceId} (${deviceModel})`;
    void this.services.user.updateUserDevice(uniqueId, type, registration.token);
  }

  onNotificationReceived(data: NoticeData, finish: (result: FetchResult) => void): void {
    finish(data.task ? FetchResult.NewData : FetchResult.NoData);
    if (data.task) void this.tasks.handle(data);
    this.reload.call();
    this.log('RECEIVED', data);
    const { app, navigation } = this.states;
    const isOpen = matchesWholeSegment(String(data.uri ?? ''), navigation.activeUri ?? '');
    // It isn't shown while its page is open. Chats have live updates of their own; other pages may not.
    if (isOpen && !data.channel_id && app.appState === 'active') void navigation.top?.onResume();
  }

  /** Opens the notification's routes. If that page is already showing, only selects the tab that the route names. */
  async onNotificationTapped(data: NoticeData): Promise<void> {
    this.log('TAPPED', data);
    const { activeUri } = this.states.navigation;
    const uri = String(data.uri ?? '');
    if (!uri || !activeUri || this.opening === uri) return;
    this.services.app.ui.withdrawQuestion();
    if (matchesWholeSegment(activeUri, uri)) return this.services.navigation.selectTab(uri);
    this.opening = uri;
    try {
      for (const route of uri.split(';').filter(Boolean)) await this.services.navigation.post(route);
    } finally {
      this.opening = null;
    }
    if (data.id) void this.setNotificationsRead([String(data.id)]);
  }

  /** Suppresses a notification about the page or the chat that the user is looking at. */
  shouldPresentNotification({ channel_id, uri, uri_reference }: NoticeData): boolean {
    const { app, navigation } = this.states;
    if (app.appState === 'background') return true;
    // A chat in a tab of a meet, club or competition has no address of its own.
    if (app.bus.handlers.has(`channels.${channel_id}.message`)) return false;
    const { activeUri } = navigation;
    return uri !== activeUri && !matchesWholeSegment(activeUri ?? '', String(uri_reference ?? ''));
  }

  /** Loads the last 30 days. An empty response leaves the list as it is. */
  @asyncTime()
  async getNotifications(): Promise<APIResponse> {
    const response = await this.api.getNotifications(getCurrentTimestamp() - THIRTY_DAYS);
    if (response.isSuccess && response.body?.length) this.states.notifications.replace(response.body);
    return response;
  }

  /** Marks them as read locally, even if the request fails. */
  @asyncTime()
  async setNotificationsRead(ids: readonly string[]): Promise<APIResponse> {
    if (!ids.length) return nothingToSend();
    runInAction(() => {
      for (const notification of this.states.notifications.notifications)
        if (ids.includes(notification.id)) notification.read = true;
    });
    return this.api.setNotificationsRead(ids);
  }

  /** Clears the delivered notifications and the badge, while the app is in the foreground. */
  async reset(): Promise<void> {
    if (this.states.app.appState !== 'active') return;
    void Notifications.reset();
    this.services.user.clearBadge();
    await this.states.notifications.reset();
  }

  /** Removes the delivered notifications of one context ("meet.57"), or those without a context. */
  async clearNotifications(context?: string): Promise<void> {
    void Notifications.clearNotifications(context);
    this.services.user.clearBadge();
  }

  /** Asks for the permission and handles the notification that launched the app. */
  async initial(): Promise<void> {
    await Notifications.requestPermissions();
    Notifications.popInitialNotification();
  }

  getPermissions(): Promise<boolean | null> {
    return Notifications.getPermission();
  }

  private log(what: string, data: NoticeData): void {
    this.services.app.debug.log(`NOTIFICATION ${what}: ${JSON.stringify(data, null, 4)}`);
  }
}
