/** The width of a schedule's time column; fits "Wed, 23 Dec". */
export const TIME_COLUMN = 98;
export const DISC = 34;
export const GAP = 10;
/** The left offset of the text column. */
export const WORDS_COLUMN = TIME_COLUMN + DISC + GAP;
