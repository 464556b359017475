import type { Page } from '@playwright/test';
import { createMatchMeet, generateRounds } from './api/meets';
import { as, expect, openSignedIn, sees, test } from './browser';
import { generate } from './steps/meets';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last();
const cards = (page: Page) => page.getByRole('button', { name: /^Court \d+, / });

test('a host makes teams, generates every format, adds a match and shares the picture', async ({
  page,
  backEnd,
}) => {
  test.slow();
  const marcus = await as(backEnd, 'marcus');
  const id = await createMatchMeet(marcus);
  await openSignedIn(page, 'marcus@demo.test', `/overlays/meet-detail/${id}/matches`);

  await generate(page, /^Fixed teams/, async () => {
    await button(page, 'Make teams').click();
    await sees(page, 'Balance levels');
    await button(page, 'Make teams').click();
    await button(page, 'Confirm').click();
    await button(page, 'Select all').click();
  });
  await sees(page, '1 court · 4 players · 2 teams · 1 round');
  await generate(page, /^Rotating partners/, async () => {
    await sees(page, "Round 1 and these players' later rounds will be replaced.");
    await page.getByRole('switch', { name: /Replace current matches/ }).click();
  });
  await sees(page, '2 teams · 4 rounds');
  await generate(page, /^Singles/);
  await sees(page, '2 courts · 4 players · 3 rounds');
  await generate(page, /^Ladder/);
  await button(page, 'Create next round').click();
  await sees(page, '4 players · 2 rounds');

  await button(page, 'Add match').click();
  await button(page, 'Choose players').click();
  await page.getByRole('tab', { name: 'Players' }).click();
  await page.getByRole('checkbox', { name: 'Guest 2' }).click();
  await button(page, 'Select (1)').click();
  await button(page, 'Create match').click();
  await button(page, 'No round · 1 to go').click();
  await expect(button(page, 'No players yet – Guest 2')).toBeAttached();

  await button(page, 'Share matches').click();
  await expect(page.locator('img[src^="data:image/jpeg"]')).toBeVisible();
  const download = page.waitForEvent('download');
  await button(page, 'Share matches').click();
  await download;
});

test('a host shares the picture of the matches and the picture of the stats', async ({ page, backEnd }) => {
  const marcus = await as(backEnd, 'marcus');
  // Only meets from before April 2023 have a stats pane, and those cannot be created any more.
  const { meets } = await marcus.send(
    'GET',
    `/meets?filter=related&min_start_datetime=1&max_start_datetime=${Date.UTC(2023, 3) / 1000}`,
  );
  const { id } = meets.find(({ name }: { name: string }) => name === 'The very first one');
  // Stands in for the system's share sheet, and decodes the file that it is given.
  const shared: { type: string; size: number; width: number }[] = [];
  await page.exposeFunction('onShared', (file: (typeof shared)[number]) => shared.push(file));
  await page.addInitScript(() =>
    Object.assign(navigator, {
      canShare: () => true,
      async share({ files: [file] }: { files: [File] }) {
        const { width } = await createImageBitmap(file);
        await (window as any).onShared({ type: file.type, size: file.size, width });
      },
    }),
  );
  await openSignedIn(page, 'marcus@demo.test', `/overlays/meet-detail/${id}/matches`);

  const share = async (label: string, source: RegExp) => {
    const response = page.waitForResponse(source);
    await button(page, label).click();
    const { length: size } = await (await response).body();
    const preview = page.locator('img[src^="data:image/jpeg"]');
    await expect(preview).toBeVisible();
    await button(page, label).click();
    await expect(preview).toBeHidden();
    expect(shared.pop()).toEqual({ type: 'image/jpeg', size, width: expect.any(Number) });
  };
  await share('Share matches', /matches-summary/);
  await button(page, 'Stats').click();
  await share('Share stats', /stats\/summary\?.*format=jpg/);
});

test('every tap counts on a slow server, and a player follows the result but cannot change it', async ({
  page,
  openBrowser,
  backEnd,
}) => {
  test.slow();
  const [marcus, ida] = [await as(backEnd, 'marcus'), await as(backEnd, 'ida')];
  const id = await createMatchMeet(marcus, { guests: 2, players: [ida] });
  await openSignedIn(page, 'marcus@demo.test', `/overlays/meet-detail/${id}/matches`);
  const player = await openBrowser('ida', `/overlays/meet-detail/${id}/matches`);
  await sees(player, 'Ask the host to set up matches.');

  await generateRounds(marcus, id);
  await button(player, 'My matches').click();
  await cards(player).first().click();
  await expect(button(player, 'Done')).toBeVisible();
  await expect(player.getByRole('button', { name: /^(Add a point|Delete|Edit|\+ Add)/ })).toHaveCount(0);
  await button(player, 'Done').click();
  await button(player, 'Standings').click();

  await backEnd.dev('PUT', 'faults', [{ method: 'PUT', path: '/*', delay: 800, times: 9 }]);
  await cards(page).first().click();
  await page
    .getByRole('button', { name: /^Add a point/ })
    .first()
    .click({ clickCount: 10 });
  for (const state of ['hidden', 'visible'])
    await page.evaluate((value) => {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, state);
  await button(page, 'Done').click();
  await sees(page, '10-0');
  await expect(player.getByTestId('standing').first()).toContainText('+10');

  await button(page, 'Round 1: More').click();
  await button(page, 'Delete round').click();
  await button(page, 'Delete').click();
  await sees(player, '4 players · 2 rounds');
});
