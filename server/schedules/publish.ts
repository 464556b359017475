import {
  communitiesById,
  isoWeekAt,
  ScheduleStatus,
  type Id,
  type MeetParticipantTag,
  type Seconds,
} from '../../contract/index.ts';
import { blockedFor } from '../core/auth/permissions.ts';
import { clock } from '../core/clock.ts';
import { jobs } from '../core/jobs.ts';
import { users } from '../core/data/users.ts';
import { clubs, isClubAdmin, type Club } from '../groups/index.ts';
import {
  createMeet,
  entryOf,
  meets,
  notifyOfScheduledMeet,
  sharedSettings,
  type Meet,
} from '../meets/index.ts';
import { without } from '../core/objects.ts';
import { publishSchedule } from './live.ts';
import { due, nextDue, startInWeek } from './rules.ts';
import { inSportOfClub } from './sport.ts';
import { READ, schedules, type Schedule, type ScheduleDraft, type Version } from './stored.ts';

const FORTNIGHT = 14 * 86400;

export const clubOf = (schedule: Pick<Schedule, 'context_id'>): Club => clubs.get(schedule.context_id)!;
export const zoneOf = (schedule: Schedule) => communitiesById.get(clubOf(schedule).community_id)!.timezone;

const tagsOf = ({ context_data }: Pick<Schedule, 'context_data'>) =>
  context_data.split(',').filter((id) => id !== '');

/** The schedule's meets that have not ended, including cancelled ones. */
export const comingMeetsOf = (schedule: Schedule): Meet[] =>
  meets
    .where(
      { schedule_id: schedule.id, start_datetime: { min: clock.now() - FORTNIGHT } },
      { order: 'start_datetime' },
    )
    .filter((meet) => meet.end_datetime > clock.now());

/** The meet created for this week, even if it was moved since. */
export const meetOfWeek = (schedule: Schedule, week: string): Meet | undefined =>
  meets
    .where({ schedule_id: schedule.id, start_datetime: { min: clock.now() - FORTNIGHT } })
    .find((meet) => meet.schedule_week === week);

/** The schedule's settings as meet fields. */
export function settingsOf(schedule: Version) {
  const club = clubOf(schedule);
  return {
    ...sharedSettings(schedule),
    type: schedule.meet_type,
    community_id: club.community_id,
    sport_id: club.sport_id,
    groups: [{ groupId: club.id, groupTagIds: tagsOf(schedule) }],
  };
}

/**
 * Leaves out whoever has blocked a host or the schedule's author since they were added, or was blocked by them. An author
 * who no longer runs the club keeps nobody out.
 */
export function plannedFor(schedule: Schedule): Schedule['participants'] {
  const { participants, created_by } = schedule;
  const hosts = participants.filter(({ is_host }) => is_host).map(({ reference_id }) => reference_id);
  const authors = isClubAdmin(users.get(created_by)!, clubOf(schedule)) ? [created_by] : [];
  const blocked = new Set([...authors, ...hosts].flatMap((id) => [...blockedFor(id)]));
  return participants.filter(({ is_host, reference_id }) => is_host || !blocked.has(reference_id));
}

/** Whom the schedule enters in its meets, in the form of a meet. */
export const entriesOf = (participants: Schedule['participants']) =>
  participants.map(({ tags, ...participant }) => ({
    ...participant,
    tags: tags.split(',').filter((tag) => tag !== '') as MeetParticipantTag[],
  }));

/**
 * Remembers that the meets of these weeks have the schedule's current settings, and forgets those that are over, and
 * `READ`. The latest version stays, for the next meet to be compared with.
 */
export function saveVersions(id: string, weeks: readonly (string | null)[]): void {
  if (!weeks.length) return;
  const coming = new Set(comingMeetsOf(schedules.get(id)!).map(({ schedule_week }) => schedule_week));
  schedules.edit(id, (schedule) => {
    const participants = plannedFor(schedule) as ScheduleDraft['participants'];
    const version = { ...without(schedule, ['versions', 'weeks_done']), participants };
    const held = Object.entries(schedule.versions).filter(
      ([week]) => coming.has(week) && !weeks.includes(week),
    );
    schedule.versions = Object.fromEntries([...held, ...weeks.map((week) => [week, version])]);
  });
}

/** What people have read last. Without `READ`, the version saved last: a canceled week may still have an older one. */
export const lastVersion = ({ versions }: Schedule): Version | null =>
  versions[READ] ?? Object.values(versions).at(-1) ?? null;

/** Until the next meet, which tells people of all that differs. */
export const saveRead = ({ id, versions }: Schedule, read: Version): void =>
  void schedules.patch(id, { versions: { ...versions, [READ]: read } });

/** `by` is null when the meet is due. */
export function makeMeet(schedule: Schedule, start: Seconds, by: Id | null): Meet {
  const stored = schedules.get(schedule.id)!;
  const last = lastVersion(stored);
  const zone = zoneOf(schedule);
  const week = isoWeekAt(start, zone);
  const meet = createMeet(
    {
      ...settingsOf(schedule),
      start_datetime: start,
      schedule_id: schedule.id,
      schedule_week: week,
      participants: entriesOf(plannedFor(schedule)),
    },
    { by: null, author: schedule.created_by, silent: !schedule.notifications },
  );
  // Of a deleted meet, people last read that it was off. Whoever is in it again is told as of the first.
  const isAgain = stored.weeks_done.includes(week);
  notifyOfScheduledMeet(
    meet,
    last && {
      ...last,
      start_datetime: startInWeek(last, zone, week),
      participants: last.participants.filter(({ reference_id }) => !(isAgain && entryOf(meet, reference_id))),
    },
    schedule.participants,
    // Whoever has made the schedule knows what they do in it.
    by ?? (last ? null : schedule.created_by),
  );
  saveVersions(schedule.id, [week]);
  return meet;
}

const publishing = jobs.define<string>('meets of a schedule', (id, now) => {
  const schedule = schedules.get(id);
  if (schedule) publishDueMeets(schedule, null, now);
});

/**
 * Creates the meets that are due to be published, and schedules the next run. After server downtime or a
 * paused schedule, occurrences in the past are skipped.
 */
export function publishDueMeets(stored: Schedule, by: Id | null, now = clock.now()): void {
  const schedule = inSportOfClub(stored);
  if (schedule.status !== ScheduleStatus.Active) return publishing.cancel(schedule.id);
  const zone = zoneOf(schedule);
  const made = meets.where({ schedule_id: schedule.id, start_datetime: { min: now - FORTNIGHT } });
  const taken = new Set([...schedule.weeks_done, ...made.map((meet) => meet.schedule_week ?? '')]);
  const starts = due(schedule, zone, taken, now);
  for (const start of starts) makeMeet(schedule, start, by);
  publishing.book(schedule.id, nextDue(schedule, zone, now));
  if (starts.length) publishSchedule('load_schedule', schedule);
}

jobs.planAtStart(() => {
  for (const { id, status } of schedules.where({}))
    if (status === ScheduleStatus.Active) publishing.book(id, clock.now());
});

export const stopPublishing = (id: string) => publishing.cancel(id);
