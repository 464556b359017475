import { join } from 'node:path';
import { CompetitionParticipantType } from '../contract/index.ts';
import { createCompetition, loadCompetition } from './api/competitions';
import { as, expect, failOnce, press, sees, selectTab, test } from './browser';
import { choose } from './steps/competitions';

test('the end leads the organiser and the winner to the results', async ({ backEnd, openBrowser }) => {
  const [marcus, ida] = await Promise.all([as(backEnd, 'marcus'), as(backEnd, 'ida')]);
  const { uri } = await createCompetition(marcus, { state: 'complete', teams: 2, players: [[ida]] });
  const [organiser, player] = await Promise.all([openBrowser('marcus', uri), openBrowser('ida', uri)]);
  await sees(player, 'The competition is underway');
  await press(organiser, 'End competition');
  await press(organiser, 'Confirm');
  await press(organiser, 'See results');
  await press(player, 'See standings');
  for (const page of [organiser, player])
    await expect(page.getByRole('tab', { name: 'Results', selected: true })).toBeVisible();
});

test('publishing needs both ticks, and a failed cancellation keeps its message', async ({
  backEnd,
  openBrowser,
}) => {
  const { uri, path } = await createCompetition(await as(backEnd, 'marcus'), { state: 'publishable' });
  const page = await openBrowser('marcus', uri);
  await press(page, 'Publish competition');
  await page.getByRole('checkbox', { name: 'I agree' }).click();
  await press(page, 'Publish competition');
  await expect(page.getByRole('checkbox', { name: 'Checked' })).toHaveAttribute('aria-invalid', 'true');
  await page.getByRole('checkbox', { name: 'Checked' }).click();
  // Home, beneath, lists other competitions that are open.
  const isOpen = page.getByText('Registration is open').and(page.locator(':not([inert] *)'));
  await expect(async () => {
    await press(page, 'Publish competition');
    await expect(isOpen).toBeVisible({ timeout: 2000 });
  }).toPass();

  await choose(page, 'Cancel competition');
  await page.getByLabel(/Tell participants why/).fill('Storm warning');
  await failOnce(backEnd, 'PUT', `${path}/status`);
  await press(page, 'Cancel competition');
  await expect(page.getByRole('alert').last()).toBeVisible();
  await expect(page.getByLabel(/Tell participants why/)).toHaveValue('Storm warning');
  await expect(async () => {
    await press(page, 'Cancel competition');
    await expect(page.getByText('The competition was canceled')).toBeVisible({ timeout: 2000 });
  }).toPass();
});

test('a single player has joined only once their team exists', async ({ backEnd, openBrowser }) => {
  const fields = { participant_type: CompetitionParticipantType.SinglePlayer };
  const { uri, path } = await createCompetition(await as(backEnd, 'marcus'), { fields, teams: 0 });
  const page = await openBrowser('ida', uri);
  await press(page, 'Join competition');
  await failOnce(backEnd, 'POST', `${path}/teams`);
  const refusal = page.waitForResponse((response) => response.status() === 500);
  await press(page, 'Join as a player');
  await refusal;
  await expect(page.getByRole('alert', { includeHidden: true })).toBeAttached();
  await expect(page.getByRole('alert', { includeHidden: true })).not.toBeAttached();
  await press(page, 'Join as a player');
  await sees(page, "You've signed up. The organizers will confirm your spot.");
  await sees(page, 'See players');
});

test('an invited player accepts, and a link opens the team chat once', async ({ backEnd, openBrowser }) => {
  const [marcus, ida, omar] = await Promise.all([
    as(backEnd, 'marcus'),
    as(backEnd, 'ida'),
    as(backEnd, 'omar'),
  ]);
  const { uri, path, teams } = await createCompetition(marcus, { teams: 1, players: [[omar]] });
  await omar.send('POST', `${path}/teams/${teams[0]!.id}/members`, { members: [{ player_id: ida.id }] });
  const page = await openBrowser('ida', uri);
  await sees(page, 'Invited: Team 1');
  await press(page, 'Accept invite');
  await sees(page, 'You joined the team!');

  await page.goto(`${uri}/discussion/team_chat`);
  await expect(page.getByRole('tab', { name: 'Team chat', selected: true })).toBeVisible();
  await expect(page.getByRole('textbox').last()).toBeVisible();
  await selectTab(page, 'Details');
  await marcus.send('PUT', `${path}/lock_registration`, { lock_registration: true });
  await sees(page, 'Registration is closed');
  await expect(page.getByRole('tab', { name: 'Details', selected: true })).toBeVisible();
});

test('a failed replacement keeps the old cover', async ({ backEnd, openBrowser }) => {
  const marcus = await as(backEnd, 'marcus');
  const { id, uri, path } = await createCompetition(marcus, { teams: 0 });
  const page = await openBrowser('marcus');
  const pick = async () => {
    const chooser = page.waitForEvent('filechooser');
    await press(page, 'Choose from library');
    await (await chooser).setFiles(join(__dirname, '..', 'assets', 'pictures', 'bubbles.png'));
  };
  await page.goto(uri);
  await page.getByText('Add a cover photo').click();
  await pick();
  const menu = page.getByRole('button', { name: 'Photo', exact: true });
  await menu.click();
  const { media } = await loadCompetition(marcus, id);
  expect(media).toHaveLength(1);

  await failOnce(backEnd, 'PUT', `${path}/media/*`);
  const refusal = page.waitForResponse((response) => response.status() === 500);
  await page.getByText(/Replace/).click();
  await pick();
  await refusal;
  await expect(menu).toBeVisible();
  expect((await loadCompetition(marcus, id)).media).toEqual(media);
});
