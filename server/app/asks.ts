import { question } from '../core/between.ts';
import type { User } from '../core/people.ts';

/** Clubs and activities count their own. */
export const activitiesIn = question<[communityId: number], number>(() => 0);
export const clubsIn = question<[communityId: number], number>(() => 0);
export const clubsBySport = question<[], Map<number, number>>(() => new Map());

/** Makes the person an approved administrator; false when there is no such competition. */
export const assumeCompetition = question<[viewer: User, competitionId: string], boolean>(() => false);
