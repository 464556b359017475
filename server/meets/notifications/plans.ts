import {
  MeetParticipantStatus,
  MeetStatus,
  type Id,
  type Seconds,
  type TimeOfDay,
  type Uuid,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { dayText } from '../../core/dates.ts';
import { notify, type Notice } from '../../core/live/notify.ts';
import { reportBatched } from '../../core/live/batchedChanges.ts';
import { locationRecord } from '../../core/locations.ts';
import { groupedByNews, type PlanNews } from '../../core/live/planWords.ts';
import { idsOf, opensByEntry, peopleOf } from '../people.ts';
import { startFor } from '../rules/times.ts';
import { meets, type Entry, type Meet } from '../stored.ts';
import {
  aboutMeet,
  changedMeetNotice,
  feeText,
  lostTeeTimeNotice,
  cancelledMeetsNotice,
  cancelledMeetNotice,
  type AboutMeet,
} from './notices.ts';

const { Approved, Declined } = MeetParticipantStatus;

/** Everybody but those who can't go, and those whom a host has taken off. */
export const planningToCome = (meet: Meet): Entry[] =>
  peopleOf(meet).filter((entry) => entry.status !== Declined && opensByEntry(meet, entry.reference_id!));

/** Notifies participants, each with their own start: golfers have tee times. */
export function notifyParticipants<Data>(
  meet: Meet,
  entries: readonly Entry[],
  kind: Notice<AboutMeet & Data>,
  data: Data,
  by: Id | null,
): void {
  const byStart = Map.groupBy(entries, ({ slot }): Seconds => startFor(meet, slot));
  for (const [start, group] of byStart)
    notify(idsOf(group), kind, { ...aboutMeet(meet), start, ...data }, by);
}

const FEE = ['fee_type', 'fee_amount', 'fee_currency'] as const;
type Terms = Pick<Meet, 'location_id' | (typeof FEE)[number]>;

/** What a participant plans by. */
interface Plan extends Terms {
  start: Seconds;
  /** Null outside golf. */
  slot: TimeOfDay | null;
}
/** By participant, since whoever joins between two changes has read other plans than those before. */
type Plans = Record<Id, Plan>;

function plansOf(meet: Meet, people = planningToCome(meet)): Plans {
  const { location_id, fee_type, fee_amount, fee_currency } = meet;
  const terms = { location_id, fee_type, fee_amount, fee_currency };
  return Object.fromEntries(
    people.map(({ reference_id, slot }) => [reference_id!, { ...terms, slot, start: startFor(meet, slot) }]),
  );
}

const changedTerms = (meet: Meet, before: Terms) => ({
  place: meet.location_id !== before.location_id,
  fee: FEE.some((part) => meet[part] !== before[part]),
});

export const changedParts = (meet: Meet, before: Meet) => ({
  time: meet.start_datetime !== before.start_datetime,
  ...changedTerms(meet, before),
});

const placeOf = ({ location_id }: Meet) => ({ name: locationRecord(location_id)?.name ?? null });

/** Whether somebody has changed another golfer's tee time. */
const hasMovedGolfers = (meet: Meet, before: Meet, by: Id | null): boolean =>
  before.slots.length > 0 &&
  planningToCome(before).some(({ id, slot, reference_id }) => {
    const now = meet.participants.find((entry) => entry.id === id);
    return slot != null && reference_id !== by && now?.status === Approved && now.slot !== slot;
  });

/** `told` has what people have read of earlier meets of the same schedule. */
function notifyOfPlans(meet: Meet, before: Plans, by: Id | null, told?: Set<string>): void {
  if (meet.status === MeetStatus.Cancelled) return;
  // Afterwards only what they pay still matters.
  const isAhead = meet.end_datetime > clock.now();
  const { zone } = aboutMeet(meet);
  const newsFor = ({ reference_id, slot }: Entry): PlanNews => {
    const earlier = before[reference_id!]!;
    const { place, fee } = changedTerms(meet, earlier);
    const start = startFor(meet, slot);
    const isOtherDay = dayText(start, zone, 'en') !== dayText(earlier.start, zone, 'en');
    return {
      time: isAhead && start !== earlier.start,
      ...(isAhead && isOtherDay && !told && { from: earlier.start }),
      place: isAhead && place ? placeOf(meet) : null,
      fee: fee ? feeText(meet) : null,
    };
  };
  const hasLostTeeTime = ({ reference_id, slot, status }: Entry) =>
    isAhead && status === Approved && slot == null && before[reference_id!]!.slot != null;

  const people = (told ? peopleOf(meet) : planningToCome(meet)).filter(
    ({ reference_id }) => reference_id! in before,
  );
  const { lost = [], others = [] } = Object.groupBy(people, (entry) =>
    hasLostTeeTime(entry) ? 'lost' : 'others',
  );
  const withTeeTime = lost.map((entry) => ({ ...entry, slot: before[entry.reference_id!]!.slot }));
  notifyParticipants(meet, withTeeTime, lostTeeTimeNotice, {}, by);
  for (const [news, group] of groupedByNews(others, newsFor)) {
    const keyOf = ({ reference_id }: Entry) => `${reference_id} ${JSON.stringify(news)}`;
    const informed = group.filter((entry) => !told?.has(keyOf(entry)));
    notifyParticipants(meet, informed, changedMeetNotice, { news, weeks: told ? 'all' : 0 }, by);
    for (const entry of informed) told?.add(keyOf(entry));
  }
}

const report = reportBatched<Plans>('changed plans of a meet', (id, { before, by }) => {
  const meet = meets.get(id);
  if (meet) notifyOfPlans(meet, before, by);
});

/** By meet and participant: "57 3". */
type SeriesPlans = Record<string, Plan>;

const reportSeries = reportBatched<SeriesPlans, Uuid>('changed plans of a schedule', (_, { before, by }) => {
  const byMeet = new Map<Id, Plans>();
  for (const [key, plan] of Object.entries(before)) {
    const [meetId, userId] = key.split(' ').map(Number) as [Id, Id];
    byMeet.set(meetId, { ...byMeet.get(meetId), [userId]: plan });
  }
  const told = new Set<string>();
  for (const meet of meets.all(byMeet.keys()).toSorted((a, b) => a.start_datetime - b.start_datetime))
    notifyOfPlans(meet, byMeet.get(meet.id)!, by, told);
});

/** What a schedule planned before, with its time in the week of a new meet. */
export type LastPlan = Terms & Pick<Meet, 'start_datetime'>;

/** The time, place and fee that a new meet of a schedule has, unless they are as before. */
export function newsSince(meet: Meet, last: LastPlan): PlanNews | null {
  const time = meet.start_datetime !== last.start_datetime;
  const { place, fee } = changedTerms(meet, last);
  if (!time && !place && !fee) return null;
  return { time, place: place ? placeOf(meet) : null, fee: fee ? feeText(meet) : null };
}

const hasNewPlans = (meet: Meet, before: Meet, by: Id | null) =>
  Object.values(changedParts(meet, before)).some(Boolean) || hasMovedGolfers(meet, before, by);

/** Tells participants of a new time, place or fee, whoever has changed it. */
export function notifyOfNewPlans(meet: Meet, before: Meet, by: Id | null): void {
  if (hasNewPlans(meet, before, by)) report(meet.id, plansOf(before), by);
}

/**
 * The same for the coming meets of a schedule. Whoever takes part in several is told of the first. The `regulars` come
 * again in later weeks, so they are also told if they can't go to this one.
 */
export function notifyOfNewSeries(
  scheduleId: Uuid,
  changes: readonly { meet: Meet; before: Meet }[],
  regulars: ReadonlySet<Id>,
  by: Id | null,
): void {
  /** Whom a host has taken off reads only that, and the rest with the next meet. */
  const concernedBy = (meet: Meet, before: Meet) => {
    const coming = idsOf(planningToCome(meet));
    const isRegular = (id: Id) => regulars.has(id) && opensByEntry(meet, id);
    return peopleOf(before).filter(({ reference_id: id }) => coming.includes(id!) || isRegular(id!));
  };
  const plans = changes
    .filter(({ meet, before }) => hasNewPlans(meet, before, by))
    .flatMap(({ meet, before }) =>
      Object.entries(plansOf(before, concernedBy(meet, before))).map(
        ([userId, plan]) => [`${meet.id} ${userId}`, plan] as const,
      ),
    );
  if (plans.length) reportSeries(scheduleId, Object.fromEntries(plans), by);
}

/** One notification for each participant, since a coach may have planned a year of weekly meets. */
export function notifyOfCancelled(cancelled: readonly Meet[]): void {
  const entries = cancelled.flatMap((meet) => planningToCome(meet).map((entry) => ({ meet, entry })));
  const byPerson = Map.groupBy(entries, ({ entry }) => entry.reference_id!);
  for (const [userId, [first, ...others]] of byPerson) {
    const about = aboutMeet(first!.meet, first!.entry);
    if (others.length) notify([userId], cancelledMeetsNotice, { ...about, others: others.length }, null);
    else notify([userId], cancelledMeetNotice, about, null);
  }
}
