/** For users, clubs, meets and their participants, locations, coach profiles, and catalogue items. */
export type Id = number;

/** Everything else: competitions with all their parts, matches, schedules, tags, channels, posts, media … */
export type Uuid = string;

/** Unix time. */
export type Seconds = number;

/** Unix time, in chat and in live statistics only. */
export type Milliseconds = number;

/** A length of time in seconds. */
export type Duration = number;

/** Seconds after midnight as wall-clock time in the community's zone. */
export type TimeOfDay = number;

/** In the currency's main unit: 7.5, not 750. 0 is an amount, null is none. */
export type Amount = number;

/** "YYYY-MM" for a month, "YYYY" for a year. */
export type Timeframe = string;
