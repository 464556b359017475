/*
 * Writes a wall-clock date as text by a pattern. The pattern is split into fixed strings and
 * functions, and the text is built by walking these with the clock and the words of a language.
 * Fields are read through the UTC getters because the clock keeps local time in its UTC fields, so
 * the device's zone plays no part here.
 */
import type { DateWords } from '~/texts';
import type { WallClock } from './wallClock';

type Piece = string | ((clock: WallClock, words: DateWords) => string | number);

const two = (value: number): string => (value < 10 ? `0${value}` : `${value}`);
/**
 * Hours 0 and 12 both give 12, and 13 gives 1.
 */
const hour12 = (clock: WallClock): number => clock.getUTCHours() % 12 || 12;
const meridiem = (clock: WallClock, words: DateWords): string =>
  words.meridiem[clock.getUTCHours() < 12 ? 0 : 1];

const TOKENS: Record<string, Piece> = {
  YYYY: (clock) => clock.getUTCFullYear(),
  YY: (clock) => two(clock.getUTCFullYear() % 100),
  MMMM: (clock, words) => words.months[clock.getUTCMonth()]!,
  MMM: (clock, words) => words.monthsShort[clock.getUTCMonth()]!,
  MM: (clock) => two(clock.getUTCMonth() + 1),
  M: (clock) => clock.getUTCMonth() + 1,
  DD: (clock) => two(clock.getUTCDate()),
  D: (clock) => clock.getUTCDate(),
  dddd: (clock, words) => words.weekdays[clock.getUTCDay()]!,
  ddd: (clock, words) => words.weekdaysShort[clock.getUTCDay()]!,
  dd: (clock, words) => words.weekdaysMin[clock.getUTCDay()]!,
  HH: (clock) => two(clock.getUTCHours()),
  H: (clock) => clock.getUTCHours(),
  hh: (clock) => two(hour12(clock)),
  h: hour12,
  mm: (clock) => two(clock.getUTCMinutes()),
  m: (clock) => clock.getUTCMinutes(),
  ss: (clock) => two(clock.getUTCSeconds()),
  s: (clock) => clock.getUTCSeconds(),
  A: meridiem,
  a: (clock, words) => meridiem(clock, words).toLowerCase(),
};

/** Literal text goes in square brackets. Any other character that is not a token is kept as it is. */
const PATTERN = /\[([^\]]*)\]|YYYY|YY|M{1,4}|DD?|d{2,4}|HH?|hh?|mm?|ss?|A|a|[^]/g;

function read(pattern: string): Piece[] {
  // Bracketed text wins, and ?? lets empty brackets add nothing. "h:mm" becomes the hour function,
  // ":" and the minute function.
  return Array.from(pattern.matchAll(PATTERN), ([piece, words]) => words ?? TOKENS[piece] ?? piece);
}

/** Parsed patterns are cached: about forty of them are rendered on thousands of rows. */
const patterns = new Map<string, Piece[]>();

export function formatWallClock(clock: WallClock, pattern: string, words: DateWords): string {
  let pieces = patterns.get(pattern);
  // The pieces hold no words of a language, so an entry stays valid after the language changes.
  if (!pieces) {
    pieces = read(pattern);
    patterns.set(pattern, pieces);
  }
  let text = '';
  for (const piece of pieces) text += typeof piece === 'string' ? piece : piece(clock, words);
  return text;
}
