import { expect, logIn, test } from './browser';

test('keys alone lead into a page, through it and back to where they came from', async ({ page }) => {
  await logIn(page, 'linh@demo.test');
  const press = (...keys: string[]) =>
    keys.reduce((done, key) => done.then(() => page.keyboard.press(key)), Promise.resolve());
  const focused = page.locator(':focus');
  const account = page.getByRole('button', { name: 'Linh Trần' });

  await expect(page.getByRole('main', { name: 'Home' })).toBeFocused();
  await account.focus();
  await press('Enter');
  // Screen readers say the title of what has opened.
  await expect(focused).toHaveText('Linh Trần');
  await expect(focused).toHaveRole('heading');
  await page.getByRole('button', { name: 'Settings' }).focus();
  await press('Enter');
  await expect(page.getByRole('heading', { name: 'Settings' })).toBeFocused();

  // What lies beneath is out of reach: a whole round meets nothing but the page.
  for (let step = 0; step < 15; step += 1) {
    await press('Tab');
    expect(
      await focused.evaluateAll((elements) =>
        elements.some((element) => element.closest('[aria-hidden=true]')),
      ),
    ).toBe(false);
  }

  await press('Escape');
  await expect(page.getByRole('button', { name: 'Settings' })).toBeFocused();
  await press('Escape');
  await expect(account).toBeFocused();
  await press('Escape');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('a chat is put away without a finger', async ({ page }) => {
  await logIn(page, 'linh@demo.test');
  await page.getByRole('tab', { name: 'Inbox' }).click();
  await page.getByRole('button', { name: /^Zumaro feedback/ }).click({ button: 'right' });
  const menu = page.getByRole('dialog', { name: 'Zumaro feedback' });
  await menu.getByRole('button', { name: 'Archive' }).press('Enter');
  await expect(page.getByRole('button', { name: /^Zumaro feedback/ })).toHaveCount(0);
});
