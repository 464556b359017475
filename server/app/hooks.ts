import type { Seconds, Uuid } from '../../contract/index.ts';
import { hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';

/** Implemented by the club and activity domains. */
export const activitiesIn = hook<[communityId: number], number>(() => 0);
export const clubsIn = hook<[communityId: number], number>(() => 0);
export const clubsBySport = hook<[], Map<number, number>>(() => new Map());

/** A user's role as the admin or host of one object, which staff may assume. */
export interface AdminRole {
  isHeld: boolean;
  /** When the user entered the club, meet or competition. Null if they are not in it. */
  entered: Seconds | null;
  assume(): void;
  /** Ends the role, but not for the only admin. `isLeaving` also takes the user out. */
  resign(isLeaving: boolean): void;
}

/** Null when there is no such competition. */
export const adminRoleInCompetition = hook<[user: User, competitionId: Uuid], AdminRole | null>(() => null);
