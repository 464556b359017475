import { appState } from '~/platform/app-state';
import { FetchResult, type IncomingNotice, notices, type NoticeData } from '~/platform/notices';
import { Logger } from '../logging';
import { matchesWholeSegment } from '../utilities';

export { FetchResult, type NoticeData };

interface Hooks {
  onRegister(registration: { token: string }): void;
  onReceived(data: NoticeData, finish: (result: FetchResult) => void): void;
  onTapped(data: NoticeData): void;
  shouldPresent(data: NoticeData): boolean;
}

/** The app's only interface to device notifications. The hooks decide how each one is handled. */
export class DeviceNotifications {
  private hooks?: Hooks;
  /** A notification can launch the app. It is queued here until the hooks are set. */
  private readonly early: IncomingNotice[] = [];

  /** The app must still work on a phone without a push service. */
  async init(): Promise<void> {
    await notices.listen(this.arrive).catch((error) => Logger.error('NOTICES', error));
  }

  setHooks(
    onRegister: Hooks['onRegister'],
    onReceived: Hooks['onReceived'],
    onTapped: Hooks['onTapped'],
    shouldPresent: Hooks['shouldPresent'],
  ): void {
    this.hooks = { onRegister, onReceived, onTapped, shouldPresent };
    for (const notice of this.early.splice(0)) this.arrive(notice);
  }

  /** Registers for pushes even if permission is denied, because silent pushes deliver data too. */
  async requestPermissions(): Promise<void> {
    await notices.requestPermission().catch((error) => Logger.warn('NOTICES', error));
    void this.register();
  }

  /** Do not await this: on an offline iPhone it never settles. */
  private async register(): Promise<void> {
    try {
      this.hooks?.onRegister({ token: await notices.register() });
    } catch (error) {
      Logger.warn('NOTICES', error);
    }
  }

  /** Null in a browser that has no notifications. */
  getPermission(): Promise<boolean | null> {
    return notices.isAllowed();
  }

  /** Whether `requestPermissions` would prompt the user. */
  canRequestPermissions(): Promise<boolean> {
    return notices.canRequestPermission();
  }

  /** Ends the pushes to this device, until `requestPermissions` registers it again. */
  async abandonPermission(): Promise<void> {
    await notices.unregister().catch((error) => Logger.warn('NOTICES', error));
  }

  setBadgeNumber(value: unknown): void {
    notices.setBadge(parseInt(String(value), 10) || 0).catch((error) => Logger.warn('NOTICES', error));
  }

  /** Call once the first screen is open. Before that, a tap cannot navigate. */
  popInitialNotification(): void {
    const data = notices.takeLaunchNotification();
    if (data) this.arrive({ data, tapped: true, finish: () => {} });
  }

  async reset(): Promise<void> {
    await notices.removeAll();
  }

  /** Removes the notifications of one context ("meet.57"), or those without a context. */
  async clearNotifications(context?: string): Promise<void> {
    const delivered = await notices.delivered();
    if (!delivered) return this.reset();
    const ids = delivered
      .filter((notice) =>
        context ? notice.context && matchesWholeSegment(notice.context, context) : !notice.context,
      )
      .map(({ id }) => id);
    if (ids.length) await notices.remove(ids);
  }

  async localNotification(
    title: string,
    body: string,
    context: string | undefined,
    data: NoticeData,
  ): Promise<void> {
    await notices.show({ title, body, context, data });
  }

  private readonly arrive = (notice: IncomingNotice): void => {
    if (!this.hooks) {
      this.early.push(notice);
      return;
    }
    const data = { ...notice.data, is_local: notice.data.is_local ?? false };
    if (notice.tapped) this.hooks.onTapped(data);
    else if (!data.is_local) this.receive(data, notice.finish, this.hooks);
  };

  private receive(data: NoticeData, finish: IncomingNotice['finish'], hooks: Hooks): void {
    hooks.onReceived(data, finish);
    const isOurs = !notices.systemShowsPushes || appState.current() === 'active';
    if (!isOurs || !hooks.shouldPresent(data)) return;
    const { zm_title, zm_body, zm_context, badge } = data as Partial<Record<string, string>>;
    const copy = { ...data, remote: false, is_local: true, should_present: 1 };
    void this.localNotification(zm_title ?? '', zm_body ?? '', zm_context, copy);
    this.setBadgeNumber(badge);
  }
}

export const Notifications = new DeviceNotifications();
