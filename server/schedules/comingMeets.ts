import { isDeepStrictEqual } from 'node:util';
import {
  MeetParticipantStatus,
  MeetStatus,
  ScheduleErrorCode,
  type Id,
  type SavedScheduleRecord,
  type ScheduleParticipantRecord,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import type { User } from '../core/data/users.ts';
import {
  changePeople,
  announceChanges,
  changedParts,
  entryOf,
  notifyOfNewPeople,
  notifyOfNewPlans,
  notifyOfNewSeries,
  notifyOfPlayers,
  opensByEntry,
  withSettings,
  writeMeet,
  type Meet,
} from '../meets/index.ts';
import {
  comingMeetsOf,
  entriesOf,
  lastVersion,
  plannedFor,
  saveRead,
  saveVersions,
  settingsOf,
  zoneOf,
} from './publish.ts';
import { isInCharge } from './notifications.ts';
import { startInWeek } from './rules.ts';
import { schedules, type Schedule, type ScheduleDraft, type Version } from './stored.ts';

/*
 * Brings a schedule's coming meets up to date with what an update changes. What an earlier one kept for later meets, or a
 * host has changed in a meet itself, stays as it is.
 */

export type Errors = SavedScheduleRecord['errors'];

type MeetSettings = ReturnType<typeof settingsOf>;

const TIME_SETTINGS = ['frequency_unit', 'start_time', 'slots'];
const LEVEL_SETTINGS = ['min_sport_level_value', 'max_sport_level_value', 'sport_level_basis'];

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

type Person = Pick<ScheduleParticipantRecord, 'reference_id'>;

interface Change {
  before: Meet;
  meet: Meet;
  /** A host had moved it, so people know another time or place than that of every week. */
  wasMoved: boolean;
  /** The time, place and people that it has from the schedule now. */
  plan: Partial<Version>;
  /** Whom it has changed. */
  people: Id[];
}

export const isAhead = ({ status, start_datetime }: Meet) =>
  status !== MeetStatus.Cancelled && start_datetime > clock.now();

/**
 * Brings upcoming meets up to date, each within its week. One that would move into the past keeps its time. Whatever else
 * a host has changed in a single meet, such as its place, stays, unless it was sent or the meet moves to another town or
 * sport. Of the people, only what this update changes is carried over: whoever was to keep these meets still counts on it.
 */
export function updateMeets(schedule: Schedule, before: Schedule, sent: object, by: User): Errors {
  const errors: Errors = [];
  const zone = zoneOf(schedule);
  const all = settingsOf(schedule);
  const names = Object.keys(sent);
  const some: Partial<MeetSettings> = Object.fromEntries(
    Object.entries(all).filter(([key]) => followsFrom(key, names)),
  );
  const planned = new Set(plannedFor(schedule));
  const partIn = ({ participants }: Schedule, userId: Id) =>
    participants.find(({ reference_id }) => reference_id === userId);
  const isChanged = ({ reference_id: id }: Person) =>
    !isDeepStrictEqual(partIn(before, id), partIn(schedule, id));
  const changed = schedule.participants.filter(isChanged);
  const hasNewCollector = changed.some((each) => each.is_payment_collector);
  const changes: Change[] = [];
  for (const meet of comingMeetsOf(schedule)) {
    if (!isAhead(meet)) continue;
    const version = schedule.versions[meet.schedule_week!] ?? before;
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
    const wasMoved =
      meet.start_datetime !== startInWeek(version, zone, meet.schedule_week!) ||
      meet.location_id !== version.location_id;
    // Whoever has blocked the host since is not entered again, but keeps their spot.
    const isEntered = (id: Id) => version.participants.some(({ reference_id }) => reference_id === id);
    const people = [
      ...version.participants
        .filter((each) => !isChanged(each))
        .map((each) => ({ ...each, is_payment_collector: each.is_payment_collector && !hasNewCollector })),
      ...changed.filter((each) => planned.has(each) || isEntered(each.reference_id)),
    ];
    const { frequency_unit, start_time, slots } = isMoved ? schedule : version;
    const { location_id } = { ...version, ...settings };
    const plan = { frequency_unit, start_time, slots, location_id, participants: people };
    const change: Change = { before: meet, meet: moved, wasMoved, plan, people: [] };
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
  if (changes.length) rememberRead(schedules.get(schedule.id)!, lastVersion(before) ?? before, changes);
  savePlans(schedule, changes);
  announceUpdate(schedule, changes, by);
  return errors;
}

/** Each meet may have others, for the next update to be compared with. */
function savePlans({ id }: Schedule, changes: readonly Change[]): void {
  schedules.edit(id, ({ versions }) => {
    for (const { meet, plan } of changes) {
      const week = meet.schedule_week!;
      versions[week] = { ...versions[week]!, ...(plan as Partial<ScheduleDraft>) };
    }
  });
}

/**
 * Other meets had or keep a time of their own, because a host has moved them or they are too near to be moved. Their news
 * are announced for themselves only, so people still have to read what changes in the weeks after.
 */
const isWeekly = (schedule: Schedule, change: Change): boolean =>
  !change.wasMoved && hasWeeklyTime(schedule, change);

/** Enough for those who join or leave: they read only when it starts, and it may be elsewhere each week. */
const hasWeeklyTime = (schedule: Schedule, { meet }: Change): boolean =>
  meet.start_datetime === startInWeek(schedule, zoneOf(schedule), meet.schedule_week!);

/** Of an update, people read what it changes in the coming meets. The rest they read with the next one. */
function rememberRead(schedule: Schedule, last: Version, changes: readonly Change[]): void {
  const { frequency_unit, start_time, slots, location_id, fee_type, fee_amount, fee_currency } = last;
  const now = lastVersion(schedule)!;
  const weekly = changes.filter((change) => isWeekly(schedule, change));
  const isRead = (part: 'time' | 'place' | 'fee') =>
    weekly.some(({ meet, before }) => changedParts(meet, before)[part]);
  const [hasNewTime, hasNewPlace, hasNewFee] = [isRead('time'), isRead('place'), isRead('fee')];
  const announced = changes.filter((change) => hasWeeklyTime(schedule, change));
  const told = new Set(announced.flatMap(({ people }) => people));
  const isStillIn = ({ reference_id: id }: Person) =>
    now.participants.some((each) => each.reference_id === id);
  /** Players who were taken off have only read that they are out of the coming meets. */
  const isTold = (person: ScheduleParticipantRecord) =>
    told.has(person.reference_id) && (isInCharge(person) || isStillIn(person));
  /** Where others have a role or the fees in these meets, nobody has read yet of what they do in later ones. */
  const asTold = (person: ScheduleParticipantRecord): ScheduleParticipantRecord => {
    const entries = announced.map(({ meet }) => entryOf(meet, person.reference_id));
    const hasRead = (role: 'is_host' | 'is_coach' | 'is_payment_collector') =>
      person[role] && entries.some((entry) => entry?.[role]);
    return {
      ...person,
      is_host: hasRead('is_host'),
      is_coach: hasRead('is_coach'),
      is_payment_collector: hasRead('is_payment_collector'),
    };
  };
  /** Whoever was taken off all of these meets isn't told. They read of the next one as of their first. */
  const hasMissedPlan = (person: Person) =>
    (hasNewTime || hasNewPlace) &&
    isStillIn(person) &&
    !weekly.some(({ meet }) => opensByEntry(meet, person.reference_id));
  saveRead(schedule, {
    ...now,
    ...(!hasNewTime && { frequency_unit, start_time, slots }),
    ...(!hasNewPlace && { location_id }),
    ...(!hasNewFee && { fee_type, fee_amount, fee_currency }),
    // The first collector counts.
    participants: [
      ...now.participants.filter(isTold).map(asTold),
      ...last.participants
        .filter((person) => !isTold(person))
        .map((person) =>
          hasMissedPlan(person) ? { ...person, status: MeetParticipantStatus.Declined } : person,
        ),
    ],
  });
}

/** Whoever is in several of the meets is told once. */
function announceUpdate(schedule: Schedule, changes: readonly Change[], by: User): void {
  const { id, notifications } = schedule;
  const { usual = [], moved = [] } = Object.groupBy(changes, (change) =>
    hasWeeklyTime(schedule, change) ? 'usual' : 'moved',
  );
  notifyOfNewPeople(usual, by);
  for (const change of moved) notifyOfNewPeople([change], by, 0);
  // Of all at once: with the next meet, nobody reads that its players have changed.
  const players = changes.map((change) => ({ ...change, isMoved: moved.includes(change) }));
  notifyOfPlayers(players, by.id, 'all');
  const { weekly = [], others = [] } = Object.groupBy(changes, (change) =>
    isWeekly(schedule, change) ? 'weekly' : 'others',
  );
  const regulars = new Set(plannedFor(schedule).map(({ reference_id }) => reference_id));
  notifyOfNewSeries(id, weekly, regulars, by.id);
  for (const { meet, before } of others) notifyOfNewPlans(meet, before, by.id);
  for (const [index, { meet, before }] of changes.entries())
    announceChanges(meet, before, { by, silent: !notifications || index > 0 });
}
