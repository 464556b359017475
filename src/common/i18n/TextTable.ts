import type { Language } from 'contract';
import { CountryStringOverrides, StringDefinitions } from '~/texts';

/** The texts of one language and country. Each is resolved on first use and then cached. */
export class TextTable {
  private readonly language: Language;
  private readonly variants;
  private readonly namespaces = new Map(StringDefinitions.map((namespace) => [namespace.name, namespace]));
  private readonly chosen = new Map<string, string>();

  constructor(language: Language, country: string | undefined) {
    this.language = language;
    this.variants = CountryStringOverrides.find((entry) => entry.country_code === country)?.definitions;
  }

  /** The text for a key such as "common:save", or an empty string. */
  get(key: string): string {
    let text = this.chosen.get(key);
    if (text === undefined) {
      text = this.choose(key);
      this.chosen.set(key, text);
    }
    return text;
  }

  private choose(key: string): string {
    const colon = key.indexOf(':');
    const [namespace, name] = [key.slice(0, colon), key.slice(colon + 1)];
    const definitions = this.namespaces.get(namespace)?.definitions;
    // Sports share most texts: "tennis.levels.expert" is written once, as "levels.expert".
    const shared = namespace === 'sports' ? name.slice(name.indexOf('.') + 1) : name;
    const definition = definitions?.[name] ?? definitions?.[shared];
    if (!definition) return '';
    const variant = this.variants?.[key];
    return variant?.[this.language] || variant?.en || definition[this.language] || definition.en || '';
  }
}
