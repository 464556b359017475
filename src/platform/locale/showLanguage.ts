import type { Language } from 'contract';

/** In browsers, sets the document's language for screen readers and line breaking. */
export const showLanguage = (_language: Language): void => {};
