import { MeetParticipantStatus, MeetParticipantType, MeetPrivacy, type Id } from '../../../contract/index.ts';
import type { User } from '../../core/data/users.ts';
import { blockedFor, isLinkRevoked, mayOpen } from '../../core/auth/permissions.ts';
import { isForMember, isInClubOf } from '../clubs.ts';
import { hasRole, isOut } from '../rules/spots.ts';
import { MEET, type Entry, type Meet } from '../stored.ts';

const { PlusOne } = MeetParticipantType;
const { Approved, Requested, Waitlist } = MeetParticipantStatus;

/** The user's own entry or a spot reserved for them, but never their guest's. */
export const entryOf = <E extends Pick<Entry, 'reference_type' | 'reference_id'>>(
  meet: { participants: readonly E[] },
  userId: Id,
): E | null =>
  meet.participants.find((entry) => entry.reference_id === userId && entry.reference_type !== PlusOne) ??
  null;

/** What the player who brings a guest calls them. May be empty. */
export const guestNameOf = ({ external_reference }: Pick<Entry, 'external_reference'>) =>
  external_reference?.name ?? '';

/** The entries that belong to users, excluding guests. */
export const peopleOf = (meet: Pick<Meet, 'participants'>): Entry[] =>
  meet.participants.filter((entry) => entry.reference_id != null && entry.reference_type !== PlusOne);

export const idsOf = (entries: readonly Entry[]): Id[] => entries.map(({ reference_id }) => reference_id!);

export const hostsOf = (meet: Pick<Meet, 'participants'>): Id[] =>
  idsOf(peopleOf(meet).filter(({ is_host }) => is_host));

const IN_CHAT: readonly MeetParticipantStatus[] = [Approved, Waitlist, Requested];

/** The members of the meet's chat. */
export const chatPeopleOf = (meet: Pick<Meet, 'participants'>): Id[] =>
  idsOf(
    peopleOf(meet).filter(
      (entry) => hasRole(entry) || entry.is_payment_collector || IN_CHAT.includes(entry.status),
    ),
  );

export const blockedByHosts = (meet: Pick<Meet, 'participants'>): Set<Id> =>
  new Set(hostsOf(meet).flatMap((host) => [...blockedFor(host)]));

export const isHostOf = (meet: Meet, user: User) => entryOf(meet, user.id)?.is_host ?? false;

export const isCollectorOf = (meet: Meet, user: User) =>
  entryOf(meet, user.id)?.is_payment_collector ?? false;

/** Added by someone else without consent. Membership in one of the meet's clubs counts as consent. */
export const isAddedWithoutConsent = (meet: Pick<Meet, 'groups'>, entry: Entry) =>
  entry.is_unasked && !isInClubOf(entry.reference_id!, meet);

/** Hosts, coaches and referees manage matches and teams. */
export const managesMatches = (meet: Meet, user: User) => {
  const own = entryOf(meet, user.id);
  return own != null && hasRole(own);
};

/** Whoever a host has declined keeps their entry, but it opens nothing. */
function opensByEntry(meet: Meet, userId: Id): boolean {
  const own = entryOf(meet, userId);
  return own != null && !(isOut(own) && isLinkRevoked(userId, MEET, meet.id));
}

export function maySeeMeet(viewer: User, meet: Meet, token: string | null = null): boolean {
  const isOpen =
    meet.privacy === MeetPrivacy.Public || opensByEntry(meet, viewer.id) || isForMember(viewer.id, meet);
  const { id, access_token, groups } = meet;
  const clubs = groups.map(({ groupId }) => groupId);
  return mayOpen(viewer, { kind: MEET, id, access_token, isOpen, clubs }, token);
}
