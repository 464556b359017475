import { expect, type Locator, type Page, type Request, type Route } from '@playwright/test';
import type I18n from '~/common/i18n';
import type { Stores } from '~/stores';
import { axeFindings } from './axe';
import type { Language } from './browser';
import { largeTextFindings } from './largeText';
import type { Row, Visit } from './sweep/Row';

/** Set in the page by `installHook`. */
declare const stores: Stores;
declare const i18n: typeof I18n;
declare let isServerDown: boolean;

const PRESSABLE = ['tab', 'link', 'radio', 'checkbox', 'switch', 'menuitem'] as const;
/** Matches a raw text key or an unfilled placeholder. */
export const BROKEN_TEXT =
  /\b[A-Za-z]{3,}:[a-z]+[_.][a-z]\w*|\{\{\w+\}\}|%\{\w+\}|\bundefined\b|\bNaN\b|\[object Object\]/;

/** How much faster the app's timers run while the server fails, so that a page need not be watched for long. */
const HURRY = 10;
/** In milliseconds of the test. */
const WATCHED = 250;
/** A page may repeat a request every second. */
const MOST_REPEATS = (2 * WATCHED * HURRY) / 1000;

/** The production web build, driven through its test hook (src/platform/test-hook). */
export class SweptApp {
  private errors: string[] = [];
  private readonly requests = new Set<Request>();

  constructor(private readonly page: Page) {
    page.on('pageerror', (error) => this.errors.push(`page error: ${error.message}`));
    page.on('request', (request) => request.resourceType() === 'fetch' && this.requests.add(request));
    // Not 'requestfinished': it never comes for a response whose body the app does not read.
    page.on('response', (response) => this.requests.delete(response.request()));
    page.on('requestfailed', (request) => this.requests.delete(request));
    page.on('domcontentloaded', () => this.requests.clear());
  }

  /** Call before the app loads. */
  async installHook(): Promise<void> {
    await this.page.addInitScript(
      'window.onZumaroStarted = (stores, i18n) => Object.assign(window, { stores, i18n })',
    );
    await this.page.addInitScript((hurry) => {
      const start = window.setTimeout.bind(window);
      const startInHurry = (run: TimerHandler, delay = 0, ...values: unknown[]) =>
        start(run, isServerDown ? delay / hurry : delay, ...values);
      Object.assign(window, { isServerDown: false, setTimeout: startInHurry });
    }, HURRY);
  }

  /** Loads the app, or loads it again after a row that may have left it broken. */
  async load(): Promise<void> {
    await this.page.goto('/');
    this.requests.clear();
    await this.page.waitForFunction('window.stores');
  }

  async waitForSignIn(): Promise<void> {
    await this.page.waitForFunction(() => /home|onboard/.test(stores.states.navigation.activeUri ?? ''));
    await this.settle();
  }

  /** Opens the row and returns what is wrong with it. Throws if it does not open. */
  async inspect(row: Row, visit: Visit): Promise<string[]> {
    await this.open(row, visit);
    const faults = await this.examine(row);
    return [...faults, ...(await this.findRepeatedRequests(row, visit))];
  }

  /**
   * Lets the server fail, scrolls the open page to its end, and opens it again. Returns the requests that are repeated
   * more than once a second, although nobody does anything else.
   */
  private async findRepeatedRequests(row: Row, visit: Visit): Promise<string[]> {
    const counts = new Map<string, number>();
    const fail = async (route: Route) => {
      const request = route.request();
      if (request.resourceType() !== 'fetch') return route.fallback();
      const name = `${request.method()} ${request.url()} ${request.postData() ?? ''}`;
      counts.set(name, (counts.get(name) ?? 0) + 1);
      await route.fulfill({ status: 500 });
    };
    await this.page.route('**/api/**', fail);
    await this.page.evaluate(() => {
      isServerDown = true;
      for (const element of document.querySelectorAll(':not([inert] *)'))
        element.scrollTop = element.scrollHeight;
    });
    await this.page.waitForTimeout(WATCHED);
    // What a row reads for its page would fail too.
    if (!row.models) await this.postPage(row, visit);
    await this.page.waitForTimeout(WATCHED);
    await this.page.evaluate(() => (isServerDown = false));
    await this.page.unroute('**/api/**', fail);
    return [...counts]
      .filter(([, count]) => count > MOST_REPEATS)
      .map(([name, count]) => `${count} times while the server fails: ${name}`);
  }

  /** Returns what is wrong with the top page. Throws if it is another page, or does not show the text. */
  async examine(row: Pick<Row, 'route' | 'text'>): Promise<string[]> {
    const shown = this.page.getByText(row.text).or(this.page.getByLabel(row.text));
    await expect(this.uncovered(shown).first()).toBeVisible();
    await this.settle();
    expect(await this.topRoute(), 'the route of the top page').toBe(row.route);
    const broken = await this.uncovered(this.page.getByText(BROKEN_TEXT)).allInnerTexts();
    return [
      ...broken.map((text) => `broken text: ${text}`),
      ...(await axeFindings(this.page)),
      ...(await largeTextFindings(this.page)),
    ];
  }

  selectedTabs(): Promise<string[]> {
    return this.uncovered(this.page.getByRole('tab', { selected: true })).allTextContents();
  }

  takePageErrors(): string[] {
    return this.errors.splice(0);
  }

  async open(row: Row, visit: Visit): Promise<void> {
    await this.closeAll();
    await this.navigate(row, visit);
    for (const name of row.taps ?? []) await (await this.control(name)).click({ timeout: 10_000 });
  }

  /**
   * Opens the row and saves a screenshot, without the checks. Rows name their controls in English, so a row with taps
   * switches to `language` only before its last one.
   */
  async saveScreenshot(row: Row, visit: Visit, language: Language, path: string): Promise<void> {
    const taps = row.taps ?? [];
    await this.closeAll();
    // After a reload, the app's start applies the account's language.
    await this.settle();
    await this.setLanguage(taps.length ? 'en' : language);
    // As the language setting does: the tab screens would keep texts of the previous language.
    await this.page.evaluate(() => void (stores.states.navigation.screens = []));
    await this.navigate(row, visit);
    for (const [index, name] of taps.entries()) {
      const control = await this.control(name);
      const element = await control.elementHandle({ timeout: 10_000 });
      if (index === taps.length - 1) await this.setLanguage(language);
      // Switching replaces the rows of a menu that are keyed by their text.
      if (await element?.isVisible()) await element?.click();
      else await this.setLanguage('en').then(() => control.click());
    }
    await this.setLanguage(language);
    await this.settle();
    // Sheets slide in and images load after the page has settled.
    await this.page.waitForTimeout(700);
    await this.settle();
    await this.page.screenshot({ path });
  }

  private async closeAll(): Promise<void> {
    await this.page.evaluate(() => stores.services.navigation.popAll());
    // A dialog belongs to no page, so it is still open.
    if (await this.page.locator('[aria-modal=true]').count()) await this.load();
  }

  private async navigate(row: Row, visit: Visit): Promise<void> {
    if (row.user) await this.post('/screens/home');
    if (visit.over) {
      await this.post(visit.over);
      await this.settle();
    }
    await this.postPage(row, visit);
  }

  private async postPage(row: Row, { uri, data = {} }: Visit): Promise<void> {
    const json = JSON.stringify(data);
    const posted = row.models ? `{ ...${json}, ...(await (${row.models})(stores, ${json})) }` : json;
    await this.post(uri, posted, row.callback ? '() => {}' : 'undefined');
  }

  private async setLanguage(language: Language): Promise<void> {
    await this.page.evaluate(async (locale) => {
      i18n.changeLocale(locale);
      i18n.compile();
      await i18n.ready;
      // The server writes help pages and share images in the account's language.
      if (stores.states.auth.isLoggedIn) await stores.services.user.updateUserLocale(i18n.language);
    }, language);
  }

  /** Data and callback are source text, since functions cannot be passed into a page. */
  private async post(uri: string, data = 'null', callback = 'undefined'): Promise<void> {
    const isKnown = await this.page.evaluate((to) => !!stores.services.navigation.router.handle(to), uri);
    if (!isKnown) throw new Error(`No route of this build matches ${uri}. If it is new: npm run build:web\n`);
    const call = `stores.services.navigation.post(${JSON.stringify(uri)}, ${data}, ${callback})`;
    await this.page.evaluate(`(async () => { await ${call}; })()`);
  }

  private async control(name: string | RegExp): Promise<Locator> {
    await this.settle();
    const options = { name, exact: true };
    const control = PRESSABLE.reduce(
      (found, role) => found.or(this.page.getByRole(role, options)),
      this.page.getByRole('button', options),
    );
    return this.uncovered(control).last();
  }

  private uncovered(locator: Locator) {
    return locator.and(this.page.locator(':visible:not([inert] *)'));
  }

  private topRoute(): Promise<string | undefined> {
    return this.page.evaluate(
      () => stores.services.navigation.router.handle(stores.states.navigation.activeUri ?? '')?.route.pattern,
    );
  }

  /** Waits for responses and fades: half-transparent text would fail the contrast check. */
  private async settle(): Promise<void> {
    const opacities = () =>
      this.page.evaluate(async () => {
        await new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)));
        const fading = [...document.querySelectorAll<HTMLElement>('[style*=opacity]:not([inert] *)')];
        return fading.flatMap((element) => (element.innerText ? [element.style.opacity] : [])).join();
      });
    const isSettled = async () => (await opacities()) === (await opacities()) && !this.requests.size;
    await expect.poll(isSettled, { message: 'the page comes to rest', intervals: [20] }).toBe(true);
  }
}
