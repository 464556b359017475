import type { Locator, Page } from '@playwright/test';
import { firstMeetXPath, waitForHome } from './session.ts';
import { median, type Row } from './table.ts';

const RUNS = 3;
/** Pages started together share one idle wait, which shortens the run. */
const PAGES_AT_ONCE = 2;
const TABS = ['Home', 'Discover', 'Community', 'Stats', 'Inbox'];

/** Milliseconds from a tap until the page that it opens has been painted. */
const timeTap = (control: Locator) =>
  control.evaluate(
    (element: HTMLElement) =>
      new Promise<number>((resolve) => {
        const { navigation } = benchStores.states;
        const [before, start] = [navigation.top, performance.now()];
        const look = () =>
          navigation.top === before
            ? requestAnimationFrame(look)
            : setTimeout(() => resolve(performance.now() - start));
        element.click();
        requestAnimationFrame(look);
      }),
  );

/** The first tap on each tab after a start, against the first opening of a meet. */
export async function tabRows(signedIn: Page, url: string): Promise<Row[]> {
  const context = signedIn.context();
  const meet = `xpath=${await firstMeetXPath(signedIn)}`;
  await signedIn.close();

  const taps = [
    { name: 'a meet', path: '/', find: (page: Page) => page.locator(meet).first() },
    ...TABS.map((name) => ({
      // Every start mounts home, also one whose link leads to another tab.
      name: name === 'Home' ? 'Home after a start on Inbox' : name,
      path: name === 'Home' ? '/screens/inbox' : '/',
      find: (page: Page) => page.getByRole('tablist').last().getByRole('tab', { name }),
    })),
  ];

  async function start(path: string): Promise<Page> {
    const page = await context.newPage();
    await page.goto(url + path, { waitUntil: 'commit' });
    await page.getByRole('tab', { name: 'Home' }).waitFor();
    return page;
  }

  const times = taps.map((): number[] => []);
  // One tap for each start: a page would otherwise profit from the code that the one before it has run. Each page is a
  // process of its own, and all are idle when the taps are timed.
  for (let run = 0; run < RUNS; run++)
    for (let first = 0; first < taps.length; first += PAGES_AT_ONCE) {
      const batch = taps.slice(first, first + PAGES_AT_ONCE);
      const pages: Page[] = [];
      for (const { path } of batch) pages.push(await start(path));
      await waitForHome(pages.at(-1)!);
      for (const [index, page] of pages.entries()) {
        await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 });
        times[first + index]!.push(await timeTap(batch[index]!.find(page)));
        await page.close();
      }
    }
  const [ofMeet, ...ofTabs] = times.map(median);
  return ofTabs.map((value, index) => ({
    what: `First tap on ${taps[index + 1]!.name}, CPU slowed 4 times`,
    unit: 'ms',
    value,
    against: [ofMeet!, 'opening a meet'],
    target: 1.5,
  }));
}
