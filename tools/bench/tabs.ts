import type { Locator, Page } from '@playwright/test';
import { firstMeetXPath, waitForHome } from './session.ts';
import { median, type Row } from './table.ts';

const RUNS = 3;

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
export async function tabRows(page: Page, url: string): Promise<Row[]> {
  const devTools = await page.context().newCDPSession(page);
  const meet = page.locator(`xpath=${await firstMeetXPath(page)}`).first();
  const tabs = page.getByRole('tablist').last().getByRole('tab', { selected: false });
  const names = (await tabs.allInnerTexts()).map((text) => text.replace(/^\d+/, '').trim());

  // One tap for each start: a page would otherwise profit from the code that the one before it has run.
  async function firstTap(control: Locator): Promise<number> {
    await page.goto(url);
    await waitForHome(page);
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
    const time = await timeTap(control);
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
    return time;
  }

  const controls = [meet, ...names.map((_, index) => tabs.nth(index))];
  const times = controls.map((): number[] => []);
  for (let run = 0; run < RUNS; run++)
    for (const [index, control] of controls.entries()) times[index]!.push(await firstTap(control));
  const [ofMeet, ...ofTabs] = times.map(median);
  return ofTabs.map((value, index) => ({
    what: `First tap on ${names[index]}, CPU slowed 4 times`,
    unit: 'ms',
    value,
    against: [ofMeet!, 'opening a meet'],
    target: 1.5,
  }));
}
