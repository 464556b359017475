/** A random integer in [0, below). Codes that grant access need a cryptographically secure source. */
export type RandomBelow = (below: number) => number;

// No vowels, so that codes never spell words, and no easily confused characters.
const CODE_LETTERS = 'BCDFGHJKMNPQRSTVWXYZ';
const CODE_CHARACTERS = `${CODE_LETTERS}23456789`;
const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz';
const LETTERS_AND_DIGITS = `${LETTERS}0123456789`;

export const MEET_CODE_LENGTH = 6;
export const CLUB_CODE_LENGTH = 5;
export const ACCESS_TOKEN_LENGTH = 32;

export function generateMeetCode(random: RandomBelow): string {
  return draw(CODE_LETTERS, CODE_CHARACTERS, MEET_CODE_LENGTH, random);
}

export function generateClubCode(random: RandomBelow): string {
  return draw(CODE_LETTERS, CODE_CHARACTERS, CLUB_CODE_LENGTH, random);
}

export function generateAccessToken(random: RandomBelow): string {
  return draw(LETTERS, LETTERS_AND_DIGITS, ACCESS_TOKEN_LENGTH, random);
}

/** The canonical form in which codes are stored and compared. */
export function normaliseCode(typed: string): string {
  return typed.trim().toUpperCase();
}

export function isClubCode(typed: string): boolean {
  const code = normaliseCode(typed);
  return (
    code.length === CLUB_CODE_LENGTH &&
    CODE_LETTERS.includes(code.charAt(0)) &&
    [...code].every((character) => CODE_CHARACTERS.includes(character))
  );
}

/** Starts with a letter, so that link parsing never mistakes a code for a numeric id. */
function draw(first: string, others: string, length: number, random: RandomBelow): string {
  let text = first.charAt(random(first.length));
  while (text.length < length) text += others.charAt(random(others.length));
  return text;
}
