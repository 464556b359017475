import { Language } from 'contract';
import { action, observable, observableRef } from 'mobx';
import { Logger } from '~/common/logging';
import { isLanguageLoaded, loadLanguage } from '~/texts';
import { LANGUAGES_ALIAS } from './languages';
import { TextTable } from './TextTable';

export type TextValues = Record<string, string | number>;

const DEFAULT_LOCALE = 'en-us';
const RETRY_INTERVAL = 2000;

class I18n {
  /** The texts of the last `compile`. Views that read a text re-render when this is replaced. */
  @observableRef accessor compiled: TextTable | undefined;
  @observable accessor language: Language = Language.English;
  langLocale = DEFAULT_LOCALE;
  country: string | undefined;
  /** Settles when the last `compile` has taken effect, or has failed and will be retried. */
  ready = Promise.resolve();

  private readonly warned = new Set<string>();

  @action init(locale?: string | null, country?: string | null): void {
    this.changeCountry(country);
    this.changeLocale(locale);
    this.compile();
  }

  /** Dates change immediately, texts at the next `compile`. */
  @action changeLocale(locale?: string | null): void {
    this.langLocale = (locale ?? DEFAULT_LOCALE).toLowerCase();
    const [language = ''] = this.langLocale.split('-');
    this.language = LANGUAGES_ALIAS[this.langLocale] ?? LANGUAGES_ALIAS[language] ?? Language.English;
  }

  /** Takes an ISO 3166 alpha-3 code. Texts change at the next `compile`. */
  changeCountry(country?: string | null): void {
    this.country = country ?? undefined;
  }

  /** Synchronous, unless a browser must fetch the language first. The current texts stay until it has. */
  @action compile(): void {
    if (isLanguageLoaded(this.language)) this.compiled = new TextTable(this.language, this.country);
    else this.ready = this.fetchLanguage();
  }

  private async fetchLanguage(): Promise<void> {
    try {
      await loadLanguage(this.language);
      this.compile();
    } catch (error) {
      Logger.warn('i18n', error);
      setTimeout(() => this.compile(), RETRY_INTERVAL);
    }
  }

  /** Returns an empty string for an unknown key, so that callers can fall back to another key. */
  readonly s = (key: string, values: TextValues = {}): string => {
    const text = this.compiled?.get(key);
    if (!text) {
      this.warnOnce(key, 'Could not look up string value for this key - ' + key);
      return '';
    }
    try {
      return this.interpolate(text, values);
    } catch (error) {
      this.warnOnce(key, `Missing data for string - ${key}, Inner Error: ${(error as Error).message}`);
      return text;
    }
  };

  /**
   * `${count}` is replaced by its value. `${count|match|matches}` is replaced by the singular if the value is
   * 1, else by the plural. That is the rule of English; Vietnamese has one form only. The phones' engine has
   * no `Intl.PluralRules`.
   */
  interpolate(text: string, values: TextValues): string {
    if (!text.includes('${')) return text;
    return text.replace(/\$\{([^}]*)\}/g, (_, placeholder: string) => {
      const [name = '', singular, plural = ''] = placeholder.split('|');
      const value = Object.hasOwn(values, name) ? values[name] : undefined;
      if (value == null) throw new Error(`${name} is not given`);
      if (singular === undefined) return typeof value === 'number' ? this.decimal(value) : value;
      return String(value) === '1' ? singular : plural;
    });
  }

  /** "1.5", in Vietnamese "1,5". Levels and ratings keep the point: pass those as strings. */
  readonly decimal = (value: number | string): string =>
    this.language === Language.Vietnamese ? String(value).replace('.', ',') : String(value);

  /** Texts are looked up on every render, so each key is logged only once. */
  private warnOnce(key: string, message: string): void {
    if (this.warned.has(key)) return;
    this.warned.add(key);
    Logger.warn('i18n', message);
  }
}

export default new I18n();
