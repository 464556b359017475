/*
 * Measures what an open chat costs in main-thread time, React renders and HTTP calls. A second
 * demo user writes through the API from this process while the page shows the chat. `cost` takes
 * the difference of two running totals, one from Chrome's metrics and one from a counter that
 * `countRenders` puts into the page. The steps build on each other: history first, then a reload
 * with the counter, the chat, the messages and finally a sticker, in view and then covered.
 */
import type { Page } from '@playwright/test';
import { callsDuring, IDLE, waitForHome } from './session.ts';
import { median, type Row } from './table.ts';

const MESSAGES = 100;
/** Twenty messages a second. */
const MESSAGE_GAP = 50;
/** An idle app updates its clock and reports itself to the server this often. */
const PING_INTERVAL = 30_000;
const STICKER = { type_id: 7, reference: 'clap', text: 'clap' };

/**
 * Exists in the page, not in this process, so it can be read only inside `page.evaluate`.
 */
declare const renders: { count: number };

/** Runs in the page before React loads, and counts the components that each commit has rendered. */
function countRenders(): void {
  // Defined inside the function because Playwright sends only the function's source to the page,
  // where this module's constants do not exist.
  const PERFORMED_WORK = 1;
  const counter = { count: 0 };
  // On a first mount there is no `alternate`, so the whole new tree is walked.
  const visit = (fiber: any) => {
    if (fiber.flags & PERFORMED_WORK) counter.count += 1;
    // An untouched subtree keeps the flags of an earlier commit.
    if (fiber.child !== fiber.alternate?.child)
      for (let child = fiber.child; child; child = child.sibling) visit(child);
  };
  // React looks for this global when it loads and then reports each commit to it, which is why the
  // hook has to be there earlier.
  const hook = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: (_: number, root: any) => visit(root.current),
  };
  Object.assign(window, { renders: counter, __REACT_DEVTOOLS_GLOBAL_HOOK__: hook });
}

/** Another demo user, who writes to the signed-in one through the API. */
async function otherUser(url: string, userId: number) {
  // Empty only for the sign-in call. `call` reads it anew each time, so later requests carry the
  // token set below.
  let token = '';
  const call = async (method: string, path: string, body?: object): Promise<any> => {
    const headers = { 'content-type': 'application/json', authorization: `Bearer ${token}` };
    const response = await fetch(`${url}/api${path}`, {
      method,
      headers,
      body: body && JSON.stringify(body),
    });
    if (!response.ok) throw new Error(`${method} ${path} answered ${response.status}`);
    return response.json();
  };
  const { auth_token, user_id } = await call('POST', '/dev/sign-in', { email: 'hanh@demo.test' });
  token = auth_token;
  const { id } = await call('GET', `/channels/by-participants?channel_type=1&user_ids=${userId},${user_id}`);
  const say = (content: string, attachments: object[] = []) =>
    call('POST', `/channels/${id}/messages`, { type_id: 1, content, attachments });
  return { chatId: id as string, say };
}

/** Messages that arrive through the real broker, with the chat open. */
export async function chatRows(page: Page, url: string): Promise<Row[]> {
  const { chatId, say } = await otherUser(url, await page.evaluate(() => benchStores.states.user.userId));
  for (let number = 0; number < 50; number++) await say(`Earlier message ${number}`);
  // Takes effect at the next page load, hence the `goto`. The fifty messages are sent before it,
  // so they are history when the chat opens and not live arrivals.
  await page.addInitScript(countRenders);
  await page.goto(url);
  await waitForHome(page);
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Performance.enable');

  async function totals() {
    const { metrics } = await devTools.send('Performance.getMetrics');
    // Chrome gives a running total in seconds; this makes it milliseconds.
    const busy = metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000;
    return { busy, renders: await page.evaluate(() => renders.count) };
  }
  /** The main thread's time and React's renders, from the work until `wait` after it. */
  async function cost(work: () => Promise<unknown>, wait: number) {
    const before = await totals();
    await work();
    await page.waitForTimeout(wait);
    const after = await totals();
    return { busy: after.busy - before.busy, renders: after.renders - before.renders };
  }
  const open = (uri: string) => page.evaluate((to) => benchStores.services.navigation.post(to), uri);
  const shown = (text: string) => page.getByText(text, { exact: true }).waitFor();

  const opening = await cost(() => open(`/overlays/chats/${chatId}`), IDLE);
  const singles = [];
  for (let number = 0; number < 5; number++) {
    // Five samples of one second each, so that a median can drop an outlier. The check for the
    // text comes after `cost` has ended and adds nothing to it.
    singles.push(await cost(() => say(`Single ${number}`), 1000));
    await shown(`Single ${number}`);
  }

  const calls = await callsDuring(page, async () => {
    // Each round lasts as long as the slower of the two: a send of 10 ms still takes 50, one of 80
    // ms takes 80. Messages therefore go out in order, at most twenty a second.
    for (let number = 1; number <= MESSAGES; number++)
      await Promise.all([say(`Message ${number}`), page.waitForTimeout(MESSAGE_GAP)]);
    await shown(`Message ${MESSAGES}`);
    // Throttled calls follow the last message.
    await page.waitForTimeout(6000);
  });

  // Lets earlier work settle, then measures 30 seconds in which the test does nothing. 600 ms of
  // busy time in them is a share of 2 %.
  const idle = async () => {
    await page.waitForTimeout(1500);
    const { busy, renders: rendered } = await cost(async () => {}, PING_INTERVAL);
    return { share: (busy / PING_INTERVAL) * 100, rendered };
  };
  await say('', [STICKER]);
  // Without this wait, the measurement could start before the animation is drawn.
  await page.locator('svg [clip-path*=lottie]').last().waitFor({ state: 'attached' });
  const playing = await idle();
  // Has to follow the measurement of `playing`: from here on the sticker is covered, and the two
  // shares are compared.
  await open('/overlays/settings');
  const covered = await idle();

  return [
    {
      what: 'One live message in an open chat, with its animation',
      unit: 'ms',
      value: median(singles.map(({ busy }) => busy)),
      against: [opening.busy, 'opening the chat'],
    },
    {
      what: '… React components rendered',
      unit: '',
      value: median(singles.map((single) => single.renders)),
      against: [opening.renders, 'opening the chat'],
    },
    {
      what: 'HTTP calls while messages arrive in an open chat',
      unit: '',
      value: calls.length,
      against: [MESSAGES, 'the messages'],
      target: 0.1,
    },
    {
      what: 'Main thread with a looping sticker covered',
      unit: '%',
      value: covered.share,
      against: [playing.share, 'with it in view'],
    },
    {
      what: '… React components rendered in 30 seconds',
      unit: '',
      value: covered.rendered,
      against: [opening.renders, 'opening the chat'],
    },
  ];
}
