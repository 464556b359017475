import { ChannelMessageType, LONGEST_MESSAGE_PAGE } from 'contract';
import { computed, observable, reaction, runInAction } from 'mobx';
import { BaseComponentModel } from '~/components/base';
import { ConnectionStatus } from '~/stores/app';
import { type Channel, ChannelModelState, type ChannelMessage } from '~/stores/channels';

const PAGE = 30;
/** How many messages beyond the visible ones are prefetched. */
const AHEAD = 20;
/** How many of the longest pages are loaded to jump to an old message. */
const LONG_PAGES = 3;

/**
 * The state of an open conversation. Cached messages show at once. Pages are then reloaded, from the newest
 * back to wherever the user scrolls, which fills any gaps in the cache.
 */
export class Conversation extends BaseComponentModel {
  readonly channel: Channel;
  /** The view is visible: its tab is active and no page covers it. */
  @observable accessor isShown = false;
  /** The "unread" divider is rendered above this message. */
  @observable accessor firstUnreadId: string | null = null;
  /** The load states of the newest page and of older pages. */
  @observable accessor newest: 'waiting' | 'loaded' | 'failed' = 'waiting';
  @observable accessor older: 'waiting' | 'loading' | 'failed' | 'none' = 'waiting';

  @observable accessor isRefreshing = false;
  /** The creation time back to which the cache has no gaps. */
  private confirmedUntil = Infinity;
  private lastVisible = 0;
  private stops: (() => void)[] = [];
  private stopHearing?: () => void;

  constructor(channel: Channel) {
    super();
    this.channel = channel;
  }

  private get channels() {
    return this.stores.services.channels;
  }

  /** Newest first. */
  get messages(): readonly ChannelMessage[] {
    return this.channel.messages;
  }

  /** Incoming messages count as read only while this is true. */
  @computed get isRead(): boolean {
    return this.isShown && this.stores.states.app.appState === 'active';
  }

  get isNew(): boolean {
    return this.channel.state === ChannelModelState.NEW;
  }

  show(isShown = true): void {
    if (isShown !== this.isShown) this.isShown = isShown;
  }

  start(): void {
    const { app } = this.stores.states;
    this.stops = [
      reaction(
        () => this.isRead,
        (isRead) => void (isRead ? this.open() : this.leave()),
        { fireImmediately: true },
      ),
      reaction(
        () => app.connectionStatus === ConnectionStatus.Connected,
        (isBack) => void (isBack && this.isRead && !this.isNew && this.catchUp()),
      ),
      // After the first message: the server may have returned an existing chat with a history.
      reaction(
        () => this.isNew,
        (isNew) => void (isNew || this.load()),
      ),
    ];
  }

  stop(): void {
    for (const stop of this.stops) stop();
    this.leave();
  }

  private async open(): Promise<void> {
    const { bus } = this.stores.states.app;
    // The live update handler marks a message as read if this event has a listener.
    this.stopHearing = bus.on(`channels.${this.channel.id}.message`, () => {});
    const seenUntil = this.channel.user?.lastSeen ?? 0;
    this.markUnread(seenUntil);
    void this.stores.services.notifications.clearNotifications(`channels.${this.channel.id}`);
    void this.channels.user.updateChannelLastSeen(this.channel.id);
    if (this.isNew) return;
    await Promise.all([this.load(), this.channels.loadChannelById(this.channel.id)]);
    if (!this.isRead) return;
    this.markUnread(seenUntil);
    if (this.channel.hasUnread) void this.channels.user.updateChannelLastSeen(this.channel.id);
  }

  /** After a lost connection. What was read meanwhile may not have been reported either. */
  private async catchUp(): Promise<void> {
    await Promise.all([this.load(), this.channels.loadChannelById(this.channel.id)]);
    if (this.isRead) void this.channels.user.updateChannelLastSeen(this.channel.id);
  }

  private leave(): void {
    if (this.stopHearing) {
      this.stopHearing();
      // The server has counted what came while the chat was open.
      this.stores.services.user.clearBadge();
    }
    this.stopHearing = undefined;
    this.channels.user.flushSeen(this.channel.id);
  }

  private markUnread(seenUntil: number): void {
    const { userId: own } = this.stores.states.user;
    // System and join messages don't count as unread.
    const news = this.messages.filter(
      ({ createdAt, typeId, userId }) =>
        createdAt > seenUntil && typeId === ChannelMessageType.User && userId !== own,
    );
    this.firstUnreadId = (seenUntil && news.at(-1)?.messageId) || null;
  }

  /** Loads the newest page. Older pages are then checked for gaps again. */
  readonly load = async (): Promise<void> => {
    this.newest = this.newest === 'failed' ? 'waiting' : this.newest;
    const page = (await this.channels.messaging.loadChannelMessages(this.channel.id, undefined, PAGE)).models;
    runInAction(() => {
      this.newest = page ? 'loaded' : 'failed';
      if (!page) return;
      this.confirmedUntil = page.at(-1)?.createdAt ?? 0;
      this.older = page.length < PAGE ? 'none' : 'waiting';
    });
    this.look(this.lastVisible);
  };

  /** For pull to refresh. */
  readonly refresh = async (): Promise<void> => {
    this.isRefreshing = true;
    if (!this.isNew) await this.load();
    this.isRefreshing = false;
  };

  readonly loadOlder = async (limit = PAGE): Promise<void> => {
    if (this.older === 'loading' || this.older === 'none' || this.newest !== 'loaded') return;
    this.older = 'loading';
    const from = this.confirmedUntil;
    // Overlaps by a millisecond, since messages with the same time may have missed the last page.
    const before = (from + 1) / 1000;
    const page = (await this.channels.messaging.loadChannelMessages(this.channel.id, before, limit)).models;
    runInAction(() => {
      // The newest page was reloaded meanwhile, and paging restarts from there.
      if (this.confirmedUntil !== from) return;
      if (!page) return void (this.older = 'failed');
      this.confirmedUntil = Math.min(page.at(-1)?.createdAt ?? 0, from - 1);
      this.older = page.length < limit ? 'none' : 'waiting';
    });
    if (page) this.look(this.lastVisible);
  };

  get hasFailed(): boolean {
    return this.newest === 'failed' || this.older === 'failed';
  }

  readonly retry = (): void => {
    if (this.newest === 'failed') return void this.load();
    this.older = 'waiting';
    void this.loadOlder();
  };

  /** Reports the oldest visible index, and prefetches older messages if needed. */
  look(lastVisible: number): void {
    this.lastVisible = lastVisible;
    const ahead = this.messages[lastVisible + AHEAD];
    const isConfirmed = ahead && ahead.createdAt >= this.confirmedUntil;
    if (!isConfirmed && this.older === 'waiting') void this.loadOlder();
  }

  /** The message's index, after loading older pages if needed; -1 when it is too far back. */
  async find(messageId: string): Promise<number> {
    const place = () => this.messages.findIndex((message) => message.messageId === messageId);
    for (let page = 0; page < LONG_PAGES && place() < 0 && this.older === 'waiting'; page += 1)
      await this.loadOlder(LONGEST_MESSAGE_PAGE);
    return place();
  }
}
