import { isUuid, ScheduleContext, ScheduleStatus, type Id } from '../../contract/index.ts';
import { countCreation } from '../core/http/dailyLimits.ts';
import { invalid } from '../core/http/errors.ts';
import { Input, oneOf } from '../core/http/input.ts';
import type { User } from '../core/data/users.ts';
import { need } from '../core/auth/permissions.ts';
import { clubs, isClubAdmin } from '../groups/index.ts';
import { meets, unlinkMeet } from '../meets/index.ts';
import { publishDueMeets, stopPublishing } from './publish.ts';
import { updateMeets, type Errors } from './comingMeets.ts';
import { mergeSettings, newSchedule, settingsSent } from './settings.ts';
import { publishSchedule } from './live.ts';
import { notifyOfEnd, notifyOfPause } from './notifications.ts';
import { schedules, type Schedule, type ScheduleDraft } from './stored.ts';

export function createSchedule(viewer: User, input: Input): Schedule {
  const id = input.text('id');
  if (!isUuid(id)) throw invalid();
  oneOf(ScheduleContext, input.text('context'));
  const club = clubs.get(input.integer('context_id') ?? 0);
  if (!club) throw invalid();
  need(isClubAdmin(viewer, club));
  const held = schedules.get(id);
  if (held && held.context_id !== club.id) throw invalid();
  if (held) return held;
  const status = oneOf(ScheduleStatus, input.integer('status') ?? ScheduleStatus.Active);
  const initial = newSchedule(club, viewer);
  const settings = mergeSettings(settingsSent(input, club, initial), club, initial);
  const schedule = schedules.add({ ...settings, status, id });
  countCreation(viewer.id);
  publishDueMeets(schedule, viewer.id);
  publishSchedule('load_schedule', schedule);
  return schedule;
}

export function saveSchedule(
  schedule: Schedule,
  by: User,
  input: Input,
): { schedule: Schedule; errors: Errors } {
  const club = clubs.get(schedule.context_id)!;
  const sent = settingsSent(input, club, schedule);
  const saved = schedules.patch(schedule.id, mergeSettings(sent, club, schedule as ScheduleDraft));
  const errors = input.flag('update_existing_meets') ? updateMeets(saved, schedule, sent, by) : [];
  publishDueMeets(saved, by.id);
  publishSchedule('load_schedule', saved);
  return { schedule: saved, errors };
}

export function changeStatus(schedule: Schedule, status: ScheduleStatus, by: Id | null): void {
  const saved = schedules.patch(schedule.id, { status });
  if (status === ScheduleStatus.Suspended && schedule.status !== status) notifyOfPause(saved, by);
  publishDueMeets(saved, by);
  publishSchedule('load_schedule', saved);
}

/** Its meets are kept and unlinked. */
export function deleteSchedule(schedule: Schedule, by: Id): void {
  notifyOfEnd(schedule, by);
  publishSchedule('delete_schedule', schedule);
  stopPublishing(schedule.id);
  schedules.remove(schedule.id);
  for (const { id } of meets.where({ schedule_id: schedule.id }))
    unlinkMeet(id, (meet) => {
      meet.schedule_id = null;
      meet.schedule_week = null;
    });
}
