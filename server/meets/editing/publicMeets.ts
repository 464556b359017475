import {
  communitiesById,
  instantAt,
  MeetPrivacy,
  MeetStatus,
  MOST_PUBLIC_MEETS,
  UserPermissions,
  wallTimeAt,
} from '../../../contract/index.ts';
import { conflict } from '../../core/http/errors.ts';
import { users } from '../../core/data/users.ts';
import { may } from '../../core/auth/permissions.ts';
import { meets, type Meet } from '../stored.ts';

type Planned = Pick<Meet, 'community_id' | 'created_by' | 'privacy' | 'start_datetime' | 'status'>;

const isPublic = ({ privacy, status }: Pick<Planned, 'privacy' | 'status'>) =>
  privacy === MeetPrivacy.Public && status !== MeetStatus.Cancelled;

/**
 * Throws if the creator already has too many public meets on that day, so that nobody can fill a community's
 * list. The meets of schedules have no creator, and staff may enter any number of listings.
 */
export function checkPublicMeets(meet: Planned, before: Meet | null = null): void {
  const creator = users.get(meet.created_by ?? 0);
  if (!creator || !isPublic(meet) || may(creator, UserPermissions.ManageListings)) return;
  const { community_id, start_datetime } = meet;
  if (
    before &&
    isPublic(before) &&
    before.community_id === community_id &&
    before.start_datetime === start_datetime
  )
    return;
  const zone = communitiesById.get(community_id)!.timezone;
  const date = wallTimeAt(start_datetime, zone);
  const midnight = (day: number) => instantAt({ ...date, day }, 0, zone);
  const ofDay = meets
    .where({ community_id, start_datetime: { min: midnight(date.day), max: midnight(date.day + 1) - 1 } })
    .filter((other) => other.created_by === creator.id && other.id !== before?.id && isPublic(other));
  if (ofDay.length >= MOST_PUBLIC_MEETS) throw conflict('too_many_meets');
}
