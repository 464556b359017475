import {
  MeetParticipantStatus,
  MeetStatus,
  type Id,
  type Seconds,
  type TimeOfDay,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { notify, type Notice } from '../core/live/notify.ts';
import { reportSettled } from '../core/live/settledChanges.ts';
import { locationRecord } from './editing/locations.ts';
import { aboutMeet, changedMeetNotice, feeText, lostTeeTimeNotice, type AboutMeet } from './notices.ts';
import { idsOf, peopleOf } from './participants/people.ts';
import { startFor } from './rules/times.ts';
import { meets, type Entry, type Meet } from './stored.ts';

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

/** What participants plan by. */
interface Plan extends Pick<Meet, 'start_datetime' | 'community_id' | 'location_id' | (typeof FEE)[number]> {
  /** The tee times of all participants. Null outside golf. */
  slots: Record<Id, TimeOfDay | null>;
}

const planOf = (meet: Meet): Plan => {
  const { start_datetime, community_id, location_id, fee_type, fee_amount, fee_currency } = meet;
  const slots = Object.fromEntries(peopleOf(meet).map((entry) => [entry.reference_id!, entry.slot]));
  return { start_datetime, community_id, location_id, fee_type, fee_amount, fee_currency, slots };
};

export const changedParts = (meet: Meet, before: Omit<Plan, 'slots'>) => ({
  time: meet.start_datetime !== before.start_datetime,
  place: meet.location_id !== before.location_id,
  fee: FEE.some((part) => meet[part] !== before[part]),
});

/** Whether somebody has changed another golfer's tee time. */
const hasMovedGolfers = (meet: Meet, before: Meet, by: Id | null): boolean =>
  before.slots.length > 0 &&
  planningToCome(before).some(({ id, slot, reference_id }) => {
    const now = meet.participants.find((entry) => entry.id === id);
    return slot != null && reference_id !== by && now?.status === Approved && now.slot !== slot;
  });

const report = reportSettled<Plan>('changed plans of a meet', (id, { before, by }) => {
  const meet = meets.get(id);
  if (!meet || meet.status === MeetStatus.Cancelled) return;
  const changed = changedParts(meet, before);
  // Afterwards only what they pay still matters.
  const isAhead = meet.end_datetime > clock.now();
  const place = isAhead && changed.place ? { name: locationRecord(meet.location_id)?.name ?? null } : null;
  const fee = changed.fee ? feeText(meet) : null;

  const changeFor = ({ reference_id, slot, status }: Entry) => {
    const earlier = before.slots[reference_id!] ?? null;
    if (isAhead && earlier != null && slot == null && status === Approved) return 'lost tee time';
    return isAhead && startFor(meet, slot) !== startFor(before, earlier) ? 'new time' : 'same time';
  };
  const people = planningToCome(meet).filter(({ reference_id }) => String(reference_id) in before.slots);
  const groups = Map.groupBy(people, changeFor);
  const tell = (group: ReturnType<typeof changeFor>, time: boolean) =>
    notifyParticipants(meet, groups.get(group) ?? [], changedMeetNotice, { news: { time, place, fee } }, by);
  const lost = groups.get('lost tee time') ?? [];
  const withTeeTime = lost.map((entry) => ({ ...entry, slot: before.slots[entry.reference_id!]! }));
  notifyParticipants(meet, withTeeTime, lostTeeTimeNotice, {}, by);
  tell('new time', true);
  if (place || fee) tell('same time', false);
});

/** Tells participants of a new time, place or fee, whoever has changed it. */
export function notifyOfNewPlans(meet: Meet, before: Meet, by: Id | null): void {
  const hasChanged = Object.values(changedParts(meet, before)).some(Boolean);
  if (hasChanged || hasMovedGolfers(meet, before, by)) report(meet.id, planOf(before), by);
}
