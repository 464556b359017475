import { MeetParticipantStatus, MeetParticipantType, UserPermissions } from '../../../contract/index.ts';
import { may, wasRemoved } from '../../core/auth/permissions.ts';
import type { User } from '../../core/data/users.ts';
import { clubsReachedBy, isInClubOf } from '../clubs.ts';
import type { EntryChange } from '../rules/entries.ts';
import { hasRole, isOut } from '../rules/spots.ts';
import { MEET, type Entry, type Meet } from '../stored.ts';
import { isPerson } from '../people.ts';

const { Declined, Invited, Spectator } = MeetParticipantStatus;

/**
 * Somebody from outside the meet's clubs who has not accepted, or has declined. Whom a host took out by mistake can be put
 * back.
 */
export const needsInvitation = (meet: Pick<Meet, 'id' | 'groups'>, entry: Entry) =>
  isPerson(entry) &&
  (entry.status === Invited || isOut(entry)) &&
  !isInClubOf(entry.reference_id!, meet) &&
  !wasRemoved(entry.reference_id!, MEET, meet.id);

/**
 * A host adds members of the meet's clubs directly. Anyone else is invited, because a confirmed entry appears
 * in that person's public history. `by` is null for a schedule, which has only club members.
 */
export function limitNewEntry<W extends EntryChange>(
  meet: Pick<Meet, 'groups'>,
  wish: W,
  by: User | null,
): W {
  const { reference_id, reference_type } = wish;
  if (!by || reference_id == null || reference_type === MeetParticipantType.PlusOne) return wish;
  const isDirect =
    reference_id === by.id ||
    isInClubOf(reference_id, clubsReachedBy(by, meet)) ||
    may(by, UserPermissions.AddFromCommunity);
  return isDirect ? wish : { ...wish, reference_type: MeetParticipantType.User, status: Invited };
}

/** A host can cancel an invitation, but not accept it on the invited user's behalf. */
export function limitChange(
  meet: Pick<Meet, 'id' | 'groups'>,
  entry: Entry,
  asked: EntryChange,
  by: User,
): EntryChange {
  // Whoever couldn't come and gets a role is in again. A declined entry would hear of no change.
  const isBack = entry.status === Declined && hasRole({ ...entry, ...asked });
  const wish = isBack ? { status: Spectator, ...asked } : asked;
  if (wish.status == null || isOut({ ...entry, ...wish })) return wish;
  if (!needsInvitation({ id: meet.id, ...clubsReachedBy(by, meet) }, entry)) return wish;
  const isDirect = entry.reference_id === by.id || may(by, UserPermissions.AddFromCommunity);
  return isDirect ? wish : { ...wish, status: Invited };
}
