import { computed, observable, observableRef, runInAction } from 'mobx';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { getCurrentTimestamp } from '~/common/time';
import { time } from '~/common/timings';
import { BaseState, type Wire } from '../base';
import { ContentChannel } from './ContentChannel';

const TWO_DAYS = 2 * 86_400;

/** The cached feeds. Posts are not cached: each view owns its own. */
export class ContentState extends BaseState {
  /** Unique by id. Replaced when a feed is added or removed. */
  @observableRef accessor channels: readonly ContentChannel[] = [];
  /** Posts and comments that the user has deleted since the app started. */
  readonly deletedIds = observable.set<string>();
  /** What is written and not sent yet, by the post or feed that it is for. Only the pages know what is in a draft. */
  readonly drafts = new Map<string, unknown>();
  /** The user's latest new post. Open lists reload when it changes. */
  @observable accessor lastPublishedId: string | null = null;

  @computed({ keepAlive: true }) private get byId(): ReadonlyMap<string, ContentChannel> {
    return new Map(this.channels.map((channel) => [channel.rawValue('channel_id'), channel]));
  }

  get channelIds(): string[] {
    return [...this.byId.keys()];
  }

  /** Not cached: it depends on the clock. */
  get staleChannelIds(): string[] {
    const since = getCurrentTimestamp() - TWO_DAYS;
    return this.channels
      .filter((channel) => channel.lastSynced < since)
      .map((channel) => channel.rawValue('channel_id'));
  }

  getChannelById(id: string): ContentChannel | undefined {
    return this.byId.get(id);
  }

  /** Marks these feeds as synced now, whether or not they changed. */
  confirm(channels: readonly ContentChannel[]): void {
    const now = getCurrentTimestamp();
    runInAction(() => {
      for (const channel of channels) channel.lastSynced = now;
    });
  }

  /** Cached feeds keep their identity. With `replace`, feeds missing from the records are dropped. */
  @time('STATES: content.merge')
  merge(records: readonly Wire[], replace = false): readonly ContentChannel[] {
    runInAction(() => {
      const held = new Map(replace ? [] : this.byId);
      for (const record of records) {
        // The server's response to the hash of a feed that is deleted or no longer accessible.
        if (record.deleted_at) {
          held.delete(record.id);
          continue;
        }
        const id: string = record.channel_id;
        const channel = held.get(id) ?? this.byId.get(id) ?? new ContentChannel(this.states, record);
        if (channel.hash !== record.hash) channel.parseJson(record);
        held.set(id, channel);
      }
      this.channels = [...held.values()];
    });
    return this.channels;
  }

  override async reset(): Promise<void> {
    this.drafts.clear();
    runInAction(() => (this.channels = []));
  }

  override async offlineSave(): Promise<void> {
    Storage.locals.saveCopy(LocalsStorageKeys.ContentChannelsState, () =>
      this.channels.map((channel) => channel.toJSON()),
    );
  }

  override offlineLoad(): Promise<void> {
    this.restore<Wire[]>(LocalsStorageKeys.ContentChannelsState, (copies) => {
      const rebuilt = this.restored(ContentChannel, copies);
      runInAction(() => (this.channels = rebuilt));
    });
    return super.offlineLoad();
  }
}
