import {
  MeetParticipantStatus,
  ScheduleParticipantType,
  ScheduleStatus,
  type Id,
  type ScheduleParticipantRecord,
} from '../../contract/index.ts';
import { conflict } from '../core/http/errors.ts';
import { links } from '../core/data/links.ts';
import { isActive, users, type User } from '../core/data/users.ts';
import { CLUB, isIn, membershipOf, otherAdminOf, type Club } from '../groups/index.ts';
import { entryOf, isCountedOn, isInClubOf, leaveMeets, withoutPerson, type Meet } from '../meets/index.ts';
import { comingMeetsOf } from './publish.ts';
import { changeStatus } from './changes.ts';
import { isAhead } from './comingMeets.ts';
import { publishSchedule } from './live.ts';
import { notifyOfLeaving } from './notifications.ts';
import { schedules, type Schedule } from './stored.ts';

/**
 * Also takes them out of what the coming meets were given: those follow at once, or keep them, if they have only left the
 * schedule. An heir who does not know yet hears of it with the next meet.
 */
function removeParticipant(
  schedule: Schedule,
  userId: Id,
  heir: ScheduleParticipantRecord | null,
  knowsHeir = true,
): Schedule {
  const saved = schedules.edit(schedule.id, (draft) => {
    draft.participants = withoutPerson(draft.participants, userId, heir);
    for (const version of Object.values(draft.versions))
      version.participants = withoutPerson(version.participants, userId, knowsHeir ? heir : null);
  });
  publishSchedule('load_schedule', saved);
  return saved;
}

/** Keeps their spots in meets that exist already. */
export function leaveSchedule(schedule: Schedule, userId: Id): void {
  const participants = schedule.participants.filter(({ reference_id }) => reference_id !== userId);
  if (participants.length === schedule.participants.length) return;
  if (schedule.participants.some(({ is_host }) => is_host) && !participants.some(({ is_host }) => is_host))
    throw conflict('last_admin');
  notifyOfLeaving(schedule, removeParticipant(schedule, userId, null), users.get(userId)!);
}

const newHost = (reference_id: Id): ScheduleParticipantRecord => ({
  reference_type: ScheduleParticipantType.User,
  reference_id,
  status: MeetParticipantStatus.Spectator,
  is_host: true,
  is_coach: false,
  is_payment_collector: false,
  tags: '',
});

/**
 * Removes a user who left the club or closed their account. If they were the only host, a club admin takes over. Without
 * one, the schedule pauses. Returns whether they were in it.
 */
function leaveWithClub(schedule: Schedule, userId: Id): boolean {
  const { context_id, participants } = schedule;
  if (!participants.some(({ reference_id }) => reference_id === userId)) return false;
  const hosts = participants.filter(({ is_host }) => is_host).map(({ reference_id }) => reference_id);
  const isLastHost = hosts.join() === String(userId);
  const host = isLastHost ? otherAdminOf(context_id, userId) : hosts.find((id) => id !== userId);
  if (isLastHost && host == null && isIn(membershipOf(context_id, userId)))
    changeStatus(schedule, ScheduleStatus.Suspended, null);
  else {
    const coming = comingMeetsOf(schedule).filter(isAhead);
    const heir = host == null ? null : newHost(host);
    const saved = removeParticipant(schedule, userId, heir, coming.length > 0 || !isLastHost);
    // Where they would have come to a meet, `leaveMeets` tells its hosts.
    const isMissed = coming.map((meet) => entryOf(meet, userId)).some((own) => own && isCountedOn(own));
    if (!isMissed && !isLastHost) notifyOfLeaving(schedule, saved, users.get(userId)!);
  }
  return true;
}

export function leaveSchedules(userId: Id): void {
  for (const { object_id } of links.of<Id>(userId, CLUB))
    for (const schedule of schedules.where({ context_id: object_id })) leaveWithClub(schedule, userId);
}

/** Who takes over from the last host of a meet: whoever hosts its schedule now, or an admin of its club. */
export function nextHostOf({ schedule_id, groups }: Meet, userId: Id): Id | null {
  const planned = schedule_id == null ? [] : (schedules.get(schedule_id)?.participants ?? []);
  const host = planned.find(({ is_host, reference_id }) => is_host && isActive(reference_id))?.reference_id;
  const admins = groups.map(({ groupId }) => otherAdminOf(groupId, userId));
  return host ?? admins.find((id) => id != null) ?? null;
}

/** Whoever leaves a club, or is removed, leaves its schedules and coming meets. */
export function leavePlansOf(club: Club, userId: Id, removedBy: User | null): void {
  const left = schedules.where({ context_id: club.id }).filter((schedule) => leaveWithClub(schedule, userId));
  const ids = new Set(left.map(({ id }) => id));
  leaveMeets(
    users.get(userId)!,
    (meet) => nextHostOf(meet, userId),
    (meet) =>
      (meet.schedule_id != null && ids.has(meet.schedule_id)) ||
      // Unless another club of theirs hosts it too.
      (meet.groups.some(({ groupId }) => groupId === club.id) && !isInClubOf(userId, meet)),
    removedBy,
  );
}
