import { SportSublocationType } from '../sports.ts';
import type { Sport } from '../catalogue/sport.ts';

/**
 * "3", or "C" in a sport played in groups. `index` counts from 0 like a match's `sublocationIdx`;
 * a participant's `sublocation` counts from 1.
 */
export function courtName({ sublocation_type }: Pick<Sport, 'sublocation_type'>, index: number): string {
  const isLetter = sublocation_type === SportSublocationType.Group && index < 26;
  return isLetter ? String.fromCharCode(65 + index) : String(index + 1);
}
