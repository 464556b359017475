import { isDeepStrictEqual } from 'node:util';
import {
  communitiesById,
  isUuid,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetStatus,
  MeetType,
  ScheduleContext,
  ScheduleErrorCode,
  ScheduleFrequencyType,
  ScheduleParticipantType,
  ScheduleStatus,
  type Id,
  type SavedScheduleRecord,
  type ScheduleParticipantRecord,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { countCreation } from '../core/http/dailyLimits.ts';
import { conflict, invalid } from '../core/http/errors.ts';
import { Input, kept, oneOf, type Readers } from '../core/http/input.ts';
import { feeCurrency } from '../core/money.ts';
import { links } from '../core/data/links.ts';
import { isActive, languageOf, users, type User } from '../core/data/users.ts';
import { need } from '../core/auth/permissions.ts';
import { CLUB, clubs, isClubAdmin, isIn, membershipOf, otherAdminOf, type Club } from '../groups/index.ts';
import {
  changePeople,
  consistent,
  formatOf,
  initialSettings,
  isInCharge,
  isInClubOf,
  leaveMeets,
  meets,
  settingsIn,
  announceChanges,
  notifyOfNewPeople,
  notifyOfNewSeries,
  unlinkMeet,
  withoutPerson,
  withSettings,
  writeMeet,
  type Meet,
} from '../meets/index.ts';
import {
  comingMeetsOf,
  entriesOf,
  plannedFor,
  publishDueMeets,
  saveVersions,
  settingsOf,
  stopPublishing,
  publishSchedule,
  zoneOf,
} from './publish.ts';
import { startInWeek } from './rules.ts';
import { defaultNameOf } from './sport.ts';
import {
  schedules,
  type ScheduleOnlySettings,
  type Schedule,
  type ScheduleDraft,
  type Version,
} from './stored.ts';

type Participant = Schedule['participants'][number];

const DAY = 86400;
const LONGEST_LEAD = 60 * DAY;
const MOST_PEOPLE = 200;

/**
 * A request has all participants, or with `removed_participants` those that were added or changed: two admins may edit
 * them at the same time.
 */
function participantsIn(input: Input, club: Club, before: readonly Participant[]): Participant[] {
  const sent = peopleIn(input, club, before);
  if (!input.has('removed_participants')) return sent;
  const removed = input.integers('removed_participants');
  const people = new Map(before.map((held) => [held.reference_id, held]));
  for (const id of removed) people.delete(id);
  // The other admin may have chosen another collector, and there is only one.
  if (sent.some((person) => person.is_payment_collector))
    for (const [id, held] of people) people.set(id, { ...held, is_payment_collector: false });
  for (const person of sent) people.set(person.reference_id, person);
  if (people.size > MOST_PEOPLE) throw invalid('too_many');
  // Each of them may have removed the host that the other has kept.
  const hasHost = (list: readonly Participant[]) => list.some(({ is_host }) => is_host);
  if (hasHost(before) && !hasHost([...people.values()])) throw conflict('last_admin');
  return [...people.values()];
}

/** Only club members are allowed, because they are added to each week's meet without being asked. */
function peopleIn(input: Input, club: Club, before: readonly Participant[]): ScheduleParticipantRecord[] {
  const added = new Set<number>();
  return input.records('participants').flatMap((sent) => {
    const person = new Input(sent);
    const reference_id = person.integer('reference_id');
    if (reference_id == null || !users.get(reference_id)) throw invalid();
    if (added.size >= MOST_PEOPLE) throw invalid('too_many');
    const isKnown =
      // A closed account stays a member, for when it is restored.
      (isActive(reference_id) && isIn(membershipOf(club.id, reference_id))) ||
      before.some((held) => held.reference_id === reference_id);
    if (added.has(reference_id) || !isKnown) return [];
    added.add(reference_id);
    return [
      {
        reference_type: ScheduleParticipantType.User,
        reference_id,
        status: oneOf(MeetParticipantStatus, person.integer('status') ?? MeetParticipantStatus.Invited),
        is_host: person.flag('is_host') ?? false,
        is_coach: person.flag('is_coach') ?? false,
        is_payment_collector: person.flag('is_payment_collector') ?? false,
        tags: person
          .texts('tags')
          .map((tag) => oneOf(MeetParticipantTag, tag))
          .join(),
      },
    ];
  });
}

/** Drops unknown tags. If none remain the request is rejected, since an empty list means all members. */
function tagsIn(input: Input, club: Club): string {
  const wanted = input.texts('context_data');
  const tags = club.tags.map(({ id }) => id).filter((id) => wanted.includes(id));
  if (wanted.length && !tags.length) throw invalid('tags_deleted');
  return tags.join();
}

const within = (value: number | null, least: number, most: number): number => {
  if (value == null || value < least || value > most) throw invalid();
  return value;
};

const scheduleOnlySettings = (club: Club, before: readonly Participant[]): Readers<ScheduleOnlySettings> => ({
  meet_type: (input, key) => oneOf(MeetType, input.integer(key)),
  context_data: (input) => tagsIn(input, club),
  frequency_unit: (input, key) => within(input.integer(key), 1, 7),
  start_time: kept('integer'),
  publish_lead_time: (input, key) => within(input.integer(key), 1, LONGEST_LEAD),
  notifications: (input, key) => input.flag(key) ?? true,
  participants: (input) => participantsIn(input, club, before),
});

type Settings = Omit<ScheduleDraft, 'id'>;

const settingsSent = (
  input: Input,
  club: Club,
  { participants }: Settings | Schedule,
): Partial<Settings> => ({
  ...settingsIn(input),
  ...input.read(scheduleOnlySettings(club, participants)),
});

function mergeSettings(sent: Partial<Settings>, club: Club, held: Settings): Settings {
  const next = consistent(club.sport_id, { ...held, ...sent });
  return {
    ...next,
    // Golf begins with the first tee time.
    start_time: within(next.slots[0] ?? next.start_time, 0, DAY - 1),
    name: next.name ?? defaultNameOf(next, club.sport_id, languageOf(users.get(held.created_by)!)),
    fee_currency: feeCurrency(sent, held, club.community_id),
  };
}

function newSchedule(club: Club, by: User): Settings {
  return {
    ...initialSettings(formatOf(club.sport_id, null)),
    meet_type: MeetType.Managed,
    context: ScheduleContext.Group,
    context_id: club.id,
    context_data: '',
    frequency_type: ScheduleFrequencyType.Weekly,
    frequency_unit: 1,
    start_time: -1,
    publish_lead_time: 0,
    status: ScheduleStatus.Active,
    notifications: true,
    participants: [],
    weeks_done: [],
    versions: {},
    created_at: clock.now(),
    created_by: by.id,
  };
}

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

type Errors = SavedScheduleRecord['errors'];

type MeetSettings = ReturnType<typeof settingsOf>;

const TIME_SETTINGS = ['frequency_unit', 'start_time', 'slots'];
const LEVEL_SETTINGS = ['min_sport_level_value', 'max_sport_level_value', 'sport_level_basis'];
const FEE_SETTINGS = ['fee_type', 'fee_amount', 'fee_currency'];

/** Which of a schedule's settings a meet's setting follows from. Others have the same name in both. */
const SOURCES: Record<string, readonly string[]> = {
  type: ['meet_type'],
  groups: ['context_data'],
  start_datetime: ['frequency_unit', 'start_time'],
  sport_id: ['sport_format_id', ...LEVEL_SETTINGS],
  community_id: ['location_id', ...TIME_SETTINGS],
};
const followsFrom = (key: string, names: readonly string[]) =>
  names.some((name) => (SOURCES[key] ?? [key]).includes(name));

const isElsewhere = (meet: Meet, { community_id, sport_id }: Partial<MeetSettings>): boolean =>
  (community_id ?? meet.community_id) !== meet.community_id || (sport_id ?? meet.sport_id) !== meet.sport_id;

/**
 * The settings that differ between the schedule and what this meet was last given, because earlier changes were for new
 * meets only. Leaves out those that were changed in the meet itself, also if only others that belong to them were.
 */
function missedBy(meet: Meet, version: Version, schedule: Schedule): string[] {
  const zone = communitiesById.get(meet.community_id)!.timezone;
  const { community_id: _town, sport_id: _sport, ...settings } = settingsOf(version);
  const given = { ...settings, start_datetime: startInWeek(version, zone, meet.schedule_week!) };
  const changed = Object.entries(given)
    .filter(([key, value]) => !isDeepStrictEqual(meet[key as keyof Meet], value))
    .map(([key]) => key);
  return Object.keys(version).filter((name) => {
    const related = [TIME_SETTINGS, LEVEL_SETTINGS, FEE_SETTINGS].find((each) => each.includes(name)) ?? [
      name,
    ];
    const key = name as keyof Version;
    return (
      !isDeepStrictEqual(version[key], schedule[key]) && !changed.some((own) => followsFrom(own, related))
    );
  });
}

const isAhead = ({ status, start_datetime }: Meet) =>
  status !== MeetStatus.Cancelled && start_datetime > clock.now();

/**
 * Brings upcoming meets up to date, each within its week. One that would move into the past keeps its time. Whatever else
 * a host has changed in a single meet, such as its place, stays, unless it was sent or the meet moves to another town or
 * sport.
 */
function updateMeets(schedule: Schedule, before: Schedule, sent: object, by: User): Errors {
  const errors: Errors = [];
  const zone = zoneOf(schedule);
  const all = settingsOf(schedule);
  const planned = new Set(plannedFor(schedule));
  const changes: { before: Meet; meet: Meet; people: Id[] }[] = [];
  for (const meet of comingMeetsOf(schedule)) {
    if (!isAhead(meet)) continue;
    const version = schedule.versions[meet.schedule_week!] ?? before;
    const names = [...Object.keys(sent), ...missedBy(meet, version, schedule)];
    const some: Partial<MeetSettings> = Object.fromEntries(
      Object.entries(all).filter(([key]) => followsFrom(key, names)),
    );
    const takesAll = isElsewhere(meet, some);
    const isMoved = takesAll || names.some((name) => TIME_SETTINGS.includes(name));
    const start = isMoved ? startInWeek(schedule, zone, meet.schedule_week!) : meet.start_datetime;
    const isLate = start <= clock.now();
    if (isLate) errors.push({ code: ScheduleErrorCode.MeetBecomesPast, data: { meet_id: meet.id } });
    const settings = { ...(takesAll ? all : some), start_datetime: isLate ? meet.start_datetime : start };
    const next = withSettings(meet, isLate ? { ...settings, slots: [...meet.slots] } : settings);
    const moved = writeMeet(
      meet.id,
      { by: by.id },
      (draft) => void Object.assign(draft, next, { participants: draft.participants }),
    );
    const change = { before: meet, meet: moved, people: [] as Id[] };
    // Whoever has blocked the host since is not entered again, but keeps their spot.
    const isEntered = (id: Id) => version.participants.some(({ reference_id }) => reference_id === id);
    const people = schedule.participants.filter((each) => planned.has(each) || isEntered(each.reference_id));
    if (!isDeepStrictEqual(version.participants, people))
      // After the other settings, since these decide how many have room.
      change.meet = writeMeet(meet.id, { by: null }, (draft) => {
        const [given, wanted] = [entriesOf(version.participants), entriesOf(people)];
        change.people = changePeople(draft, given, wanted, schedule.created_by);
      });
    changes.push(change);
  }
  saveVersions(
    schedule.id,
    changes.map(({ meet }) => meet.schedule_week),
  );
  announceUpdate(schedule, changes, by);
  return errors;
}

const withFeeOf = ({ fee_type, fee_amount, fee_currency }: Meet, before: Meet): Meet => ({
  ...before,
  fee_type,
  fee_amount,
  fee_currency,
});

/**
 * Whoever is in several of the meets is told once. Without `notifications`, which is off in new schedules, only of a new
 * time or place: people would come at the wrong hour.
 */
function announceUpdate(
  { id, notifications }: Schedule,
  changes: readonly { before: Meet; meet: Meet; people: Id[] }[],
  by: User,
): void {
  notifyOfNewPeople(changes, by);
  const told = notifications
    ? changes
    : changes.map(({ meet, before }) => ({ meet, before: withFeeOf(meet, before) }));
  notifyOfNewSeries(id, told, by.id);
  for (const [index, { meet, before }] of changes.entries())
    announceChanges(meet, before, { by, silent: !notifications || index > 0 });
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
  publishDueMeets(saved, by);
  publishSchedule('load_schedule', saved);
}

/** Its meets are kept and unlinked. */
export function deleteSchedule(schedule: Schedule): void {
  publishSchedule('delete_schedule', schedule);
  stopPublishing(schedule.id);
  schedules.remove(schedule.id);
  for (const { id } of meets.where({ schedule_id: schedule.id }))
    unlinkMeet(id, (meet) => {
      meet.schedule_id = null;
      meet.schedule_week = null;
    });
}

/**
 * Also takes them out of what the coming meets were given: those follow at once, or keep them, if they have only left the
 * schedule. Where none is coming, the heir hears of it with the next meet.
 */
function removeParticipant(schedule: Schedule, userId: Id, heir: ScheduleParticipantRecord | null): void {
  const isComing = comingMeetsOf(schedule).some(isAhead);
  const saved = schedules.edit(schedule.id, (draft) => {
    draft.participants = withoutPerson(draft.participants, userId, heir);
    for (const version of Object.values(draft.versions))
      version.participants = withoutPerson(version.participants, userId, isComing ? heir : null);
  });
  publishSchedule('load_schedule', saved);
}

/** Keeps their spots in meets that exist already. */
export function leaveSchedule(schedule: Schedule, userId: Id): void {
  const participants = schedule.participants.filter(({ reference_id }) => reference_id !== userId);
  if (participants.length === schedule.participants.length) return;
  if (schedule.participants.some(({ is_host }) => is_host) && !participants.some(({ is_host }) => is_host))
    throw conflict('last_admin');
  removeParticipant(schedule, userId, null);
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
  else removeParticipant(schedule, userId, host == null ? null : newHost(host));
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

/**
 * Whoever leaves a club leaves its schedules, their coming meets, and the other meets of the club that they are in
 * charge of. What they have only signed up for, they may still play.
 */
export function leavePlansOf(club: Club, userId: Id, removedBy: User | null): void {
  const left = schedules.where({ context_id: club.id }).filter((schedule) => leaveWithClub(schedule, userId));
  const ids = new Set(left.map(({ id }) => id));
  leaveMeets(
    users.get(userId)!,
    (meet) => nextHostOf(meet, userId),
    (meet) =>
      (meet.schedule_id != null && ids.has(meet.schedule_id)) ||
      (meet.groups.some(({ groupId }) => groupId === club.id) &&
        isInCharge(meet, userId) &&
        // Unless another club of theirs hosts it too.
        !isInClubOf(userId, meet)),
    removedBy,
  );
}
