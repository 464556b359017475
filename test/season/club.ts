/*
 * Brings the three players from sign-up into one club and gives it a first meet. `foundClub` comes
 * first, since it creates the club and returns the code that `joinByCode` types, and
 * `createSchedule` continues on the page where it stops. Ana and Cleo share the longer path in
 * `onboard`, while Ben's code takes him past it.
 */
import type { Page } from '@playwright/test';
import { button, expect, press, sees, signUp } from '../browser';
import { heading, next, radio } from '../steps/clubs';
import { confirm, pick, step } from '../steps/competitions';
import { ANA, BEN, CLEO, CLUB, DAY, DAYS_TO_MEET, goBack, MEET, type Season, ZONE } from './Season';

/** From the start page to the onboarding step that offers clubs. */
async function onboard(page: Page, name: string, email: string) {
  await signUp(page, name, email);
  await press(page, 'I agree');
  await press(page, 'Get started');
  await radio(page, /^Los Angeles/).click();
  await next(page, 'What do you play?');
  await press(page, 'Pickleball');
  await radio(page, /^Intermediate/).click();
  await press(page, 'Save');
  // Waits for the dialog to close, so that the next tap reaches the page beneath it.
  await expect(page.getByRole('dialog')).toBeHidden();
  await next(page, 'Find your club');
}

/** Returns the club's code. */
export async function foundClub({ ana }: Season): Promise<string> {
  await onboard(ana, ANA, 'ana@example.com');
  await ana.getByRole('link', { name: /^Run a club/ }).click();
  await press(ana, 'Create a club');
  await expect(heading(ana, 'Your communities')).toBeVisible();
  await radio(ana, /^Los Angeles/).click();
  await next(ana, 'What does your club play?');
  await next(ana, 'Name your club');
  await ana.getByLabel('Club name', { exact: true }).fill(CLUB);
  await next(ana, 'Want a club chat?');
  await press(ana, 'Club chat');
  // Skips the full match and keeps the group: "club code ABC12" would give "ABC12". Without a
  // match exec returns null and the test stops here.
  const [, code] = /club code (\w+)/.exec(await ana.getByText(/Use the club code/).innerText())!;
  await next(ana, 'Plan your first activity');
  return code!;
}

/** For three players at $8 each. The time stays as offered, which is the current hour. */
export async function createSchedule({ ana }: Season) {
  // The weekday is formatted in the browsers' time zone, because the test process may run in
  // another one. At 02:00 UTC on a Tuesday it is still Monday in Los Angeles.
  const day = new Date(Date.now() + DAYS_TO_MEET * DAY * 1000);
  await button(ana, /^Weekly schedule/).click();
  await pick(ana, day.toLocaleDateString('en-US', { weekday: 'short', timeZone: ZONE }));
  await pick(ana, 'Singles');
  await step(ana, 'Players', 'more');
  await button(ana, 'What time?').click();
  await confirm(ana);
  await button(ana, 'Where?').click();
  await ana.getByRole('searchbox', { name: 'Search for a place' }).fill('larkspur');
  await button(ana, /^Larkspur Pickleball Park/).click();
  await button(ana, 'When should the meet open?').click();
  // Decides how many meets appear at once. The first is 3 days away and thus within the week, the
  // next is 10 days away and has to wait, hence "1 meet" below.
  await press(ana, '1 week before');
  await button(ana, 'Is there a fee?').click();
  await press(ana, 'Per player');
  await ana.getByLabel('Fee', { exact: true }).fill('8');
  await press(ana, 'Add');
  await ana.getByLabel('Name', { exact: true }).fill(MEET);
  await press(ana, 'Create');
  await sees(ana, "We'll create 1 meet");
  await press(ana, 'Create schedule');
  await press(ana, 'See club activities');
  await expect(radio(ana, 'Upcoming • 1')).toBeVisible();
  // Founding the club has ended her onboarding.
  await goBack(ana);
  // Ana takes one of the three places herself, which leaves two for Ben and Cleo.
  await expect(button(ana, /Hosting 1\/3 confirmed/)).toBeVisible();
}

export async function joinByCode({ ben }: Season, code: string) {
  await signUp(ben, BEN, 'ben@example.com');
  await press(ben, 'I agree');
  await press(ben, 'I have a club code');
  await ben.getByLabel('Enter a club code').fill(code);
  await radio(ben, /^Beginner/).click();
  await press(ben, 'Join club');
  await expect(heading(ben, `Welcome to ${CLUB}!`)).toBeVisible();
  await press(ben, "Let's go");
  await expect(heading(ben, 'Next up')).toBeVisible();
}

export async function joinFromSuggestions({ cleo }: Season) {
  await onboard(cleo, CLEO, 'cleo@example.com');
  await press(cleo, `Join: ${CLUB}`);
  // Counts Ana, Ben and Cleo, so Ben must have joined before her.
  await sees(cleo, 'Pickleball · 3 members');
  await next(cleo, "You're all set!");
  await press(cleo, "Let's play");
  await expect(cleo.getByRole('tab', { name: 'Home' })).toBeVisible();
}
