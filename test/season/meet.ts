/*
 * Takes one meet from its first join request to the kudos, through the open pages of three
 * players. Ana hosts: she confirms the others, collects the money and enters the scores, while
 * Ben's and Cleo's pages show what reaches them. The steps build on each other, since paying
 * starts on the meet that joining left open, and playing needs all three confirmed.
 */
import { button, expect, pickPhoto, press, sees, selectTab } from '../browser';
import { radio } from '../steps/clubs';
import { generate, pickKudos } from '../steps/meets';
import { ANA, BEN, CLEO, goBack, MEET, type Season } from './Season';

const PHONE = '2135550177';

/** Winner, loser and the loser's points. */
const RESULTS = [
  [CLEO, ANA, 8],
  [CLEO, BEN, 5],
  [ANA, BEN, 9],
] as const;

/**
 * Pairs a page with the name that Ana sees for it, so that she confirms or marks the same person
 * who has just acted.
 */
const guests = ({ ben, cleo }: Season) => [[ben, BEN] as const, [cleo, CLEO] as const];

export async function joinMeet(season: Season) {
  await button(season.ana, MEET).click();
  for (const [page, name] of guests(season)) {
    await button(page, MEET).click();
    await press(page, 'Ask to join');
    await sees(page, 'You asked to join');
    await press(season.ana, `Confirm ${name}`);
    await sees(page, "You're playing");
  }
  await sees(season.ana, 'Confirmed • 3/3');
}

export async function pay(season: Season) {
  const { ana } = season;
  await button(ana, /^Add a payment method/).click();
  await press(ana, 'Add payment method');
  await radio(ana, 'Zelle').click();
  await ana.getByLabel('Phone number').fill(PHONE);
  await press(ana, 'Add payment method');
  // Waits for the form to close, so that going back leaves the page beneath it.
  await expect(ana.getByLabel('Phone number')).toBeHidden();
  await goBack(ana);
  await press(ana, 'More');
  await press(ana, 'Payments');

  for (const [page, name] of guests(season)) {
    await selectTab(page, 'Payment');
    await sees(page, '$8');
    await sees(page, PHONE);
    await press(page, 'Add your receipt');
    await pickPhoto(page);
    const entry = ana.getByRole('group', { name });
    await expect(entry.getByRole('button', { name: 'See receipt' })).toBeVisible();
    // The mark is optimistic and only hosts see it, so the response has to confirm it.
    const saved = ana.waitForResponse(
      (response) => response.request().method() === 'PUT' && response.url().includes('/participants/'),
    );
    const paid = entry.getByRole('checkbox', { name: 'Paid', exact: true });
    // The wait for the response is already set up here, because an answer that came before it
    // would be missed.
    await paid.click();
    expect((await saved).ok()).toBe(true);
    await expect(paid).toBeChecked();
  }
}

export async function playMeet({ ana, ben, everyone }: Season) {
  for (const page of everyone) {
    await button(page, /3\/3 confirmed/).click();
    await selectTab(page, 'Matches');
  }
  await generate(ana, /^Singles/);
  await sees(ben, '1 court · 3 players · 3 rounds');
  await press(ben, 'Standings');
  for (const [winner, loser, points] of RESULTS) {
    // The draw decides who stands on which side, so both orders of the names match, as do both
    // orders of the score below.
    await button(ana, new RegExp(`^Court 1, (${winner} – ${loser}|${loser} – ${winner})`)).click();
    await button(ana, `Add a point: ${winner}`).click({ clickCount: 11 });
    await button(ana, `Add a point: ${loser}`).click({ clickCount: points });
    await press(ana, 'Done');
    await sees(ana, new RegExp(`^(11-${points}|${points}-11)$`));
    await expect(button(ana, 'Add a point')).toBeHidden();
  }
  // Wins, and matches in brackets.
  await expect(ben.getByTestId('standing')).toContainText([`${CLEO}2(2)`, `${ANA}1(2)`, `${BEN}0(2)`]);
}

export async function giveKudos({ ana, ben, cleo }: Season) {
  // Both givers name the same strength for a player, such as Serve for Cleo, and the profiles are
  // later searched for it.
  for (const [page, kudos] of [
    [ana, { [CLEO]: 'Serve', [BEN]: 'Effort' }],
    [ben, { [CLEO]: 'Serve', [ANA]: 'Leadership' }],
    [cleo, { [ANA]: 'Leadership', [BEN]: 'Effort' }],
  ] as const) {
    // The schedule has created next week's meet in the meantime.
    await expect(button(page, new RegExp(`${MEET}.* 1/3 confirmed`))).toBeVisible();
    await press(page, 'Give kudos');
    for (const [player, strength] of Object.entries(kudos)) await pickKudos(page, player, strength);
    await press(page, 'Finish');
    await sees(page, 'Kudos sent.');
  }
}
