/**
 * Defines the fixed values that describe sports, their stats and skill levels. Most constants are
 * paired with a type of the same name, derived from the object's values, so a new entry widens the
 * type by itself. The objects exist at run time, the types only while compiling.
 */
export const SportCompetitionType = { None: 0, Scores: 1 } as const;
export type SportCompetitionType = (typeof SportCompetitionType)[keyof typeof SportCompetitionType];

/**
 * `Standard` is 0 and therefore falsy, so a truthiness check can't tell it from a missing value.
 */
export const SportSublocationType = { Standard: 0, Group: 1 } as const;
export type SportSublocationType = (typeof SportSublocationType)[keyof typeof SportSublocationType];

export const SportFormatMeetType = { StandardMeet: 'STANDARD', GolfTeeTime: 'GOLF_TEE_TIME' } as const;
export type SportFormatMeetType = (typeof SportFormatMeetType)[keyof typeof SportFormatMeetType];

/**
 * Only the first two values work as a sign; `Computed` is 2 and must not be used as a factor.
 */
export const SportStatType = { Negative: -1, Positive: 1, Computed: 2 } as const;
export type SportStatType = (typeof SportStatType)[keyof typeof SportStatType];

export const SportStatContextType = SportStatType;
export type SportStatContextType = SportStatType;

/** `Pct` is a fraction from 0 to 1. */
export const SportStatUnit = { Num: 'NUM', Pct: 'PCT' } as const;
export type SportStatUnit = (typeof SportStatUnit)[keyof typeof SportStatUnit];

export const KudoDimensionType = { Technical: 1, Soft: 2 } as const;
export type KudoDimensionType = (typeof KudoDimensionType)[keyof typeof KudoDimensionType];

export const PICKLEBALL_SPORT_ID = 36;

/** Catalogue keys. */
export const RACQUET_SPORTS: readonly string[] = [
  'badminton',
  'padel',
  'pickleball',
  'squash',
  'table_tennis',
  'tennis',
];

/** A level's rank, used to balance teams. An unknown key counts as `intermediate`. */
export const SKILL_VALUE_MAP = {
  newbie: 1,
  beginner: 2,
  intermediate: 3,
  upper_intermediate: 4,
  advanced: 5,
  expert: 6,
} as const;
/**
 * The keys, not the ranks. The map has no entry for other strings, so the fallback to
 * `intermediate` has to happen where it is read.
 */
export type SkillKey = keyof typeof SKILL_VALUE_MAP;
