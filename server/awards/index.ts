import type { Uuid } from '../../contract/index.ts';
import { trophiesOf } from '../players/index.ts';
import { awardsOf, keepAward, removeAward } from './stored.ts';
import { trophies } from './trophies.ts';

export * from './hooks.ts';
export { awardsRoutes } from './routes.ts';
export { awards, awardsOf, keepAward, newAward, type Award } from './stored.ts';

/** The competition has ended or was opened again, or a team has other members. */
export function settleAwards(competitionId: Uuid): void {
  for (const award of awardsOf(competitionId)) keepAward(award);
}

/** The competition is gone. */
export function forgetAwards(competitionId: Uuid): void {
  for (const { id } of awardsOf(competitionId)) removeAward(id);
}

trophiesOf.implement(trophies);
