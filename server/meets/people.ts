import {
  MeetParticipantStatus,
  MeetParticipantType,
  MeetPrivacy,
  wasAbsent,
  areTeamsBlind,
  type Id,
} from '../../contract/index.ts';
import type { User } from '../core/data/users.ts';
import { blockedFor, isLinkRevoked, mayOpen } from '../core/auth/permissions.ts';
import { clock } from '../core/clock.ts';
import { isForMember, wasRemovedFromClub } from './clubs.ts';
import { isGone, hasRole, isIn } from './rules/spots.ts';
import { MEET, type Entry, type Meet } from './stored.ts';

const { PlusOne } = MeetParticipantType;
const { Approved, Requested, Waitlist } = MeetParticipantStatus;

/** The user's own entry or a spot reserved for them, but never their guest's. */
export const entryOf = <E extends Pick<Entry, 'reference_type' | 'reference_id'>>(
  meet: { participants: readonly E[] },
  userId: Id,
): E | null =>
  meet.participants.find((entry) => entry.reference_id === userId && entry.reference_type !== PlusOne) ??
  null;

/** Whether the entry is the viewer's own or their guest's. */
export const isOwnAnswer = (entry: Pick<Entry, 'reference_id'>, viewer: User) =>
  entry.reference_id === viewer.id;

/** What the player who brings a guest calls them. May be empty. */
export const guestNameOf = ({ external_reference }: Pick<Entry, 'external_reference'>) =>
  external_reference?.name ?? '';

/** Confirmed, and not marked as absent. */
export const hasPlayed = ({ status, tags }: Pick<Entry, 'status' | 'tags'>): boolean =>
  status === Approved && !wasAbsent(tags);

/** Those who play for a preset team. Others keep its colour when they cancel or don't come. */
export const teamMembersOf = ({ participants }: Pick<Meet, 'participants'>, team: string): Entry[] =>
  participants.filter((entry) => entry.team_id === team && hasPlayed(entry));

/** Whether the entry belongs to a user, who is not somebody's guest. */
export const isPerson = ({ reference_id, reference_type }: Pick<Entry, 'reference_id' | 'reference_type'>) =>
  reference_id != null && reference_type !== PlusOne;

export const peopleOf = (meet: Pick<Meet, 'participants'>): Entry[] => meet.participants.filter(isPerson);

export const idsOf = (entries: readonly Entry[]): Id[] => entries.map(({ reference_id }) => reference_id!);

/** Somebody who is invited as host counts as one once they have accepted. */
export const hostsOf = (meet: Pick<Meet, 'participants'>): Id[] =>
  idsOf(peopleOf(meet).filter((entry) => entry.is_host && isIn(entry)));

const IN_CHAT: readonly MeetParticipantStatus[] = [Approved, Waitlist, Requested];

const isEntrusted = (entry: Entry) => hasRole(entry) || entry.is_payment_collector;

/** The members of the meet's chat. */
export const chatPeopleOf = (meet: Pick<Meet, 'participants'>): Id[] =>
  idsOf(peopleOf(meet).filter((entry) => isEntrusted(entry) || IN_CHAT.includes(entry.status)));

/** Those of them who have asked for a spot and wait for the answer. */
export const askingIn = (meet: Pick<Meet, 'participants'>): Id[] =>
  idsOf(peopleOf(meet).filter((entry) => entry.status === Requested && !isEntrusted(entry)));

export const blockedByHosts = (meet: Pick<Meet, 'participants'>): Set<Id> =>
  new Set(hostsOf(meet).flatMap((host) => [...blockedFor(host)]));

export const isHostOf = (meet: Meet, user: User) => entryOf(meet, user.id)?.is_host ?? false;

/** The collector, or else the first host. */
export function payeeOf<
  E extends Pick<Entry, 'reference_id' | 'reference_type' | 'is_host' | 'is_payment_collector'>,
>(meet: { participants: readonly E[] }): E | undefined {
  const people = meet.participants.filter(isPerson);
  return people.find((entry) => entry.is_payment_collector) ?? people.find(({ is_host }) => is_host);
}

export const isCollectorOf = (meet: Meet, user: User) =>
  entryOf(meet, user.id)?.is_payment_collector ?? false;

/** Whether the user has a role in the meet, or collects its fees. */
export function isInCharge(meet: Meet, userId: Id): boolean {
  const own = entryOf(meet, userId);
  return own != null && isEntrusted(own);
}

/** Hosts, coaches and referees manage matches and teams. */
export const managesMatches = (meet: Meet, user: User) => {
  const own = entryOf(meet, user.id);
  return own != null && hasRole(own);
};

/** Preset teams stay secret until they are revealed. */
export const seesTeams = (meet: Meet, viewer: User) =>
  !areTeamsBlind(meet.start_datetime, meet.blind_teams, clock.now()) || managesMatches(meet, viewer);

/** Whoever a host has declined, or its club has removed, keeps their entry, but it opens nothing. */
export function opensByEntry(meet: Meet, userId: Id): boolean {
  const own = entryOf(meet, userId);
  if (!own) return false;
  return !isGone(own) || !(isLinkRevoked(userId, MEET, meet.id) || wasRemovedFromClub(userId, meet));
}

export function maySeeMeet(viewer: User, meet: Meet, token: string | null = null): boolean {
  const isOpen =
    meet.privacy === MeetPrivacy.Public || opensByEntry(meet, viewer.id) || isForMember(viewer.id, meet);
  const { id, access_token, groups } = meet;
  const clubs = groups.map(({ groupId }) => groupId);
  return mayOpen(viewer, { kind: MEET, id, access_token, isOpen, clubs }, token);
}
