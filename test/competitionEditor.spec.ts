import {
  CompetitionDrawFormatType as Draw,
  CompetitionFeeType,
  CompetitionMatchStatus,
  CompetitionStatus,
  PICKLEBALL_SPORT_ID,
} from '../contract/index.ts';
import { createCompetition, loadCompetition, playMatches } from './api/competitions';
import { as, button, expect, press, test } from './browser';
import { choose, confirm, fillRequired, pick, saveFormat, step } from './steps/competitions';

const [SAIGON, LOS_ANGELES] = [1, 4];

test('an organiser creates a competition, sets each format and publishes', async ({
  backEnd,
  openBrowser,
}) => {
  test.slow();
  const [marcus, page] = await Promise.all([as(backEnd, 'marcus'), openBrowser('marcus')]);
  await button(page, /^Create/).click();
  await button(page, /^Create a competition/).click();
  await press(page, 'Continue');
  await page.getByLabel('Name', { exact: true }).fill('Autumn open');
  await press(page, 'Continue');
  await expect(page.getByText("Fill in what's marked in red.")).toBeVisible();
  await fillRequired(page);
  await button(page, 'Entry fee').click();
  await page.getByLabel('Regular fee').first().fill('12,50');
  await confirm(page);
  await press(page, 'Continue');

  await step(page, 'Winners per pool', 'more');
  await page.getByLabel('Stage name').first().fill('Groups');
  await page.getByRole('switch', { name: 'Consolation stage' }).click();
  await page.getByRole('checkbox', { name: 'Score difference' }).click();
  await press(page, 'Add game');
  await page.getByLabel('Game name 2', { exact: true }).fill('Mixed');
  await saveFormat(page);
  await expect(page).toHaveURL(/competition-detail/);
  const saved = () => loadCompetition(marcus, /competition-detail\/([\w-]+)/.exec(page.url())![1]!);
  expect(await saved()).toMatchObject({
    name: 'Autumn open',
    duration: 2 * 86_400,
    location: { name: 'Larkspur Pickleball Park' },
    fee_type: CompetitionFeeType.PerParticipant,
    fee_amount: 12.5,
    draw_format: Draw.SinglePoolPlay,
    num_groups: 2,
    num_continue: 2,
    standard_win_point: 3,
    consolation_bracket: true,
    tiebreaker_1: 'h2h_wins',
    tiebreaker_2: null,
    set_configurations: [{ label: '' }, { label: 'Mixed' }],
    theme: { pool_stage_name: 'Groups' },
  });

  await choose(page, 'Edit format');
  await pick(page, 'Round robin');
  await pick(page, 'Triple');
  await saveFormat(page);
  expect(await saved()).toMatchObject({ draw_format: Draw.TripleRoundRobin, consolation_bracket: false });

  await choose(page, 'Edit format');
  await pick(page, 'Elimination');
  await page.getByRole('switch', { name: 'Third-place match' }).click();
  await saveFormat(page);

  await press(page, 'Publish competition');
  await page.getByRole('checkbox', { name: 'I agree' }).click();
  await page.getByRole('checkbox', { name: 'Checked' }).click();
  await press(page, 'Publish competition');
  await expect(page.getByText('Registration is open').last()).toBeVisible();
  await expect.poll(saved).toMatchObject({
    status: CompetitionStatus.Open,
    draw_format: Draw.SingleElimination,
    third_place_match: true,
  });
});

test("a club's competition starts with its club and town, and keeps its times of day in another town", async ({
  backEnd,
  openBrowser,
}) => {
  const marcus = await as(backEnd, 'marcus');
  await marcus.send('PUT', `/users/${marcus.id}/communities`, {
    community_ids: [SAIGON, LOS_ANGELES],
    active_community_id: LOS_ANGELES,
  });
  const where = { community_id: SAIGON, sport_id: PICKLEBALL_SPORT_ID };
  const club = await marcus.send('POST', '/groups', { name: 'River Paddlers', type: 1, ...where });
  const page = await openBrowser('marcus', `/overlays/clubs/${club.id}`);
  await press(page, 'Create a meet');
  await button(page, /^Create a competition/).click();
  await press(page, 'Continue');
  await expect(page.getByRole('radio')).toHaveText(['Pickleball']);
  await expect(button(page, /^Registration opens/)).toContainText('12:00 AM');

  await press(page, 'Remove club');
  await press(page, 'Add a club');
  await page.getByRole('checkbox', { name: /River Paddlers/ }).click();
  await press(page, 'Next');

  await button(page, /^Ho Chi Minh City/).click();
  await press(page, 'Next');
  await press(page, 'Done');
  await expect(button(page, /^Los Angeles/)).toBeVisible();
  await expect(button(page, /^Registration opens/)).toContainText('12:00 AM');

  await fillRequired(page);
  await press(page, 'Continue');
  await press(page, 'Skip');
  await expect(button(page, 'River Paddlers')).toBeVisible();
  await expect(button(page, 'Set up matches')).toBeVisible();
  expect(await loadCompetition(marcus, /competition-detail\/([\w-]+)/.exec(page.url())![1]!)).toMatchObject({
    community_id: LOS_ANGELES,
    sport_id: PICKLEBALL_SPORT_ID,
    references: [{ reference_id: club.id }],
  });
});

test('a format change that loses scores warns first, and a failed save keeps the editor open', async ({
  backEnd,
  openBrowser,
}) => {
  const marcus = await as(backEnd, 'marcus');
  const format = { draw_format: Draw.SingleElimination };
  const { id, uri, path } = await createCompetition(marcus, { format });
  const played = async () =>
    (await loadCompetition(marcus, id)).matches.filter(
      ({ status }) => status === CompetitionMatchStatus.Completed,
    );
  const page = await openBrowser('marcus', uri);
  await choose(page, 'Edit format');
  await pick(page, 'Round robin');
  await expect(page.getByText(/Saving rebuilds all matches/)).toBeVisible();
  // A start from another device fixes the draw format.
  await marcus.send('PUT', `${path}/status`, { status: CompetitionStatus.Started });
  await playMatches(marcus, id);
  await expect(page.getByText('Elimination • Single').last()).toBeVisible();
  await step(page, 'Score for a forfeit win', 'more');
  await expect(page.getByText(/Saving rebuilds/)).toBeHidden();

  await page.getByRole('switch', { name: 'Third-place match' }).click();
  await press(page, 'Review');
  const review = page.getByRole('dialog', { name: 'Check your format' });
  await expect(review.getByText(/Saving rebuilds all matches/)).toBeVisible();
  await backEnd.dev('PUT', 'faults', [
    { method: 'PUT', path: `${path}/matches/format`, status: 500, times: 1 },
  ]);
  await press(page, 'Confirm');
  await expect(review.getByRole('alert')).toHaveCount(2);
  expect(await played()).toHaveLength(3);
  await expect(async () => {
    await press(page, 'Confirm');
    await expect(review).toBeHidden({ timeout: 3000 });
  }).toPass();
  expect(await played()).toHaveLength(0);
});

test('a failed edit keeps the form and leaves the competition as it was', async ({
  backEnd,
  openBrowser,
}) => {
  const { uri, path } = await createCompetition(await as(backEnd, 'marcus'), { teams: 0 });
  const page = await openBrowser('marcus', uri);
  await choose(page, 'Edit details');
  const name = page.getByLabel('Name', { exact: true });
  await name.fill('Winter cup');
  await backEnd.dev('PUT', 'faults', [{ method: 'PUT', path, status: 500, times: 1 }]);
  await press(page, 'Save');
  await expect(page.getByRole('alert').last()).toBeVisible();
  await expect(name).toHaveValue('Winter cup');
  await expect(page.getByText('Winter cup')).toHaveCount(0);
  await expect(async () => {
    await press(page, 'Save');
    await expect(name).toBeHidden({ timeout: 3000 });
  }).toPass();
  await expect(page.getByText('Winter cup').last()).toBeVisible();
});
