/*
 * Follows players who join a meet in three situations: the round is full, the profile lacks
 * required fields, or the meet needs a DUPR account. `plan` creates the meet as its host, and each
 * test passes it the fields that matter to its case. The player then joins through the page, and
 * the text on the meet tells whether they play, wait or have asked.
 */
import { as, type BackEnd, expect, openSignedIn, press, test } from './browser';

const [BADMINTON, PICKLEBALL, GOLF] = [1, 36, 43];
const LOS_ANGELES = 4;
const APPROVED = 1;
/**
 * Seconds since midnight: 7.5 × 3600 = 27,000, which the page shows as 7:30 AM.
 */
const HALF_PAST_SEVEN = 7.5 * 3600;

/** In three days, for four. */
async function plan(backEnd: BackEnd, meet: object): Promise<{ id: number }> {
  const host = await as(backEnd, 'hanh');
  // `meet` is spread last, so its fields win over the defaults above it. The start is 3 × 86,400
  // seconds from now.
  return host.send('POST', '/meets', {
    community_id: LOS_ANGELES,
    start_datetime: Math.floor(Date.now() / 1000) + 3 * 86400,
    duration: 7200,
    num_players: 4,
    auto_approval: true,
    host_status: APPROVED,
    ...meet,
  });
}

test('a golfer waits for a full round, and is confirmed as soon as another one leaves', async ({
  page,
  openBrowser,
  backEnd,
}) => {
  const { id } = await plan(backEnd, { name: 'Early round', sport_id: GOLF, slots: [HALF_PAST_SEVEN] });
  // The host is approved on creation, so these three bring the meet to its limit of four, and Omar
  // comes fifth.
  for (const who of ['marcus', 'linh', 'ida']) {
    const golfer = await as(backEnd, who);
    const entry = { ref_type: 1, ref_id: golfer.id, status: APPROVED, slot: HALF_PAST_SEVEN };
    await golfer.send('POST', `/meets/${id}/participants`, entry);
  }

  await openSignedIn(page, 'omar@demo.test', `/overlays/meet-detail/${id}`);
  await press(page, 'Join meet');
  await page.getByRole('radio', { name: 'Beginner' }).click();
  // A level alone is not enough here: Join stays disabled until a start time is picked too.
  await expect(page.getByRole('button', { name: 'Join', exact: true })).toBeDisabled();
  await page.getByRole('radio', { name: /7:30 AM/ }).click();
  await press(page, 'Join');
  await expect(page.getByText("You're on hold")).toBeVisible();

  // Marcus leaves in a browser of his own while Omar's page stays open. Nothing reloads that page,
  // so it has to learn of the free place by itself.
  const other = await openBrowser('marcus', `/overlays/meet-detail/${id}`);
  await press(other, "Can't go");
  await press(other, 'Leave meet');

  await expect(page.getByText("You're playing")).toBeVisible();
  await other.close();
});

test('a meet asks for missing profile fields, and a failed request keeps the answers', async ({
  page,
  backEnd,
}) => {
  const { id } = await plan(backEnd, {
    name: 'Ladies first',
    sport_id: BADMINTON,
    gender: 'F',
    age_group: 'A',
  });
  const omar = await as(backEnd, 'omar');
  // Both fields are emptied first, or the form would have no reason to ask for them.
  await omar.send('PUT', `/users/${omar.id}/profile`, { gender: null, age_group: null });
  await openSignedIn(page, 'omar@demo.test', `/overlays/meet-detail/${id}`);
  await press(page, 'Join meet');
  await page.getByRole('radio', { name: 'Beginner' }).click();
  await page.getByRole('radio', { name: 'Adult' }).click();
  await page.getByRole('radio', { name: 'Man', exact: true }).click();
  // Saving the profile fails once with status 500. The list is emptied again before the second
  // attempt.
  await backEnd.dev('PUT', 'faults', [{ method: 'PUT', path: '/users/*/profile', status: 500, times: 1 }]);
  await press(page, 'Join');
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await backEnd.dev('PUT', 'faults', []);
  await expect(page.getByRole('radio', { name: 'Adult' })).toBeChecked();
  // A control ignores a second press within a second, so an immediate Join would be lost.
  await page.waitForTimeout(1000);
  await press(page, 'Join');
  // In a meet for women, he needs the host's approval.
  await expect(page.getByText('You asked to join')).toBeVisible();
});

test('a DUPR account is connected while joining a meet', async ({ page, backEnd }) => {
  const rated = { dupr_submit: true, dupr_account: 3 };
  const { id } = await plan(backEnd, { name: 'Rated', sport_id: PICKLEBALL, sport_config: rated });
  await openSignedIn(page, 'sofia@demo.test', `/overlays/meet-detail/${id}`);
  await press(page, 'Ask to join');
  await page.getByRole('radio', { name: /^Intermediate/ }).click();
  await press(page, 'Join');

  await expect(page.getByText('This meet counts for DUPR')).toBeVisible();
  await press(page, 'Connect');
  await press(page, 'Connect DUPR');
  // The login form is in an iframe, which locators of the page itself don't look into.
  const service = page.frameLocator('iframe[title=DUPR]');
  await service.getByLabel('Email').fill('sofia@example.com');
  await service.getByRole('button').click();
  await expect(page.getByText("You're connected to DUPR")).toBeVisible();
  await press(page, 'Done');
  // Join is not pressed again after connecting: the interrupted request has to go on by itself.
  await expect(page.getByText("You're playing")).toBeVisible();
});
