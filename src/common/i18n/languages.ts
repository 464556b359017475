import { Language } from 'contract';

/** In the order in which they are offered. */
export const SUPPORTED_LANGUAGES = [Language.English, Language.Vietnamese] as const;

/** The language for a locale tag, or for the part of it before the first "-"; all in lower case. */
export const LANGUAGES_ALIAS: Record<string, Language> = {
  en: Language.English,
  vi: Language.Vietnamese,
};
