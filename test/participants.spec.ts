import type { Page } from '@playwright/test';
import { type ApiUser, as, button, expect, openSignedIn, press, sees, selectTab, test } from './browser';

const [BADMINTON, GOLF] = [1, 43];
const LOS_ANGELES = 4;
const [USER, RESERVED] = [1, 2];
const APPROVED = 1;

const plan = (host: ApiUser, meet: object): Promise<{ id: number }> =>
  host.send('POST', '/meets', {
    name: 'Evening session',
    sport_id: BADMINTON,
    community_id: LOS_ANGELES,
    start_datetime: Math.floor(Date.now() / 1000) + 3 * 86400,
    duration: 7200,
    host_status: APPROVED,
    ...meet,
  });

const tick = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true }).click();

/** Opens the sheet on a participant, makes one change and waits until the sheet has closed. */
async function manage(page: Page, name: RegExp, change: () => Promise<void>) {
  await button(page, name).click();
  await change();
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

async function sortBy(page: Page, name: string) {
  await button(page, /^Sort: /).click();
  await page.getByRole('radio', { name }).click();
}

test('a host confirms, waitlists, reserves, tags, makes teams, assigns courts and names a collector', async ({
  page,
  openBrowser,
  backEnd,
}) => {
  test.slow();
  const [marcus, ida] = [await as(backEnd, 'marcus'), await as(backEnd, 'ida')];
  const { id } = await plan(marcus, { num_players: 3, auto_approval: false });
  await openSignedIn(page, 'marcus@demo.test', `/overlays/meet-detail/${id}`);

  const linh = await openBrowser('linh', `/overlays/meet-detail/${id}`);
  await button(linh, /^(Ask|Request) to join/).click();
  await ida.send('POST', `/meets/${id}/participants`, { ref_type: USER, ref_id: ida.id, status: APPROVED });
  await sees(page, 'Requested • 2');

  await button(page, /^Confirm Ida/).click();
  await manage(page, /^Options: Linh/, () => press(page, 'Move to waitlist'));
  await sees(page, 'Waitlisted • 1');
  await sees(linh, /waitlist/i);

  await press(page, 'Open spot');
  await press(page, 'Reserve a spot');
  await page.getByLabel('Name').fill('Kim');
  await press(page, 'Reserve');
  await sees(page, 'Kim added');
  await sees(page, 'Confirmed • 3/3');

  await button(page, /^Confirm Linh/).click();
  await sees(page, /This meet is full. Add Linh/);
  await press(page, 'Add');
  await sees(linh, "You're playing");

  await manage(page, /^Ida/, () => tick(page, 'Paid'));
  await manage(page, /^Kim/, () => tick(page, 'Court 2'));
  await manage(page, /^Ida/, () => tick(page, 'Payment collector'));
  await manage(page, /^Linh/, () => tick(page, 'Payment collector'));
  await expect(page.getByRole('button', { name: /Payment collector$/ })).toHaveCount(1);
  await manage(page, /^Confirmed/, async () => {
    await press(page, 'Tag several players');
    await tick(page, 'Red');
    await tick(page, 'Kim');
    await page.getByRole('checkbox', { name: /^Linh/ }).click();
    await press(page, 'Add to Red (2)');
  });
  await sortBy(page, 'Courts');
  await sees(page, 'Court 2 • 1');

  await selectTab(linh, 'Participants');
  await expect(button(linh, /^You Red/)).toBeVisible();
  await page.reload();
  await sees(page, 'Red • 2');
  await expect(button(page, /^Linh.*Payment collector$/)).toBeVisible();
  await sortBy(page, 'Payment');
  await sees(page, 'Paid • 1');

  await button(page, /^Confirmed/).click();
  await press(page, 'Reserve a spot');
  await press(page, 'Reserve');
  await press(page, 'Add to waitlist');
  await sees(page, 'Waitlisted • 1');
});

test.describe('from another time zone than the community', () => {
  test.use({ timezoneId: 'Asia/Kolkata' });

  test('a host moves a golfer to another tee time', async ({ page, backEnd }) => {
    const [marcus, omar] = [await as(backEnd, 'marcus'), await as(backEnd, 'omar')];
    const slots = [8 * 3600, 8 * 3600 + 600];
    const { id } = await plan(marcus, { sport_id: GOLF, slots, num_players: 8, auto_approval: true });
    const entry = { ref_type: USER, ref_id: omar.id, status: APPROVED, slot: slots[0] };
    await omar.send('POST', `/meets/${id}/participants`, entry);
    await openSignedIn(page, 'marcus@demo.test', `/overlays/meet-detail/${id}`);

    await manage(page, /^Omar.*8:00 AM/, async () => {
      await button(page, /^Tee time/).click();
      await expect(page.getByRole('radio', { name: '8:00 AM' })).toBeChecked();
      await page.getByRole('radio', { name: '8:10 AM' }).click();
      await page.getByRole('textbox').fill('117');
      await press(page, 'Save');
    });
    await expect(button(page, /^Omar.*8:10 AM\s+Caddie 117/)).toBeVisible();
    const { participants } = await marcus.send('GET', `/meets/${id}`);
    expect(participants).toContainEqual(expect.objectContaining({ reference_id: omar.id, slot: slots[1] }));
    await sortBy(page, 'Tee time');
    await expect(page.getByRole('heading', { name: '8:10 AM' })).toBeVisible();
  });
});

test('a swipe over a sheet leaves the tab beneath it', async ({ page, backEnd }) => {
  const { id } = await plan(await as(backEnd, 'marcus'), {});
  await openSignedIn(page, 'marcus@demo.test', `/overlays/meet-detail/${id}`);
  const finger = await page.context().newCDPSession(page);
  const swipe = async () => {
    const at = (x: number) => ({ touchPoints: [{ x, y: 700 }] });
    await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', ...at(300) });
    await finger.send('Input.dispatchTouchEvent', { type: 'touchMove', ...at(100) });
    await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  };
  await button(page, /^Sort: /).click();
  await expect(page.getByRole('radio').first()).toBeVisible();
  await swipe();
  await page.getByRole('radio').first().click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByRole('tab', { name: /^Participants/, selected: true })).toBeVisible();
  await swipe();
  await expect(page.getByRole('tab', { name: 'Matches', selected: true })).toBeVisible();
});

test('200 participants scroll with a bounded number of cards mounted', async ({ page, backEnd }) => {
  const marcus = await as(backEnd, 'marcus');
  const { id } = await plan(marcus, { num_players: 201 });
  for (let spot = 1; spot <= 200; spot++) {
    const external_ref = JSON.stringify({ name: `Player ${spot}` });
    await marcus.send('POST', `/meets/${id}/participants`, {
      ref_type: RESERVED,
      status: APPROVED,
      external_ref,
    });
  }
  await openSignedIn(page, 'marcus@demo.test', `/overlays/meet-detail/${id}`);
  await page.getByText('Player 1', { exact: true }).hover();
  await expect(async () => {
    await page.mouse.wheel(0, 700);
    await expect(page.getByText('Player 200')).toBeInViewport({ timeout: 100 });
  }).toPass({ intervals: [100] });
  await expect.poll(() => page.getByTestId('participant-card').count()).toBeLessThan(130);
});
