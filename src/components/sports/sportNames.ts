import type { Sport, SportLevel, SportPosition, SportStat } from 'contract';
import i18n from '~/common/i18n';

export const sportName = ({ key }: Pick<Sport, 'key'>) => i18n.s(`sports:${key}`);

const PROPER_NAME = /^(American|Aussie|Gaelic) /;

/** For the middle of a sentence: "tennis", but "American football". */
export function sportNameInText(sport: Pick<Sport, 'key'>): string {
  const name = sportName(sport);
  return PROPER_NAME.test(name) ? name : name.charAt(0).toLowerCase() + name.slice(1);
}

export const levelName = (sport: Pick<Sport, 'key'>, level: Pick<SportLevel, 'key'>) =>
  i18n.s(`sports:${sport.key}.levels.${level.key}`);

/** A lower and an upper bound, of which one or both may be missing. */
export function levelRange(min: string | undefined, max: string | undefined): string {
  if (min && max) return min === max ? min : `${min} - ${max}`;
  if (min) return i18n.s('common:level_and_up', { level: min });
  return max ? i18n.s('common:level_and_below', { level: max }) : '';
}

export const positionName = (sport: Pick<Sport, 'key'>, position: Pick<SportPosition, 'key'>) =>
  i18n.s(`sports:${sport.key}.positions.${position.key}`);

export const statName = (sport: Pick<Sport, 'key'>, stat: Pick<SportStat, 'key'>) =>
  i18n.s(`sports:${sport.key}.stats.${stat.key}`);
