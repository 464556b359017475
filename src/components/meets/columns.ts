/** Up to where the time stands alone in a schedule: "Wed, 23 Dec" has room. */
export const TIME_COLUMN = 98;
export const DISC = 34;
export const GAP = 10;
/** Where the words begin. */
export const WORDS_COLUMN = TIME_COLUMN + DISC + GAP;
