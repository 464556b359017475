import type { Sport } from 'contract';
import i18n, { type TextValues } from './I18n';

/** A text in the sport's own words for sets and points, if there is a variant: "Add game" instead of "Add set". */
export function sportText(
  sport: Pick<Sport, 'sets_term' | 'points_term'> | undefined,
  key: string,
  values?: TextValues,
): string {
  const variants = [sport?.points_term, sport?.sets_term].flatMap((term) => (term ? `${key}.${term}` : []));
  return i18n.s(variants.find((variant) => i18n.compiled?.get(variant)) ?? key, values);
}
