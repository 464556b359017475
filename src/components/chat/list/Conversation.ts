import { ChannelMessageType } from 'contract';
import { computed, observable, reaction, runInAction } from 'mobx';
import { BaseComponentModel } from '~/components/base';
import { ConnectionStatus } from '~/stores/app';
import { type Channel, ChannelModelState, type ChannelMessage } from '~/stores/channels';

const PAGE = 30;
/** So many messages beyond the visible ones are asked for in time. */
const AHEAD = 20;
/** For a message that somebody is sent to; three such pages hold six hundred. */
const LONG_PAGE = 200;
const LONG_PAGES = 3;

/**
 * What one open conversation shows. The held messages show at once; the server confirms them page by page, from the
 * newest one up to wherever somebody scrolls, and fills what was missed between them.
 */
export class Conversation extends BaseComponentModel {
  readonly channel: Channel;
  /** The host has it on show: the tab is the active one, nothing covers it. */
  @observable accessor isShown = false;
  /** Above this message stands the line that parts what is new. */
  @observable accessor firstUnreadId: string | null = null;
  /** The newest page, and those above it. */
  @observable accessor newest: 'waiting' | 'loaded' | 'failed' = 'waiting';
  @observable accessor older: 'waiting' | 'loading' | 'failed' | 'none' = 'waiting';

  @observable accessor isRefreshing = false;
  /** The oldest message up to which nothing is missing. */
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

  /** Only then is what comes being read. */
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
        (isBack) => void (isBack && this.isRead && !this.isNew && this.load()),
      ),
      // The first message was sent: the same people may have talked before.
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
    // The live updates look for a listener: with one, a message counts as read when it comes.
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

  private leave(): void {
    this.stopHearing?.();
    this.stopHearing = undefined;
    this.channels.user.flushSeen(this.channel.id);
  }

  private markUnread(seenUntil: number): void {
    const { userId: own } = this.stores.states.user;
    // What nobody has typed makes no chat unread.
    const news = this.messages.filter(
      ({ createdAt, typeId, userId }) =>
        createdAt > seenUntil && typeId === ChannelMessageType.User && userId !== own,
    );
    this.firstUnreadId = (seenUntil && news.at(-1)?.messageId) || null;
  }

  /** The newest page, with whatever was missed. What stands above it is confirmed anew. */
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
    // Others of the same moment may have stayed behind.
    const before = (from + 1) / 1000;
    const page = (await this.channels.messaging.loadChannelMessages(this.channel.id, before, limit)).models;
    runInAction(() => {
      // The newest page has come anew, and counts from there.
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

  /** The list shows messages up to this place. */
  look(lastVisible: number): void {
    this.lastVisible = lastVisible;
    const ahead = this.messages[lastVisible + AHEAD];
    const isConfirmed = ahead && ahead.createdAt >= this.confirmedUntil;
    if (!isConfirmed && this.older === 'waiting') void this.loadOlder();
  }

  /** Its place in the list, for which older pages may have to be loaded; -1 when it lies too far back. */
  async find(messageId: string): Promise<number> {
    const place = () => this.messages.findIndex((message) => message.messageId === messageId);
    for (let page = 0; page < LONG_PAGES && place() < 0 && this.older === 'waiting'; page += 1)
      await this.loadOlder(LONG_PAGE);
    return place();
  }
}
