import type { Page } from '@playwright/test';
import { CompetitionDrawFormatType } from '../contract/index.ts';
import { createCompetition } from './api/competitions';
import { justPlayedMeet } from './api/kudos';
import { as, button, expect, openSignedIn, press, sees, test } from './browser';
import { pickKudos } from './steps/meets';

async function openSheet(page: Page, entry: string) {
  await page.getByRole('tab', { name: /Stats/ }).click();
  await page.getByText('Street cred', { exact: true }).first().click();
  await press(page, entry);
}

/** Closes the banners in front of the one with this text. */
async function findBanner(page: Page, text: string) {
  const banner = page.getByText(text).first();
  const close = page.getByRole('button', { name: 'Close', exact: true }).first();
  await expect(async () => {
    // Before the banners have loaded, a click would wait for them, and could close the right one.
    await expect(close).toBeVisible({ timeout: 1000 });
    if (!(await banner.isVisible())) await close.click({ timeout: 1000 });
    await expect(banner).toBeVisible({ timeout: 1000 });
  }).toPass({ timeout: 60_000 });
}

// Nobody in the demo world has kudos for teamwork, so these tests know its figures.

test('kudos after a meet survive a failed request, are sent once, and move the receiver up', async ({
  page,
  openBrowser,
  backEnd,
}) => {
  test.slow();
  const meet = await justPlayedMeet(await as(backEnd, 'omar'));
  await openSignedIn(page, 'omar@demo.test', `/overlays/meet-detail/${meet.id}/kudos`);
  await press(page, 'Give kudos');
  await pickKudos(page, 'Marcus Bell', 'Teamwork');

  await button(page, 'Marcus Bell Teamwork').click();
  await press(page, 'What did Marcus Bell do best?');
  await expect(page).toHaveURL(/\/overlays\/players\//);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.goBack();

  await backEnd.dev('PUT', 'faults', [{ method: 'POST', path: '/kudos', status: 400, times: 1 }]);
  await press(page, 'Finish');
  await sees(page, 'Give Marcus Bell kudos for teamwork?');
  await press(page, 'Send');
  await press(page, 'OK');
  await expect(button(page, 'Marcus Bell Teamwork')).toBeVisible();

  let requests = 0;
  page.on(
    'request',
    (request) => (requests += Number(request.method() === 'POST' && request.url().endsWith('/kudos'))),
  );
  await press(page, 'Give kudos');
  await button(page, 'Send').dblclick();
  await sees(page, 'Kudos sent.');
  expect(requests).toBe(1);

  const marcus = await openBrowser('marcus');
  await findBanner(marcus, 'Teamwork • 1');
  await openSheet(marcus, 'By strength');
  await sees(marcus, /^Teamwork#1$/);
  await marcus.keyboard.press('Escape');
  await press(marcus, 'Leaderboard');
  await button(marcus, /^Teamwork 2crd Marcus Bell/).click();
  await button(marcus, '1 Marcus Bell 1 kudos from 1 player 2 crd').click();
  const summary = marcus.getByRole('alertdialog');
  await expect(summary.getByText('1.5 crd')).toBeVisible();
  await expect(summary.getByRole('button', { name: 'Omar Haddad' })).toBeVisible();
});

test('kudos after a competition reach a teammate and an opponent', async ({ page, openBrowser, backEnd }) => {
  test.slow();
  const [marcus, omar, ida] = [
    await as(backEnd, 'marcus'),
    await as(backEnd, 'omar'),
    await as(backEnd, 'ida'),
  ];
  await createCompetition(marcus, {
    state: 'ended',
    format: { draw_format: CompetitionDrawFormatType.SingleElimination },
    teams: 2,
    players: [[omar, ida], [marcus]],
  });
  await openSignedIn(page, 'omar@demo.test');
  await findBanner(page, 'Test cup');
  await press(page, 'Give kudos');
  await sees(page, 'First place');
  await pickKudos(page, 'Ida Larsen', 'Teamwork');
  await pickKudos(page, 'Marcus Bell', 'Teamwork');
  await press(page, 'Finish');
  await sees(page, 'Kudos sent.');

  const receiver = await openBrowser('ida');
  await findBanner(receiver, 'Teamwork • 1');
  await openSheet(receiver, 'By strength');
  await sees(receiver, /^Teamwork#[12]$/);
});

test('a ranking of 2,000 players keeps few rows mounted, and a late response never replaces it', async ({
  page,
}) => {
  await openSignedIn(page, 'marcus@demo.test');
  await openSheet(page, 'Leaderboard');
  await button(page, /^Serve/).click();
  await sees(page, 'Learn more');

  let release!: () => void;
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/leaderboards/street-cred?*', async (route) => {
    const isYear = /timeframe=\d{4}(&|$)/.test(route.request().url());
    if (!isYear) await released;
    const rankings = Array.from({ length: isYear ? 2000 : 1 }, (_, index) => ({
      user_id: index + 1,
      score: isYear ? 2000 - index : 9999,
      num_kudos: 7777,
      num_users: 3,
    }));
    await route.fulfill({ json: { leaderboard: { rankings } } });
  });
  await button(page, /^\w{3} \d{4}$/).click();
  await press(page, 'YTD');
  await sees(page, '2000 crd');
  const late = page.waitForResponse(/street-cred\?.*timeframe=\d{4}-/);
  release();
  await (await late).finished();

  const rows = page.getByRole('button', { name: /7777 kudos/ });
  await rows.first().hover();
  await expect(async () => {
    await page.mouse.wheel(0, 200_000);
    await expect(page.getByText('1 crd', { exact: true })).toBeInViewport({ timeout: 1000 });
  }).toPass();
  expect(await rows.count()).toBeLessThan(80);
  await expect(page.getByText('9999 crd')).toHaveCount(0);
});
