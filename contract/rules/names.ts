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
