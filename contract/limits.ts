/** Input limits that a form and the server both check. Lengths are in characters. */
export const SHORTEST_PASSWORD = 6;
export const LONGEST_PASSWORD = 200;
/** A username or a club's handle. */
export const LONGEST_SLUG = 60;
/** Pools are named by the letters A to Z. */
export const MOST_POOLS = 26;
/** Planned sets of a competition match. */
export const MOST_PLANNED_SETS = 20;
export const LONGEST_SET_NAME = 50;
