/*
 * Drives the app in a browser through its history, overlays, taps and scrolling, and checks the
 * title, URL, focus and scroll position that result. Each test starts signed in on the home
 * screen, with a meet marked as joining in view, and goes elsewhere from there if it needs to.
 * Some tests replace `setTimeout` or `performance.now` inside the page, which holds a brief state
 * open or moves the app's clock ahead without waiting. Such a replacement lasts until the next
 * document is loaded.
 */
import type { Locator, Page } from '@playwright/test';
import { as, expect, openSignedIn, press, sees, test } from './browser';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });

/**
 * Opens the first joined meet and returns its main heading, which the caller compares with the
 * window title. The heading is read after the URL has changed, and the read throws if more than
 * one such heading is exposed.
 */
async function openMeet(page: Page): Promise<string> {
  await page
    .getByRole('button', { name: /Joining/ })
    .first()
    .click();
  await expect(page).toHaveURL(/meet-detail/);
  return (await page.getByRole('heading', { level: 1 }).textContent())!;
}

/** How far the list on the home screen is scrolled. */
const homeOffset = (page: Page) =>
  page
    .getByRole('main', { name: 'Home' })
    .evaluate((home) => Math.max(...[...home.querySelectorAll('div')].map(({ scrollTop }) => scrollTop)));

test.beforeEach(async ({ page }) => {
  await openSignedIn(page, 'linh@demo.test');
  // `openSignedIn` waits only for the first tab, but the tests also need the rows of the list.
  await expect(page.getByRole('button', { name: /Joining/ }).first()).toBeVisible();
});

test('Back and Forward walk through pages and tabs, and the window title follows', async ({ page }) => {
  await expect(page).toHaveTitle('Home · Zumaro');
  await tab(page, 'Inbox').click();
  await expect(page).toHaveTitle('Inbox · Zumaro');
  await page.goBack();
  await expect(page).toHaveTitle('Home · Zumaro');
  await page.goForward();
  await expect(page).toHaveTitle('Inbox · Zumaro');
  await page.goBack();

  // Opening a page from home drops the forward step to the inbox, so Forward now leads to this
  // meet.
  const meet = await openMeet(page);
  await expect(page).toHaveTitle(`${meet} · Zumaro`);
  await page.goBack();
  await expect(page).toHaveTitle('Home · Zumaro');
  await page.goForward();
  await expect(page).toHaveTitle(`${meet} · Zumaro`);
  await expect(page).toHaveURL(/meet-detail/);

  // A page closed by its own button leaves no extra step: the next Back leaves the app.
  await press(page, 'Back');
  await expect(page).toHaveURL(/screens\/home$/);
  await page.goBack();
  // The blank page is what the tab showed before the app was opened. Reaching it with one Back
  // proves that the button used up the meet's history entry and did not add another one for home.
  await expect(page).toHaveURL('about:blank');
});

test('a page that is closing no longer takes clicks or the focus', async ({ page }) => {
  await openMeet(page);
  // Closing takes 250 ms. Here it takes until the end of the test.
  await page.evaluate(() => {
    const { setTimeout } = window;
    // Only timers of exactly 250 ms are stretched, to ten minutes. This must happen before the
    // press, because a timer that is already running keeps its delay.
    window.setTimeout = ((run: () => void, delay = 0) =>
      setTimeout(run, delay === 250 ? 600_000 : delay)) as typeof window.setTimeout;
  });
  await press(page, 'Back');
  await expect(page).toHaveURL(/screens\/home$/);
  // This locator accepts only one match, so the checks below also prove that the closing page is
  // no longer exposed as a main region.
  const home = page.getByRole('main');
  await expect(home).toHaveAccessibleName('Home');
  await expect.poll(() => home.evaluate((element) => element.contains(document.activeElement))).toBe(true);
  // Both pages are still in the document. Without this check, the test could pass merely because
  // the closing page had already been removed.
  await expect(page.locator('[data-page]')).toHaveCount(2);
  await tab(page, 'Discover').click();
  await expect(home).toHaveAccessibleName('Discover');
});

test('a double tap opens a menu, and does not close it at once', async ({ page }) => {
  await tab(page, 'Inbox').click();
  const { x, y, width, height } = (await page.getByRole('button', { name: 'Show in inbox' }).boundingBox())!;
  // These taps go to a point, not to an element, so the second one lands on whatever the first has
  // opened. If it closed the menu, the next line would not find its choice.
  for (let taps = 0; taps < 2; taps++) await page.touchscreen.tap(x + width / 2, y + height / 2);
  await page.getByRole('dialog').getByText('Direct', { exact: true }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await sees(page, 'Direct');
});

test('a second tap does not reach the sheet or page that the first has brought up, but others do', async ({
  page,
}) => {
  const tapTwice = async (name: string, shown: Locator) => {
    const control = page.getByRole('button', { name }).last();
    // A trial does all the checks of a click, such as that the button is still and uncovered, but
    // does not press it.
    await control.click({ trial: true });
    // The place of the last press is covered for a moment. Here it is until another page or sheet comes up.
    await page.evaluate(() => {
      const { setTimeout } = window;
      window.setTimeout = ((run: () => void, delay = 0) =>
        setTimeout(run, delay === 350 ? 600_000 : delay)) as typeof window.setTimeout;
    });
    // The place is measured before the first tap, because the button may be gone or covered
    // afterwards.
    const { x, y, width, height } = (await control.boundingBox())!;
    await page.touchscreen.tap(x + width / 2, y + height / 2);
    await expect(shown).toBeVisible();
    const hasFocus = () => page.evaluate(() => document.activeElement !== document.body);
    // The focus must have settled before the second tap. Otherwise the check after it could not
    // tell a lost focus from one that had not arrived yet.
    await expect.poll(hasFocus).toBe(true);
    await page.touchscreen.tap(x + width / 2, y + height / 2);
    // A field would otherwise lose its keyboard.
    expect(await hasFocus()).toBe(true);
  };

  await tab(page, 'Discover').click();
  const backdrop = page.getByRole('button', { name: 'Close' });
  await tapTwice('Dates', backdrop);
  // A corner of the backdrop is away from the place of the last press, so this click must get
  // through although the stretched timer is still running.
  await backdrop.click({ position: { x: 5, y: 5 } });
  await expect(backdrop).toBeHidden();

  await page.goto('/overlays/settings');
  await press(page, 'Blocked players');
  await expect(page).toHaveTitle(/^Blocked players/);
  await tapTwice('Back', page.getByRole('main').getByRole('heading', { name: 'Settings' }));
  // The cover over the place of the Back button must not hold up a press elsewhere on the page.
  await press(page, 'Notifications');
  await expect(page).toHaveURL(/settings\/notifications$/);
});

test('a page whose code an update has removed loads the new version', async ({ page }) => {
  const code = '**/NotificationsOverlay-*.js';
  // The route is set before the first press, because a module that has been loaded once is not
  // requested again.
  await page.route(code, (route) => route.fulfill({ status: 404 }));
  await press(page, 'Notifications');
  await sees(page, /^Something went wrong/);
  // The app has just been loaded, and another time would not help. An hour later it does.
  await page.evaluate(() => (performance.now = () => 3_600_000));
  await press(page, 'Notifications');
  // The code is still answered with 404 here, so only the URL is checked. The page itself is
  // checked after the route has been lifted.
  await expect(page).toHaveURL(/overlays\/notifications$/);
  await page.unroute(code);
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Notifications' })).toBeVisible();
});

test('an update of the site does not reload a page with a form that is being filled in', async ({ page }) => {
  await page.route('**/CreatePollOverlay-*.js', (route) => route.fulfill({ status: 404 }));
  await tab(page, 'Community').click();
  await press(page, 'Write a post');
  await page.getByRole('button', { name: /^Cầu lông Sao Mai Select$/ }).click();
  // The text takes the focus when the page opens.
  await expect(page.frameLocator('iframe').getByRole('textbox')).toBeFocused();
  await page.getByLabel('Title').fill('New balls');
  // The clock moves on by an hour, as in the test above, so that a recent load is not what
  // prevents the reload. Only the form is left as a reason.
  await page.evaluate(() => (performance.now = () => 3_600_000));
  await press(page, 'Attachment');
  await press(page, 'Poll');
  await sees(page, /^Something went wrong/);
  await expect(page.getByLabel('Title')).toHaveValue('New balls');
});

test('Back, a reload and a closed tab ask before they drop a half-filled form', async ({ page }) => {
  const questions: string[] = [];
  let leaves = false;
  page.on('dialog', (dialog) => {
    questions.push(dialog.type());
    // Once there is a listener, each dialog has to be accepted or dismissed, or the page would
    // stay blocked.
    return leaves ? dialog.accept() : dialog.dismiss();
  });
  await page.goto('/overlays/payment/methods/list');
  await press(page, 'Add payment method');
  await page.getByRole('radio', { name: 'Zelle' }).click();
  const phone = page.getByLabel('Phone number');
  await phone.fill('2135550177');
  // The reload is started from a timer, so that `evaluate` can return before the question blocks
  // the page. Closing with `runBeforeUnload` asks as a user's closing of the tab would.
  for (const leave of [
    () => page.goBack(),
    () => page.evaluate(() => void setTimeout(() => window.location.reload())),
    () => page.close({ runBeforeUnload: true }),
  ]) {
    const { length } = questions;
    await leave();
    await expect.poll(() => questions.length).toBe(length + 1);
    // The field is still there with its number, so declining the question has kept both the page
    // and the form.
    await expect(phone).toHaveValue('2135550177');
  }
  expect(questions).toEqual(['confirm', 'beforeunload', 'beforeunload']);

  leaves = true;
  await page.goBack();
  await expect(phone).toBeHidden();
  await expect(page).toHaveURL(/methods\/list$/);
  // An untouched form closes without a question.
  await press(page, 'Add payment method');
  await page.goBack();
  await expect(page.getByRole('radio', { name: 'Zelle' })).toBeHidden();
  // Three declined questions and one accepted make four. The untouched form has added none.
  expect(questions).toHaveLength(4);
});

test('a link opens the terms, but not a page that needs more than its URL', async ({ page }) => {
  await page.goto('/overlays/help/terms-of-service');
  await expect(page).toHaveTitle(/^Terms/);
  await page.goto('/overlays/account/delete-account/');
  await expect(page).toHaveTitle('Home · Zumaro');
});

test('pulling a list down refreshes it', async ({ page, backEnd }) => {
  // Home mounts beneath the splash: wait until its rows can be touched.
  await page
    .getByRole('button', { name: /Joining/ })
    .first()
    .click({ trial: true });
  await page.mouse.move(195, 400);
  await page.mouse.wheel(0, -5000);
  // The list must be at its top, because further down the same drag would just scroll it.
  await expect.poll(() => homeOffset(page)).toBe(0);
  // Each reply takes 1.5 seconds longer, which keeps the indicator on the screen long enough to be
  // seen.
  await backEnd.dev('PUT', 'faults', [{ method: 'GET', path: '/*', delay: 1500, times: 99 }]);
  const session = await page.context().newCDPSession(page);
  // Playwright's touchscreen can only tap, so the drag is sent as raw touch events. Leaving out
  // `y` sends no touch points, as the end of a touch requires.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: y ? [{ x: 195, y }] : [] });
  await touch('touchStart', 300);
  // Seven moves of 30 pixels take the finger from 300 to 510.
  for (let y = 330; y <= 510; y += 30) await touch('touchMove', y);
  await expect(page.getByTestId('refresh-indicator')).toBeVisible();
  // The wait begins before the finger is lifted, so that a request sent at once is not missed.
  const reload = page.waitForRequest(/\/api\/.*meets/);
  await touch('touchEnd');
  await reload;
  await expect(page.getByTestId('refresh-indicator')).toBeHidden({ timeout: 30_000 });
  await expect(page).toHaveURL(/screens\/home$/);
});

test('the last row of every tab can be tapped', async ({ page, backEnd }) => {
  const { id, send } = await as(backEnd, 'linh');
  const [post] = await send('GET', `/content?user_id=${id}&limit=1`);
  // Ten copies of one post make the list long enough to scroll. Each gets its own id, `p0` to
  // `p9`.
  const posts = Array.from({ length: 10 }, (_, index) => ({ ...post, content_id: `p${index}` }));
  await page.route(/\/api\/content\?/, (route) => route.fulfill({ json: posts }));

  // This function runs inside the page and cannot use variables from the test. Scroll positions
  // can be fractions, hence the one pixel of tolerance: with a height of 2,000 and a view of 600,
  // an offset of 1,399.5 counts as the end.
  const isAtEnd = (list: Element) =>
    [...list.querySelectorAll('div')].some(
      ({ clientHeight, scrollHeight, scrollTop }) =>
        scrollTop > 0 && scrollTop + clientHeight > scrollHeight - 1,
    );
  const row = '[data-touch]:not([aria-label="New message"])';
  for (const [name, end] of [
    ['Home', row],
    ['Discover', 'text="Create a club"'],
    ['Community', 'text="Load more"'],
    ['Stats', row],
    ['Inbox', row],
  ] as const) {
    await tab(page, name).click();
    if (name === 'Discover') await tab(page, 'Clubs').click();
    const list = page.getByRole('main', { name });
    await list.hover();
    // Rows that load late make the list longer, so scrolling and checking are repeated together.
    // The trial click fails if something covers the last row, and its short limit leaves time for
    // another turn.
    await expect(async () => {
      await page.mouse.wheel(0, 100_000);
      expect(await list.evaluate(isAtEnd)).toBe(true);
      await list.locator(end).last().click({ trial: true, timeout: 1000 });
    }, name).toPass({ timeout: 20_000 });
  }
});

test.describe('on a desktop', () => {
  test.use({
    viewport: { width: 1200, height: 500 },
    deviceScaleFactor: 1,
    isMobile: false,
    hasTouch: false,
  });

  test('the wheel beside the column and Page Down scroll a tab, which keeps its position', async ({
    page,
  }) => {
    await page.mouse.move(50, 250);
    await page.mouse.wheel(0, 120);
    await expect.poll(() => homeOffset(page)).toBeGreaterThanOrEqual(120);
    // Cards that load late above change the offset, but not what is in view.
    const inView = async () => (await page.getByText('Today', { exact: true }).first().boundingBox())!.y;
    const before = await inView();

    // Home is left and shown again twice, so a shift that adds up with each visit would also be
    // noticed.
    for (const name of ['Inbox', 'Home', 'Inbox', 'Home']) {
      await tab(page, name).click();
      await expect(page).toHaveTitle(`${name} · Zumaro`);
    }
    expect(await inView()).toBe(before);

    await page.keyboard.press('PageUp');
    await expect.poll(() => homeOffset(page)).toBe(0);
    await page.keyboard.press('PageDown');
    // Page Up has brought the offset to 0, so this distance comes from Page Down alone.
    await expect.poll(() => homeOffset(page)).toBeGreaterThan(120);
  });
});
