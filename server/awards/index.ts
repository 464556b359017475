import { AwardSourceType, type Uuid } from '../../contract/index.ts';
import { trophiesOf } from '../players/index.ts';
import { awardsOf, isPodiumAward, removeAward, saveAward } from './stored.ts';
import { trophies } from './trophies.ts';

export * from './hooks.ts';
export { awardsRoutes } from './routes.ts';
export { awards, awardsOf, saveAward, newAward, type Award } from './stored.ts';

/** Call when the competition ends or is reopened, or when a team's members change. */
export function settleAwards(competitionId: Uuid): void {
  for (const award of awardsOf(competitionId)) saveAward(award);
}

/** Call when the competition begins anew: nobody holds an award, and the next winners get those for the places. */
export function withdrawAwards(competitionId: Uuid): void {
  for (const award of awardsOf(competitionId))
    saveAward({
      ...award,
      source_type: isPodiumAward(award.type) ? AwardSourceType.System : award.source_type,
      recipient_type: null,
      recipient_id: null,
    });
}

/** Call when the competition is deleted. */
export function forgetAwards(competitionId: Uuid): void {
  for (const { id } of awardsOf(competitionId)) removeAward(id);
}

trophiesOf.implement(trophies);
