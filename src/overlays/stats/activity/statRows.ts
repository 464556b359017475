import { type Sport, type SportStat, SportStatType, SportStatUnit } from 'contract';
import i18n from '~/common/i18n';
import { compareNames, removeDiacriticsAccents } from '~/common/utilities';
import { statName } from '~/components/sports/sportNames';
import { statWithValue } from '~/components/sports/statTexts';

type Id = string | number;
interface Named {
  id: Id;
  name: string | undefined;
}
interface Entry {
  referenceId: Id;
  value: number;
}

export interface StatsInput<Person extends Named> {
  sport: Sport | undefined;
  summary: readonly { sportStatId: number; participants: readonly Entry[] }[];
  /** Those who pass the team filter. */
  participants: ReadonlyMap<Id, Person>;
  isOneTeam: boolean;
}

export type StatCategory = SportStat['category'];

/** Including the link to the rest. */
const MAX_CELLS = 8;

const byId = (stats: readonly SportStat[]) => new Map(stats.map((stat) => [stat.id, stat]));

/** Empty for zero. `countForm` writes the values that are no percentages. */
export function valueText(stat: SportStat | undefined, value: number, countForm: (count: number) => string) {
  if (!value) return '';
  const isPercentage = stat?.type === SportStatType.Computed && stat.unit === SportStatUnit.Pct;
  return isPercentage ? `${i18n.decimal(Number((value * 100).toFixed(1)))}%` : countForm(value);
}

/** One section per stat, with its best participants. None at all when nobody shown has a value. */
export function categorySections({ sport, summary, participants, isOneTeam }: StatsInput<Named>) {
  const stats = byId(sport?.stats ?? []);
  const sections = summary.map(({ sportStatId, participants: all }) => {
    const stat = stats.get(sportStatId);
    const entries = all
      .filter(({ referenceId }) => !isOneTeam || participants.has(referenceId))
      .filter(({ value }) => value || stat?.type !== SportStatType.Computed)
      .sort((a, b) => b.value - a.value);
    const cells = isOneTeam || entries.length < MAX_CELLS ? entries : entries.slice(0, MAX_CELLS - 1);
    const hasValue = entries.some(({ value }) => value);
    return { sportStatId, stat, cells, numMore: entries.length - cells.length, hasValue };
  });
  return sections.some(({ hasValue }) => hasValue) ? sections : [];
}
export type CategorySection = ReturnType<typeof categorySections>[number];

/** Every participant who has a value in one of `stats`, with those values. It takes one pass over the summary. */
function valuesByParticipant<Person extends Named>(input: StatsInput<Person>, stats: readonly SportStat[]) {
  const { summary, participants } = input;
  const known = byId(stats);
  const found = new Map<Id, { stat: SportStat; value: number }[]>();
  for (const { sportStatId, participants: entries } of summary) {
    const stat = known.get(sportStatId);
    if (!stat) continue;
    for (const { referenceId, value } of entries) {
      if (!value) continue;
      if (!found.has(referenceId)) found.set(referenceId, []);
      found.get(referenceId)!.push({ stat, value });
    }
  }
  return [...participants.values()].flatMap((participant) => {
    const values = found.get(participant.id);
    return values ? { participant, values } : [];
  });
}

/** Everybody who has a value, by name. */
export function playerRows<Person extends Named>(input: StatsInput<Person>) {
  return valuesByParticipant(input, input.sport?.stats ?? [])
    .map(({ participant, values }) => ({
      participant,
      sortName: removeDiacriticsAccents(participant.name ?? '').replace(/[^a-z]/gi, ''),
      formattedStats: values
        .map(({ stat, value }) => statWithValue(input.sport!, stat, Math.round(value * 100) / 100))
        .join(' · '),
    }))
    .sort((a, b) => compareNames(a.sortName, b.sortName));
}

export const statsOfCategory = (sport: Sport | undefined, category: StatCategory) =>
  sport?.stats.filter((stat) => category === null || stat.category === category) ?? [];

/** A percentage shows as the fraction that its weight is multiplied by. */
const weightedText = (sport: Sport, stat: SportStat, value: number) =>
  stat.unit === SportStatUnit.Pct
    ? `${i18n.decimal(Number(value.toFixed(3)))} ${statName(sport, stat).toLowerCase()}`
    : statWithValue(sport, stat, value);

/** Everybody whose weighted total is not zero, highest first. */
export function rankingRows<Person extends Named>(input: StatsInput<Person>, category: StatCategory) {
  return valuesByParticipant(input, statsOfCategory(input.sport, category))
    .map(({ participant, values }) => ({
      participant,
      formattedStats: values.map(({ stat, value }) => weightedText(input.sport!, stat, value)).join(' · '),
      points: Math.round(values.reduce((sum, { stat, value }) => sum + stat.rank_value * value, 0)),
    }))
    .filter(({ points }) => points !== 0)
    .sort((a, b) => b.points - a.points);
}
