import {
  GroupType,
  GroupVisibility,
  MeetPrivacy,
  ScheduleStatus,
  type GroupUserStatus,
} from '../../contract/index.ts';
import { users } from '../core/data/users.ts';
import { clubDeleted, clubSaved, isIn, membershipChanged, scheduleDaysOfClub } from '../groups/index.ts';
import { meetDeleted } from '../meets/index.ts';
import { deleteSchedule } from './changes.ts';
import { leavePlansOf } from './leaving.ts';
import { publishSchedule } from './live.ts';
import { maySeeSchedule } from './records.ts';
import { inSportOfClub } from './sport.ts';
import { schedules } from './stored.ts';

export { leaveSchedules, nextHostOf } from './leaving.ts';
export { schedulesRoutes } from './routes.ts';

scheduleDaysOfClub.implement((context_id, viewer) => {
  const active = schedules
    .where({ context_id })
    .filter((schedule) => schedule.status === ScheduleStatus.Active && maySeeSchedule(viewer, schedule));
  return [...new Set(active.map(({ frequency_unit }) => frequency_unit))].toSorted();
});

/** Mark the week as done, or the schedule would recreate the meet. */
meetDeleted.on(({ schedule_id, schedule_week }) => {
  if (schedule_id && schedule_week && schedules.get(schedule_id))
    schedules.edit(schedule_id, (schedule) => void schedule.weeks_done.push(schedule_week));
});

clubSaved.on((club, before) => {
  if (before == null) return;
  const becomesPrivate = club.visibility !== before.visibility && club.visibility === GroupVisibility.Private;
  if (!becomesPrivate && before.sport_id === club.sport_id) return;
  for (const schedule of schedules.where({ context_id: club.id })) {
    // Otherwise strangers would go on finding its new meets.
    const privacy = becomesPrivate ? MeetPrivacy.Private : schedule.privacy;
    inSportOfClub(schedules.patch(schedule.id, { privacy }));
    publishSchedule('load_schedule', schedule);
  }
});

clubDeleted.on((club, by) => {
  for (const schedule of schedules.where({ context_id: club.id })) deleteSchedule(schedule, by.id);
});

membershipChanged.on(({ club, userId, before, now, by }) => {
  const isMember = (status: GroupUserStatus | null) => status != null && isIn({ status });
  // Unfollowing an external club takes one tap, and is no answer to its meets.
  const unfollows = club.type === GroupType.External && by === userId;
  const removedBy = by == null || by === userId ? null : users.get(by);
  if (isMember(before) && !isMember(now) && !unfollows) leavePlansOf(club, userId, removedBy);
});
