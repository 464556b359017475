/*
 * Follows sign-up, approval, seeding and withdrawal on the participants page, and checks that a
 * very long list keeps few cards mounted. In the first test four users keep their pages open
 * throughout, and an action on one page is checked on another to prove that lists update live. Its
 * steps build on each other: the people who sign up in the first are approved, reordered and
 * withdrawn in the later ones, so they cannot be run alone or reordered. The second test fills a
 * competition through the back end and only scrolls in the browser.
 */
import type { Page } from '@playwright/test';
import {
  CompetitionDrawFormatType,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionParticipantType,
} from '../contract/index.ts';
import { createCompetition, loadCompetition } from './api/competitions';
import { as, expect, press, selectTab, test } from './browser';

const tab = (page: Page, name: string | RegExp) => page.getByRole('tab', { name });
const list = (page: Page) => page.getByTestId('participants-list');
/**
 * Anchoring at the start separates the row of Ida from the button "Approve: Ida". The name goes
 * into the pattern unescaped, so it must not contain special characters.
 */
const person = (page: Page, name: string) => list(page).getByRole('button', { name: new RegExp(`^${name}`) });

test('single players sign up, the organiser sorts them, and everybody’s lists follow live', async ({
  backEnd,
  openBrowser,
}) => {
  test.slow();
  const organiser = await as(backEnd, 'marcus');
  const { id, uri } = await createCompetition(organiser, {
    teams: 0,
    format: { draw_format: CompetitionDrawFormatType.SingleElimination },
    fields: { participant_type: CompetitionParticipantType.SinglePlayer, participant_max_count: 8 },
  });
  // Waiting for the empty list ensures that each page has loaded before anybody signs up, so later
  // entries must arrive as live updates.
  const visit = async (who: string) => {
    const page = await openBrowser(who, `${uri}/participants`);
    await expect(list(page).getByText(/No confirmed players yet/)).toBeVisible();
    return page;
  };
  const [marcus, ida, omar, sofia] = [
    await visit('marcus'),
    await visit('ida'),
    await visit('omar'),
    await visit('sofia'),
  ];
  const join = async (page: Page, role: string) => {
    await press(page, 'Join competition');
    await press(page, `Join as a ${role}`);
    await expect(page.getByRole('dialog')).toBeHidden();
  };

  await test.step('two players and a spectator sign up, and a spot is reserved', async () => {
    await join(ida, 'player');
    await join(omar, 'player');
    await join(sofia, 'spectator');
    await press(marcus, 'Reserve');
    await marcus.getByRole('textbox', { name: 'Name' }).fill('Rosa');
    await press(marcus, 'Save');
    // Ida, Omar and the reserved Rosa make three; Sofia, a spectator, is not counted. The
    // organiser's page has to switch to this tab by itself.
    await expect(tab(marcus, 'Pending • 3')).toHaveAttribute('aria-selected', 'true');
    await selectTab(ida, 'Pending • 3');
    // An array checks both the number of rows and their order. A viewer's own row reads You
    // instead of the name.
    await expect(list(ida).getByTestId('player-row')).toHaveText([/You/, /Omar/, /Rosa/]);
  });

  await test.step('a refused approval is rolled back; accepted ones confirm the players', async () => {
    // Only the next change to a team fails, so the first approval of Ida is refused and the same
    // button works again in the loop below.
    await backEnd.dev('PUT', 'faults', [
      { method: 'PUT', path: '/competitions/*/teams/*', status: 500, times: 1 },
    ]);
    await person(marcus, 'Approve: Ida').click();
    await expect(marcus.getByText(/Something went wrong/)).toBeVisible();
    for (const [index, name] of ['Ida', 'Omar', 'Rosa'].entries()) {
      await person(marcus, `Approve: ${name}`).click();
      // Each approval is awaited on Sofia's page, where the count climbs from 1/8 to 3/8.
      await expect(tab(sofia, `Confirmed • ${index + 1}/8`)).toBeVisible();
    }
    await expect(list(ida).getByText('No players waiting for approval.')).toBeVisible();
    await selectTab(ida, 'Confirmed • 3/8');
  });

  await test.step('the spectator is approved and named referee', async () => {
    await tab(marcus, /^Spectator/).click();
    await person(marcus, 'Approve: Sofia').click();
    await expect(tab(omar, 'Spectators • 1')).toBeVisible();
    await person(marcus, 'Sofia').click();
    await marcus.getByRole('switch', { name: 'Referee' }).click();
    await expect(tab(omar, 'Staff • 2')).toBeVisible();
    await expect(marcus.getByRole('dialog')).toBeHidden();
  });

  await test.step('a paid mark shows to its player only, and seeds move', async () => {
    await selectTab(marcus, 'Confirmed • 3/8');
    await person(marcus, 'Ida').click();
    await marcus.getByRole('dialog').getByText('Paid', { exact: true }).click();
    await expect(person(ida, 'You')).toContainText('Paid');
    await expect(marcus.getByRole('dialog')).toBeHidden();
    // Two moves turn Ida, Omar, Rosa into Ida, Rosa, Omar and then Rosa, Ida, Omar.
    await press(marcus, 'Move Rosa up');
    await press(marcus, 'Move Rosa up');
    await expect(list(omar).getByTestId('player-row')).toHaveText([/Rosa/, /Ida/, /You/]);
    // Ida sees her own mark above; Omar, another player, must not.
    await expect(person(omar, 'Ida')).not.toContainText('Paid');
    // A single read is enough, because Omar's page has already shown the new order.
    const { teams } = await loadCompetition(organiser, id);
    expect(teams.toSorted((a, b) => a.seed - b.seed).map(({ name }) => name)).toEqual([
      'Rosa',
      'Ida Larsen',
      'Omar Haddad',
    ]);
  });

  await test.step('a player withdraws and comes back', async () => {
    await press(omar, 'More');
    await press(omar, 'Withdraw');
    // The menu entry and the confirming button share a name, so the question must be on screen
    // before the second press.
    await expect(omar.getByText('Withdraw from this competition?')).toBeVisible();
    await press(omar, 'Withdraw');
    await expect(person(ida, 'Omar')).toBeHidden();
    await selectTab(ida, 'Withdrawn • 1');
    await expect(person(ida, 'Omar')).toBeVisible();
    await press(omar, 'Enter again');
    // With the last withdrawn player gone, Ida's page returns to the confirmed tab. Omar comes
    // back as pending, so that tab still counts two.
    await expect(tab(ida, 'Confirmed • 2/8')).toHaveAttribute('aria-selected', 'true');
    await expect(tab(marcus, 'Pending • 1')).toBeVisible();
  });
});

test('64 teams with 400 people scroll with a bounded number of cards mounted', async ({
  backEnd,
  openBrowser,
}) => {
  test.slow();
  const marcus = await as(backEnd, 'marcus');
  const { path, teams, uri } = await createCompetition(marcus, {
    teams: 64,
    format: { draw_format: CompetitionDrawFormatType.SingleElimination },
  });
  const reserve = (name: string) =>
    marcus.send('POST', `${path}/participants`, {
      reference_type: CompetitionParticipantReferenceType.Reserved,
      external_reference: JSON.stringify({ name }),
      status: Status.Approved,
      role: Role.Player,
    });
  for (const team of teams) {
    // Three players for each of 64 teams make 192, and the 208 fans below bring the total to 400.
    const spots = await Promise.all([1, 2, 3].map((n) => reserve(`Player ${n}`)));
    const members = spots.map(({ id }) => ({ competition_participant_id: id, status: Status.Approved }));
    await marcus.send('POST', `${path}/teams/${team.id}/members`, { members });
  }
  for (let n = 1; n <= 208; n++) {
    const { id } = await reserve(`Fan ${n}`);
    // Each fan is reserved as a player first and then changed to a spectator.
    await marcus.send('PUT', `${path}/participants/${id}`, { role: Role.Spectator });
  }

  const page = await openBrowser('marcus', `${uri}/participants`);
  // Scrolls until the last name is in view and returns the highest number of cards mounted on the
  // way, since the count at the end could miss a peak.
  const mostMounted = async (testId: string, last: string) => {
    const cards = list(page).getByTestId(testId);
    // Puts the pointer over the list, where the wheel events will act.
    await cards.first().hover();
    let most = 0;
    await expect(async () => {
      await page.mouse.wheel(0, 900);
      most = Math.max(most, await cards.count());
      // The short timeout makes an attempt fail quickly, and the retry scrolls another 900 pixels.
      await expect(list(page).getByText(last, { exact: true })).toBeInViewport({ timeout: 100 });
    }).toPass({ intervals: [0] });
    return most;
  };
  expect(await mostMounted('team-card', 'Team 64')).toBeLessThan(32);
  await expect(tab(page, 'Spectators • 208')).toBeVisible();
  await selectTab(page, 'Spectators • 208');
  expect(await mostMounted('participant-card', 'Fan 208')).toBeLessThan(120);
});
