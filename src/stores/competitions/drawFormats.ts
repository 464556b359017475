import { CompetitionDrawFormatType } from 'contract';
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

const parts: Record<
  CompetitionDrawFormatType,
  readonly [CompetitionDrawFormat, CompetitionDrawFormatTypeLocal]
> = {
  [CompetitionDrawFormatType.SingleRoundRobin]: [RoundRobin, Single],
  [CompetitionDrawFormatType.DoubleRoundRobin]: [RoundRobin, Double],
  [CompetitionDrawFormatType.TripleRoundRobin]: [RoundRobin, Triple],
  [CompetitionDrawFormatType.SingleElimination]: [Elimination, Single],
  [CompetitionDrawFormatType.DoubleElimination]: [Elimination, Double],
  [CompetitionDrawFormatType.SinglePoolPlay]: [PoolPlay, Single],
  [CompetitionDrawFormatType.DoublePoolPlay]: [PoolPlay, Double],
  [CompetitionDrawFormatType.TriplePoolPlay]: [PoolPlay, Triple],
};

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

export const drawFormatOf = (format: CompetitionDrawFormatType | null): CompetitionDrawFormat | undefined =>
  format === null ? undefined : parts[format]?.[0];

export function describeDrawFormat(format: CompetitionDrawFormatType | null): Partial<DrawFormatData> {
  const known = format !== null && parts[format];
  if (!known) return {};
  const [value, typeValue] = known;
  return { value, typeValue, type: types[typeValue](), ...looks[value]() };
}
