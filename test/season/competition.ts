/*
 * Carries the club's cup from its announcement through two teams and two matches to the final
 * ranking. The exported functions run in that order, and each expects the pages where the previous
 * one or a clock jump left them. What one player does is often checked on another player's page,
 * which also holds the story back until the change has arrived there.
 */
import type { Page } from '@playwright/test';
import { button, expect, press, sees } from '../browser';
import { heading } from '../steps/clubs';
import { addPoints, confirm, fillRequired, pick, publish, saveFormat } from '../steps/competitions';
import { BEN, CLEO, CLUB, CUP, goBack, type Season } from './Season';

/** A double round robin of the club, which starts tomorrow. */
export async function announceCompetition({ ana }: Season) {
  await press(ana, 'Create');
  await button(ana, /^Create a competition/).click();
  await press(ana, 'Continue');
  await ana.getByLabel('Name', { exact: true }).fill(CUP);
  await fillRequired(ana);
  await press(ana, 'Add a club');
  await ana.getByRole('checkbox', { name: CLUB }).click();
  await press(ana, 'Next');
  await press(ana, 'Continue');
  await pick(ana, 'Round robin');
  await pick(ana, 'Double');
  await saveFormat(ana);
  await publish(ana);
  await sees(ana, 'Registration is open');
}

async function createTeam(page: Page, name: string) {
  await press(page, 'Create a team');
  await page.getByLabel('Team name').fill(name);
  await press(page, 'Create');
  // The form has to be gone before the team's own page is used. The function ends on that page,
  // and its callers go on from there.
  await expect(page.getByLabel('Team name')).toBeHidden();
  await sees(page, `You're on ${name}`);
  await press(page, 'See team');
}

/** Cleo and Ben are the Kites. Ana's partner in the Herons has no account. */
export async function formTeams({ ana, ben, cleo }: Season) {
  await button(cleo, `${CUP} Registration is open`).click();
  await press(cleo, 'Join competition');
  await createTeam(cleo, 'Kites');
  await press(cleo, 'Invite players');
  await cleo.getByRole('checkbox', { name: `Invite ${BEN}` }).click();
  await press(cleo, 'Send');
  await button(ben, `${CUP} Invited`).click();
  await press(ben, 'Accept invite');
  // A team has five places, and Cleo and Ben fill two. Seeing 3 left on Cleo's page shows that
  // Ben's acceptance has reached her.
  await sees(cleo, '3 spots left.');

  await press(ana, 'More');
  await press(ana, 'Join as a player');
  await createTeam(ana, 'Herons');
  await button(ana, /^Herons/).click();
  await press(ana, 'Add');
  await press(ana, 'Reserve a spot');
  await ana.getByRole('dialog').getByRole('textbox', { name: 'Name' }).fill('Rosa');
  await press(ana, 'Save');
  // Rosa's reserved spot counts like a member, so Ana's team stands at two of five.
  await sees(ana, '2/5');
  await confirm(ana);
  await goBack(ana);
  await button(ana, /^Kites/).click();
  await confirm(ana);
  // Both teams need Ana's confirmation, and Cleo's page has to count the two without a reload.
  await expect(cleo.getByRole('tab', { name: 'Confirmed • 2' })).toBeVisible();
}

/** Ana scores the match whose page she has open, and the Kites win it. */
async function playMatch(ana: Page, heronsPoints: number, noteStats?: () => Promise<void>) {
  await button(ana, /Game 1/).click();
  await addPoints(ana, 'Kites', 11);
  await addPoints(ana, 'Herons', heronsPoints);
  // Runs while the game's page is still open, since the stats are entered there. The two calls of
  // goBack then leave the game and, once the match is final, the match itself.
  await noteStats?.();
  await goBack(ana);
  await press(ana, 'Finalize match');
  await sees(ana, 'This match is final.');
  await goBack(ana);
}

export async function playCompetition({ ana, ben, cleo }: Season) {
  // Registration has closed by itself, so the matches are on everybody's home screen.
  await button(ana, /^Kites x Herons/).click();
  await press(ana, 'Start competition');
  await sees(ana, /change the format/);
  // The first press brings up a warning about the format, and the second one accepts it. Waiting
  // for the text in between keeps the second tap from coming too early.
  await press(ana, 'Start competition');
  await press(ana, 'See matches');
  await expect(ana.getByRole('tab', { name: 'Matches', selected: true })).toBeVisible();

  await button(cleo, /^Kites x Herons/).click();
  await press(cleo, 'Assign');
  await cleo.getByRole('group', { name: 'Game 1, Kites' }).getByText('Assign players').click();
  for (const name of ['You', BEN]) await cleo.getByRole('checkbox', { name }).click();
  await press(cleo, 'Assign');
  await press(cleo, 'Confirm players');
  // Waits until the assignment page is gone from Cleo's browser before Ana starts to score.
  await expect(heading(cleo, 'Assign players')).toHaveCount(0);

  await button(ana, /Kites.*Herons/).click();
  await playMatch(ana, 4, async () => {
    await press(ana, 'Aces');
    await button(ana, CLEO).click();
    await expect(button(ana, `${CLEO} 1 ace`)).toBeVisible();
  });
  await sees(cleo, '1 game won');
  await press(ana, 'Round 2 · 1');
  // Two teams in a double round robin meet twice, once per round, and the second time the Herons
  // are named first. The order in the pattern tells the two matches apart.
  await button(ana, /Herons.*Kites/).click();
  await playMatch(ana, 7);
  await expect(button(ben, /^Herons x Kites Winner/)).toBeVisible();

  await press(ana, 'End competition');
  await confirm(ana);
  await press(ana, 'See results');
  // The Kites have won both matches, 11:4 and 11:7, so the ranking is clear.
  await expect(button(ana, 'Kites Champion')).toBeVisible();
  await expect(button(ana, 'Herons Runner-up')).toBeVisible();
}
