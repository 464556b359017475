/*
 * Tests the interface components by themselves, in a built preview that shows them under tabs.
 * `open` answers the page's requests from the folder of the build and picks a tab, so each test
 * starts from a fresh page and needs no back end. The build has to exist beforehand, since a file
 * that isn't found is answered with 404. The checks cover names and sizes of controls, enlarged
 * text, focus, reduced motion, long lists and the global widgets.
 */
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { expect, test } from './browser';

const PREVIEW = join(__dirname, '../dist/kit');
/**
 * Disabled controls are left out, so the rules on names and sizes don't apply to them.
 */
const CONTROLS = ':is(button, a, input, textarea, [role=tab], [role=switch], [role=checkbox]):not(:disabled)';
/**
 * The least width and height of a control, in CSS pixels.
 */
const FINGER = 44;

// The preview is static files: it needs a URL, but no server.
test.use({ baseURL: 'http://kit.test' });

async function open(page: Page, name: string): Promise<void> {
  // The route has to be in place before `goto`, because the host in the base URL is made up. A
  // path in a URL is percent-encoded, so it is decoded to match the name of the file.
  await page.route('/**', async (route) => {
    const { pathname } = new URL(route.request().url());
    const path = join(PREVIEW, pathname === '/' ? 'index.html' : decodeURIComponent(pathname));
    if (existsSync(path)) await route.fulfill({ path });
    else await route.fulfill({ status: 404 });
  });
  await page.goto('/');
  await page.getByRole('tab', { name }).click();
}

for (const name of ['Controls', 'Choices', 'Fields', 'Forms', 'Headers', 'Dialogs', 'States', 'Cards'])
  test(`${name}: each control has a name and room for a finger`, async ({ page }) => {
    await open(page, name);
    const controls = page.locator(CONTROLS);
    // Without a minimum, a tab that failed to render would pass, as the loop would have nothing to
    // check.
    expect(await controls.count()).toBeGreaterThan(5);
    for (const control of await controls.all()) {
      await expect(control).toHaveAccessibleName(/\S/);
      // An inline control, such as a link within a sentence, takes its height from the line of
      // text, so it is exempt from the size but not from the name.
      const isWithinText = await control.evaluate(
        (element) => getComputedStyle(element).display === 'inline',
      );
      if (isWithinText) continue;
      const { width, height } = await control.evaluate((element) => {
        const { offsetWidth, offsetHeight } = element as HTMLElement;
        // A control may widen its touch area with a `::before` that is larger than itself. One
        // that is 30 high with an area of 44 counts as 44. Without such an area the size is no
        // number, and `|| 0` leaves the control's own size.
        const area = getComputedStyle(element, '::before');
        return {
          width: Math.max(offsetWidth, parseFloat(area.width) || 0),
          height: Math.max(offsetHeight, parseFloat(area.height) || 0),
        };
      });
      expect(Math.min(width, height), await control.innerHTML()).toBeGreaterThanOrEqual(FINGER);
    }
  });

test('at double text size, no text overflows its button and no button the page', async ({ page }) => {
  await open(page, 'Controls');
  await page.getByRole('button', { name: 'Tiếng Việt' }).click();
  const lost = await page.evaluate(() => {
    const texts = [...document.querySelectorAll<HTMLElement>('button div[dir]')];
    // The sizes are all read before any is changed. A text nested in another could otherwise
    // inherit the doubled size and be doubled again, from 14 to 28 to 56.
    const sizes = texts.map((text) => [text, parseFloat(getComputedStyle(text).fontSize)] as const);
    for (const [text, size] of sizes)
      Object.assign(text.style, { fontSize: `${size * 2}px`, lineHeight: '1.35' });
    return texts
      .filter((text) => {
        const inner = text.getBoundingClientRect();
        const outer = text.closest('button')!.getBoundingClientRect();
        // The extra pixel allows for rounding, as both widths are whole numbers.
        const isCut =
          text.scrollWidth > text.clientWidth + 1 || inner.bottom > outer.bottom || inner.top < outer.top;
        // Tabs may run past the edge of the page, so only other buttons are held to its width.
        return isCut || (!text.closest('[role=tablist]') && outer.right > innerWidth);
      })
      .map((text) => text.textContent);
  });
  expect(lost).toEqual([]);
});

test('controls can be focused visibly and operated by keyboard', async ({ page }) => {
  await open(page, 'Controls');
  const control = page.getByRole('switch').first();
  await control.focus();
  // Going away and back puts the focus on the switch by key. Browsers may show no focus ring for a
  // focus that was set in another way.
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Tab');
  await expect(control).toBeFocused();
  const ring = await control.evaluate((element) => getComputedStyle(element, '::after').border);
  expect(ring).toBe('2px solid rgb(51, 54, 253)');
  // The switch starts out on, so Space has to turn it off.
  await expect(control).toBeChecked();
  await page.keyboard.press('Space');
  await expect(control).not.toBeChecked();
});

test('a dialog takes the focus and gives it back', async ({ page }) => {
  await open(page, 'Dialogs');
  const opener = page.getByRole('button', { name: 'ActionSheet' });
  await opener.focus();
  await page.keyboard.press('Enter');
  const dialog = page.getByRole('dialog');
  await expect(dialog.getByText('Thursday Night Doubles')).toBeVisible();
  await expect(dialog.locator(':focus')).toHaveCount(1);
  await page.keyboard.press('Escape');
  await expect(dialog).toHaveCount(0);
  await expect(opener).toBeFocused();
});

test('a sheet closes by keyboard', async ({ page }) => {
  await open(page, 'Dialogs');
  await page.getByRole('button', { name: 'BottomSheetUI' }).click();
  const words = page.getByText('Bring a white and a dark shirt.');
  // Being in the viewport says more than being visible: a sheet that is still below the edge of
  // the screen would count as visible.
  await expect(words).toBeInViewport();
  await page.getByRole('button', { name: 'Close' }).press('Enter');
  await expect(words).toHaveCount(0);
});

test('the shimmer is off with reduced motion', async ({ page }) => {
  await open(page, 'States');
  const light = page.getByRole('progressbar').locator('[style*=translateX]');
  // Shows that the locator finds the shimmer at all, or the count of zero below would prove
  // nothing. The setting changes while the page is open, so the shimmer has to react without a
  // reload.
  await expect(light).not.toHaveCount(0);
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await expect(light).toHaveCount(0);
});

test('a list of 2,000 rows mounts few elements', async ({ page }) => {
  await open(page, 'LongList');
  await expect(page.getByText('Player 1', { exact: true })).toBeVisible();
  const elements = page.locator('#root *');
  expect(await elements.count()).toBeLessThan(100);
  // The wheel acts on what is under the mouse, so the mouse goes over the list first.
  await page.mouse.move(200, 500);
  // Scrolling is repeated until the last row is in view, as one turn may not reach it while rows
  // are still being mounted.
  await expect(async () => {
    await page.mouse.wheel(0, 20_000);
    await expect(page.getByText('Player 2000', { exact: true })).toBeInViewport({ timeout: 100 });
  }).toPass();
  // Counted again at the end, since rows that were scrolled past must not pile up.
  expect(await elements.count()).toBeLessThan(100);

  // In this preview, the words typed select the state to show: "nobody" finds nothing, and
  // "offline" fails.
  await page.getByRole('searchbox').fill('nobody');
  await expect(page.getByRole('heading', { name: 'Search' })).toBeVisible();
  await page.getByRole('searchbox').fill('offline');
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByRole('heading', { name: 'That one went wide' })).toBeVisible();
});

test('the global widgets accept keyboard, touch and file input', async ({ page }) => {
  await open(page, 'Widgets');
  const ask = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const answer = page.getByRole('status').last();

  await ask('Message banner');
  await expect(page.getByRole('alert')).toContainText("You're in");
  // A success message never hides an error.
  await ask('Failure banner');
  await expect(page.getByRole('alert')).toContainText("That didn't go out.");
  await expect(page.getByRole('alert')).toBeHidden();

  await ask('Prompt');
  const score = page.getByRole('alertdialog').getByRole('textbox');
  // The length of the selection. One means that the single digit in the field is selected and will
  // be replaced by typing.
  const selected = () =>
    score.evaluate((field: HTMLInputElement) => field.selectionEnd! - field.selectionStart!);
  await expect.poll(selected).toBe(1);
  // Correcting 9 to 15 must not give 915.
  await page.keyboard.type('15');
  await page.keyboard.press('Enter');
  await expect(answer).toHaveText('Score: 15');

  await ask('Action sheet');
  await ask('Share');
  await expect(answer).toHaveText('Shared');

  await ask('Date and time');
  const hour = page.getByRole('slider', { name: 'Hour' });
  // Reads how far the wheel has turned. The position can be a fraction, so it is rounded to
  // compare equal after the wheel has come back.
  const turned = () => hour.locator('> *').evaluate(({ scrollTop }) => Math.round(scrollTop));
  const seven = await turned();
  await hour.hover();
  await page.mouse.wheel(0, -100);
  await expect.poll(turned).not.toBe(seven);
  // The minimum is 6:58, so the wheel scrolls back.
  await expect.poll(turned).toBe(seven);
  await page.getByText('Fri, 8 Jan').click();
  await hour.press('ArrowDown');
  await ask('Confirm');
  await expect(answer).toHaveText('2027-01-08T13:00:00.000Z');

  await ask('Calendar day');
  await ask('No expiry');
  await expect(answer).toHaveText('For ever');

  await ask('Photo picker');
  // The wait starts before the click and is not awaited yet. Started afterwards, it could miss the
  // event.
  const chooser = page.waitForEvent('filechooser');
  await ask('Choose from library');
  await (await chooser).setFiles(join(__dirname, '../assets/brand/favicon.png'));
  await expect(answer).toHaveText('1 photos');
});
