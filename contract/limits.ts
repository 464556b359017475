/** Input limits that a form and the server both check. Lengths are in characters. */
export const SHORTEST_PASSWORD = 6;
export const LONGEST_PASSWORD = 200;
/** A username or a club's handle. */
export const LONGEST_SLUG = 60;
