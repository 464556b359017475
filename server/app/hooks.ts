import { hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';

/** Implemented by the club and activity domains. */
export const activitiesIn = hook<[communityId: number], number>(() => 0);
export const clubsIn = hook<[communityId: number], number>(() => 0);
export const clubsBySport = hook<[], Map<number, number>>(() => new Map());

/** Makes the person an approved administrator; false when there is no such competition. */
export const assumeCompetition = hook<[viewer: User, competitionId: string], boolean>(() => false);
