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

/** The one bridge to the notices of the phone. What a notice means for the app lies in the hooks. */
export class DeviceNotifications {
  private hooks?: Hooks;
  /** A phone may start the app for a notice. It waits here until the app can tell what to do with it. */
  private readonly early: IncomingNotice[] = [];

  /** A phone without a push service still plays. */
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

  /** Pushes are registered whatever the answer: they also bring data that nobody has to see. */
  async requestPermissions(): Promise<void> {
    await notices.requestPermission().catch((error) => Logger.warn('NOTICES', error));
    void this.register();
  }

  /** Nobody waits for it: an iPhone without a network gives no answer at all. */
  private async register(): Promise<void> {
    try {
      this.hooks?.onRegister({ token: await notices.register() });
    } catch (error) {
      Logger.warn('NOTICES', error);
    }
  }

  getPermission(): Promise<boolean> {
    return notices.isAllowed();
  }

  abandonPermission(): Promise<void> {
    return notices.unregister();
  }

  setBadgeNumber(value: unknown): void {
    notices.setBadge(parseInt(String(value), 10) || 0).catch((error) => Logger.warn('NOTICES', error));
  }

  /** To be called once the first screen is open: before, a tap would lead nowhere. */
  popInitialNotification(): void {
    const data = notices.takeOpening();
    if (data) this.arrive({ data, tapped: true, finish: () => {} });
  }

  async reset(): Promise<void> {
    await notices.removeAll();
  }

  /** Removes the notices of one thing ("meet.57"), or those of no thing in particular. */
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
