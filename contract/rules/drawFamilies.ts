import { CompetitionDrawFormatType as Type } from '../competitions.ts';
import type { CompetitionFormat } from '../wire/index.ts';

type Family = 'round robin' | 'elimination' | 'pool play';

const FAMILIES: Record<Type, readonly [family: Family, times: 1 | 2 | 3]> = {
  [Type.SingleRoundRobin]: ['round robin', 1],
  [Type.DoubleRoundRobin]: ['round robin', 2],
  [Type.TripleRoundRobin]: ['round robin', 3],
  [Type.SingleElimination]: ['elimination', 1],
  [Type.DoubleElimination]: ['elimination', 2],
  [Type.SinglePoolPlay]: ['pool play', 1],
  [Type.DoublePoolPlay]: ['pool play', 2],
  [Type.TriplePoolPlay]: ['pool play', 3],
};

export const familyOf = ({ draw_format }: Pick<CompetitionFormat, 'draw_format'>): Family | null =>
  draw_format && FAMILIES[draw_format][0];

/** How many times each pair plays, or in elimination formats how many losses eliminate a team. */
export const timesOf = ({ draw_format }: Pick<CompetitionFormat, 'draw_format'>): 0 | 1 | 2 | 3 =>
  draw_format ? FAMILIES[draw_format][1] : 0;
