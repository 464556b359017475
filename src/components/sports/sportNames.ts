import type { Sport, SportLevel, SportPosition, SportStat } from 'contract';
import i18n from '~/common/i18n';

export const sportName = ({ key }: Pick<Sport, 'key'>) => i18n.s(`sports:${key}`);

export const levelName = (sport: Pick<Sport, 'key'>, level: Pick<SportLevel, 'key'>) =>
  i18n.s(`sports:${sport.key}.levels.${level.key}`);

export const positionName = (sport: Pick<Sport, 'key'>, position: Pick<SportPosition, 'key'>) =>
  i18n.s(`sports:${sport.key}.positions.${position.key}`);

export const statName = (sport: Pick<Sport, 'key'>, stat: Pick<SportStat, 'key'>) =>
  i18n.s(`sports:${sport.key}.stats.${stat.key}`);
