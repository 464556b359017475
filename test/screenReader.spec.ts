/*
 * Runs through the main tasks of a player and a host using names, roles and states from the
 * accessibility tree instead of the visible layout. A `ScreenReader` is bound to one page and
 * finds, presses, types and listens there. The first three steps share the new player's page and
 * build on each other, while the last two open browsers of their own for users who already exist.
 */
import { createCompetition } from './api/competitions';
import { as, expect, test, wordsIn } from './browser';
import { ScreenReader } from './ScreenReader';

test('a player and a host do everything that matters by the accessibility tree alone', async ({
  page,
  backEnd,
  openBrowser,
}) => {
  const hanh = await as(backEnd, 'hanh');
  // Starts in half an hour and approves by itself, so the player can go straight from joining to
  // "You're playing" without any action by the host.
  await hanh.send('POST', '/meets', {
    name: 'Lunch shuttles',
    community_id: 1,
    sport_id: 1,
    start_datetime: Math.floor(Date.now() / 1000) + 1800,
    duration: 3600,
    num_players: 4,
    auto_approval: true,
  });
  await page.goto('/');
  const reader = await ScreenReader.on(page);

  await test.step('sign up', async () => {
    await reader.press('Sign up');
    await reader.type('Your name', 'Mai Nguyễn');
    await reader.type('Email', 'mai@example.com');
    await reader.type('Password', 'secret7');
    await reader.press('Sign up');
    await reader.press('I agree');
    await reader.press('Get started');
    await reader.press(/Ho Chi Minh City/, 'radio');
    await reader.press('Next');
    await reader.press('Badminton');
    await reader.press('Beginner', 'radio');
    await reader.press('Save');
    await reader.hears(/Badminton.*Beginner/);
    await reader.press('Next');
    await reader.press('Skip');
    await reader.press(wordsIn('en')('OnboardCompletedOverlay:get_started'));
  });

  await test.step('find a meet, join it and chat', async () => {
    await reader.press('Discover', 'tab');
    await reader.press(/Lunch shuttles/);
    await reader.press('Join meet');
    await reader.hears("You're playing");
    await reader.press(/^Chat/, 'tab');
    await reader.type(/message/i, 'On my way');
    await reader.press('Send');
    await reader.hears('On my way');
    await reader.press('Back');
  });

  await test.step('create a meet', async () => {
    await reader.press('Home', 'tab');
    await reader.press(/^Create/);
    await reader.press(/^Create a meet/);
    await reader.press(/^Public meet/);
    // Sent with fields still empty, to check how the errors are announced.
    await reader.press('Create a meet');
    await reader.hears("Fill in what's marked in red.");
    // The problem is part of the button's name, so it is heard as soon as the button gets focus.
    const date = 'Pick a date and time Missing';
    expect((await reader.finds('button', date)).states.invalid).toBe('true');
    // Focus may move a moment after the message appears, so it is polled. It has to land on the
    // date although the place is missing as well.
    await expect.poll(async () => (await reader.focused())?.name).toBe(date);
    await reader.press(date);
    await reader.press('Confirm');
    await reader.press('Where? Missing');
    await reader.press(/^To be decided/);
    await reader.press('Create a meet');
    // No name was typed, yet the new meet has to carry a heading of its own.
    await reader.finds('heading', /^Badminton doubles/i);
  });

  await test.step('enter a score and read the standings', async () => {
    const marcus = await as(backEnd, 'marcus');
    const { uri, matches } = await createCompetition(marcus, { state: 'started', teams: 2 });
    const host = await openBrowser(
      'marcus',
      `/overlays/matches/competition-match-detail/${matches[0]!.competition_id}/${matches[0]!.id}`,
    );
    const organizer = await ScreenReader.on(host);
    await organizer.press(/^Game 1/);
    await organizer.press('Increase: Team 1');
    await organizer.hears('Team 1: 1');
    await organizer.press('Back');
    await organizer.press('Finalize match');
    await organizer.finds('button', 'Reopen match');
    await host.goto(`${uri}/matches`);
    await organizer.press('Standings');
    // A single point makes the game 1:0, which is enough for a win once the match is final: rank 1
    // with 3 points, 1 win and 0 losses.
    await organizer.finds('button', /^1 .* points: 3, wins: 1, losses: 0/);
  });

  await test.step('answer a notification and change a setting', async () => {
    const host = await ScreenReader.on(await openBrowser('ida'));
    await host.press(/^Notifications/);
    await host.press(/wants to join.*Unread/i);
    await host.press(/^Confirm /);
    // The m flag lets ^ match at the start of any line, not just at the start of everything heard.
    await host.hears(/^Confirmed • /m);
    await host.press('Back');
    await host.press('Back');
    await host.press('Ida Larsen');
    await host.press('Settings');
    await host.press('Notifications');
    await host.press(/^Essentials/, 'switch');
    await host.press('Turn off');
    // The switch is looked up anew on each poll, so its state is current and not the one from
    // before the tap.
    await expect.poll(async () => (await host.finds('switch', /^Essentials/)).states.checked).toBe('false');
  });
});
