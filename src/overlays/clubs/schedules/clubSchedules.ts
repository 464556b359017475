import { ScheduleContext, SchedulePrivacy, ScheduleStatus } from 'contract';
import { Loader } from '~/common/loading';
import { teeTime } from '~/components/participants/teeTimes';
import stores from '~/stores';
import type { Schedule } from '~/stores/schedules';
import { seesPrivateActivities } from '../clubActions';

export const isPaused = ({ status }: Schedule) => status === ScheduleStatus.Suspended;

/** A wall-clock time, with "AM" or "PM" on a line of its own. */
export const stackedStartTime = ({ startTime }: Schedule) => teeTime(startTime).replace(' ', '\n');

export const openClubSchedules = (groupId: number) =>
  void stores.services.navigation.post(`/overlays/groups/club-schedules/${groupId}`);

export const openSchedule = ({ id }: Schedule) =>
  void stores.services.navigation.post(`/overlays/schedules/schedule-detail/${id}`);

/** The club's schedules that the user may see, by weekday and time. */
function visibleSchedules(groupId: number): readonly Schedule[] {
  const { groups, schedules } = stores.states;
  const group = groups.getByGroupId(groupId);
  if (!group) return [];
  return schedules.schedules
    .filter(({ context, contextId }) => context === ScheduleContext.Group && contextId === groupId)
    .filter(({ privacy }) => privacy === SchedulePrivacy.Public || seesPrivateActivities(group))
    .toSorted((a, b) => a.frequencyUnit - b.frequencyUnit || a.startTime - b.startTime);
}

export const clubSchedulesLoader = (groupId: number) =>
  new Loader<readonly Schedule[]>({
    load: () => stores.services.schedules.loadSchedules(ScheduleContext.Group, groupId, true),
    cached: () => visibleSchedules(groupId),
  });
