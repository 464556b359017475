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
const loaded = new Map<Language, typeof import('texts-of/*').default>();

/** Replaced as languages arrive. */
export let StringDefinitions: Namespace[] = [];

export const isLanguageLoaded = (language: Language): boolean => loaded.has(language);

export async function loadLanguage(language: Language): Promise<void> {
  loaded.set(language, (await chunks[language]()).default);
  const names = new Set([...loaded.values()].flatMap((namespaces) => Object.keys(namespaces)));
  StringDefinitions = [...names].map(namespaceOf);
}

/** Its definitions are put together when the first is asked for: few are needed before the first page. */
function namespaceOf(name: string): Namespace {
  let definitions: Definitions | undefined;
  return {
    name,
    get definitions() {
      return (definitions ??= definitionsOf(name));
    },
  };
}

function definitionsOf(name: string): Definitions {
  const definitions: Definitions = {};
  for (const [language, { [name]: texts = {} }] of loaded)
    for (const key in texts) definitions[key] = { ...definitions[key]!, [language]: texts[key] };
  return definitions;
}
