import type { Language } from 'contract';

/** Each language's native name, so that users can find theirs whatever the current language. */
export const LANGUAGE_MAP = { en: 'English', vi: 'Tiếng Việt' } as const satisfies Record<Language, string>;
