import { CoachMediaStatus, CoachStatus, UserStatus, type CoachRecord } from '../../contract/index.ts';
import { users, type User } from '../core/data/users.ts';
import { areBlocked } from '../core/auth/permissions.ts';
import { mediaItems } from '../media/index.ts';
import { sportsOf } from '../players/index.ts';
import type { Coach } from './stored.ts';

export function coachRecord(coach: Coach): CoachRecord {
  const { community_ids, last_seen } = users.get(coach.user_id)!;
  return {
    ...coach,
    community_ids: [...community_ids],
    last_seen,
    media: mediaItems(coach.media).map((media) => ({ status: CoachMediaStatus.Normal, media })),
  };
}

/** An inactive profile is visible only to its owner, and so is one for a sport that they have given up. */
export function maySeeCoach(viewer: User, { user_id, sport_id, status }: Coach): boolean {
  if (user_id === viewer.id) return true;
  const user = users.get(user_id)!;
  return (
    status === CoachStatus.Active &&
    user.status === UserStatus.Active &&
    sportsOf(user).has(sport_id) &&
    !areBlocked(user_id, viewer.id)
  );
}
