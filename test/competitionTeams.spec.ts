import type { Page } from '@playwright/test';
import {
  CompetitionDrawFormatType as Draw,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
} from '../contract/index.ts';
import { createCompetition, loadCompetition } from './api/competitions';
import { as, expect, press, test } from './browser';

const tab = (page: Page, name: string | RegExp) => page.getByRole('tab', { name });
const list = (page: Page) => page.getByTestId('participants-list');
const teamCards = (page: Page) => list(page).getByTestId('team-card');
const people = (page: Page) => list(page).getByTestId('participant-card');
const dialog = (page: Page) => page.getByRole('dialog');

test('a captain builds a team, others sign up, the organiser sorts them, and every list follows live', async ({
  backEnd,
  openBrowser,
}) => {
  test.setTimeout(300_000);
  const [marcus, linh] = [await as(backEnd, 'marcus'), await as(backEnd, 'linh')];
  const { id, path, uri } = await createCompetition(marcus, {
    teams: 3,
    format: { draw_format: Draw.SinglePoolPlay, num_groups: 2 },
    fields: { participant_min_size: 2 },
  });
  // The partner starts as a spectator, so the invitation page lists her.
  await linh.send('POST', `${path}/participants`, {
    reference_type: CompetitionParticipantReferenceType.User,
    reference_id: linh.id,
    role: CompetitionParticipantRole.Spectator,
    status: CompetitionParticipantStatus.Requested,
  });
  const visit = async (who: string) => {
    const page = await openBrowser(who, `${uri}/participants`);
    await expect(teamCards(page)).toHaveCount(3);
    return page;
  };
  const organiser = await visit('marcus');
  const captain = await visit('ida');
  const freeAgent = await visit('omar');
  const spectator = await visit('sofia');

  await test.step('the captain creates a team, invites a partner and reserves a spot', async () => {
    await press(captain, 'Join competition');
    await press(captain, 'Create a team');
    await captain.getByLabel('Team name').fill('Kites');
    await press(captain, 'Create');
    await expect(captain.getByText("You're on Kites")).toBeVisible();
    await expect(captain.getByLabel('Team name')).toBeHidden();
    await press(captain, 'See team');
    await expect(people(captain)).toHaveText([/You/]);

    await press(captain, 'Add');
    await dialog(captain).getByText('Invite friends').click();
    // The competition page below has a tab of the same name.
    await expect(captain.getByRole('heading', { name: /^Invite/ })).toBeVisible();
    await tab(captain, 'Spectators').last().click();
    await captain.getByRole('checkbox', { name: /Linh/ }).first().click();
    await press(captain, 'Send');
    await expect(list(captain).getByRole('button', { name: /^Cancel: Linh/ })).toBeVisible();
    const kites = (await loadCompetition(marcus, id)).teams.find(({ name }) => name === 'Kites')!;
    await linh.send('POST', `${path}/teams/${kites.id}/members`, { members: [{ player_id: linh.id }] });
    await expect(list(captain).getByRole('button', { name: /^Cancel: Linh/ })).toBeHidden();

    await press(captain, 'Add');
    await dialog(captain).getByText('Reserve a spot').click();
    await dialog(captain).getByRole('textbox', { name: 'Name' }).fill('Rosa');
    await press(captain, 'Save');
    await expect(people(captain)).toHaveText([/You/, /Linh/, /Rosa/]);
  });

  await test.step('a free agent and a spectator sign up', async () => {
    await press(freeAgent, 'Join competition');
    await press(freeAgent, 'Join as a free agent');
    await dialog(freeAgent).getByRole('textbox').fill('Steady at the net');
    await press(freeAgent, 'Join');
    await expect(tab(captain, 'Free agents • 1')).toBeVisible();
    await press(spectator, 'Join competition');
    await press(spectator, 'Join as a spectator');
    await expect(spectator.getByRole('button', { name: 'Request sent' }).first()).toBeVisible();
  });

  await test.step('the organiser approves the spectator and assigns the free agent', async () => {
    await tab(organiser, /^Spectator/).click();
    await list(organiser)
      .getByRole('button', { name: /^Approve: Sofia/ })
      .click();
    await expect(tab(spectator, 'Spectators • 1')).toBeVisible();
    await tab(organiser, /^Free agent/).click();
    await expect(list(organiser).getByText('Steady at the net')).toBeVisible();

    await tab(organiser, /^Teams/).click();
    await tab(organiser, /^Pending/).click();
    await teamCards(organiser).getByText('Kites').click();
    await expect(organiser.getByText('3/4').last()).toBeVisible();
    await press(organiser, 'Add');
    await dialog(organiser).getByText('Assign a player').click();
    await dialog(organiser).getByRole('button', { name: /^Omar/ }).click();
    await expect(people(captain)).toHaveText([/You/, /Linh/, /Rosa/, /Omar/]);
    await expect(tab(freeAgent, /^Free agents$/)).toBeVisible();
  });

  await test.step('the organiser confirms the team and marks it paid', async () => {
    await press(organiser, 'Confirm');
    await expect(teamCards(spectator)).toHaveCount(4);
    await organiser.getByRole('radio', { name: 'Paid', exact: true }).click();
    await tab(freeAgent, /^Confirmed/).click();
    await expect(teamCards(freeAgent).filter({ hasText: 'Kites' })).toContainText('Paid');
    await expect(teamCards(spectator).filter({ hasText: 'Kites' })).not.toContainText('Paid');
    await press(organiser, 'Back');
  });

  await test.step('the organiser draws pools, and sets seeds for an elimination', async () => {
    await tab(organiser, /^Confirmed/).click();
    await press(organiser, 'Manage pools');
    await dialog(organiser).getByText('Shuffle the pools').click();
    await press(organiser, 'Confirm');
    await expect(list(spectator).getByText('2 teams', { exact: true })).toHaveCount(2);
    await expect(dialog(organiser)).toBeHidden();

    await marcus.send('PUT', `${path}/matches/format`, { draw_format: Draw.SingleElimination });
    await expect(list(organiser).getByRole('heading', { name: 'Seeds' })).toBeVisible();
    await press(organiser, 'Move Kites up');
    await expect(teamCards(spectator)).toHaveText([/Team/, /Team/, /Kites/, /Team/]);
  });

  await test.step('the organiser names a referee', async () => {
    await tab(organiser, /^Spectator/).click();
    await people(organiser).getByText(/Sofia/).click();
    await organiser.getByRole('switch', { name: 'Referee' }).click();
    await expect(tab(captain, 'Staff • 2')).toBeVisible();
    await expect(dialog(organiser)).toBeHidden();
  });

  await test.step('the team withdraws and is reactivated', async () => {
    await press(captain, 'Team options');
    await dialog(captain).getByText('Withdraw team').click();
    await expect(captain.getByText('Withdraw your team from this competition?')).toBeVisible();
    await press(captain, 'Withdraw team');
    await expect(teamCards(spectator)).toHaveCount(3);

    await tab(organiser, /^Teams/).click();
    await tab(organiser, /^Withdrawn/).click();
    await teamCards(organiser).getByText('Kites').click();
    await press(organiser, 'Options');
    await dialog(organiser).getByText('Reinstate team').click();
    await expect(teamCards(spectator)).toHaveCount(4);
    await expect(tab(freeAgent, /^Withdrawn/)).toBeHidden();
  });

  await test.step('each person stands in one list, apart from their staff duties', async () => {
    await expect(people(captain)).toHaveText([/You/, /Linh/, /Rosa/, /Omar/]);
    await tab(captain, /^Free agent/).click();
    await expect(list(captain).getByText('No free agents yet.')).toBeVisible();
    await tab(captain, /^Spectator/).click();
    await expect(people(captain)).toHaveText([/Sofia/]);
    await expect(tab(captain, /^Invited/)).toBeHidden();
  });
});
