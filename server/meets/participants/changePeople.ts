import { isDeepStrictEqual } from 'node:util';
import { MeetParticipantStatus, MeetParticipantType, type Id } from '../../../contract/index.ts';
import { isLinkRevoked } from '../../core/auth/permissions.ts';
import { setStatus } from '../changes.ts';
import { entryOf, isPerson } from '../people.ts';
import { hasRole, isFull } from '../rules/spots.ts';
import { assignTeeTimes } from '../rules/teeTimes.ts';
import { MEET, type Entry, type EntryDocument, type MeetDocument } from '../stored.ts';
import { newEntry } from './newEntry.ts';

const { Approved, Declined, Hold, Invited, Requested, Spectator, Waitlist } = MeetParticipantStatus;
const UNDECIDED: readonly MeetParticipantStatus[] = [Hold, Invited, Requested, Waitlist];

const ROLES = ['is_host', 'is_coach', 'is_referee', 'is_payment_collector'] as const;
type Role = (typeof ROLES)[number];

/** What somebody does in a meet, or is planned to do by its schedule. */
export type Part = Pick<Entry, 'reference_id' | 'status'> & Partial<Pick<Entry, Role | 'tags'>>;

const partOf = <P extends Pick<Part, 'reference_id'>>(people: readonly P[], userId: Id | null) =>
  people.find(({ reference_id }) => reference_id === userId);

/** Whoever has the role. Only one person collects the fees. */
function holdersOf(people: readonly Part[], role: Role): (Id | null)[] {
  const ids = people.filter((part) => part[role]).map(({ reference_id }) => reference_id);
  return role === 'is_payment_collector' ? ids.slice(0, 1) : ids;
}

/** A stand-in keeps the role, and whoever has given it up in this meet doesn't get it back. */
function nextHoldersOf(people: readonly Part[], before: readonly Part[], after: readonly Part[], role: Role) {
  const [held, planned, wanted] = [holdersOf(people, role), holdersOf(before, role), holdersOf(after, role)];
  if (held.some((id) => !planned.includes(id))) return held;
  const next = wanted.filter((id) => held.includes(id) || !planned.includes(id));
  // Hosts go only if others are left.
  return role === 'is_host' && !next.length ? held : next;
}

/** Who is left once somebody has gone. `host` takes over hosting and the fees, but nobody inherits a lesson. */
export function withoutPerson<P extends Omit<Part, 'tags'>>(
  people: readonly P[],
  userId: Id,
  host: P | null,
): P[] {
  const own = partOf(people, userId);
  const others = people.filter((part) => part !== own);
  if (!host || !(own?.is_host || own?.is_payment_collector)) return others;
  const held = others.find(({ reference_id }) => reference_id === host.reference_id);
  const heir = {
    ...(held ?? host),
    is_host: true,
    is_payment_collector: Boolean(held?.is_payment_collector || own.is_payment_collector),
  };
  return held ? others.map((part) => (part === held ? heir : part)) : [...others, heir];
}

/** Adds somebody without a spot yet. */
function addPerson(meet: MeetDocument, { tags = [], reference_id }: Part, addedBy: Id | null): EntryDocument {
  const person = { reference_type: MeetParticipantType.User, reference_id, status: Spectator };
  const entry = newEntry({ ...person, tags: [...tags] }, addedBy);
  meet.participants.push(entry);
  return entry;
}

const isAway = (status: MeetParticipantStatus) => status === Declined || status === Invited;

function changeStatus(meet: MeetDocument, entry: EntryDocument, wanted: MeetParticipantStatus): void {
  const isNeeded = hasRole(entry) || entry.is_payment_collector;
  const status = isNeeded && isAway(wanted) ? entry.status : wanted;
  if (isNeeded && isAway(status)) setStatus(entry, Spectator);
  else if (status === Approved && entry.status !== Approved && isFull(meet))
    setStatus(entry, meet.slots.length ? Hold : Waitlist);
  else setStatus(entry, status);
  // Leaves alone those who have to choose another tee time.
  assignTeeTimes([entry, ...meet.participants.filter(({ slot }) => slot != null)], meet.slots);
}

/** Whether they are out only because of an earlier change of people, not by their own answer or a host's. */
const wasTakenOff = ({ id }: MeetDocument, entry: Entry) =>
  entry.status === Declined &&
  (entry.last_seen ?? 0) < entry.last_status_updated_at &&
  !isLinkRevoked(entry.reference_id!, MEET, id);

/**
 * Carries a change of people to a coming meet, whether its schedule has others now or somebody has left. Leaves alone
 * what was changed in this meet: a role that others have there, and everybody's own answer. Returns whom it has changed.
 */
export function changePeople(
  meet: MeetDocument,
  before: readonly Part[],
  after: readonly Part[],
  addedBy: Id | null,
): Id[] {
  const people = meet.participants.filter(isPerson);
  const holders = ROLES.map((role) => [role, nextHoldersOf(people, before, after, role)] as const);
  const gone = before.filter(({ reference_id }) => !partOf(after, reference_id));
  // Whoever goes makes room for the others.
  return [...gone, ...after].flatMap(({ reference_id }) => {
    const userId = reference_id!;
    const [was, is] = [partOf(before, userId), partOf(after, userId)];
    if (isDeepStrictEqual(was, is)) return [];
    const roles = Object.fromEntries(holders.map(([role, ids]) => [role, ids.includes(userId)]));
    const isNeeded = Object.values(roles).some(Boolean);
    const held = entryOf(meet, userId);
    const earlier = held && { ...held };
    if (!held && !(is && (isNeeded || (!was && is.status === Approved)))) return [];
    const entry = held ?? addPerson(meet, is!, addedBy);
    // Whoever waits or was asked has no answer to keep, but a new role alone doesn't end their waiting.
    const changesSpot = (was?.status === Approved) !== (is?.status === Approved);
    const hasAnswered =
      held != null &&
      held.status !== was?.status &&
      !(changesSpot && UNDECIDED.includes(held.status)) &&
      !wasTakenOff(meet, held);
    Object.assign(entry, roles);
    changeStatus(meet, entry, hasAnswered ? entry.status : (is?.status ?? Declined));
    return isDeepStrictEqual(entry, earlier) ? [] : [userId];
  });
}
