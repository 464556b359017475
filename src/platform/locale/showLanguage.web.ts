/*
 * Sets the language on the root element of the page.
 */
import type { Language } from 'contract';

export function showLanguage(language: Language): void {
  document.documentElement.lang = language;
}
