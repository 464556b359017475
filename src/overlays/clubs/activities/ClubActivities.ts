import type { ClubActivityRecord } from 'contract';
import { computed, observable, observableRef, runInAction } from 'mobx';
import { Loader } from '~/common/loading';
import { PagedList } from '~/common/paging';
import { getCurrentTimestamp } from '~/common/time';
import { activitiesByDay, type ActivityDay, activityKey } from '~/components/clubs/activities/activityFacts';
import stores from '~/stores';
import type { Schedule } from '~/stores/schedules';
import { seesPrivateActivities } from '../clubActions';
import type { ClubPaneProps } from '../ClubPage';
import { clubSchedulesLoader } from '../schedules/clubSchedules';
import { ACTIVITY_KINDS, type ActivityFilter, pastActivities, upcomingActivities } from './visibleActivities';

export type ActivitiesTab = 'open' | 'past';

const PAST_PAGE_SIZE = 10;
const PAST_MARGIN_SECONDS = 60;

/** The state of a club's activities pane. */
export class ClubActivities {
  @observable accessor tab: ActivitiesTab = 'open';
  @observable accessor filter: ActivityFilter = 'all';
  @observable accessor isRefreshing = false;
  /** Replaced with every query, so that a late page of an earlier one lands in a list that nobody shows. */
  @observableRef accessor past: PagedList<ClubActivityRecord> | null = null;
  readonly upcoming = new Loader({ load: () => this.request(getCurrentTimestamp()) });
  readonly schedules: Loader<readonly Schedule[]>;
  private readonly props: ClubPaneProps;

  constructor(props: ClubPaneProps) {
    this.props = props;
    this.schedules = clubSchedulesLoader(props.group.id);
  }

  @computed get days(): ActivityDay[] {
    if (this.past) return activitiesByDay(this.visibleOf(this.past), 'latest');
    return activitiesByDay(
      upcomingActivities(this.upcoming.value ?? [], seesPrivateActivities(this.props.group)),
      'earliest',
    );
  }

  /** What shows while there are no days. */
  get placeholder(): 'loading' | 'failed' | 'private' | 'empty' | null {
    const { state } = this.past ?? this.upcoming;
    if (state === 'loading' || state === 'failed' || state === 'private') return state;
    return this.past && this.past.more !== 'none' ? null : 'empty';
  }

  countOf(tab: ActivitiesTab): number {
    const { counts } = this.props.group;
    const meets = tab === 'open' ? counts.activeMeets : counts.pastMeets;
    const competitions = tab === 'open' ? counts.activeCompetitions : counts.pastCompetitions;
    return (this.filter === 'competitions' ? 0 : meets) + (this.filter === 'meets' ? 0 : competitions);
  }

  /** The past does not change, so it keeps its pages and its scroll position. */
  readonly load = () => Promise.all([this.schedules.load(), this.past ? true : this.upcoming.load()]);

  readonly refresh = async () => {
    this.isRefreshing = true;
    const results = await this.load();
    this.isRefreshing = false;
    if (results.includes(false)) stores.services.app.ui.indicateError();
  };

  async show(tab: ActivitiesTab, filter = this.filter): Promise<void> {
    const past = tab === 'past' ? this.newPastList() : null;
    runInAction(() => Object.assign(this, { tab, filter, past }));
    await (past ? this.loadVisiblePage(past, past.load) : this.upcoming.reload());
  }

  readonly loadMore = async () => {
    if (this.past) await this.loadVisiblePage(this.past, this.past.loadMore);
  };

  readonly retry = () =>
    this.past ? this.loadVisiblePage(this.past, this.past.retry) : this.upcoming.load();

  /** A page of hidden activities adds no rows, and without rows the list would never ask for the next one. */
  private async loadVisiblePage(
    list: PagedList<ClubActivityRecord>,
    load: () => Promise<unknown>,
  ): Promise<void> {
    const before = this.visibleOf(list).length;
    await load();
    while (list === this.past && list.more === 'waiting' && this.visibleOf(list).length === before)
      // oxlint-disable-next-line no-await-in-loop -- each page decides whether another is needed
      await list.loadMore();
  }

  private visibleOf(list: PagedList<ClubActivityRecord>): ClubActivityRecord[] {
    return pastActivities(list.items, seesPrivateActivities(this.props.group));
  }

  private newPastList(): PagedList<ClubActivityRecord> {
    // One bound for all pages: an activity that ends meanwhile would shift the offsets.
    const to = getCurrentTimestamp() - PAST_MARGIN_SECONDS;
    return new PagedList({
      load: ({ offset, limit }) => this.request(undefined, to, offset, limit),
      keyOf: activityKey,
      pageSize: PAST_PAGE_SIZE,
    });
  }

  private request(from?: number, to?: number, skip?: number, limit?: number) {
    const { id, at } = this.props.page;
    return stores.services.groups.group.loadGroupActivities(
      id,
      from,
      to,
      ACTIVITY_KINDS[this.filter],
      undefined,
      skip,
      limit,
      at,
    );
  }
}
