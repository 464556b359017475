import {
  MeetParticipantStatus,
  MeetStatus,
  type Id,
  type Seconds,
  type TimeOfDay,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { notify, type Notice } from '../../core/live/notify.ts';
import { reportBatched } from '../../core/live/batchedChanges.ts';
import { locationRecord } from '../../core/locations.ts';
import { groupedByNews, type PlanNews } from '../../core/live/planWords.ts';
import { idsOf, peopleOf } from '../people.ts';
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

/** Everybody but those who can't go. */
export const planningToCome = (meet: Meet): Entry[] =>
  peopleOf(meet).filter(({ status }) => status !== Declined);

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
  weeks?: AboutMeet['weeks'];
}
/** By participant, since whoever joins between two changes has read other plans than those before. */
type Plans = Record<Id, Plan>;

function plansOf(meet: Meet): Plans {
  const { location_id, fee_type, fee_amount, fee_currency } = meet;
  const terms = { location_id, fee_type, fee_amount, fee_currency };
  return Object.fromEntries(
    planningToCome(meet).map(({ reference_id, slot }) => [
      reference_id!,
      { ...terms, slot, start: startFor(meet, slot) },
    ]),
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

/** Whether somebody has changed another golfer's tee time. */
const hasMovedGolfers = (meet: Meet, before: Meet, by: Id | null): boolean =>
  before.slots.length > 0 &&
  planningToCome(before).some(({ id, slot, reference_id }) => {
    const now = meet.participants.find((entry) => entry.id === id);
    return slot != null && reference_id !== by && now?.status === Approved && now.slot !== slot;
  });

const report = reportBatched<Plans>('changed plans of a meet', (id, { before, by }) => {
  const meet = meets.get(id);
  if (!meet || meet.status === MeetStatus.Cancelled) return;
  // Afterwards only what they pay still matters.
  const isAhead = meet.end_datetime > clock.now();
  const location = { name: locationRecord(meet.location_id)?.name ?? null };
  const newsFor = ({ reference_id, slot }: Entry): PlanNews => {
    const earlier = before[reference_id!]!;
    const { place, fee } = changedTerms(meet, earlier);
    return {
      time: isAhead && startFor(meet, slot) !== earlier.start,
      place: isAhead && place ? location : null,
      fee: fee ? feeText(meet) : null,
    };
  };
  const hasLostTeeTime = ({ reference_id, slot, status }: Entry) =>
    isAhead && status === Approved && slot == null && before[reference_id!]!.slot != null;

  const people = planningToCome(meet).filter(({ reference_id }) => reference_id! in before);
  const { lost = [], others = [] } = Object.groupBy(people, (entry) =>
    hasLostTeeTime(entry) ? 'lost' : 'others',
  );
  const withTeeTime = lost.map((entry) => ({ ...entry, slot: before[entry.reference_id!]!.slot }));
  notifyParticipants(meet, withTeeTime, lostTeeTimeNotice, {}, by);
  for (const [weeks, some] of Map.groupBy(others, ({ reference_id }) => before[reference_id!]!.weeks))
    for (const [news, group] of groupedByNews(some, newsFor))
      notifyParticipants(meet, group, changedMeetNotice, { news, weeks }, by);
});

const hasNewPlans = (meet: Meet, before: Meet, by: Id | null) =>
  Object.values(changedParts(meet, before)).some(Boolean) || hasMovedGolfers(meet, before, by);

/** Tells participants of a new time, place or fee, whoever has changed it. */
export function notifyOfNewPlans(meet: Meet, before: Meet, by: Id | null): void {
  if (hasNewPlans(meet, before, by)) report(meet.id, plansOf(before), by);
}

/** The same for the coming meets of a schedule. Whoever takes part in several is told of the first. */
export function notifyOfNewSeries(changes: readonly { meet: Meet; before: Meet }[], by: Id | null): void {
  const told = new Set<string>();
  for (const { meet, before } of changes.filter((each) => hasNewPlans(each.meet, each.before, by))) {
    // One of them may have an hour of its own, and only a new fee.
    const parts = JSON.stringify(changedParts(meet, before));
    const plans = Object.entries(plansOf(before)).filter(([userId]) => !told.has(`${userId} ${parts}`));
    for (const [userId] of plans) told.add(`${userId} ${parts}`);
    const weekly = plans.map(([userId, plan]) => [userId, { ...plan, weeks: 'all' }] as const);
    report(meet.id, Object.fromEntries(weekly), by);
  }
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
