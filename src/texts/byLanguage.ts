/**
 * Replaces `index.ts` in the web build (see `tools/splitTexts.cjs`), so that a browser fetches only the language that it
 * shows.
 */
import type { Language } from 'contract';
import type { Definitions, Namespace } from './index';

export { CountryStringOverrides } from './CountryStringOverrides';
export { DateLocales } from './DateLocales';

const chunks: Record<Language, () => Promise<typeof import('texts-of/*')>> = {
  en: () => import('texts-of/en'),
  vi: () => import('texts-of/vi'),
};
const loaded = new Set<Language>();

/** Filled as languages arrive. */
export const StringDefinitions: Namespace[] = [];

export const isLanguageLoaded = (language: Language): boolean => loaded.has(language);

export async function loadLanguage(language: Language): Promise<void> {
  const { default: namespaces } = await chunks[language]();
  for (const [name, texts] of Object.entries(namespaces)) {
    const definitions = definitionsOf(name);
    for (const key in texts) definitions[key] = { ...definitions[key]!, [language]: texts[key] };
  }
  loaded.add(language);
}

function definitionsOf(name: string): Definitions {
  let namespace = StringDefinitions.find((held) => held.name === name);
  if (!namespace) StringDefinitions.push((namespace = { name, definitions: {} }));
  return namespace.definitions;
}
