/*
 * Checks that a chosen language takes effect without waiting for the server.
 */
import { expect, test, wordsIn } from './browser';

test('the language changes even while its save hangs', async ({ openBrowser }) => {
  const page = await openBrowser('linh');
  // The handler neither answers nor continues, so the request stays pending.
  await page.route('**/users/*/locale', () => {});
  await page.goto('/overlays/settings/change-locale');
  await page.getByRole('radio', { name: 'Tiếng Việt' }).click();
  await expect(page.getByRole('tab', { name: wordsIn('vi')('navigation:inbox') })).toBeVisible();
});
