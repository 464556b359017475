import { ActivityContext, type ClubMeetActivityRecord, type ScheduleMeetRecord } from 'contract';
import { actionBound, computed, observable, observableRef } from 'mobx';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { PagedList } from '~/common/paging';
import { getCurrentTimestamp } from '~/common/time';
import { activitiesByDay, type ActivityDay } from '~/components/clubs/activities/activityFacts';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import type { Schedule, ScheduleMeetsQuery } from '~/stores/schedules';
import { WEEK } from '../editor/futureMeets';
import { upcomingWeeks, type Week } from './upcomingWeeks';

const PAST_PAGE_SIZE = 10;

/** This list offers no kudos. */
const asActivity = (meet: ScheduleMeetRecord): ClubMeetActivityRecord => ({
  ...meet,
  context: ActivityContext.Meet,
  has_given_kudos: false,
  show_give_kudos: false,
});

/** The state of a schedule's meets tab. */
export class ScheduleMeets {
  readonly schedule: Schedule;
  readonly upcoming = new Loader<readonly Meet[]>({
    // A meet that was moved to an earlier day of this week still counts as this week's.
    load: () => this.request({ minStartDateTime: getCurrentTimestamp() - WEEK }),
  });
  /** Null while the upcoming meets are shown. */
  @observableRef accessor past: PagedList<ClubMeetActivityRecord> | null = null;
  /** The starts of the meets that are being created. */
  readonly creating = observable.set<number>();

  constructor(schedule: Schedule) {
    this.schedule = schedule;
  }

  @computed get weeks(): Week<Meet>[] {
    const zone = this.schedule.community?.timezone ?? 'UTC';
    const { app, meets } = stores.states;
    const current = (this.upcoming.value ?? []).map((meet) => meets.getUserMeet(meet.id) ?? meet);
    return upcomingWeeks(this.schedule, zone, app.currentTimestamp, current);
  }

  @computed get pastDays(): ActivityDay[] {
    return activitiesByDay(this.past?.items ?? [], 'latest');
  }

  @actionBound showUpcoming(): void {
    this.past = null;
    void this.upcoming.load();
  }

  @actionBound showPast(): void {
    if (this.past) return;
    // One bound for all pages: a meet that starts meanwhile would shift the offsets.
    const maxStartDateTime = getCurrentTimestamp();
    this.past = new PagedList({
      load: async ({ offset: skip, limit }) => {
        const { isSuccess, body } = await this.request({ maxStartDateTime, sortDir: -1, skip, limit });
        // The server leaves out past meets that the user may not open.
        return isSuccess ? (body as ScheduleMeetRecord[]).map(asActivity) : null;
      },
      keyOf: ({ id }) => id,
      pageSize: PAST_PAGE_SIZE,
    });
    void this.past.load();
  }

  async createNow(start: number): Promise<void> {
    if (this.creating.has(start)) return;
    const { app, navigation, schedules } = stores.services;
    this.creating.add(start);
    const { top } = stores.states.navigation;
    const { meetIds } = this.schedule;
    const { isSuccess, body } = await schedules.schedule.createScheduledMeet(this.schedule.id, start);
    this.creating.delete(start);
    if (!isSuccess) return;
    // The server returns the week's meet if there is one already.
    if (!meetIds.includes(body.meet.id)) app.ui.indicate(i18n.s('ScheduleDetailOverlay:meet_created'));
    if (!('not_authorized' in body.meet))
      await navigation.postFrom(top, `/overlays/meet-detail/${body.meet.id}`);
  }

  private request(query: ScheduleMeetsQuery) {
    return stores.services.schedules.schedule.loadScheduleMeets(this.schedule.id, query);
  }
}
