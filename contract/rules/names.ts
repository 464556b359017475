import { Language } from '../service.ts';

/**
 * A short form of a person's name. Some put their jersey number first: "#12 Anna". In Vietnamese it is the whole name,
 * because that begins with the family name, which nobody is called by.
 */
export function firstNameIn(name: string, language: Language): string {
  if (language === Language.Vietnamese) return name;
  const [first = '', second] = name.split(' ');
  return first.startsWith('#') && second ? second : first;
}

/** NUL separates words too, because the queries of the name index would end at it. */
export const typedWords = (typed: string): string[] => typed.split(/[\s\0]+/).filter(Boolean);

/**
 * Whether each typed word is somewhere in the name: "Nguyễn Hà" finds Nguyễn Thị Hà. Both texts are without accents and
 * in lower case.
 */
export const includesWords = (name: string, typed: string): boolean =>
  typedWords(typed).every((word) => name.includes(word));

/** As `includesWords`, but "Hà" is not in Thanh. Such names come first. */
export const hasWholeWords = (name: string, typed: string): boolean =>
  typedWords(typed).every((word) => ` ${name} `.includes(` ${word} `));
