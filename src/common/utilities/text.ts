import { firstNameIn, includesWords } from 'contract';
import i18n from '../i18n';

export const ALPHABET: readonly string[] = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'];

/** Letters that Unicode normalisation does not decompose into a base letter and a mark. */
const WHOLE_LETTERS: Record<string, string> = {
  đ: 'd',
  Đ: 'D',
  ð: 'd',
  Ð: 'D',
  þ: 'd',
  Þ: 'D',
  ł: 'l',
  Ł: 'L',
  ø: 'o',
  Ø: 'O',
  æ: 'a',
  Æ: 'A',
  œ: 'oe',
  Œ: 'OE',
  ß: 's',
};

/** "Trần Đức" becomes "Tran Duc". */
export function removeDiacriticsAccents(text: string): string {
  return text
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/[^\0-\x7f]/g, (letter) => WHOLE_LETTERS[letter] ?? letter);
}

/** Lower case, without accents and with straight apostrophes, for matching search input. */
export const searchable = (text: string) => removeDiacriticsAccents(text.replace(/[‘’]/g, "'")).toLowerCase();

/** Whether each typed word is somewhere in the text, without regard to case and accents. */
export function localeIncludes(text: string, typed: string): boolean {
  return includesWords(searchable(text), searchable(typed));
}

/** "Bóng Đá & Tennis" becomes "bong-da-and-tennis". */
export function slugify(text: string, separator = '-'): string {
  return removeDiacriticsAccents(text)
    .toLowerCase()
    .replace(/[·/_,:;'\s]+/g, '-')
    .replaceAll('&', '-and-')
    .replace(/[^a-z0-9-]/g, '')
    .replace(/-+/g, '-')
    .replace(/^-|-$/g, '')
    .replaceAll('-', separator);
}

export function capitalize(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}

/** A short form of a person's name, in the app's language. */
export const firstNameOf = (name: string): string => firstNameIn(name, i18n.language);

/** Truncates to at most `length` characters, including the ellipsis. */
export function truncateString(text: string, length: number): string {
  const characters = [...text];
  return characters.length <= length
    ? text
    : `${characters
        .slice(0, length - 1)
        .join('')
        .trimEnd()}…`;
}

export function isEmailValid(text: string): boolean {
  return /^[^\s@,;<>]+@[^\s@,;<>.]+(\.[^\s@,;<>.]+)+$/.test(text.trim());
}

/** A digit, "#" or "*" is an emoji only as a keycap. */
const PICTURE = String.raw`(?![\d#*](?!\uFE0F?\u20E3))\p{Emoji}(?:\p{EMod}|\uFE0F?\u20E3?|[\u{E0020}-\u{E007E}]+\u{E007F})`;
const ONLY_EMOJI = new RegExp(`^(?:\\p{RI}{2}|${PICTURE}(?:\\u200D${PICTURE})*)+$`, 'u');

/** Chats render emoji-only messages larger. */
export function isEmojiOnly(text: string): boolean {
  return ONLY_EMOJI.test(text.replaceAll(' ', ''));
}

/** `localeCompare` would make a collator for each call, which takes phones long. */
const collators = new Map<string, Intl.Collator>();

/** Sorts names in the user's language; "Team 2" comes before "Team 10". */
export function compareNames(a: string, b: string): number {
  const { language } = i18n;
  const collator = collators.get(language) ?? new Intl.Collator(language, { numeric: true });
  collators.set(language, collator);
  return collator.compare(a, b);
}

const byWords = new Intl.Collator(undefined, { numeric: true });

/** Natural sort, word by word: "Court 2" comes before "Court 10". */
export function alphaNumCompare(
  first: string | null | undefined,
  second: string | null | undefined,
  direction: 'asc' | 'desc' = 'asc',
): number {
  const [left, right] = [(first ?? '').split(' '), (second ?? '').split(' ')];
  for (let i = 0; i < Math.max(left.length, right.length); i += 1) {
    const order = byWords.compare(left[i] ?? '', right[i] ?? '');
    if (order) return direction === 'desc' ? -order : order;
  }
  return 0;
}
