import {
  fillsFromWaitlist,
  hasFee,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetStatus,
  type Id,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { jobs } from '../../core/jobs.ts';
import { areBlocked } from '../../core/auth/permissions.ts';
import { users, type User } from '../../core/data/users.ts';
import { notify, withdrawNotice } from '../../core/live/notify.ts';
import { given } from '../../core/objects.ts';
import {
  blockedByHosts,
  entryOf,
  guestNameOf,
  hostsOf,
  idsOf,
  isOwnAnswer,
  isPerson,
  payeeOf,
  peopleOf,
} from '../people.ts';
import {
  awaitsHost,
  bringerOf,
  hasRole,
  isCountedOn,
  isFull,
  isOut,
  openedTeeTime,
  takesNoSpot,
  waitsForFullTeeTime,
  wantsSpot,
} from '../rules/spots.ts';
import { meets, type Entry, type Meet } from '../stored.ts';
import { invite } from './invitations.ts';
import { newsSince, notifyParticipants, type LastPlan } from './plans.ts';
import {
  aboutMeet,
  acceptedRoleNotice,
  askedToJoinMeetNotice,
  changedMeetNotice,
  declinedGuestNotice,
  declinedPlayerNotice,
  gotSpotNotice,
  guestGotSpotNotice,
  guestNotInMeetNotice,
  guestWaitlistedNotice,
  invitedToMeetNotice,
  essentialJoinedNotice,
  joinedMeetNotice,
  essentialLeftNotice,
  leftMeetNotice,
  lostRoleNotice,
  MEET_ROLES,
  newCollectorNotice,
  newRoleNotice,
  notInMeetNotice,
  openedTeeTimeNotice,
  waitlistedNotice,
  type AboutMeet,
  type MeetRole,
} from './notices.ts';

const { Approved, Declined, Hold, Invited, Requested, Spectator, Waitlist } = MeetParticipantStatus;
const { PlusOne } = MeetParticipantType;

type Weeks = AboutMeet['weeks'];
type Duty = MeetRole | 'is_payment_collector';
type Duties = Partial<Pick<Entry, Duty | 'status'>> | null;
type Person = Pick<Entry, Duty | 'reference_id'> | null;

const changedRole = (now: Duties, before: Duties) =>
  MEET_ROLES.find((each) => (now?.[each] ?? false) !== (before?.[each] ?? false));

/** Whoever becomes host and collector at once reads of both in one notification. */
const becomesHostAndCollector = (meet: Meet, now: Person, before: Duties): boolean =>
  hasFee(meet.fee_type) &&
  Boolean(now?.is_host && !before?.is_host && !before?.is_payment_collector) &&
  payeeOf(meet)?.reference_id === now!.reference_id;

/**
 * Tells people that somebody else has given or taken a role, or the spot of somebody who keeps one. Returns whether there
 * was anything to tell.
 */
function notifyOfRole(
  meet: Meet,
  entry: Pick<Entry, Duty | 'reference_id' | 'reference_type' | 'slot' | 'status'>,
  before: Duties,
  by: Id | null,
  weeks: Weeks = 0,
): boolean {
  const hasLostSpot = before?.status === Approved && takesNoSpot(entry.status);
  const role = changedRole(entry, before) ?? (hasLostSpot && MEET_ROLES.find((each) => entry[each]));
  // An invitation comes first.
  if (entry.status === Invited) return false;
  if (!role || entry.reference_id == null || entry.reference_type === PlusOne) return false;
  // Whoever loses several roles would still come for the one that isn't named.
  const isOff = isOut(entry) && MEET_ROLES.filter((each) => before?.[each]).length > 1;
  const lostNotice = isOff ? notInMeetNotice : lostRoleNotice;
  const collects = becomesHostAndCollector(meet, entry, before);
  const about = { ...aboutMeet(meet, entry), weeks, role, collects, hasLostSpot };
  notify([entry.reference_id], entry[role] ? newRoleNotice : lostNotice, about, by);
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
 * changes, or the time, place or fee. `scheduled` also has those who are left out because of a block.
 */
export function notifyOfScheduledMeet(
  meet: Meet,
  last: (Planned & LastPlan) | null,
  scheduled: readonly Pick<Entry, 'reference_id'>[],
  by: Id | null,
): void {
  const [people, planned] = [peopleOf(meet), last?.participants ?? []];
  const sameAs =
    ({ reference_id }: Pick<Entry, 'reference_id'>) =>
    (other: Pick<Entry, 'reference_id'>) =>
      other.reference_id === reference_id;
  const news = last && newsSince(meet, last);
  const payee = newPayeeOf({ meet, before: last });
  const informed: Entry[] = [];
  for (const entry of people) {
    const part = planned.find(sameAs(entry)) ?? null;
    // Whoever couldn't come when the time or place changed hasn't read of it.
    if (notifyOfRole(meet, entry, part?.status === Declined ? null : part, by, 'all')) continue;
    if (part && news && entry !== payee) informed.push(entry);
    else if (!hasRole(entry) && entry.status === Approved)
      notify([entry.reference_id!], gotSpotNotice, aboutMeet(meet, entry), by);
  }
  if (news) notifyParticipants(meet, informed, changedMeetNotice, { news, weeks: 'all' }, by);
  for (const part of planned) {
    if (part.status === Invited || people.some(sameAs(part))) continue;
    if (!notifyOfRole(meet, { ...part, ...NOBODY }, part, by, 'all') && !scheduled.some(sameAs(part)))
      notify([part.reference_id!], notInMeetNotice, { ...aboutMeet(meet), weeks: 'all' }, by);
  }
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

/** The same for the coming meets of a schedule, or for one with a time of its own. `notifyOfPlayers` tells the others. */
export function notifyOfNewPeople(changes: readonly PeopleChange[], by: User, weeks: Weeks = 'all'): void {
  notifyOfChangedMeets(changes, by, weeks);
  notifyNewCollectors(changes, by.id, weeks);
}

/** `by` plays, or else brings the guest or has reserved the spot. */
const aboutPlayer = (meet: Meet, entry: Entry, by: User) => ({
  ...aboutMeet(meet, entry),
  by: by.name,
  ...given({ guest: isPerson(entry) ? undefined : guestNameOf(entry) }),
});

const DAY = 86_400;
const openRequests = ({ participants }: Meet) =>
  participants.filter(({ reference_id, status }) => status === Requested && reference_id != null);

const reminding = jobs.define<Id>('open requests for a meet', (id, now) => {
  const meet = meets.get(id);
  if (!meet || meet.status === MeetStatus.Cancelled || meet.start_datetime <= now) return;
  // Hosts who have blocked the first wouldn't read of the others either.
  const blocked = blockedByHosts(meet);
  const [first, ...others] = openRequests(meet).filter(({ reference_id }) => !blocked.has(reference_id!));
  if (!first) return;
  const by = users.get(first.reference_id!)!;
  const about = { ...aboutPlayer(meet, first, by), others: others.length };
  notify(hostsOf(meet), askedToJoinMeetNotice, about, by.id);
});

/** Hosts who forget requests are reminded a day before the start. Whoever has asked would wait in vain. */
export function bookReminder(meet: Meet): void {
  const at = meet.start_datetime - DAY;
  if (at > clock.now() && openRequests(meet).length) reminding.book(meet.id, at);
}

/**
 * Notifies hosts of a request or an accepted role, and a player of a host's decision. For a guest, the player who brings
 * them takes part in their place. Of who comes or can't come, `notifyOfPlayers` tells.
 */
export function notifyOfAnswer(
  meet: Meet,
  entry: Entry,
  before: Entry | null,
  by: User,
  wanted?: MeetParticipantStatus,
): void {
  if (!isOwnAnswer(entry, by)) return notifyOfDecision(meet, entry, before, by);
  const { status } = entry;
  if (status === before?.status || status === Approved) return;
  const answer = aboutPlayer(meet, entry, by);
  if (status === Requested) notify(hostsOf(meet), askedToJoinMeetNotice, answer, by.id);
  else if (before?.status === Invited && status === Spectator && hasRole(entry))
    notify(hostsOf(meet), acceptedRoleNotice, answer, by.id);
  // The last spot may have gone before the answer arrived. Whoever joins the waitlist knows.
  else if (wanted === Approved && entry.reference_type !== PlusOne) notifyOfStatus(meet, entry, before, null);
}

const isPlayer = ({ status, is_coach, is_referee }: Entry) => status === Approved && !is_coach && !is_referee;

/** Coaches and referees come for the players, and in singles one player for the other. */
const comesForPlayers = (entry: Entry, { num_players }: Meet) =>
  isCountedOn(entry) && (isPlayer(entry) ? num_players === 2 : entry.is_coach || entry.is_referee);

function spotIn(meet: Meet): 'filled' | 'awaited' | undefined {
  if (isFull(meet)) return 'filled';
  return awaitsHost(meet) ? 'awaited' : undefined;
}

/** For whom this person comes. Null for those who would come in any case. */
function playersFor(userId: Id, meet: Meet): Entry[] | null {
  const own = entryOf(meet, userId);
  if (!own || !comesForPlayers(own, meet)) return null;
  // Whoever brings a guest knows.
  return meet.participants.filter((entry) => isPlayer(entry) && entry.reference_id !== userId);
}

/** Guests come and go with whoever brings them. */
const withoutCompanions = (players: readonly Entry[]): Entry[] =>
  players.filter((entry) => entry.reference_type !== PlusOne || !bringerOf(players, entry));

/** The players who have gone, or the first who has come, if nobody for whom this person would have come is left. */
function newsFor(userId: Id, { before, meet }: MeetChange): Entry[] {
  const [had, has] = [playersFor(userId, before), playersFor(userId, meet)];
  if (!had || !has || meet.end_datetime <= clock.now()) return [];
  const isSame = had.some(({ id }) => has.some((entry) => entry.id === id));
  return isSame ? [] : [...withoutCompanions(had), ...withoutCompanions(has).slice(0, 1)];
}

/** Whoever can't come any more, or plays now, by this user's own answer: themselves or their guests. */
function answersOf(userId: Id | null, { before, meet }: MeetChange): Entry[] {
  if (userId == null) return [];
  const onlyIn = (one: Meet, other: Meet, isMeant: (entry: Entry) => boolean) => {
    const inOther = new Set(other.participants.filter(isMeant).map(({ id }) => id));
    return withoutCompanions(
      one.participants.filter(
        (entry) => entry.reference_id === userId && isMeant(entry) && !inOther.has(entry.id),
      ),
    );
  };
  return [...onlyIn(before, meet, isCountedOn), ...onlyIn(meet, before, ({ status }) => status === Approved)];
}

/**
 * Tells who can't come any more and who plays now, however that has changed: hosts of all who answer for themselves, and
 * everybody of those for whom they come. Of several meets, each is told once of those whom the change is about.
 */
export function notifyOfPlayers(changes: readonly PeopleChange[], by: Id | null, weeks: Weeks = 0): void {
  const told = new Set<string>();
  for (const change of changes) {
    const { before, meet, people, isMoved } = change;
    const readers = idsOf(peopleOf(meet).filter((entry) => comesForPlayers(entry, meet)));
    const news = new Map(readers.map((id) => [id, newsFor(id, change)]));
    const answers = answersOf(by, change);
    for (const player of new Set([...news.values(), answers].flat())) {
      const { id, added_by, is_coach, reference_id } = player;
      const affected = readers.filter((reader) => news.get(reader)!.includes(player));
      const hosts = answers.includes(player) ? hostsOf(before) : [];
      // Guests, and those who move up from the waitlist, come to one meet.
      const isForGood = isPerson(player) && people.includes(reference_id!);
      const keyOf = (reader: Id) => `${reader} ${isForGood ? reference_id : `entry ${id}`}`;
      const untold = new Set([...hosts, ...affected].filter((reader) => !told.has(keyOf(reader))));
      for (const reader of untold) told.add(keyOf(reader));
      // Whoever collects the fees in their place reads that instead.
      if (reference_id === by && hasLeft(change, by)) untold.delete(newPayeeOf(change)?.reference_id ?? 0);
      const [plain, essential] = meet.participants.includes(player)
        ? [joinedMeetNotice, essentialJoinedNotice]
        : [leftMeetNotice, essentialLeftNotice];
      const repeats = isForGood ? weeks : 0;
      const about = {
        ...aboutPlayer(meet, player, users.get(reference_id ?? added_by!)!),
        weeks: repeats,
        isMoved,
        spot: isPlayer(player) && !repeats ? spotIn(meet) : undefined,
      };
      notify(untold, affected.length || is_coach ? essential : plain, about, by);
    }
  }
}

function notifyOfDecision(meet: Meet, entry: Entry, before: Entry | null, by: User): void {
  const { reference_id, status } = entry;
  if (reference_id == null) return;
  const wasIn = before != null && (wantsSpot(before.status) || isCountedOn(before));
  const hasNewStatus = status !== before?.status;
  // Whoever is taken out is told that instead.
  if (!(hasNewStatus && isOut(entry)) && notifyOfRole(meet, entry, before, by.id)) return;
  if (!hasNewStatus) return;
  if (status === Invited) invite(meet, [reference_id], by);
  else if (isOut(entry) && (before?.status === Invited || !wasIn))
    withdrawNotice(reference_id, invitedToMeetNotice, { ...aboutMeet(meet, entry), by: by.name });
  else if (SPOT_OR_WAITING.includes(status) || (isOut(entry) && wasIn))
    notifyOfStatus(meet, entry, before, by.id);
}

const SPOT_OR_WAITING: readonly MeetParticipantStatus[] = [Approved, Hold, Waitlist];

/** Tells somebody, or the player who brings a guest, whether they have a spot, wait for one or are out. */
function notifyOfStatus(meet: Meet, entry: Entry, before: Entry | null, by: Id | null): void {
  const { reference_id, status } = entry;
  if (reference_id == null) return;
  const isOnHold = status === Hold;
  // Those on hold only move up by themselves where they wait for a tee time.
  const isFilledByHost =
    (isOnHold && !meet.slots.length) ||
    !fillsFromWaitlist(meet.start_datetime, meet.auto_approval, clock.now());
  const about = { ...aboutMeet(meet, isOut(entry) && before ? before : entry), isOnHold, isFilledByHost };
  const tell = (decision: typeof waitlistedNotice, aboutGuest: typeof guestWaitlistedNotice) =>
    entry.reference_type === PlusOne
      ? notify([reference_id], aboutGuest, { ...about, guest: guestNameOf(entry) }, by)
      : notify([reference_id], decision, about, by);
  // Late drop-ins are entered once it is over.
  if (status === Approved && meet.end_datetime <= clock.now()) return;
  if (status === Approved) tell(gotSpotNotice, guestGotSpotNotice);
  else if (status === Waitlist || isOnHold) tell(waitlistedNotice, guestWaitlistedNotice);
  else if (before?.status === Requested) tell(declinedPlayerNotice, declinedGuestNotice);
  else tell(notInMeetNotice, guestNotInMeetNotice);
}

/** What decides who collects which fee, in a meet or in what its schedule plans. */
interface Planned {
  fee_type: Meet['fee_type'];
  participants: readonly Pick<
    Entry,
    'reference_type' | 'reference_id' | 'status' | 'is_host' | 'is_coach' | 'is_payment_collector'
  >[];
}

interface MeetChange {
  before: Meet;
  meet: Meet;
}

/** Of several meets that change together, in the order of their start. */
interface PeopleChange extends MeetChange {
  /** Whom the change is about. */
  people: readonly Id[];
  isMoved?: boolean;
}

const NOBODY = {
  reference_type: MeetParticipantType.User,
  status: Spectator,
  is_host: false,
  is_coach: false,
  is_referee: false,
  is_payment_collector: false,
  slot: null,
};

const collectorOf = (meet: Planned | null) =>
  meet && hasFee(meet.fee_type) ? meet.participants.find((entry) => entry.is_payment_collector) : undefined;

interface CollectorChange {
  meet: Meet;
  before: Planned | null;
}

/** Who collected the fee before. The first host of a meet without a collector counts once they no longer host it. */
function formerPayeeOf({ meet, before }: CollectorChange) {
  const payee = before && hasFee(before.fee_type) ? payeeOf(before) : undefined;
  const isSame = payee && !payee.is_payment_collector && hostsOf(meet).includes(payee.reference_id!);
  return isSame ? undefined : payee;
}

/** Who collects the fee now, unless they did before. Where the collector has gone, that is the first host. */
function newPayeeOf({ meet, before }: CollectorChange): Entry | null {
  const earlier = formerPayeeOf({ meet, before });
  const payee = earlier || collectorOf(meet) ? payeeOf(meet) : undefined;
  const isNew = payee != null && payee.reference_id !== earlier?.reference_id;
  return isNew && hasFee(meet.fee_type) ? payee : null;
}

/** Players will see the collector's payment methods, so nobody collects a fee without knowing. */
export const notifyNewCollector = (
  meet: Meet,
  before: Planned | null,
  by: Id | null,
  weeks: Weeks = 0,
): void => notifyNewCollectors([{ meet, before }], by, weeks);

/** Of several meets, each is told about the first. */
export function notifyNewCollectors(changes: readonly CollectorChange[], by: Id | null, weeks: Weeks): void {
  const told = new Set<Id>();
  for (const change of changes) {
    const payee = newPayeeOf(change);
    if (payee?.reference_id == null || told.has(payee.reference_id)) continue;
    told.add(payee.reference_id);
    if (payee.status !== Invited && readsAsHost(changes, payee.reference_id)) continue;
    notifyPayee({ ...aboutMeet(change.meet), weeks }, payee, by, hasLeft(change, by));
  }
}

/** `hasLeft` if this is because the last collector, `by`, can't come. A host who has blocked them doesn't read the name. */
export function notifyPayee(
  about: AboutMeet,
  { reference_id, status }: Pick<Entry, 'reference_id' | 'status'>,
  by: Id | null,
  hasLeft: boolean,
): void {
  const left = hasLeft && !areBlocked(by!, reference_id!) ? users.get(by!)!.name : null;
  notify([reference_id!], newCollectorNotice, { ...about, isInvited: status === Invited, left }, by);
}

/** Whether the notification of their new role, which is about the first of the meets, tells them of the fees too. */
export function readsAsHost(changes: readonly CollectorChange[], userId: Id): boolean {
  const duties = changes.map(({ meet, before }) => ({
    meet,
    now: entryOf(meet, userId),
    held: before && entryOf(before, userId),
  }));
  const first = duties.find(({ now, held }) => changedRole(now, held));
  return first != null && becomesHostAndCollector(first.meet, first.now, first.held);
}

/** Whether this is the last collector, who can't come any more. */
function hasLeft(change: CollectorChange, userId: Id | null): boolean {
  if (userId == null || formerPayeeOf(change)?.reference_id !== userId) return false;
  const entry = entryOf(change.meet, userId);
  return !entry || !isCountedOn(entry);
}

/** Tells those who move up from the waitlist or whose request was accepted, and the players whose guests do. */
export function notifyOfSpots(meet: Meet, changed: ReadonlySet<Id>, by: Id | null): void {
  const isPlaying = (entry: Entry) => changed.has(entry.id) && isPerson(entry) && entry.status === Approved;
  const players = idsOf(meet.participants.filter(isPlaying));
  // They would bring a guest who still waits.
  const isLeftBehind = ({ reference_id, reference_type, status }: Entry) =>
    reference_type === PlusOne && (status === Waitlist || status === Hold) && players.includes(reference_id!);
  for (const entry of meet.participants)
    if (changed.has(entry.id) || isLeftBehind(entry)) notifyOfStatus(meet, entry, null, by);
}

/** Tells golfers who wait for a full tee time that they can now play at another. Whoever has a block with a host can't. */
export function notifyOfTeeTime(meet: Meet, before: Meet, by: Id | null): void {
  const slot = openedTeeTime(meet, before, clock.now());
  if (slot === undefined) return;
  const waiting = new Set(idsOf(peopleOf(meet).filter((entry) => waitsForFullTeeTime(meet, entry))));
  notify(waiting.difference(blockedByHosts(meet)), openedTeeTimeNotice, aboutMeet(meet, { slot }), by);
}
