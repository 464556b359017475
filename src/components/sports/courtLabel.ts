import { courtName, type Sport } from 'contract';
import i18n from '~/common/i18n';

type CourtSport = Pick<Sport, 'key' | 'sublocation_type'>;

/** The organiser's name for the court (`theme.sublocationLabels`), else "Court 3" or "Group C". */
export function courtLabel(sport: CourtSport, index: number, names?: readonly string[] | null): string {
  return (
    names?.[index]?.trim() ||
    i18n.s(`sports:${sport.key}.sublocation.index`, { index: courtName(sport, index) })
  );
}
