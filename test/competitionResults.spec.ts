/*
 * Walks from ending a competition to the winner's profile: the organiser renames and gives one
 * award to a team, creates another for a single player and uploads a picture. The second half
 * opens the profile of that player, who belongs to the winning team, and expects both awards and
 * the picture there. Everything the winner sees depends on the organiser's steps before it.
 */
import { join } from 'node:path';
import { createCompetition } from './api/competitions';
import { as, expect, press, selectTab, test } from './browser';

test('an organiser ends a competition, gives awards and adds a highlight, and the winner finds the trophy', async ({
  backEnd,
  openBrowser,
}) => {
  const [marcus, ida] = [await as(backEnd, 'marcus'), await as(backEnd, 'ida')];
  // The list of players follows the order of the teams, so Ida is placed in Team 4.
  const { uri } = await createCompetition(marcus, { state: 'complete', players: [[], [], [], [ida]] });
  const page = await openBrowser('marcus', `${uri}/results`);
  const button = (name: RegExp) => page.getByRole('button', { name });
  await press(page, 'End competition');
  await press(page, 'Confirm');
  await expect(page.getByRole('dialog').getByRole('heading')).toBeVisible();
  // Loading the page afresh leaves the dialog that follows the ending.
  await page.goto(`${uri}/results`);

  await button(/Champion/).click();
  await page.getByLabel('Award name').fill('Golden paddle');
  await page.getByRole('switch').click();
  await press(page, 'Team 4');
  await press(page, 'Save');
  await expect(button(/Team 4.*Golden paddle/)).toBeVisible();

  await press(page, 'Add an award');
  await page.getByLabel('Name', { exact: true }).fill('Best dink');
  await press(page, 'Add award');
  await button(/Best dink/).click();
  await selectTab(page, 'Players');
  await page.getByRole('dialog').getByRole('button', { name: /^Ida/ }).click();
  await press(page, 'Give award');
  await expect(button(/Best dink.*Ida/)).toBeVisible();

  await selectTab(page, 'Highlights');
  await press(page, 'Add a highlight');
  // Listening starts before the press, because a chooser opened earlier than the listener would be
  // missed. The promise is awaited only afterwards.
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'Choose from library');
  await (await chooser).setFiles(join(__dirname, '..', 'assets', 'pictures', 'bubbles.png'));
  await expect(button(/^Photo 1$/)).toBeEnabled();

  const winner = await openBrowser('ida', `/overlays/players/${ida.id}`);
  // Home, beneath the profile, may show the cup as well.
  await winner.getByText('Test cup').last().click();
  // A locator is looked up anew at each use, so this one can be defined before the links are on
  // screen.
  const trophies = winner.getByRole('link', { name: 'Test cup' });
  await expect(winner.getByText('Team 4', { exact: true }).first()).toBeVisible();
  await expect(winner.getByText('Best dink')).toBeVisible();
  await trophies.first().click();
  await expect(winner.getByText('Golden paddle')).toBeVisible();
  await selectTab(winner, 'Highlights');
  await expect(winner.getByRole('button', { name: 'Photo 1', exact: true })).toBeVisible();
});
