import {
  MeetParticipantStatus,
  MeetParticipantType,
  MeetPrivacy,
  wasAbsent,
  type Id,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import type { User } from '../../core/data/users.ts';
import { blockedFor, isLinkRevoked, mayOpen } from '../../core/auth/permissions.ts';
import { isForMember, isInClubOf, isTrustedBy } from '../clubs.ts';
import { hasRole, isOut } from '../rules/spots.ts';
import { MEET, type Entry, type Meet } from '../stored.ts';

const { PlusOne } = MeetParticipantType;
const { Approved, Invited, Requested, Waitlist } = MeetParticipantStatus;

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

/** Confirmed, and not marked as absent. */
export const hasPlayed = ({ status, tags }: Pick<Entry, 'status' | 'tags'>): boolean =>
  status === Approved && !wasAbsent(tags);

/** The entries that belong to users, excluding guests. */
export const peopleOf = (meet: Pick<Meet, 'participants'>): Entry[] =>
  meet.participants.filter((entry) => entry.reference_id != null && entry.reference_type !== PlusOne);

export const idsOf = (entries: readonly Entry[]): Id[] => entries.map(({ reference_id }) => reference_id!);

/** Answered for themselves, or entered by an admin of their club. */
export const hasAgreed = (meet: Pick<Meet, 'groups'>, { added_by, is_unasked }: Entry): boolean =>
  !is_unasked || (added_by != null && isTrustedBy(added_by, meet));

type Hosted = Pick<Meet, 'groups' | 'participants'>;

/** Somebody who is invited as host counts as one once they have accepted. */
export const hostsOf = (meet: Hosted): Id[] =>
  idsOf(
    peopleOf(meet).filter((entry) => entry.is_host && (entry.status !== Invited || hasAgreed(meet, entry))),
  );

const IN_CHAT: readonly MeetParticipantStatus[] = [Approved, Waitlist, Requested];

/** The members of the meet's chat. */
export const chatPeopleOf = (meet: Pick<Meet, 'participants'>): Id[] =>
  idsOf(
    peopleOf(meet).filter(
      (entry) => hasRole(entry) || entry.is_payment_collector || IN_CHAT.includes(entry.status),
    ),
  );

export const blockedByHosts = (meet: Hosted): Set<Id> =>
  new Set(hostsOf(meet).flatMap((host) => [...blockedFor(host)]));

export const isHostOf = (meet: Meet, user: User) => entryOf(meet, user.id)?.is_host ?? false;

export const isCollectorOf = (meet: Meet, user: User) =>
  entryOf(meet, user.id)?.is_payment_collector ?? false;

/** Others must add somebody so long before the start, or they could not decline in time. */
export const TIME_TO_DECLINE = 3600;

/** Whether somebody hosts the meet who has agreed to it, or has been a host for long enough to decline. */
export const hasWillingHost = (meet: Hosted): boolean =>
  peopleOf(meet).some((entry) => {
    const since = entry.updated_at ?? entry.created_at;
    const hadTime = entry.status !== Invited && since <= clock.now() - TIME_TO_DECLINE;
    return entry.is_host && (hadTime || hasAgreed(meet, entry));
  });

export const isAddedTooLate = (meet: Pick<Meet, 'groups' | 'start_datetime'>, entry: Entry) =>
  entry.last_status_updated_at > meet.start_datetime - TIME_TO_DECLINE && !hasAgreed(meet, entry);

/** Added by someone else without consent. Members of the meet's clubs consent if they can still decline. */
export const isAddedWithoutConsent = (meet: Pick<Meet, 'groups' | 'start_datetime'>, entry: Entry) =>
  entry.is_unasked && (!isInClubOf(entry.reference_id!, meet) || isAddedTooLate(meet, entry));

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
