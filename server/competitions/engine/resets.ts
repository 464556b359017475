import { CompetitionStage } from '../../../contract/index.ts';
import { familyOf } from './format.ts';
import type { Format } from './types.ts';

export interface Resets {
  pools: boolean;
  seeds: boolean;
  stages: ReadonlySet<CompetitionStage>;
}

const { Consolation, Playoff, Regular } = CompetitionStage;

/** Change one of these, and other teams come out of the pools. */
const RANKING = [
  'num_continue',
  'point_calculation_type',
  'standard_win_point',
  'standard_loss_point',
  'tiebreaker_win_point',
  'tiebreaker_loss_point',
  'draw_point',
  'tiebreaker_1',
  'tiebreaker_2',
  'tiebreaker_3',
  'tiebreaker_4',
] as const satisfies (keyof Format)[];

/** What a new format lays to rest: exactly that of which its editor warns. */
export function resetsBy(before: Format, after: Format): Resets {
  const differs = (...keys: (keyof Format)[]) => keys.some((key) => before[key] !== after[key]);
  const family = familyOf(after);
  if (differs('draw_format', 'num_groups'))
    return { pools: true, seeds: true, stages: new Set([Regular, Playoff, Consolation]) };

  const stages = new Set<CompetitionStage>();
  if (differs('forfeit_win_score')) for (const stage of [Regular, Playoff, Consolation]) stages.add(stage);
  if (family === 'pool play' && differs(...RANKING)) stages.add(Playoff).add(Consolation);
  if (differs('third_place_match')) stages.add(family === 'elimination' ? Regular : Playoff);
  if (differs('consolation_bracket')) stages.add(Consolation);
  return { pools: false, seeds: false, stages };
}
