import type { Page } from '@playwright/test';
import { callsDuring, firstMeetXPath, waitForHome } from './session.ts';
import { median, type Row } from './table.ts';

const RUNS = 7;
/** The splash stays for this long by design (`RENDER_DELAY` in AppStartServices). */
const SPLASH = 500;
const FAST = { offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: -1 };
const SLOW = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 94_000 };

declare const painted: Promise<{ time: number; modules: number }>;

/** Runs in the page before its scripts. Notes when the element is first painted, uncovered and not transparent. */
function watchPaint(xpath: string): void {
  let modules = 0;
  let define: (factory: Function, ...rest: unknown[]) => void;
  // Metro defines each module by `__d`, and calls its factory when the module is first needed.
  const counting = (factory: Function, ...rest: unknown[]) =>
    define((...args: unknown[]) => ((modules += 1), factory(...args)), ...rest);
  Object.defineProperty(window, '__d', {
    get: () => counting,
    set(real) {
      define = real;
    },
  });

  const isShown = () => {
    if (document.querySelector('[data-testid=splash]')) return false;
    const found = document.evaluate(
      xpath,
      document,
      null,
      XPathResult.FIRST_ORDERED_NODE_TYPE,
    ).singleNodeValue;
    return (found as Element | null)?.checkVisibility({ opacityProperty: true });
  };
  const promise = new Promise((resolve) => {
    // A task that is queued within a frame runs after that frame's paint.
    const look = () =>
      isShown()
        ? setTimeout(() => resolve({ time: performance.now(), modules }))
        : requestAnimationFrame(look);
    requestAnimationFrame(look);
  });
  Object.assign(window, { painted: promise });
}

/**
 * Warm starts of a signed-in user, alternating with those of the blank app, served by the same server code.
 */
export async function startRows(page: Page, url: string, blankUrl: string): Promise<Row[]> {
  await page.addInitScript(watchPaint, `${await firstMeetXPath(page)} | //*[@data-testid="blank"]`);
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Network.enable');

  async function open(address: string) {
    await page.goto('about:blank');
    await page.goto(address, { waitUntil: 'commit' });
    return page.evaluate(() => painted);
  }

  async function compare(what: string, network: typeof FAST, target: number): Promise<Row[]> {
    await devTools.send('Network.emulateNetworkConditions', network);
    const [app, blank]: [number[], number[]] = [[], []];
    for (let run = 0; run < RUNS; run++) {
      blank.push((await open(blankUrl)).time);
      app.push((await open(url)).time);
    }
    const against: Row['against'] = [median(blank), 'a blank app'];
    return [
      { what, unit: 'ms', value: median(app), against },
      {
        what: `… without the ${SPLASH} ms of the splash`,
        unit: 'ms',
        value: median(app) - SPLASH,
        against,
        target,
      },
    ];
  }

  // Also fills the cache with the blank app.
  const blankModules = (await open(blankUrl)).modules;
  const slow = await compare('Warm start at 150 ms and 1.6 Mbit/s', SLOW, 2.2);
  const fast = await compare('Warm start to the first painted meet', FAST, 3.5);
  await page.goto('about:blank');
  const calls = await callsDuring(page, () => open(url).then(() => waitForHome(page)));
  const { modules } = await page.evaluate(() => painted);
  return [
    ...fast,
    ...slow,
    {
      what: 'Modules evaluated in the browser up to the first meet',
      unit: '',
      value: modules,
      against: [blankModules, 'a blank app'],
    },
    // One repeat is intended: unread counts are refetched once live updates connect, so that none are missed.
    {
      what: 'Repeated HTTP calls of a start',
      unit: '',
      value: calls.length - new Set(calls).size,
      against: [calls.length, 'all its calls'],
    },
  ];
}
