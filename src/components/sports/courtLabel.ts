import { type Sport, SportSublocationType } from 'contract';
import i18n from '~/common/i18n';

type CourtSport = Pick<Sport, 'key' | 'sublocation_type'>;
type Names = readonly string[] | null;

/**
 * "3", "C" in a sport played in groups, or the organiser's name from a competition's `theme.sublocationLabels`.
 * `index` counts from 0 like a match's `sublocationIdx`; a participant's `sublocation` counts from 1.
 */
export function courtName(sport: CourtSport, index: number, names?: Names): string {
  const isLetter = sport.sublocation_type === SportSublocationType.Group && index < 26;
  return names?.[index]?.trim() || (isLetter ? String.fromCharCode(65 + index) : String(index + 1));
}

/** The name with the sport's word for a court: "Court 3", "Group C". */
export function courtLabel(sport: CourtSport, index: number, names?: Names): string {
  return i18n.s(`sports:${sport.key}.sublocation.index`, { index: courtName(sport, index, names) });
}
