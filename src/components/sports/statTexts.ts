import { type Sport, type SportStat, SportStatUnit } from 'contract';
import i18n from '~/common/i18n';
import { statName } from './sportNames';

/** A fraction reads "50%", or "50.0%" in a table, where decimals line up. */
export function formatStat({ unit }: SportStat, value: number, keepsDecimal = false): string {
  if (unit !== SportStatUnit.Pct) return String(value);
  const percent = (value * 100).toFixed(1);
  return `${i18n.decimal(keepsDecimal ? percent : Number(percent))}%`;
}

/** "1 ace", "3 aces" or "66.7% hitting efficiency". */
export const statWithValue = (sport: Pick<Sport, 'key'>, stat: SportStat, value: number): string =>
  stat.unit === SportStatUnit.Pct
    ? `${formatStat(stat, value)} ${statName(sport, stat).toLowerCase()}`
    : i18n.s(`sports:${sport.key}.stats.${stat.key}.count`, { num: value });
