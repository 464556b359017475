import type { Language } from 'contract';

/** Tells browsers in which language to read the page out and to break its lines. */
export const showLanguage = (_language: Language): void => {};
