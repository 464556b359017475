import { PICKLEBALL_SPORT_ID, type Sport } from 'contract';
import i18n from '~/common/i18n';

/** The label of one bound of a level range: a name, or a number for pickleball. Undefined without a bound. */
export function levelLabel(sport: Sport | undefined, value: number | null): string | undefined {
  if (!value || !sport) return undefined;
  if (sport.id === PICKLEBALL_SPORT_ID) return value.toFixed(Number.isInteger(value * 10) ? 1 : 2);
  const [nearest] = sport.levels.toSorted((a, b) => Math.abs(a.value - value) - Math.abs(b.value - value));
  return nearest && i18n.s(`sports:${sport.key}.levels.${nearest.key}`);
}
