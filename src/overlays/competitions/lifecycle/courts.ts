import i18n from '~/common/i18n';
import type { Competition } from '~/stores/competitions';

/** What the sport calls a place of play. */
export const courtWord = ({ sport }: Competition) => (sport ? i18n.s(`sports:${sport.key}.sublocation`) : '');

/** An empty list that the organiser saved counts too. */
export const hasStoredCourts = ({ theme }: Competition) =>
  theme.sublocationLabels.length > 0 || theme.rawValue('sublocation_labels') != null;

/** The organiser's court names, or four default ones. */
export const courtNames = (competition: Competition): readonly string[] =>
  hasStoredCourts(competition)
    ? competition.theme.sublocationLabels
    : [1, 2, 3, 4].map((number) => `${courtWord(competition)} ${number}`);
