/*
 * Loads a community's meets window by window and turns them into rows for the list. load,
 * onRefresh and onActive replace the whole list through replace, while loadNextPage appends; both
 * paths end in show, which sets the meets and their window together. A shared request number lets
 * a response be dropped when a newer request has begun. The loaded window is the record of what is
 * listed: the next page starts at its end, and a reload covers it again.
 */
import { action, actionBound, computed, observable, observableRef, runInAction } from 'mobx';
import { clock, getMoment } from '~/common/time';
import { BaseComponentModel } from '~/components/base';
import type { MeetSummary } from '~/stores/meets';
import { communityAndSportsKey, type PaneModel } from '../usePane';
import { firstWindow, lastWindow, type MeetRow, nextWindow, rowsOf, type TimeWindow } from './days';

/** The community's coming meets, a few days at a time. Only the newest request's response is applied. */
export class DiscoverMeetsModel extends BaseComponentModel implements PaneModel {
  @observable accessor state: 'loading' | 'ready' | 'failed' = 'loading';
  /** The state of the next page. */
  @observable accessor more: 'waiting' | 'loading' | 'failed' | 'none' = 'none';
  @observable accessor isRefreshing = false;

  private readonly filters = this.stores.states.filters;
  @observableRef private accessor meets: readonly MeetSummary[] = [];
  /** Null until the current filters have had a response. */
  @observableRef private accessor loaded: TimeWindow | null = null;
  /**
   * Raised by each replacement and each page. A response is applied if its own number is still the
   * current one.
   */
  private newestRequest = 0;
  /**
   * Holds the promise itself, so requests that overlap wait for the same position and it is
   * fetched at most once per model.
   */
  private position?: Promise<unknown>;

  /**
   * Combines the filters that affect the result, so that a change in one of them gives a different
   * string.
   */
  get filterKey(): string {
    const { appliedMaxDistance, dateRange, notFull, times } = this.filters;
    return JSON.stringify([communityAndSportsKey(), appliedMaxDistance, dateRange, notFull, times]);
  }

  /** They change with the loaded meets, and when a new day begins. */
  @computed get rows(): readonly MeetRow<MeetSummary>[] {
    // The start of the community's day is the same until midnight there, so the rows need not be
    // rebuilt with each tick of the clock.
    clock.follow(() => this.now.startOf('day').unix());
    return this.loaded ? rowsOf(this.meets, this.loaded, this.now) : [];
  }

  private get community() {
    const { user } = this.stores.states;
    // Falls back from the filter's community to the user's active one and then to the first
    // joined. With none of them there is no community, and no time zone is passed on.
    const id = this.filters.activeCommunityId ?? user.activeCommunityId ?? user.communityIds[0];
    return id === undefined ? undefined : this.storage.communities.getById(id);
  }

  private get now() {
    return getMoment(this.community?.timezone);
  }

  @actionBound load(): Promise<void> {
    this.state = 'loading';
    // Clearing the window empties the rows and makes a failure end in the failed state instead of
    // showing meets of earlier filters.
    this.loaded = null;
    return this.replace(firstWindow(this.now, this.filters.dateRange));
  }

  @actionBound async onRefresh(): Promise<void> {
    // The list stays visible meanwhile, because loaded is kept.
    this.isRefreshing = true;
    await this.replace(firstWindow(this.now, this.filters.dateRange));
  }

  /** Reloads every listed day, so that the scroll position stays. */
  async onActive(): Promise<void> {
    if (this.state === 'failed') return this.load();
    if (!this.loaded) return;
    const first = firstWindow(this.now, this.filters.dateRange);
    // With days loaded up to 15 June and a first window ending on 13 June, the end stays at the
    // 15th and just the start moves to now. When the first window reaches further, it replaces the
    // old one.
    await this.replace(this.loaded.to.isAfter(first.to) ? { ...this.loaded, from: first.from } : first);
  }

  @actionBound async onLoadMore(): Promise<void> {
    if (this.more === 'waiting') await this.loadNextPage();
  }

  @actionBound async loadNextPage(): Promise<void> {
    const { loaded } = this;
    let page = loaded && nextWindow(loaded, this.now, this.filters.dateRange);
    if (!loaded || !page) return;
    this.more = 'loading';
    const request = ++this.newestRequest;
    let meets = await this.request(page);
    // Nothing is reset here, since the newer request has already set its own state.
    if (request !== this.newestRequest) return;
    // Where little is planned, dates without meets would go on without end.
    if (meets && !meets.length) {
      // An empty page is widened to the last window, under the same request number, so a reload
      // meanwhile drops this response as well.
      page = lastWindow(page, this.now, this.filters.dateRange);
      meets = await this.request(page);
      if (request !== this.newestRequest) return;
    }
    // The loaded window is unchanged, so a retry asks for the same page.
    if (!meets) return void runInAction(() => (this.more = 'failed'));
    // A meet that was moved to a later day comes a second time.
    const ids = new Set(meets.map(({ id }) => id));
    // With meets 1 and 2 listed and a page of 2 and 3, the result is 1, 2, 3, with the newer data
    // for 2. The window keeps its old start and takes the page's end.
    this.show([...this.meets.filter(({ id }) => !ids.has(id)), ...meets], {
      ...page,
      from: loaded.from,
    });
  }

  @action private async replace(window: TimeWindow): Promise<void> {
    // While more is none, reaching the end of the list does not start a page that would overtake
    // this request.
    this.more = 'none';
    const request = ++this.newestRequest;
    const meets = await this.request(window);
    if (request !== this.newestRequest) return;
    runInAction(() => {
      // Has to run before isRefreshing is cleared, so that a failure is announced after a pull but
      // not after a silent reload.
      if (!meets && this.isRefreshing) this.stores.services.app.ui.indicateError();
      this.isRefreshing = false;
      // On failure the old meets are shown again, which also works out anew whether a next page
      // exists.
      if (meets) this.show(meets, window);
      else if (this.loaded) this.show(this.meets, this.loaded);
      else this.state = 'failed';
    });
  }

  @action private show(meets: readonly MeetSummary[], window: TimeWindow): void {
    this.meets = meets;
    this.loaded = window;
    this.state = 'ready';
    this.more = nextWindow(window, this.now, this.filters.dateRange) ? 'waiting' : 'none';
  }

  private async request({ from, to }: TimeWindow): Promise<MeetSummary[] | undefined> {
    const { services } = this.stores;
    // A saved distance limit needs the position, which is not saved.
    if (this.filters.maxDistance && !this.filters.appliedMaxDistance)
      await (this.position ??= services.app.ui.fetchGeolocationCoords(false));
    const { models } = await services.meets.getFilteredMeetSummaries(from.unix(), to.unix());
    // Undefined passes through as a failure, unlike an empty array. Meets of another community or
    // an unselected sport are removed by the filters as they are when the response arrives.
    return models?.filter(
      ({ communityId, sportId }) =>
        communityId === this.community?.id && this.filters.filterSportIds.includes(sportId),
    );
  }
}
