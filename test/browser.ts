import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { test as base, type BrowserContext, expect, type Page } from '@playwright/test';
import { type BackEndProcess, startProcess } from '../tools/backEnd';
import { browserClock } from './clock';

export { expect } from '@playwright/test';
export { type ApiUser, as } from './api/user';

/** Not a secret: the demo accounts of a development server share it. */
export const PASSWORD = 'let-us-play';

const LOCALES = { en: 'en-US', vi: 'vi-VN' };
export type Language = keyof typeof LOCALES;

export interface BackEnd extends BackEndProcess {
  /** The development endpoints, such as `dev('PUT', 'variables', { VERSION: '9.9' })`. */
  dev(method: string, name: string, body?: object): Promise<any>;
}

async function startBackEnd(): Promise<BackEnd> {
  const process = await startProcess('empty');
  return {
    ...process,
    async dev(method, name, body = {}) {
      const headers = { 'Content-Type': 'application/json' };
      const reply = await fetch(`${process.url}/api/dev/${name}`, {
        method,
        headers,
        body: JSON.stringify(body),
      });
      if (!reply.ok) throw new Error(`${method} ${name} answered ${reply.status}`);
      const text = await reply.text();
      return text ? JSON.parse(text) : undefined;
    },
  };
}

export type OpenBrowser = (who: string, path?: string, language?: Language) => Promise<Page>;

interface OfTest {
  /** The demo world, unless a file says `test.use({ world: 'empty' })`. */
  world: 'full' | 'empty';
  /** Freshly seeded for each test. */
  backEnd: BackEnd;
  /** Another browser with an empty page. */
  newPage: (language?: Language) => Promise<Page>;
  /** Another browser on the start page, with nobody signed in. */
  newBrowser: (language?: Language) => Promise<Page>;
  /** Another browser with a demo user signed in, on home or another page: `openBrowser('hanh', '/screens/inbox')`. */
  openBrowser: OpenBrowser;
}

/** Ends the routes before the pages close, because a handler that is still fetching would fail the test. */
async function endRoutes(context: BrowserContext): Promise<void> {
  const routed = [context, ...context.pages()];
  await Promise.all(routed.map((target) => target.unrouteAll({ behavior: 'ignoreErrors' })));
}

/**
 * The app takes two quick presses of different buttons at one place for a double tap. Tests fill in a page and go on faster
 * than any finger, so their clicks seem further apart.
 */
function spreadClicks(): void {
  const { get } = Object.getOwnPropertyDescriptor(Event.prototype, 'timeStamp')!;
  Object.defineProperty(Event.prototype, 'timeStamp', {
    get(this: Event) {
      return get!.call(this) * (this.type === 'click' ? 10 : 1);
    },
  });
}

export const test = base.extend<OfTest, { ofWorker: BackEnd }>({
  ofWorker: [
    // oxlint-disable-next-line no-empty-pattern -- the first argument names the fixtures that this one needs
    async ({}, provide) => {
      const backEnd = await startBackEnd();
      await provide(backEnd);
      await backEnd.stop();
    },
    { scope: 'worker' },
  ],
  world: ['full', { option: true }],
  backEnd: async ({ ofWorker, world }, provide) => {
    await ofWorker.dev('POST', 'reset', { world });
    await provide(ofWorker);
  },
  baseURL: ({ backEnd }, provide) => provide(backEnd.url),
  context: async ({ context }, provide) => {
    await context.addInitScript(browserClock);
    await context.addInitScript(spreadClicks);
    await provide(context);
    await endRoutes(context);
  },
  newPage: async ({ browser, backEnd }, provide) => {
    const contexts: BrowserContext[] = [];
    await provide(async (language = 'en') => {
      const context = await browser.newContext({ locale: LOCALES[language], baseURL: backEnd.url });
      contexts.push(context);
      await context.addInitScript(browserClock);
      await context.addInitScript(spreadClicks);
      return context.newPage();
    });
    await Promise.all(
      contexts.map(async (context) => {
        await endRoutes(context);
        await context.close();
      }),
    );
  },
  newBrowser: async ({ newPage }, provide) => {
    await provide(async (language) => {
      const page = await newPage(language);
      await page.goto('/');
      return page;
    });
  },
  openBrowser: async ({ newPage }, provide) => {
    await provide(async (who, path, language) => {
      const page = await newPage(language);
      await openSignedIn(page, `${who}@demo.test`, path);
      return page;
    });
  },
});

/** Looks up the app's texts, so that a test can run in either language: `wordsIn('vi')('common:send')`. */
export const wordsIn =
  (language: Language) =>
  (key: string): string => {
    const [file, name] = key.split(':') as [string, string];
    const folder = file === 'sports' ? 'contract' : 'src';
    const texts = readFileSync(join(__dirname, '..', folder, 'texts', `${file}.json`), 'utf8');
    const found = JSON.parse(texts);
    // Most texts of a sport are written once, without the sport's name.
    return (found[name] ?? found[name.slice(name.indexOf('.') + 1)])[language];
  };

/** The button on the topmost page whose name contains or matches this. */
export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last();

/** Waits until some visible text contains or matches this. */
export const sees = (page: Page, text: string | RegExp) =>
  expect(page.getByText(text).filter({ visible: true }).last()).toBeVisible();

/** Makes the server respond to the next matching request with an error. */
export const failOnce = (backEnd: BackEnd, method: string, path: string, status = 500) =>
  backEnd.dev('PUT', 'faults', [{ method, path, status, times: 1 }]);

/** Presses the button of this name on the topmost page. */
export const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).last().click();

export const selectTab = (page: Page, name: string) =>
  page.getByRole('tab', { name, exact: true }).last().click();

/** Answers the open photo menu with a picture from the library. */
export async function pickPhoto(page: Page): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'Choose from library');
  await (await chooser).setFiles(join(__dirname, '..', 'assets', 'pictures', 'bubbles.png'));
}

/** From the start page to the terms. */
export async function signUp(page: Page, name: string, email: string): Promise<void> {
  await page.getByRole('button', { name: 'Sign up' }).click();
  await page.getByLabel('Your name').fill(name);
  await page.getByLabel('Email').fill(email);
  await page.getByLabel('Password').fill('secret7');
  await page.getByRole('button', { name: 'Sign up' }).last().click();
}

/** Lets the app start with the session of an earlier login, as it does on most days. Call before it loads. */
export async function storeSession(page: Page, email: string): Promise<void> {
  const response = await page.request.post('/api/dev/sign-in', { data: { email } });
  const { auth_token, user_id } = await response.json();
  const session = {
    'zumaro:ACCESS_TOKEN': JSON.stringify(auth_token),
    'zumaro:USER_ID': JSON.stringify(user_id),
  };
  // Runs before each load of the app, but stores the session only once: the user may log out later.
  await page.addInitScript((values) => {
    if (location.origin === 'null' || sessionStorage.hasSession) return;
    sessionStorage.hasSession = 'true';
    Object.assign(localStorage, values);
  }, session);
}

/** Opens the app with a stored session, which saves the login page. */
export async function openSignedIn(page: Page, email: string, path = '/'): Promise<void> {
  await storeSession(page, email);
  await page.goto(path);
  if (path === '/') return expect(page.getByRole('tablist').getByRole('tab').first()).toBeVisible();
  // Other pages open over home, whose buttons could be mistaken for theirs until then.
  await expect(page.locator('[data-page]').nth(1)).toBeAttached();
}

/** Logs in through the login page. */
export async function logIn(page: Page, email: string, password = PASSWORD): Promise<void> {
  await page.goto('/');
  await page.getByRole('link', { name: 'Log in' }).click();
  await fillIn(page, email, password);
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
}

/** Fills in the login form and submits it. */
export async function fillIn(page: Page, email: string, password = PASSWORD): Promise<void> {
  await page.getByLabel('Email').fill(email);
  await page.getByLabel('Password').fill(password);
  await page.getByRole('button', { name: 'Log in' }).click();
}
