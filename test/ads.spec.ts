import type { Locator, Page } from '@playwright/test';
import { expect, press, selectTab, test, wordsIn } from './browser';

// These are the first tests of a run, and a browser that has just started sometimes paints nothing. Another one does.
test.describe.configure({ retries: 1 });

async function scrollTo(page: Page, target: Locator): Promise<void> {
  await page.mouse.move(195, 600);
  await expect(async () => {
    if (!(await target.isVisible())) await page.mouse.wheel(0, 300);
    await expect(target).toBeVisible({ timeout: 300 });
  }).toPass();
}

for (const language of ['en', 'vi'] as const)
  test(`a campaign opens from home's banner and row, and its link works (${language})`, async ({
    openBrowser,
  }) => {
    const words = wordsIn(language);
    const page = await openBrowser(language === 'vi' ? 'hanh' : 'linh', '/', language);
    await page.context().route('https://example.com/**', (route) => route.fulfill({ body: 'Partner' }));
    const banner = page.locator(`[aria-label="${words('communityPartners:community_partner')}"]`).first();
    await scrollTo(page, banner);
    await banner.click();
    await expect(page.getByRole('tab', { name: /^(Offer|Ưu đãi)$/ })).toHaveAttribute(
      'aria-selected',
      'true',
    );
    await press(page, words('common:close'));

    const row = page.getByRole('button', { name: /Saigon Racket House|Physio Plus|Cà phê Sân Sau/i }).first();
    await scrollTo(page, row);
    await row.click();
    const second = page.getByRole('tab', { name: /^(Shop|Team|Cửa hàng|Quán)$/ });
    await second.click();
    await expect(second).toHaveAttribute('aria-selected', 'true');
    const opened = page.context().waitForEvent('page');
    await page
      .getByRole('button', { name: /^(See the shop|Book a check|Xem cửa hàng|Xem thực đơn)$/ })
      .click();
    await expect(await opened).toHaveURL(/^https:\/\/example\.com\//);
  });

test('a campaign that has only English pages shows them to a Vietnamese user', async ({ openBrowser }) => {
  const page = await openBrowser('hanh', '/overlays/market', 'vi');
  await page
    .getByRole('button', { name: /Physio Plus/i })
    .last()
    .click();
  await selectTab(page, 'Team');
  await expect(page.getByRole('button', { name: 'Book a check', exact: true })).toBeVisible();
});
