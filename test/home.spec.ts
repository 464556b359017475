/*
 * Browser tests of the home page: its banners, its tabs of meets, its offline cache and its fit on
 * a narrow screen. Most sign in as Linh, while another user changes the data through the API where
 * updates must appear live. As only the rows in view are rendered, the tests scroll to a meet
 * before they read it, and the order of scrolling matters because the helper moves only downwards.
 */
import { devices, type Page } from '@playwright/test';
import { as, expect, fillIn, openSignedIn, test } from './browser';

const LINH = 'linh@demo.test';
const INVITATION = 'Tập đánh đôi với Hạnh';

const tab = (page: Page, name: string | RegExp) => page.getByRole('tab', { name, exact: true });

// Takes over only the pixel density of the phone, not the size of its screen.
test.use({ deviceScaleFactor: devices['Pixel 7'].deviceScaleFactor });

/** Only the rows in view are rendered. */
async function scrollTo(page: Page, name: string): Promise<void> {
  const row = page.getByRole('button', { name }).first();
  // Places the pointer over the list, since the wheel scrolls what lies under it.
  await page.mouse.move(195, 600);
  await expect(async () => {
    // Scrolls only while the row is missing, then gives it 300 ms to be drawn. Without the check,
    // a retry could push a row that had just appeared out of view again.
    if (!(await row.isVisible())) await page.mouse.wheel(0, 300);
    await expect(row).toBeVisible({ timeout: 300 });
  }).toPass();
}

test('linh finds her week, an invitation and kudos to give', async ({ page }) => {
  await openSignedIn(page, LINH);
  // Banners further along exist but are outside the visible part, so these checks ask only for
  // their presence.
  await expect(page.getByText("You're invited to")).toBeAttached();
  await expect(page.getByText('Thanks for being there!')).toBeAttached();
  await expect(page.getByRole('button', { name: 'Give kudos' })).toBeAttached();
  await expect(page.getByRole('button', { name: 'Cầu lông Sao Mai' }).first()).toBeVisible();

  await scrollTo(page, INVITATION);
  const invitation = page.getByRole('button', { name: INVITATION });
  await expect(invitation).toContainText(/6:00 PM.*Sân cầu lông Bình Minh.*Invited.*1\/4 confirmed/);
  // Back to the top, where the tabs are.
  await page.mouse.wheel(0, -9000);

  await tab(page, 'Active').click();
  await expect(page.getByText('Joining').first()).toBeVisible();
  await expect(page.getByText('Invited', { exact: true })).toHaveCount(0);
  await tab(page, 'Hidden').click();
  await expect(page.getByText('Nothing here yet. Time to find a game!')).toBeVisible();
  await tab(page, 'Past').click();
  await page.getByRole('button', { name: /^Competitions • \d+/ }).click();
  await expect(page.getByText('Joined')).toHaveCount(3);
});

test('a mouse drag swipes to the next banner without opening it', async ({ page }) => {
  await openSignedIn(page, LINH);
  const first = page.getByText('You got kudos!');
  await expect(first).toBeInViewport();
  await expect(page.getByText("You're invited to")).toBeAttached();
  await first.hover();
  await page.mouse.down();
  // Several small moves make this a drag. A single jump could give the swipe nothing to follow.
  await page.mouse.move(20, 200, { steps: 5 });
  await page.mouse.up();
  await expect(page.getByText("You're invited to")).toBeInViewport({ ratio: 1 });
  await expect(first).not.toBeInViewport();
  // The tabs still being in view shows that the drag was not also taken for a click that opens the
  // banner.
  await expect(tab(page, 'Active')).toBeInViewport();
});

test('cached data survives failures, and changes by others appear live', async ({ page, backEnd }) => {
  await openSignedIn(page, LINH);
  await scrollTo(page, INVITATION);
  const invitation = page.getByRole('button', { name: INVITATION });

  // The host approves two players and cancels the meet. Both changes appear live.
  const host = await as(backEnd, 'hanh');
  const now = Math.floor(Date.now() / 1000);
  const { meets } = await host.send(
    'GET',
    `/meets?filter=related&scope=DENORMALIZED&min_end_datetime=${now}`,
  );
  const meet = meets.find(({ name }: { name: string }) => name === INVITATION);
  const waiting = meet.participants.filter(({ status }: { status: number }) => status === 4);
  const loads = async () => {
    const calls: { method: string; path: string }[] = await host.send('GET', '/dev/log');
    return calls.filter(({ method, path }) => method === 'GET' && path === '/meets').length;
  };
  // Counted after the host's own request above, which is in the same log and would otherwise be
  // taken for a reload by the page.
  const before = await loads();
  const reloads = async () => (await loads()) - before;
  for (const entry of waiting)
    await host.send('PUT', `/meets/${meet.id}/participants/${entry.id}`, {
      ...entry,
      ref_type: 1,
      status: 1,
    });
  // The host counts as the first player, so two approvals turn 1/4 into 3/4.
  await expect(invitation).toContainText(`${1 + waiting.length}/4 confirmed`);
  // The changes share one reload, so no other follows.
  await expect.poll(reloads).toBeGreaterThan(0);
  // Leaves time for a second reload to show up. Without the pause, the count of 1 might be read
  // too early.
  await page.waitForTimeout(500);
  expect(await reloads()).toBe(1);
  await host.send('PUT', `/meets/${meet.id}/cancellation`, {});
  await expect(invitation).toContainText('Canceled');

  // The offline cache shows at once, whatever happens to the requests.
  await page.waitForTimeout(1000);
  // An immediate failure and a request that hangs. The 60 seconds exceed the 20 allowed below, so
  // rows that appear in time cannot come from the server.
  for (const fault of [{ status: 503 }, { delay: 60_000 }]) {
    await backEnd.dev('PUT', 'faults', [{ ...fault, path: '*', times: 99 }] as object);
    await page.reload();
    await expect(page.getByRole('button', { name: /Pickleball|Cầu lông/ }).first()).toBeVisible({
      timeout: 20_000,
    });
    await scrollTo(page, INVITATION);
  }
});

test('on a small phone, in Vietnamese', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await page.goto('/');
  await page.getByRole('link', { name: 'Log in' }).click();
  // The log-in link was still in English. Vietnamese comes with this account.
  await fillIn(page, 'hanh@demo.test');
  for (const name of ['Sắp tới', 'Tham gia', 'Đã ẩn', 'Đã qua']) await expect(tab(page, name)).toBeVisible();
  await scrollTo(page, INVITATION);
  const row = page.getByRole('button', { name: INVITATION });
  await expect(row).toContainText(/18:00.*Tổ chức.*1\/4 đã xác nhận/);
  // Collects the texts that reach beyond the right edge: on this screen, one ending at 330 of 320
  // pixels would be listed. Comparing the list itself, not its length, makes a failure name the
  // lost words. `div[dir]` matches the elements that React Native renders for text on the web.
  const lost = await row.evaluate((element) =>
    [...element.querySelectorAll<HTMLElement>('div[dir]')]
      .filter((text) => text.getBoundingClientRect().right > innerWidth)
      .map((text) => text.textContent),
  );
  expect(lost).toEqual([]);
});
