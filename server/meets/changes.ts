import { isDeepStrictEqual } from 'node:util';
import {
  hasPoints,
  MeetParticipantRequirementStatus,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantType,
  MeetStatus,
  type Id,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { conflict, invalid } from '../core/http/errors.ts';
import { jobs } from '../core/jobs.ts';
import { links } from '../core/data/links.ts';
import { users } from '../core/data/users.ts';
import { restoreLink, revokeLink } from '../core/auth/permissions.ts';
import { hasPaymentFor, meetEvent, meetSaved } from './hooks.ts';
import { publishMeet } from './live.ts';
import {
  bookReminder,
  notifyNewCollector,
  notifyOfPlayers,
  notifyOfSpots,
  notifyOfTeeTime,
} from './notifications/participants.ts';
import { notifyOfNewPlans } from './notifications/plans.ts';
import { matchesOf } from './matches/stored.ts';
import { askerOf, gateForGuest } from './participants/gates.ts';
import { blockedByHosts, hostsOf, peopleOf } from './people.ts';
import { accessLinkEffect } from './rules/accessLinks.ts';
import { settledTags } from './rules/entries.ts';
import {
  admit,
  bringerOf,
  hasRole,
  fillFromWaitlist,
  isGone,
  isOut,
  spotsKeptFree,
  statusOfGuest,
  wantsSpot,
} from './rules/spots.ts';
import { followTeeTimes } from './rules/teeTimes.ts';
import {
  MEET,
  meets,
  MOST_ENTRIES,
  indexClubsOf,
  type Entry,
  type EntryDocument,
  type Meet,
  type MeetDocument,
} from './stored.ts';

const { Approved, Declined, Hold, Requested, Waitlist } = MeetParticipantStatus;

export const NO_ROLE = { is_host: false, is_coach: false, is_referee: false, is_payment_collector: false };

export function setStatus(entry: EntryDocument, status: MeetParticipantStatus): void {
  // Whoever declines or is declined has no role any more, and no rights with it.
  if (status === Declined) Object.assign(entry, NO_ROLE);
  if (entry.status === status) return;
  // Whoever comes back after a refund owes the fee again.
  if (!wantsSpot(entry.status) && wantsSpot(status))
    entry.tags = entry.tags.filter((tag) => tag !== MeetParticipantTag.Refunded);
  entry.status = status;
  entry.last_status_updated_at = clock.now();
  entry.updated_at = clock.now();
  if (status === Declined) entry.slot = null;
}

const hasPaid = (meetId: Id, { id, tags }: Entry) =>
  tags.includes(MeetParticipantTag.Paid) || hasPaymentFor(meetId, id);

/** In a match with a result, which would lose their name. */
const hasResult = (meetId: Id, { id }: Entry) =>
  matchesOf(meetId).some(
    (match) =>
      hasPoints(match) &&
      [match.team_1, match.team_2].some(({ members }) =>
        members.some((member) => member.meet_participant_id === id),
      ),
  );

const isOnRecord = (meetId: Id, entry: Entry) => hasPaid(meetId, entry) || hasResult(meetId, entry);

/** Whoever has left after paying or playing. Only hosts take them off the list. */
export const isFormerPlayer = ({ id }: Pick<Meet, 'id'>, entry: Entry): boolean =>
  isGone(entry) && isOnRecord(id, entry);

/** The first host collects the fees, unless somebody else does. So whoever becomes host comes after the others. */
function newHostsLast(meet: MeetDocument, before: Meet): void {
  const hosts = new Set(before.participants.filter(({ is_host }) => is_host).map(({ id }) => id));
  const isNew = ({ id, is_host }: Entry) => is_host && !hosts.has(id);
  meet.participants.sort((a, b) => Number(isNew(a)) - Number(isNew(b)));
}

/** Updates guests when the status of the player who brings them changes. */
function guestsFollow(meet: MeetDocument, before: Meet): void {
  meet.participants = meet.participants.filter((entry) => {
    if (entry.reference_type !== MeetParticipantType.PlusOne) return true;
    if (isFormerPlayer(meet, entry)) return true;
    const bringer = bringerOf(meet.participants, entry);
    const earlier = bringerOf(before.participants, entry);
    if (bringer && bringer.status === earlier?.status && hasRole(bringer) === hasRole(earlier)) return true;
    const status = statusOfGuest(entry, bringer);
    if (status != null) setStatus(entry, status);
    return status != null;
  });
}

/** Who has paid or played stays listed when they can't go or are removed: hosts see whom to pay back, results who played. */
function keepFormerPlayers(meet: MeetDocument, before: Meet): void {
  const held = new Map(meet.participants.map((entry) => [entry.id, entry]));
  for (const earlier of before.participants) {
    const entry = held.get(earlier.id);
    if (isGone(earlier) || (entry && !isGone(entry)) || !isOnRecord(meet.id, earlier)) continue;
    const kept = entry ?? structuredClone(earlier as EntryDocument);
    if (!entry) meet.participants.push(kept);
    kept.tags = settledTags([...earlier.tags, ...kept.tags]);
    setStatus(kept, Declined);
  }
}

/**
 * For a meet that begins to let people in: answers its open requests as if they were made now, the oldest first, and
 * guests after those who bring them. Whoever has to ask goes on waiting for a host.
 */
function answerRequests(meet: MeetDocument): Id[] {
  if (meet.status !== MeetStatus.Active || meet.end_datetime <= clock.now()) return [];
  const isGuest = ({ reference_type }: Entry) => reference_type === MeetParticipantType.PlusOne;
  const requests = meet.participants
    .filter(({ status }) => status === Requested)
    .toSorted(
      (a, b) =>
        Number(isGuest(a)) - Number(isGuest(b)) || a.last_status_updated_at - b.last_status_updated_at,
    );
  for (const entry of requests) {
    const player = isGuest(entry) ? bringerOf(meet.participants, entry) : entry;
    const user = users.get(entry.reference_id ?? 0);
    if (!user || !player || (player !== entry && player.status === Requested)) continue;
    const asker = askerOf(meet, user, player);
    if (isGuest(entry)) asker.gate = gateForGuest(meet, entry.external_reference);
    if (asker.isBlocked || asker.gate !== MeetParticipantRequirementStatus.Approved) continue;
    const wanted = { status: Approved, slot: entry.slot };
    setStatus(entry, admit(meet, entry, wanted, { ...asker, isHost: false }, clock.now()));
  }
  return requests.filter(({ status }) => status !== Requested).map(({ id }) => id);
}

/**
 * How many spots each waiting entry leaves free. Whoever is blocked with a host gets none, and whom a host has put on the
 * waitlist only gets another one, which isn't that of somebody who is put there now.
 */
function keptFree(meet: MeetDocument, before: Meet, keptBack: ReadonlySet<Id> = new Set()): Map<Id, number> {
  const waiting = meet.participants.filter(({ status }) => status === Waitlist || status === Hold);
  if (!waiting.length) return new Map();
  const blocked = blockedByHosts(meet);
  const earlier = spotsKeptFree(before, clock.now());
  return new Map(
    waiting.map(({ id, reference_id }) => {
      const getsNone =
        keptBack.has(id) || (keptBack.size > 0 && earlier.has(id)) || blocked.has(reference_id ?? 0);
      return [id, getsNone ? Infinity : (earlier.get(id) ?? 0)];
    }),
  );
}

interface ChangeOptions {
  by: Id | null;
  /** Entries that a host has just waitlisted, which must not be promoted straight back. */
  keptBack?: ReadonlySet<Id>;
}

/**
 * All meet changes must go through here: it fills free spots from the waitlist. Whoever changes several meets at once
 * tells their people once of a new plan, of a new collector, and of who comes.
 */
export function writeMeet(
  id: Id,
  { by, keptBack }: ChangeOptions,
  change: (meet: MeetDocument) => void,
): Meet {
  const before = meets.get(id)!;
  const changed = new Set<Id>();
  const meet = meets.edit(id, (draft) => {
    const fillFreeSpots = () => {
      const promoted = fillFromWaitlist(draft, clock.now(), keptFree(draft, before, keptBack));
      for (const entry of draft.participants) if (promoted.includes(entry.id)) setStatus(entry, Approved);
      for (const entry of promoted) changed.add(entry);
    };
    change(draft);
    newHostsLast(draft, before);
    followTeeTimes(draft, before.slots);
    if (draft.auto_approval && !before.auto_approval) {
      // Whoever is on the waitlist comes before those who have only asked.
      fillFreeSpots();
      for (const entry of answerRequests(draft)) changed.add(entry);
    }
    guestsFollow(draft, before);
    keepFormerPlayers(draft, before);
    fillFreeSpots();
  });
  if (by != null && hostsOf(before).length && !hostsOf(meet).length) throw conflict('last_admin');
  if (meet.participants.length > Math.max(MOST_ENTRIES, before.participants.length))
    throw invalid('too_many');
  afterMeetChange(meet, before, by);
  notifyOfSpots(meet, changed, by);
  notifyOfTeeTime(meet, before, by);
  return meet;
}

/** Changes one meet, and tells its participants of a new time, place or fee unless `silent`. */
export function changeMeet(
  id: Id,
  { silent = false, ...options }: ChangeOptions & { silent?: boolean },
  change: (meet: MeetDocument) => void,
): Meet {
  const before = meets.get(id)!;
  const meet = writeMeet(id, options, change);
  notifyOfPlayers([{ before, meet, people: [] }], options.by);
  notifyNewCollector(meet, before, options.by);
  if (!silent) notifyOfNewPlans(meet, before, options.by);
  return meet;
}

/**
 * Removes a link to a deleted schedule or club. Only meets to come are announced: after years there are hundreds of past
 * ones, and every member's device would load each.
 */
export function unlinkMeet(id: Id, unlink: (meet: MeetDocument) => void): void {
  if (meets.get(id)!.end_datetime > clock.now()) changeMeet(id, { by: null }, unlink);
  else indexClubsOf(meets.edit(id, unlink));
}

/** Updates what depends on a meet: user and club indexes, scheduled jobs, its chat and connected clients. */
export function afterMeetChange(meet: Meet, before: Meet | null, by: Id | null): void {
  linkPeople(meet, before, by);
  const hasMoved = meet.end_datetime !== before?.end_datetime;
  const shownTo = ({ groups, privacy, status }: Meet) => [groups, privacy, status];
  if (hasMoved || !isDeepStrictEqual(shownTo(meet), shownTo(before))) indexClubsOf(meet);
  if (hasMoved && meet.end_datetime > clock.now()) ending.book(meet.id, meet.end_datetime);
  bookTeams(meet, before);
  bookReminder(meet);
  meetSaved.emit(meet, before);
  publishMeet('load_meet', meet, before);
}

function linkPeople(meet: Meet, before: Meet | null, by: Id | null): void {
  const left = new Map(before && peopleOf(before).map((entry) => [entry.reference_id!, entry]));
  for (const entry of peopleOf(meet)) {
    const { status } = entry;
    const userId = entry.reference_id!;
    const earlier = left.get(userId);
    left.delete(userId);
    const hasNewStatus = earlier?.status !== status;
    if (hasNewStatus || meet.end_datetime !== before?.end_datetime)
      links.set(userId, MEET, meet.id, status, meet.end_datetime);
    // Whoever is out and gets a role is let in again. Who only loses one hasn't been removed, and may still play.
    if (before && (hasNewStatus || (isOut(earlier) && !isOut(entry))))
      updateAccessLink(meet.id, userId, { earlier, entry, by });
  }
  for (const [userId, earlier] of left) {
    links.drop(userId, MEET, meet.id);
    updateAccessLink(meet.id, userId, { earlier, by });
  }
}

interface EntryChange {
  earlier?: Entry;
  /** Absent once it is deleted. */
  entry?: Entry;
  by: Id | null;
}

export function updateAccessLink(meetId: Id, userId: Id, { earlier, entry, by }: EntryChange): void {
  const effect = accessLinkEffect(userId, entry, by);
  if (effect === 'revoke') revokeLink(userId, MEET, meetId, earlier != null && wantsSpot(earlier.status));
  else if (effect === 'restore') restoreLink(userId, MEET, meetId);
}

const ending = jobs.define<Id>('end of a meet', (id) => {
  const meet = meets.get(id);
  if (!meet || meet.status === MeetStatus.Cancelled || meet.end_datetime > clock.now()) return;
  meetEvent.emit(meet, 'meet.ended', null);
  publishMeet('meet_ended', meet);
});

/** Reloads open pages when hidden teams are revealed. */
const revealing = jobs.define<Id>('teams of a meet', (id) => {
  const meet = meets.get(id);
  if (meet) publishMeet('load_meet', meet);
});

const revealAt = (meet: Meet | null) => (meet?.blind_teams ? meet.start_datetime - meet.blind_teams : null);

function bookTeams(meet: Meet, before: Meet | null): void {
  const at = revealAt(meet);
  if (at === revealAt(before)) return;
  if (at != null && at > clock.now()) revealing.book(meet.id, at);
  else revealing.cancel(meet.id);
}

/** Cancels a deleted meet's scheduled jobs. */
export function forgetDue(id: Id): void {
  ending.cancel(id);
  revealing.cancel(id);
}
