import type { ChannelType } from 'contract';
import { actionBound, computed, observableRef, runInAction } from 'mobx';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { time } from '~/common/timings';
import { BaseState, type Wire } from '../base';
import { Channel, ChannelModelState } from './channel/Channel';
import { withFittingPhotos } from './fittingPhotos';
import { ChannelMessageStatus } from './messaging/ChannelMessage';

const { DELETED, LOADED, NEW, PENDING, STALE } = ChannelModelState;
const STORED: readonly ChannelModelState[] = [LOADED, PENDING, STALE];

interface Copy {
  channels: Wire[];
  unread?: string[];
}

/** Reads the raw record, unobserved: a chat's reference changes only together with `hold`. */
const referenceOf = (channel: Channel): string =>
  keyOf(
    channel.rawValue('type'),
    channel.rawValue('reference_id'),
    channel.rawValue('reference2_id') ?? null,
  );
const keyOf = (...reference: unknown[]): string => JSON.stringify(reference);

/** The cache of all chats. */
export class ChannelsState extends BaseState {
  /** In insertion order. Replaced when a chat is added, is removed or changes its reference. */
  @observableRef accessor channels: ReadonlyMap<string, Channel> = new Map();
  /** The ids of the chats with unread messages. */
  @observableRef accessor unread: readonly string[] = [];
  /** The chats included in the offline copy, besides the unread ones. */
  persistChannelIds: string[] = [];
  override offlineLoaded = false;
  private readonly lastingIds = new Map<string, string>();

  @computed({ keepAlive: true }) private get byReference(): ReadonlyMap<string, Channel> {
    return new Map(
      [...this.channels.values()].toReversed().map((channel) => [referenceOf(channel), channel]),
    );
  }

  /** Also accepts a chat's temporary id, which a view may still be using. */
  find(id: string): Channel | undefined {
    return this.channels.get(this.lastingIds.get(id) ?? id);
  }

  /** Returns the cached chat. Otherwise creates one from `json` (a placeholder by default) and caches it. */
  @actionBound getChannelById(id: string, json: Wire = { state: PENDING }): Channel {
    const held = this.find(id);
    if (held) return held;
    const channel = new Channel(this.states, { ...json, id });
    this.hold(channel);
    return channel;
  }

  /** The chats with messages that the server has not confirmed. */
  get withUnsent(): Channel[] {
    return [...this.channels.values()].filter(({ state, unsent }) => state !== DELETED && unsent.length > 0);
  }

  /** Sets the unread chats and updates the badge to match. */
  setUnread(ids: readonly string[]): void {
    runInAction(() => {
      this.unread = ids;
      this.states.user.badges.chat = ids.length;
    });
  }

  getChannelByIds(ids: readonly string[]): Channel[] {
    return ids.map((id) => this.getChannelById(id));
  }

  /** The chat of a meet, club, competition or team. The ids are strings and must match exactly. */
  findChannelByReference(
    type: ChannelType,
    referenceId: string,
    reference2Id: string | null = null,
  ): Channel | null {
    return this.byReference.get(keyOf(type, referenceId, reference2Id)) ?? null;
  }

  /** Merges server records. Cached chats keep their identity. */
  @time('STATES: channels.merge')
  merge(records: readonly Wire[]): Channel[] {
    return runInAction(() => {
      const news: Channel[] = [];
      const merged = records.map((record) => {
        const held = this.channels.get(record.id);
        const before = held && referenceOf(held);
        const channel = held?.parseJson(record) ?? new Channel(this.states, record);
        if (before !== referenceOf(channel)) news.push(channel);
        return channel;
      });
      if (news.length) this.hold(...news);
      return merged;
    });
  }

  /** Applies the response to creating a chat. Its id differs if the same users already had a chat. */
  settle(channel: Channel, record: Wire): void {
    runInAction(() => {
      const temporary = channel.id;
      const known = this.channels.get(record.id);
      channel.parseJson(record);
      channel.state = LOADED;
      if (known && known !== channel) known.state = DELETED;
      if (temporary !== record.id) {
        channel.formerId = temporary;
        this.lastingIds.set(temporary, record.id);
        this.channels = new Map([...this.channels].filter(([id]) => id !== temporary));
      }
      this.hold(channel);
    });
  }

  private hold(...channels: readonly Channel[]): void {
    this.channels = new Map([...this.channels, ...channels.map((channel) => [channel.id, channel] as const)]);
  }

  addMany(channels: readonly Channel[]): void {
    runInAction(() => this.hold(...channels));
  }

  deleteMany(ids: readonly string[]): void {
    runInAction(() => {
      const left = new Map(this.channels);
      for (const id of ids) {
        const channel = left.get(id);
        if (channel) channel.state = DELETED;
        left.delete(id);
      }
      this.channels = left;
    });
    const unread = this.unread.filter((id) => !ids.includes(id));
    if (unread.length < this.unread.length) this.setUnread(unread);
    this.persistChannelIds = this.persistChannelIds.filter((id) => !ids.includes(id));
    void this.offlineSave();
  }

  override async reset(): Promise<void> {
    runInAction(() => {
      this.channels = new Map();
      this.unread = [];
    });
    this.persistChannelIds = [];
  }

  /** Includes chats with unsent messages, which would otherwise be lost when the app closes. */
  override async offlineSave(): Promise<void> {
    Storage.locals.saveCopy(LocalsStorageKeys.ChannelsState, (): Copy => {
      const kept = new Set([...this.persistChannelIds, ...this.unread]);
      const listed = [...kept].map((id) => this.channels.get(id)).filter((channel) => channel !== undefined);
      const stored = new Set(listed.filter((channel) => STORED.includes(channel.state)));
      for (const channel of this.withUnsent) stored.add(channel);
      const channels = withFittingPhotos([...stored].map((channel) => channel.toJSON()));
      return { channels, unread: [...this.unread] };
    });
  }

  @time('STATES: channels.offlineLoad')
  override async offlineLoad(): Promise<void> {
    if (this.offlineLoaded) return;
    this.persistChannelIds = [];
    this.restore<Copy>(LocalsStorageKeys.ChannelsState, ({ channels, unread = [] }) => {
      const restored = this.restored(Channel, channels);
      // Closing the app interrupted their sending.
      for (const message of restored.flatMap(({ unsent }) => unsent))
        message.status = ChannelMessageStatus.Failed;
      this.addMany(restored);
      this.persistChannelIds = restored.filter(({ state }) => state !== NEW).map(({ id }) => id);
      runInAction(() => (this.unread = unread));
    });
    this.offlineLoaded = true;
  }
}
