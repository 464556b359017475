import { CoachMediaStatus, CoachStatus, UserStatus, type CoachRecord } from '../../contract/index.ts';
import { users, type User } from '../core/data/users.ts';
import { areBlocked } from '../core/auth/permissions.ts';
import { mediaItems } from '../media/index.ts';
import type { Coach } from './stored.ts';

export const coachRecord = (coach: Coach): CoachRecord => ({
  ...coach,
  community_ids: [...coach.community_ids],
  last_seen: users.get(coach.user_id)!.last_seen,
  media: mediaItems(coach.media).map((media) => ({ status: CoachMediaStatus.Normal, media })),
});

/** An inactive profile is visible only to its owner. */
export const maySeeCoach = (viewer: User, { user_id, status }: Coach): boolean =>
  user_id === viewer.id ||
  (status === CoachStatus.Active &&
    users.get(user_id)!.status === UserStatus.Active &&
    !areBlocked(user_id, viewer.id));
