import { PICKLEBALL_SPORT_ID, SKILL_VALUE_MAP, type SkillKey, type Sport, type SportLevel } from 'contract';
import { levelName } from '~/components/sports/sportNames';

/** The rank of a level from 1 to 6. A missing or unknown level counts as intermediate. */
export const skillValueOf = (key?: string | null): number =>
  SKILL_VALUE_MAP[key as SkillKey] ?? SKILL_VALUE_MAP.intermediate;

/** The name of the level nearest to the mean of these ranks; empty when the sport has no such level. */
export function averageLevelName(sport: Sport | undefined, values: readonly number[]): string {
  const average = Math.round(values.reduce((sum, value) => sum + value, 0) / values.length);
  const level = sport?.levels.find(({ key }) => SKILL_VALUE_MAP[key as SkillKey] === average);
  return sport && level ? levelName(sport, level) : '';
}

/** For a narrow tile: a pickleball level goes by its rating alone. */
export const shortLevelName = (sport: Sport, level: SportLevel): string =>
  sport.id === PICKLEBALL_SPORT_ID ? level.value.toFixed(1) : levelName(sport, level);
