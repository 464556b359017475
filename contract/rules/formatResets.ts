import { CompetitionStage } from '../competitions.ts';
import type { CompetitionFormat } from '../wire/index.ts';
import { familyOf } from './drawFamilies.ts';

type Format = Readonly<Omit<CompetitionFormat, 'rules' | 'set_configurations'>>;

export interface ResetChanges {
  pools: boolean;
  seeds: boolean;
  stages: ReadonlySet<CompetitionStage>;
}

const { Consolation, Playoff, Regular } = CompetitionStage;

/** These decide which teams advance from the pools. */
const RANKING = [
  'num_continue',
  'forfeit_win_score',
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

/** What a format change discards. The server applies it, and the format editor warns of it. */
export function resolveResetChanges(before: Format, after: Format): ResetChanges {
  const differs = (...keys: (keyof Format)[]) => keys.some((key) => before[key] !== after[key]);
  const family = familyOf(after);
  if (differs('draw_format', 'num_groups'))
    return { pools: true, seeds: true, stages: new Set([Regular, Playoff, Consolation]) };

  const stages = new Set<CompetitionStage>();
  if (family === 'pool play' && differs(...RANKING)) stages.add(Playoff).add(Consolation);
  if (differs('third_place_match')) stages.add(family === 'elimination' ? Regular : Playoff);
  if (differs('consolation_bracket')) stages.add(Consolation);
  return { pools: false, seeds: false, stages };
}
