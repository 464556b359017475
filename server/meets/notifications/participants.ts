import {
  fillsFromWaitlist,
  hasFee,
  MeetParticipantStatus,
  MeetParticipantType,
  type Id,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import type { User } from '../../core/data/users.ts';
import { notify } from '../../core/live/notify.ts';
import { given } from '../../core/objects.ts';
import { entryOf, guestNameOf, hostsOf, isOwnAnswer, peopleOf } from '../people.ts';
import { hasRole, isOut, takesNoSpot, wantsSpot } from '../rules/spots.ts';
import type { Entry, Meet } from '../stored.ts';
import { invite } from './invitations.ts';
import {
  aboutMeet,
  askedToJoinMeetNotice,
  gotSpotNotice,
  guestGotSpotNotice,
  guestNotInMeetNotice,
  guestWaitlistedNotice,
  joinedMeetNotice,
  leftMeetNotice,
  lostRoleNotice,
  newCollectorNotice,
  newRoleNotice,
  notInMeetNotice,
  waitlistedNotice,
  type AboutMeet,
  type MeetRole,
} from './notices.ts';

const { Approved, Hold, Invited, Requested, Waitlist } = MeetParticipantStatus;
const { PlusOne } = MeetParticipantType;

const ROLES: readonly MeetRole[] = ['is_host', 'is_coach', 'is_referee'];

type Weeks = AboutMeet['weeks'];

/** Tells people that somebody else has given or taken a role. Returns whether there was anything to tell. */
function notifyOfRole(
  meet: Meet,
  entry: Pick<Entry, MeetRole | 'reference_id' | 'reference_type' | 'slot' | 'status'>,
  before: Partial<Pick<Entry, MeetRole>> | null,
  by: Id | null,
  weeks: Weeks = 0,
): boolean {
  const role = ROLES.find((each) => entry[each] !== (before?.[each] ?? false));
  // An invitation comes first.
  if (entry.status === Invited) return false;
  if (!role || entry.reference_id == null || entry.reference_type === PlusOne) return false;
  const kind = entry[role] ? newRoleNotice : lostRoleNotice;
  notify([entry.reference_id], kind, { ...aboutMeet(meet, entry), weeks, role }, by);
  return true;
}

/** Tells people what somebody else, or a schedule, has entered them as. `invite` tells the others. */
export function notifyOfSavedMeet(meet: Meet, before: Meet | null, by: Id | null, weeks = 0): void {
  const earlier = new Map(before?.participants.map((entry) => [entry.id, entry]));
  for (const entry of peopleOf(meet)) {
    const held = earlier.get(entry.id) ?? null;
    if (notifyOfRole(meet, entry, held, by, weeks) || held) continue;
    if (entry.status === Approved)
      notify([entry.reference_id!], gotSpotNotice, { ...aboutMeet(meet, entry), weeks }, by);
  }
}

/**
 * Tells those whom a schedule enters in a new meet. Players hear of each, but whoever has a role every week only when it
 * changes. `last` is what the schedule planned for the meet before.
 */
export function notifyOfScheduledMeet(meet: Meet, last: Planned | null, by: Id | null): void {
  const [people, planned] = [peopleOf(meet), last?.participants ?? []];
  const sameAs =
    ({ reference_id }: Pick<Entry, 'reference_id'>) =>
    (other: Pick<Entry, 'reference_id'>) =>
      other.reference_id === reference_id;
  for (const entry of people) {
    const isNews = notifyOfRole(meet, entry, planned.find(sameAs(entry)) ?? null, by, 'all');
    if (!isNews && !hasRole(entry) && entry.status === Approved)
      notify([entry.reference_id!], gotSpotNotice, aboutMeet(meet, entry), by);
  }
  for (const part of planned)
    if (!people.some(sameAs(part))) notifyOfRole(meet, { ...part, ...NOBODY }, part, by, 'all');
  notifyNewCollector(meet, last, by, 'all');
}

/**
 * Tells those whom somebody else has changed in several meets what they are now. Of a role they hear once, but players of
 * each meet, since there may be room for them in only one.
 */
export function notifyOfChangedMeets(changes: readonly PeopleChange[], by: User, weeks: Weeks): void {
  const told = new Set<Id>();
  for (const { meet, before, people } of changes) {
    for (const userId of people.filter((id) => !told.has(id))) {
      const [entry, held] = [entryOf(meet, userId)!, entryOf(before, userId)];
      if (notifyOfRole(meet, entry, held, by.id, weeks)) told.add(userId);
      else notifyOfDecision(meet, entry, held, by);
    }
  }
}

/** The same for the coming meets of a schedule. */
export function notifyOfNewPeople(changes: readonly PeopleChange[], by: User): void {
  notifyOfChangedMeets(changes, by, 'all');
  notifyNewCollectors(changes, by.id, 'all');
}

/**
 * Notifies hosts of a player's RSVP, and a player of a host's decision. For a guest, the player who brings them takes
 * part in their place.
 */
export function notifyOfAnswer(
  meet: Meet,
  entry: Entry,
  before: Entry | null,
  by: User,
  weeks: Weeks = 0,
): void {
  if (!isOwnAnswer(entry, by)) return notifyOfDecision(meet, entry, before, by);
  if (entry.status === before?.status) return;
  const guest = entry.reference_type === PlusOne ? guestNameOf(entry) : undefined;
  const answer = { ...aboutMeet(meet, entry), weeks, by: by.name, ...given({ guest }) };
  if (entry.status === Approved) notify(hostsOf(meet), joinedMeetNotice, answer, by.id);
  else if (entry.status === Requested) notify(hostsOf(meet), askedToJoinMeetNotice, answer, by.id);
  else if (before?.status === Approved && takesNoSpot(entry.status))
    notify(hostsOf(meet), leftMeetNotice, answer, by.id);
}

function notifyOfDecision(meet: Meet, entry: Entry, before: Entry | null, by: User): void {
  const { reference_id, status } = entry;
  if (reference_id == null) return;
  const wasIn = before != null && (wantsSpot(before.status) || hasRole(before));
  const hasNewStatus = status !== before?.status;
  // Whoever is taken out is told that instead.
  if (!(hasNewStatus && isOut(entry)) && notifyOfRole(meet, entry, before, by.id)) return;
  if (!hasNewStatus) return;
  const about = aboutMeet(meet, entry);
  const guest = entry.reference_type === PlusOne ? guestNameOf(entry) : undefined;
  const isOnHold = status === Hold;
  // Those on hold only move up by themselves where they wait for a tee time.
  const isFilledByHost =
    (isOnHold && !meet.slots.length) ||
    !fillsFromWaitlist(meet.start_datetime, meet.auto_approval, clock.now());
  const waiting = { isOnHold, isFilledByHost };
  const tell = (decision: typeof waitlistedNotice, aboutGuest: typeof guestWaitlistedNotice) =>
    guest === undefined
      ? notify([reference_id], decision, { ...about, ...waiting }, by.id)
      : notify([reference_id], aboutGuest, { ...about, guest, ...waiting }, by.id);
  if (status === Invited) invite(meet, [reference_id], by);
  else if (status === Approved) tell(gotSpotNotice, guestGotSpotNotice);
  else if (status === Waitlist || isOnHold) tell(waitlistedNotice, guestWaitlistedNotice);
  else if (isOut(entry) && wasIn) tell(notInMeetNotice, guestNotInMeetNotice);
}

/** What decides who collects which fee, in a meet or in what its schedule plans. */
interface Planned {
  fee_type: Meet['fee_type'];
  participants: readonly Pick<
    Entry,
    'reference_id' | 'status' | 'is_host' | 'is_coach' | 'is_payment_collector'
  >[];
}

/** Several meets that change together, in the order of their start. */
interface PeopleChange {
  before: Meet;
  meet: Meet;
  people: readonly Id[];
}

const NOBODY = {
  reference_type: MeetParticipantType.User,
  is_host: false,
  is_coach: false,
  is_referee: false,
  slot: null,
};

const collectorOf = (meet: Planned | null) =>
  meet && hasFee(meet.fee_type) ? meet.participants.find((entry) => entry.is_payment_collector) : undefined;

/** Players will see the collector's payment methods, so nobody becomes collector of a fee without knowing. */
export function notifyNewCollector(
  meet: Meet,
  before: Planned | null,
  by: Id | null,
  weeks: Weeks = 0,
): void {
  const collector = collectorOf(meet);
  if (collector?.reference_id == null || collector.reference_id === collectorOf(before)?.reference_id) return;
  const isInvited = collector.status === Invited;
  notify([collector.reference_id], newCollectorNotice, { ...aboutMeet(meet), weeks, isInvited }, by);
}

/** Of several meets, each is told about the first. */
export function notifyNewCollectors(
  changes: readonly Pick<PeopleChange, 'before' | 'meet'>[],
  by: Id | null,
  weeks: Weeks,
): void {
  const told = new Set<Id | null | undefined>();
  for (const { meet, before } of changes) {
    const collector = collectorOf(meet)?.reference_id;
    if (collector === collectorOf(before)?.reference_id || told.has(collector)) continue;
    notifyNewCollector(meet, before, by, weeks);
    told.add(collector);
  }
}

/** Tells those who move up from the waitlist, and the players whose guests do. */
export function notifyOfSpots(meet: Meet, promoted: readonly Id[], by: Id | null): void {
  for (const entry of meet.participants)
    if (promoted.includes(entry.id) && entry.reference_id != null) {
      const [person, about] = [[entry.reference_id], aboutMeet(meet, entry)];
      if (entry.reference_type === PlusOne)
        notify(person, guestGotSpotNotice, { ...about, guest: guestNameOf(entry) }, by);
      else notify(person, gotSpotNotice, about, by);
    }
}
