import type { Language } from 'contract';

/** Each language under its own name, for those who look for it in a language they don't read. */
export const LANGUAGE_MAP = { en: 'English', vi: 'Tiếng Việt' } as const satisfies Record<Language, string>;
