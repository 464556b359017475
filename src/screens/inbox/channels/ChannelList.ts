import { UNLISTED_WHEN_EMPTY } from 'contract';
import { computed, observable, observableRef, runInAction } from 'mobx';
import { PagedList } from '~/common/paging';
import { BaseComponentModel } from '~/components/base';
import type { Channel } from '~/stores/channels';
import { FilterOptions, typesOf } from './FilterOptions';

const PAGE = 16;
/** Messages prefetched for each unread chat. */
const READ_AHEAD = 50;
/** Chats saved offline, to show at the next start before the server responds. */
const KEPT = 20;

/** The time of the last activity. */
const activityOf = ({ lastMessage, updatedAt }: Channel) => lastMessage?.createdAt ?? updatedAt;
const latestFirst = (a: Channel, b: Channel) => activityOf(b) - activityOf(a);

/** The server's lists follow the same rule, but live updates also add chats. */
const isListed = ({ type, lastHighlightAt }: Channel) =>
  lastHighlightAt > 0 || !UNLISTED_WHEN_EMPTY.includes(type);

/** The user's chats, most recently active first. */
export class ChannelList extends BaseComponentModel {
  @observable accessor filterActive: FilterOptions = FilterOptions.All;
  /** Chats added by live updates since the list was loaded. */
  @observableRef private accessor arrivals: readonly Channel[] = [];
  /** By chat id: a chat is prefetched again only after a new message. */
  private readonly readAheadUntil = new Map<string, number>();
  readonly list = new PagedList<Channel>({
    pageSize: PAGE,
    keyOf: ({ id }) => id,
    load: ({ offset, limit }) => this.load(offset, limit),
  });

  private get state() {
    return this.stores.states.channels;
  }

  private async load(offset: number, limit: number) {
    const { Archived, Unread } = FilterOptions;
    const filter = this.filterActive;
    const response = await this.stores.services.channels.loadChannels(
      typesOf(filter),
      filter === Unread,
      filter === Archived,
      offset,
      limit,
    );
    if (response.models) void this.readAhead(response.models, filter);
    return response;
  }

  private async readAhead(found: readonly Channel[], filter: FilterOptions): Promise<void> {
    const { messaging } = this.stores.services.channels;
    const unread = found.filter(
      ({ id, hasUnread, lastHighlightAt }) => hasUnread && this.readAheadUntil.get(id) !== lastHighlightAt,
    );
    await Promise.all(
      unread.map(async ({ id, lastHighlightAt }) => {
        const { isSuccess } = await messaging.loadChannelMessages(id, undefined, READ_AHEAD);
        if (isSuccess) this.readAheadUntil.set(id, lastHighlightAt);
      }),
    );
    if (filter !== FilterOptions.All || this.filterActive !== filter) return;
    // The list may not have taken them over yet.
    const latest = [...new Set([...this.channels, ...found])].sort(latestFirst).slice(0, KEPT);
    this.state.persistChannelIds = latest.map(({ id }) => id);
    void this.state.offlineSave();
  }

  /** Cached chats show until the server responds. */
  private get known(): readonly Channel[] {
    const { persistChannelIds, unread } = this.state;
    // A chat that becomes unread appears at once.
    if (this.filterActive === FilterOptions.Unread)
      return [...this.list.items, ...this.held(unread).filter(({ user }) => !user?.isArchived)];
    if (this.list.state === 'ready' || this.filterActive !== FilterOptions.All) return this.list.items;
    return this.held([...unread, ...persistChannelIds]);
  }

  private held(ids: readonly string[]): Channel[] {
    return ids.map((id) => this.state.channels.get(id)).filter((channel) => channel !== undefined);
  }

  /** Chats whose first message could not be sent. The server does not list them, or does not know them yet. */
  private get unsent(): Channel[] {
    if (this.filterActive !== FilterOptions.All) return [];
    return [...this.state.channels.values()].filter(
      (channel) => !isListed(channel) && channel.unsent.length > 0 && channel.user?.isArchived === false,
    );
  }

  @computed get channels(): Channel[] {
    const listed = [...new Set([...this.arrivals, ...this.known])].filter(
      (channel) => channel.user && isListed(channel) && this.state.channels.has(channel.id),
    );
    return [...listed, ...this.unsent].sort(latestFirst);
  }

  /** Reloads all loaded pages and keeps the scroll position. */
  async refresh(): Promise<void> {
    if (await this.list.refreshAll()) this.arrivals = [];
  }

  async filter(filter: FilterOptions): Promise<void> {
    runInAction(() => {
      this.filterActive = filter;
      this.arrivals = [];
      this.list.items = [];
    });
    await this.list.load();
  }

  /** Adds a chat from a live update, if it fits the filter. */
  readonly onArrival = ({ payload }: { payload: { channel_id: string } }): void => {
    const channel = this.state.channels.get(payload.channel_id);
    const { Archived, Unread } = FilterOptions;
    if (!channel?.user || channel.user.isArchived !== (this.filterActive === Archived)) return;
    if (this.filterActive === Unread && !channel.hasUnread) return;
    const types = typesOf(this.filterActive);
    if (types && !types.includes(channel.type)) return;
    this.arrivals = [...this.arrivals, channel];
  };

  readonly remove = (id: string): void => {
    this.arrivals = this.arrivals.filter((channel) => channel.id !== id);
    this.list.remove(id);
  };
}
