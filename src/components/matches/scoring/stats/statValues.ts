/*
 * Prepares the stats of a sport for display: their order, colours, values and texts. `indexStats`
 * turns the summary, which is grouped by stat, into a map by participant, and the text functions
 * take one participant's map from it. Counted and derived stats are kept apart throughout, because
 * derived ones follow from the counts.
 */
import { type Sport, type SportStat, SportStatType } from 'contract';
import { computeStat } from 'contract/rules/computedStats';
import { Colors } from '~/common/colors';
import { TONES } from '~/components/players/StatusText';
import { statWithValue } from '~/components/sports/statTexts';
import stores from '~/stores';
import type { CompetitionStatsSummary } from '~/stores/competitions';

/** One player's values by stat id. */
export type StatValues = ReadonlyMap<number, number>;
/** By participant id. */
export type StatIndex = ReadonlyMap<string | number, StatValues>;

const isComputed = ({ type }: SportStat) => type === SportStatType.Computed;
/**
 * A missing sport arrives here as undefined and gives an empty list.
 */
const inOrder = (stats: SportStat[] = []) => stats.toSorted((a, b) => a.order - b.order);

export const countedStats = (sport: Sport | undefined) =>
  inOrder(sport?.stats.filter((stat) => !isComputed(stat)));
export const computedStats = (sport: Sport | undefined) => inOrder(sport?.stats.filter(isComputed));

export const statColor = ({ type }: SportStat, usual: string = Colors.BLACK) =>
  type === SportStatType.Negative ? TONES.red : usual;

/** Derived stats are recomputed from the counts, so that they update before the server responds. */
export function indexStats(sport: Sport | undefined, summary: readonly CompetitionStatsSummary[]): StatIndex {
  const index = new Map<string | number, Map<number, number>>();
  for (const { sportStatId, participants } of summary)
    for (const { referenceId, value } of participants) {
      // Values for the same participant and stat add up: 2 and then 3 give 5.
      const values = index.get(referenceId) ?? new Map<number, number>();
      index.set(referenceId, values.set(sportStatId, (values.get(sportStatId) ?? 0) + value));
    }
  // This has to follow the loop above, since a formula needs the complete counts. It overwrites
  // the value from the summary, while a computed stat without a formula keeps it.
  for (const stat of computedStats(sport).filter(({ formula }) => formula))
    for (const values of index.values()) values.set(stat.id, computeStat(stat, values));
  return index;
}

/** "3 aces" for each value other than 0, in the summary's order. */
export function statTexts(
  sport: Sport,
  values: StatValues,
  includes: (stat: SportStat) => boolean = () => true,
): string[] {
  // Returning an empty array drops the entry: a stat that the sport does not have, a value of 0,
  // or one that `includes` rejects.
  return [...values].flatMap(([id, value]) => {
    const stat = sport.stats.find((each) => each.id === id);
    return stat && value && includes(stat) ? statWithValue(sport, stat, value) : [];
  });
}

/**
 * Counts share one line, while derived values below get a line each.
 */
export const countedText = (sport: Sport, values: StatValues) =>
  statTexts(sport, values, (stat) => !isComputed(stat)).join(' • ');

export const computedText = (sport: Sport, values: StatValues) =>
  statTexts(sport, values, isComputed).join('\n');

/** Opens the definition of one stat, or of all. */
export const showAboutStats = (sport: Sport, stat?: SportStat) =>
  void stores.services.navigation.post(
    stat
      ? `/overlays/help/popups/about-match-stats/${sport.id}/${stat.id}`
      : `/overlays/help/popups/about-match-stats/${sport.id}`,
  );
