/**
 * What players of a country call a thing in their own way, by the whole key. An English text stands here for
 * every language: a level is called "NTRP 3.0" whatever language one speaks.
 */
export const CountryStringOverrides: {
  /**
   * The three-letter ISO code, such as "SGP" for Singapore, not the two-letter one.
   */
  country_code: string;
  /**
   * Keys are a namespace, a colon and the path within it, and must match the key of the general
   * text exactly. A key that is not listed has no override for that country: Singapore renames
   * five tennis levels but not "newbie", and Canada lists volleyball levels and no tennis. The
   * English text is required and the Vietnamese one optional. The date format is a pattern rather
   * than a text to show: in the USA, "M/DD/YYYY" writes 7 March 2025 as 3/07/2025, with no zero
   * before the month.
   */
  definitions: Record<string, { en: string; vi?: string }>;
}[] = [
  {
    country_code: 'USA',
    definitions: {
      'sports:volleyball.levels.newbie': { en: 'Newbie / D' },
      'sports:volleyball.levels.beginner': { en: 'C Level' },
      'sports:volleyball.levels.intermediate': { en: 'B Level' },
      'sports:volleyball.levels.upper_intermediate': { en: 'BB Level' },
      'sports:volleyball.levels.advanced': { en: 'A Level' },
      'sports:volleyball.levels.expert': { en: 'AA+ Level' },
      'sports:tennis.levels.newbie': { en: 'Newbie' },
      'sports:tennis.levels.beginner': { en: 'NTRP 3.0' },
      'sports:tennis.levels.intermediate': { en: 'NTRP 3.5' },
      'sports:tennis.levels.upper_intermediate': { en: 'NTRP 4.0' },
      'sports:tennis.levels.advanced': { en: 'NTRP 4.5' },
      'sports:tennis.levels.expert': { en: 'NTRP 5.0+' },
      'datetime:date_format': { en: 'M/DD/YYYY' },
    },
  },
  {
    country_code: 'SGP',
    definitions: {
      'sports:tennis.levels.beginner': { en: 'NTRP 3.0' },
      'sports:tennis.levels.intermediate': { en: 'NTRP 3.5' },
      'sports:tennis.levels.upper_intermediate': { en: 'NTRP 4.0' },
      'sports:tennis.levels.advanced': { en: 'NTRP 4.5' },
      'sports:tennis.levels.expert': { en: 'NTRP 5.0+' },
    },
  },
  {
    country_code: 'CAN',
    definitions: {
      'sports:volleyball.levels.newbie': { en: 'Newbie / D Level' },
      'sports:volleyball.levels.beginner': { en: 'C Level' },
      'sports:volleyball.levels.intermediate': { en: 'B Level' },
      'sports:volleyball.levels.upper_intermediate': { en: 'BB Level' },
      'sports:volleyball.levels.advanced': { en: 'A Level' },
      'sports:volleyball.levels.expert': { en: 'AA+ Level' },
    },
  },
];
