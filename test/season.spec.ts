/*
 * Tells one long story in which each step starts from what the earlier ones left behind, so the
 * order cannot be changed. The steps live in the season folder and share the `Season` object with
 * its three pages, while the code here decides when the clock jumps.
 */
import { expect, test } from './browser';
import { createSchedule, foundClub, joinByCode, joinFromSuggestions } from './season/club';
import { announceCompetition, formTeams, playCompetition } from './season/competition';
import { giveKudos, joinMeet, pay, playMeet } from './season/meet';
import { findStats, findTrophies } from './season/profiles';
import { DAY, DAYS_TO_MEET, HOUR, passTime, type Season, ZONE } from './season/Season';

test.use({
  world: 'empty',
  timezoneId: ZONE,
  // Three browsers stay open for minutes: without animations and at scale 1 they cost far less.
  deviceScaleFactor: 1,
  contextOptions: { reducedMotion: 'reduce' },
  actionTimeout: 30_000,
});

/** Everything happens by taps, without an API call or a typed address. Only the clock is moved from outside. */
test('three newcomers play a whole season in an empty world', async ({ backEnd, newBrowser }) => {
  test.setTimeout(600_000);
  const [ana, ben, cleo] = [await newBrowser(), await newBrowser(), await newBrowser()];
  const season: Season = { ana, ben, cleo, everyone: [ana, ben, cleo], backEnd };
  const errors: Error[] = [];
  // Uncaught errors from all three pages are gathered throughout and checked once at the end, so
  // they do not cut the story short.
  for (const page of season.everyone) page.on('pageerror', (error) => errors.push(error));

  const code = await test.step('Ana signs up and founds a club', () => foundClub(season));
  await test.step('she creates a weekly schedule', () => createSchedule(season));
  await test.step('Ben signs up with the club code', () => joinByCode(season, code));
  await test.step('Cleo signs up and finds the club', () => joinFromSuggestions(season));
  await test.step('they join the first meet', () => joinMeet(season));
  await test.step('they pay Ana', () => pay(season));

  // The meet takes place in three days at the hour when the schedule was made. If that was 14:20,
  // the meet is at 14:00 and this jump of 71 hours ends at 13:20 on its day.
  await passTime(season, DAYS_TO_MEET * DAY - HOUR);
  await test.step('they play generated matches', () => playMeet(season));

  await passTime(season, 4 * HOUR);
  await test.step('they give kudos', () => giveKudos(season));
  await test.step('Ana announces a competition', () => announceCompetition(season));
  await test.step('they form two teams', () => formTeams(season));

  // The cup starts the day after it is announced, so 26 hours reach past its start.
  await passTime(season, DAY + 2 * HOUR);
  await test.step('they play the competition to its end', () => playCompetition(season));

  await passTime(season, DAY);
  await test.step('their profiles show trophies and kudos', () => findTrophies(season));
  await test.step('their stats count every match', () => findStats(season));
  expect(errors).toEqual([]);
});
