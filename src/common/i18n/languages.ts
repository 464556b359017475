import { Language } from 'contract';

/** In display order. @public */
export const SUPPORTED_LANGUAGES = [Language.English, Language.Vietnamese] as const;

/** Maps a lower-case locale tag, or its language subtag, to a supported language. */
export const LANGUAGES_ALIAS: Record<string, Language> = {
  en: Language.English,
  vi: Language.Vietnamese,
};
