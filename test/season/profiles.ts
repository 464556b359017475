/*
 * Checks what the finished meet and competition left behind, first on the players' own profiles
 * and then in their stats tabs. Both steps need the meet's results and kudos to be in place.
 */
import { button, expect, press, selectTab } from '../browser';
import { ANA, BEN, CLEO, CUP, goBack, MEET, type Season } from './Season';

export async function findTrophies({ ana, ben, cleo }: Season) {
  for (const [page, name, place, team, strength] of [
    [ana, ANA, 'Second place', 'Herons', 'Leadership'],
    [ben, BEN, 'First place', 'Kites', 'Effort'],
    [cleo, CLEO, 'First place', 'Kites', 'Serve'],
  ] as const) {
    await press(page, name);
    await button(page, /^Pickleball/).click();
    const profile = page.getByRole('main').last();
    // Two matches at the meet and two in the competition make 4, from 2 activities.
    await expect(profile).toContainText(/Matches\s*4\s*Activities\s*2\s*Awards\s*1/i);
    await expect(profile.getByRole('img', { name: place })).toBeVisible();
    await expect(profile.getByRole('link', { name: CUP })).toBeVisible();
    await expect(profile).toContainText(team);
    await expect(profile).toContainText(strength);
    // A team's trophy shows the whole team's stats.
    await expect(profile.getByText('Aces · 1')).toHaveCount(team === 'Kites' ? 1 : 0);
    // Two presses led here, to the profile and then to the sport, so it takes two steps back.
    await goBack(page);
    await goBack(page);
  }
}

export async function findStats({ ana, ben, cleo }: Season) {
  // The percentages are wins at the meet: Ana won one of her two matches, Ben none and Cleo both.
  for (const [page, result, wins] of [
    [ana, 'Second place', '50% 1 win'],
    [ben, 'First place', '0% 0 wins'],
    [cleo, 'Aces · 1 First place', '100% 2 wins'],
  ] as const) {
    await page.getByRole('tab', { name: /Stats/ }).click();
    await expect(button(page, `${CUP} 2 teams · 2 matches ${result}`)).toBeVisible();
    await expect(button(page, `${MEET} 3 players · 2 matches ${wins}`)).toBeVisible();
  }
  // Ben lost to Ana at the meet, and beat her twice in the competition.
  await selectTab(ben, 'Opponents');
  // Ben won 2 of their 3 matches, hence 67%.
  await expect(ben.getByRole('main', { name: 'Stats' })).toContainText(/Ana Ruiz\D*\(3\.0\)\s*3\s*67%/);
}
