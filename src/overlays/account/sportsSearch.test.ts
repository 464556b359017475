/*
 * Checks that each synonym, and a few unaccented, shortened or misspelt words, puts the right
 * sport at the top of the results.
 */
import { findSports, SYNONYMS } from './sportsSearch';

const first = (keyword: string) => findSports(keyword)[0]?.key;

test.each([
  ...Object.entries(SYNONYMS).flatMap(([key, words]) => words.map((word) => [word, key])),
  ['da bong', 'football'],
  ['scuba', 'underwater_diving'],
  ['voleyball', 'volleyball'],
  ['golf', 'golf'],
  ['skateboarding', 'skateboarding'],
])('"%s" finds %s first', (word, key) => expect(first(word!)).toBe(key));
