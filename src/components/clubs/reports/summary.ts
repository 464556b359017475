import {
  type ClubRankingEntry,
  GroupStatisticsDimensions as Dimensions,
  GroupStatisticsTimeframe,
} from 'contract';
import i18n from '~/common/i18n';
import { Colors } from '~/components/ui';
import type { Group, GroupStatistics } from '~/stores/groups';

export type Summary = readonly Pick<GroupStatistics, 'dimension' | 'referenceId' | 'value'>[];

export interface SectionProps {
  group: Group;
  timeframe: GroupStatisticsTimeframe;
}

export const timeframeOptions = () =>
  Object.values(GroupStatisticsTimeframe).map((value) => ({ value, label: i18n.s(`timeframes:${value}`) }));

const entriesOf = (value: GroupStatistics['value']): readonly ClubRankingEntry[] =>
  typeof value === 'number' ? [] : (value ?? []);

const valueOf = (summary: Summary, wanted: Dimensions) =>
  summary.find(({ dimension }) => dimension === wanted)?.value ?? null;

function numberOf(summary: Summary, dimension: Dimensions): number | null {
  const value = valueOf(summary, dimension);
  return typeof value === 'number' ? value : null;
}

/** By the exact rate, not the rounded one that the card shows. */
function fillRateColor(rate: number): string {
  if (rate >= 0.8) return Colors.PALEGREEN;
  return rate >= 0.5 ? '#FFF7E2' : '#FFE9E2';
}

export interface NumberCard {
  kind: 'fillRate' | 'activities' | 'activeMembers' | 'members';
  text: string;
  color: string;
}

/** No cards for a period without activity, even when the club has members. */
export function numberCards(summary: Summary, members: number): NumberCard[] {
  const rate = numberOf(summary, Dimensions.FillRate) ?? 0;
  const activities = numberOf(summary, Dimensions.ActivitiesCount);
  const active = numberOf(summary, Dimensions.ActiveMembersCount) ?? 0;
  if (!rate && !activities && !active) return [];
  const count = (kind: NumberCard['kind'], value: number) => ({
    kind,
    text: String(value),
    color: Colors.PALEGREEN,
  });
  const cards: (NumberCard | false)[] = [
    rate !== 0 && { kind: 'fillRate', text: `${Math.round(rate * 100)}%`, color: fillRateColor(rate) },
    activities !== null && count('activities', activities),
    active > 0 && count('activeMembers', active),
    members > 0 && count('members', members),
  ];
  return cards.filter((card) => card !== false);
}

export const ACTIVE_SLOTS = 4;

/** With more members than slots, the last slot leads to the whole ranking. */
export function mostActive(summary: Summary): { entries: readonly ClubRankingEntry[]; hasMore: boolean } {
  const entries = entriesOf(valueOf(summary, Dimensions.MostActiveRankings));
  const hasMore = entries.length > ACTIVE_SLOTS;
  return { entries: hasMore ? entries.slice(0, ACTIVE_SLOTS - 1) : entries, hasMore };
}

/** The best member for each kudo dimension or stat: highest value first, those without anybody last. */
export function leaders(summary: Summary, wanted: Dimensions) {
  return summary
    .filter(({ dimension }) => dimension === wanted)
    .map(({ referenceId, value }) => ({ referenceId, leader: entriesOf(value).at(0) }))
    .toSorted(({ leader: a }, { leader: b }) => (a && b ? b.value - a.value : Number(!a) - Number(!b)));
}

/** The name of a ranking's kudo dimension or stat; empty when the sport doesn't define it. */
export function rankingName(
  sport: Group['sport'],
  dimension: Dimensions,
  referenceId: number | null,
): string {
  const list = dimension === Dimensions.StatRankings ? 'stats' : 'kudo_dimensions';
  const found = sport?.[list].find(({ id }) => id === Number(referenceId));
  return sport && found ? i18n.s(`sports:${sport.key}.${list}.${found.key}`) : '';
}

/** The stat of a stat ranking. */
export const rankingStat = (sport: Group['sport'], dimension: Dimensions, referenceId: number | null) =>
  dimension === Dimensions.StatRankings
    ? sport?.stats.find(({ id }) => id === Number(referenceId))
    : undefined;

export const rankingUri = ({ group, timeframe }: SectionProps, dimension: Dimensions): string =>
  `/overlays/groups/group-insight-rankings/${group.id}/${dimension}/${timeframe}`;
