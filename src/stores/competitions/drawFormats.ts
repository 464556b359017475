/*
 * Turns the single number that stores a draw format into its family, the times each pair plays,
 * and the texts and picture to display. The contract's familyOf and timesOf split the number, and
 * the tables here supply the rest. Both lookups may find nothing, which the functions pass on as
 * undefined or an empty object.
 */
import { CompetitionDrawFormatType, familyOf, timesOf } from 'contract';
import type { ImageSourcePropType } from 'react-native';
import type { IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { drawings } from '../../../assets/pictures';

/** The families of draw formats. */
export const CompetitionDrawFormat = { RoundRobin: 1, Elimination: 2, PoolPlay: 3 } as const;
export type CompetitionDrawFormat = (typeof CompetitionDrawFormat)[keyof typeof CompetitionDrawFormat];

/** How many times each pair plays. In an elimination, how many losses eliminate a team. */
export const CompetitionDrawFormatTypeLocal = { Single: 1, Double: 2, Triple: 3 } as const;
export type CompetitionDrawFormatTypeLocal =
  (typeof CompetitionDrawFormatTypeLocal)[keyof typeof CompetitionDrawFormatTypeLocal];

/** The display data of a draw format. */
export interface DrawFormatData {
  title: string;
  value: CompetitionDrawFormat;
  type: string;
  typeValue: CompetitionDrawFormatTypeLocal;
  icon: IconName;
  formatValue: string;
  description: string;
  image: ImageSourcePropType;
}

const { RoundRobin, Elimination, PoolPlay } = CompetitionDrawFormat;
const { Single, Double, Triple } = CompetitionDrawFormatTypeLocal;

/**
 * Keyed by the names that familyOf returns; a name missing here would leave a format without a
 * family.
 */
const FAMILIES = { 'round robin': RoundRobin, elimination: Elimination, 'pool play': PoolPlay } as const;

/**
 * Functions and not finished objects, so the translations are looked up at each call and not once
 * when the module loads.
 */
const looks = {
  [RoundRobin]: () => ({
    title: i18n.s('UpsertMatchFormatOverlay:round_robin'),
    icon: 'ico-round-robin' as const,
    formatValue: i18n.s('competitions:round_robin_format'),
    description: i18n.s('competitions:round_robin_format.description'),
    image: drawings.roundRobinColored(),
  }),
  [Elimination]: () => ({
    title: i18n.s('UpsertMatchFormatOverlay:elimination'),
    icon: 'ico-elimination' as const,
    formatValue: i18n.s('competitions:elimination_format'),
    description: i18n.s('competitions:elimination_format.description'),
    image: drawings.eliminationColored(),
  }),
  [PoolPlay]: () => ({
    title: i18n.s('UpsertMatchFormatOverlay:pool_play'),
    icon: 'ico-pool-play' as const,
    formatValue: i18n.s('competitions:pool_play_format'),
    description: i18n.s('competitions:pool_play_format.description'),
    image: drawings.poolPlayColored(),
  }),
};

const types = {
  [Single]: () => i18n.s('UpsertMatchFormatOverlay:single'),
  [Double]: () => i18n.s('UpsertMatchFormatOverlay:double'),
  [Triple]: () => i18n.s('UpsertMatchFormatOverlay:triple'),
};

export function drawFormatOf(format: CompetitionDrawFormatType | null): CompetitionDrawFormat | undefined {
  const family = familyOf({ draw_format: format });
  return family ? FAMILIES[family] : undefined;
}

/**
 * Gives {} unless both parts are known, so a caller gets either no display data or a complete set.
 * The truthiness checks work because the numbers of families and types start at 1, not 0.
 */
export function describeDrawFormat(format: CompetitionDrawFormatType | null): Partial<DrawFormatData> {
  const value = drawFormatOf(format);
  const typeValue = timesOf({ draw_format: format });
  if (!value || !typeValue) return {};
  return { value, typeValue, type: types[typeValue](), ...looks[value]() };
}
