import { type Sport, SportSublocationType } from 'contract';
import i18n from '~/common/i18n';

type CourtSport = Pick<Sport, 'key' | 'sublocation_type'>;

/**
 * "3", or "C" in a sport played in groups. `index` counts from 0 like a match's `sublocationIdx`;
 * a participant's `sublocation` counts from 1.
 */
export function courtName(sport: CourtSport, index: number): string {
  const isLetter = sport.sublocation_type === SportSublocationType.Group && index < 26;
  return isLetter ? String.fromCharCode(65 + index) : String(index + 1);
}

/** The organiser's name for the court (`theme.sublocationLabels`), else "Court 3" or "Group C". */
export function courtLabel(sport: CourtSport, index: number, names?: readonly string[] | null): string {
  return (
    names?.[index]?.trim() ||
    i18n.s(`sports:${sport.key}.sublocation.index`, { index: courtName(sport, index) })
  );
}
