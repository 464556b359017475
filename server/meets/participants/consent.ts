import { MeetParticipantStatus, MeetParticipantType, UserPermissions } from '../../../contract/index.ts';
import { may } from '../../core/auth/permissions.ts';
import type { User } from '../../core/data/users.ts';
import { clubsReachedBy, isInClubOf } from '../clubs.ts';
import type { EntryChange } from '../rules/entries.ts';
import { isOut } from '../rules/spots.ts';
import type { Entry, Meet } from '../stored.ts';
import { isAddedTooLate } from './people.ts';

const { Invited } = MeetParticipantStatus;

type Clubs = Pick<Meet, 'groups'>;

/** Somebody from outside the meet's clubs who has not accepted. */
export const lacksConsent = (meet: Clubs, entry: Entry) =>
  (entry.status === Invited || isOut(entry)) && entry.is_unasked && !isInClubOf(entry.reference_id!, meet);

/** Whether the results of the meet count in this person's history and rankings. */
export const countsForPerson = (meet: Meet, entry: Entry) =>
  !lacksConsent(meet, entry) && !isAddedTooLate(meet, entry);

/**
 * A host adds members of the meet's clubs directly. Anyone else is invited, because a confirmed entry appears
 * in that person's public history. `by` is null for a schedule, which has only club members.
 */
export function limitNewEntry<W extends EntryChange>(meet: Clubs, wish: W, by: User | null): W {
  const { reference_id, reference_type } = wish;
  if (!by || reference_id == null || reference_type === MeetParticipantType.PlusOne) return wish;
  const isDirect =
    reference_id === by.id ||
    isInClubOf(reference_id, clubsReachedBy(by, meet)) ||
    may(by, UserPermissions.AddFromCommunity);
  return isDirect ? wish : { ...wish, reference_type: MeetParticipantType.User, status: Invited };
}

/** A host can cancel an invitation, but not accept it on the invited user's behalf. */
export function limitChange(meet: Clubs, entry: Entry, wish: EntryChange, by: User): EntryChange {
  if (wish.status == null || isOut({ ...entry, ...wish }) || !lacksConsent(clubsReachedBy(by, meet), entry))
    return wish;
  const isDirect = entry.reference_id === by.id || may(by, UserPermissions.AddFromCommunity);
  return isDirect ? wish : { ...wish, status: Invited };
}
