import type {
  CoachRecord,
  PlayerDUPRRecord,
  PlayerGroupRecord,
  PlayerSportProfileRecord,
  TrophyRecord,
} from '../../contract/index.ts';
import { event, hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';

/** Hooks for data that other domains add to a player's profile. */
export const countsOf = hook<[userId: number], { no_shows: number; hosted: number; joined: number }>(() => ({
  no_shows: 0,
  hosted: 0,
  joined: 0,
}));

/** Private clubs only if the viewer is in them. */
export const clubsOf = hook<[userId: number, viewer: User], PlayerGroupRecord[]>(() => []);

export const duprOf = hook<[userId: number], PlayerDUPRRecord | null>(() => null);

/** Others see active coach profiles only. */
export const coachProfileOf = hook<[userId: number, sportId: number, viewer: User], CoachRecord | null>(
  () => null,
);

/** Best first. */
export const skillsOf = hook<[userId: number, sportId: number], PlayerSportProfileRecord['skills']>(() => []);

/** Newest first. Without names of competitions and teams that the viewer may not see; all without a viewer. */
export const trophiesOf = hook<[userId: number, sportId?: number, viewer?: User], TrophyRecord[]>(() => []);

export const playedOf = hook<
  [userId: number, sportId: number],
  { num_matches: number; num_activities: number }
>(() => ({ num_matches: 0, num_activities: 0 }));

/** Tells other domains to recompute the totals that they show on this profile. */
export const profileRebuilt = event<[userId: number]>();
