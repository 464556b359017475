import { chromium, type Page } from '@playwright/test';

/** The app's stores within a page, through its test hook. Functions that use them run there, from their source text. */
declare global {
  var benchStores: any;
}

/** Long enough for the app to save its offline copies and to prefetch the other tabs. */
export const IDLE = 4000;

/** Runs measurements in a new browser, on the production build, with a demo user signed in. */
export async function signedIn<T>(
  url: string,
  measure: (page: Page) => Promise<T>,
  args: string[] = [],
): Promise<T> {
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM, args });
  try {
    const context = await browser.newContext({
      viewport: { width: 390, height: 844 },
      permissions: ['notifications'],
    });
    context.setDefaultTimeout(120_000);
    await context.addInitScript('window.onZumaroStarted = (stores) => { window.benchStores = stores; }');
    const page = await context.newPage();
    await page.goto(url);
    await page.getByRole('link', { name: 'Log in' }).click();
    await page.getByLabel('Email').fill('linh@demo.test');
    await page.getByLabel('Password').fill('let-us-play');
    await page.getByRole('button', { name: 'Log in' }).click();
    await waitForHome(page);
    return await measure(page);
  } finally {
    await browser.close();
  }
}

export async function waitForHome(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Home' }).waitFor();
  await page.waitForTimeout(IDLE);
}

/** Finds the first meet of home's list. */
export async function firstMeetXPath(page: Page): Promise<string> {
  const name = await page.evaluate(() => benchStores.states.meets.currentMeets[0].name);
  return `//*[text()=${JSON.stringify(name)}]`;
}

/** The API calls that the page makes during some work, each as method, URL and body. */
export async function callsDuring(page: Page, work: () => Promise<unknown>): Promise<string[]> {
  const calls: string[] = [];
  const note = (request: import('@playwright/test').Request) => {
    if (request.url().includes('/api/'))
      calls.push(`${request.method()} ${request.url()} ${request.postData() ?? ''}`);
  };
  page.on('request', note);
  await work();
  page.off('request', note);
  if (process.env.BENCH_CALLS) console.error(calls.join('\n'), '\n');
  return calls;
}
