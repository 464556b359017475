import type { SportStat } from '../catalogue/sport.ts';
import type { Id } from '../wire/units.ts';

/** A computed stat as a fraction from 0 to 1, given the counts of the stats in its formula. */
export function computeStat({ formula }: SportStat, counts: ReadonlyMap<Id, number>): number {
  if (!formula) return 0;
  const sum = (ids: Id[]) => ids.reduce((total, id) => total + (counts.get(id) ?? 0), 0);
  const all = sum(formula.of);
  return all > 0 ? Math.max(0, (sum(formula.add) - sum(formula.subtract)) / all) : 0;
}
