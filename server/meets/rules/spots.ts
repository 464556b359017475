import {
  fillsFromWaitlist,
  isTooLateToCancel,
  MeetParticipantRequirementStatus,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetStatus,
  type Id,
  PLAYERS_PER_TEE_TIME,
  type Seconds,
  type TimeOfDay,
} from '../../../contract/index.ts';
import { conflict, forbidden, invalid } from '../../core/http/errors.ts';

const { Approved, Declined, Hold, Invited, Maybe, Requested, Spectator, Waitlist } = MeetParticipantStatus;
type Status = MeetParticipantStatus;

export interface SpotEntry {
  readonly id: Id;
  readonly reference_type: MeetParticipantType;
  readonly reference_id: Id | null;
  readonly status: Status;
  readonly slot: TimeOfDay | null;
  readonly is_host: boolean;
  readonly is_coach: boolean;
  readonly is_referee: boolean;
  readonly is_payment_collector: boolean;
  readonly last_status_updated_at: Seconds;
}

export interface MeetCapacity {
  readonly status: MeetStatus;
  readonly start_datetime: Seconds;
  readonly end_datetime: Seconds;
  readonly num_players: number;
  readonly auto_approval: boolean;
  readonly cancellation_threshold: number | null;
  /** Only golf has tee times. */
  readonly slots: readonly TimeOfDay[];
  readonly participants: readonly SpotEntry[];
}

export const hasRole = (entry: Pick<SpotEntry, 'is_host' | 'is_coach' | 'is_referee'>) =>
  entry.is_host || entry.is_coach || entry.is_referee;

const WITHOUT_SPOT: readonly Status[] = [Declined, Maybe, Spectator];
export const takesNoSpot = (status: Status) => WITHOUT_SPOT.includes(status);

/** Neither in the meet nor undecided, whether by their own answer or because a host removed them. */
export const isOut = (entry: Pick<SpotEntry, 'status' | 'is_host' | 'is_coach' | 'is_referee'>) =>
  entry.status === Declined || (entry.status === Spectator && !hasRole(entry));

/** Confirmed, or in a role. Matches, no-shows, kudos and reviews count only for those who are in. */
export const isIn = (entry: Pick<SpotEntry, 'status' | 'is_host' | 'is_coach' | 'is_referee'>) =>
  entry.status === Approved || (hasRole(entry) && entry.status !== Invited && entry.status !== Declined);

/** Has a spot, or a duty: a role or the fees. Others are told when such a person can't come. */
export const isCountedOn = (
  entry: Pick<SpotEntry, 'status' | 'is_host' | 'is_coach' | 'is_referee' | 'is_payment_collector'>,
) =>
  entry.status === Approved || ((hasRole(entry) || entry.is_payment_collector) && entry.status !== Declined);

/** Out, and without any duty that others count on. */
export const isGone = (
  entry: Pick<SpotEntry, 'status' | 'is_host' | 'is_coach' | 'is_referee' | 'is_payment_collector'>,
) => isOut(entry) && !isCountedOn(entry);

/** In, waiting or asking for a spot. */
export const wantsSpot = (status: Status) => !takesNoSpot(status) && status !== Invited;

const approvedEntries = ({ participants }: Pick<MeetCapacity, 'participants'>) =>
  participants.filter(({ status }) => status === Approved);

export const freeSpots = (meet: Pick<MeetCapacity, 'participants' | 'num_players'>) =>
  Math.max(0, meet.num_players - approvedEntries(meet).length);
export const isFull = (meet: Pick<MeetCapacity, 'participants' | 'num_players'>) => freeSpots(meet) === 0;

function freeInTeeTime(meet: MeetCapacity, slot: TimeOfDay | null, except?: Id): number {
  const there = approvedEntries(meet).filter((entry) => entry.slot === slot && entry.id !== except);
  return PLAYERS_PER_TEE_TIME - there.length;
}

const isTeeTimeFull = (meet: MeetCapacity, slot: TimeOfDay | null, except?: Id): boolean =>
  meet.slots.length > 0 && freeInTeeTime(meet, slot, except) <= 0;

/** How many more can play, in golf at this tee time. */
function roomFor(meet: MeetCapacity, slot: TimeOfDay | null): number {
  const inTeeTime = slot == null ? 0 : freeInTeeTime(meet, slot);
  return meet.slots.length ? Math.min(freeSpots(meet), inTeeTime) : freeSpots(meet);
}

/** A full golf meet puts players on hold; other meets use the waitlist. */
const waitingStatus = (meet: MeetCapacity): Status => (meet.slots.length ? Hold : Waitlist);
const isWaiting = (meet: MeetCapacity, { status }: SpotEntry) =>
  status === Waitlist || (status === Hold && meet.slots.length > 0);

export interface Asker {
  isHost: boolean;
  /** There is a block between them and one of the hosts. */
  isBlocked: boolean;
  /** The result of checking the meet's requirements for this user or guest. */
  gate: MeetParticipantRequirementStatus;
}

/**
 * Throws if it is too late for a confirmed player to leave. After the meet that would also erase a no-show, and lost
 * matches from the histories of both sides.
 */
export function checkLeaving(
  meet: MeetCapacity,
  entry: SpotEntry | null,
  isHost: boolean,
  now: Seconds,
): void {
  if (isHost || entry?.status !== Approved) return;
  if (meet.end_datetime <= now && meet.status !== MeetStatus.Cancelled) throw conflict('meet_over');
  if (isTooLateToCancel(meet.start_datetime, meet.cancellation_threshold, now))
    throw conflict('cancellation_frozen');
}

/** Resolves the requested status against capacity and requirements. It never grants more than requested. */
export function admit(
  meet: MeetCapacity,
  entry: SpotEntry | null,
  wanted: { status: Status; slot: TimeOfDay | null },
  by: Asker,
  now: Seconds,
): Status {
  if (by.isHost) {
    const isOverbooked = wanted.status === Approved && isTeeTimeFull(meet, wanted.slot, entry?.id);
    return isOverbooked ? Hold : wanted.status;
  }
  if (by.isBlocked && !entry && wanted.status !== Declined) throw forbidden();
  if (takesNoSpot(wanted.status)) {
    if (entry?.status !== wanted.status) checkLeaving(meet, entry, false, now);
    return wanted.status;
  }
  if (entry?.status === Approved) {
    if (entry.slot !== wanted.slot && isTeeTimeFull(meet, wanted.slot, entry.id))
      throw conflict('tee_time_full');
    return Approved;
  }
  if (entry?.status === wanted.status) return wanted.status;
  if (wanted.status === Invited) throw invalid();
  if (meet.status === MeetStatus.Cancelled || meet.end_datetime <= now) throw conflict('meet_over');
  if (by.isBlocked || by.gate === MeetParticipantRequirementStatus.Denied) throw forbidden();

  const isLetIn =
    entry?.status === Invited ||
    (meet.auto_approval && by.gate === MeetParticipantRequirementStatus.Approved);
  if (wanted.status === Requested) return Requested;
  if (isLetIn)
    return wanted.status === Approved && roomFor(meet, wanted.slot) > 0 ? Approved : waitingStatus(meet);
  return entry && isWaiting(meet, entry) ? entry.status : Requested;
}

const isFilling = ({ status, start_datetime, auto_approval }: MeetCapacity, now: Seconds) =>
  status === MeetStatus.Active && fillsFromWaitlist(start_datetime, auto_approval, now);

const mayMoveUp = (meet: MeetCapacity, entry: SpotEntry, keptFree = 0) =>
  isWaiting(meet, entry) &&
  roomFor(meet, entry.slot) > keptFree &&
  isBringerConfirmed(meet.participants, entry);

/** Somebody waits although there is room: in a meet that doesn't fill itself, until a host lets them in. */
export const awaitsHost = (meet: MeetCapacity): boolean =>
  meet.participants.some((entry) => mayMoveUp(meet, entry));

/** By entry, how many spots are free although it waits, because a host has put it on the waitlist. */
export function spotsKeptFree(meet: MeetCapacity, now: Seconds): ReadonlyMap<Id, number> {
  if (!isFilling(meet, now) || isFull(meet)) return new Map();
  const kept = meet.participants.filter((entry) => mayMoveUp(meet, entry));
  return new Map(kept.map(({ id, slot }) => [id, roomFor(meet, slot)]));
}

/**
 * The waiting entries that an auto-approving meet promotes now, longest waiting first. A golfer is promoted
 * only into their own tee time, and a guest only after the player who brings them. `keptFree` has the spots
 * that an entry doesn't get.
 */
export function fillFromWaitlist(
  meet: MeetCapacity,
  now: Seconds,
  keptFree: ReadonlyMap<Id, number> = new Map(),
): Id[] {
  const promoted: Id[] = [];
  let current = meet;
  while (isFilling(meet, now) && !isFull(current)) {
    const next = current.participants
      .filter((entry) => isWaiting(meet, entry))
      .toSorted((a, b) => a.last_status_updated_at - b.last_status_updated_at || a.id - b.id)
      .find((entry) => mayMoveUp(current, entry, keptFree.get(entry.id)));
    if (!next) break;
    promoted.push(next.id);
    const participants = current.participants.map((entry) =>
      entry === next ? { ...entry, status: Approved } : entry,
    );
    current = { ...meet, participants };
  }
  return promoted;
}

/** The first tee time at which a spot has just opened that nobody waits for. Others get it by choosing it. */
export const openedTeeTime = (meet: MeetCapacity, before: MeetCapacity, now: Seconds) =>
  isFilling(meet, now)
    ? meet.slots.find((slot) => roomFor(meet, slot) > 0 && roomFor(before, slot) === 0)
    : undefined;

/** Whoever waits although their tee time has a free spot was put on hold by a host, and wouldn't get another one. */
export const waitsForFullTeeTime = (meet: MeetCapacity, entry: SpotEntry) =>
  isWaiting(meet, entry) && roomFor(meet, entry.slot) === 0;

/** For a guest: whether the player who brings them is confirmed or has a role. */
function isBringerConfirmed(participants: readonly SpotEntry[], guest: SpotEntry): boolean {
  if (guest.reference_type !== MeetParticipantType.PlusOne) return true;
  const bringer = bringerOf(participants, guest);
  return bringer != null && (bringer.status === Approved || hasRole(bringer));
}

export const bringerOf = <E extends SpotEntry>(participants: readonly E[], guest: E): E | undefined =>
  participants.find(
    (entry) =>
      entry.reference_type !== MeetParticipantType.PlusOne && entry.reference_id === guest.reference_id,
  );

/** A guest's status, which depends on the player who brings them. Null removes the guest. */
export function statusOfGuest(
  guest: Pick<SpotEntry, 'status'>,
  bringer: SpotEntry | undefined,
): Status | null {
  if (!bringer) return null;
  if (bringer.status === Approved || hasRole(bringer)) return guest.status;
  if (takesNoSpot(bringer.status) || bringer.status === Invited) return null;
  return guest.status === Approved ? bringer.status : guest.status;
}
