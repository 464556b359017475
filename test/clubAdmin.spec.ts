import {
  GroupGateType,
  GroupType,
  GroupUserStatus,
  GroupVisibility,
  KudoReferenceType,
  MeetParticipantStatus,
  MeetParticipantType,
  PICKLEBALL_SPORT_ID,
  sportsById,
} from '../contract/index.ts';
import { type ApiUser, as, button, expect, press, test, wordsIn } from './browser';
import { heading, next, radio } from './steps/clubs';
import { clubNamed } from './sweep/find';

const word = wordsIn('en');
const ERROR = word('common:error_occurs');
const LOS_ANGELES = 4;
const HOUR = 3600;
const NAME = 'Palms Paddlers';

test('a founder goes back at every step of the setup, gets one club, and sets it up', async ({
  backEnd,
  openBrowser,
}) => {
  test.slow();
  const marcus = await as(backEnd, 'marcus');
  const page = await openBrowser('marcus');
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  const created: string[] = [];
  page.on('response', (response) => {
    if (response.request().method() === 'POST' && response.url().endsWith('/groups') && response.ok())
      created.push(response.url());
  });
  const [SPORT, NAMING, CHAT, INVITE, PLAN] = [
    'What does your club play?',
    'Name your club',
    'Want a club chat?',
    'Invite your players',
    'Plan your first activity',
  ] as const;

  await test.step('sport and name; another sport drops the level', async () => {
    await button(page, /^Create/).click();
    await button(page, /^Create a club/).click();
    await expect(page.getByText('100% free')).toBeVisible();
    await press(page, 'Create a club');
    await page.getByText('Los Angeles').last().click();
    await next(page, SPORT);
    await radio(page, 'Pickleball').click();
    await radio(page, /^Beginner/).click();
    await next(page, NAMING);
    await press(page, 'Back');
    await radio(page, 'Tennis').click();
    await expect(radio(page, 'All levels')).toBeChecked();
    await next(page, NAMING);
    await page.getByLabel('Club name').fill('Palms');
    await radio(page, /^Public/).click();
    await backEnd.dev('PUT', 'faults', [{ method: 'POST', path: '/groups', status: 500 }]);
    await press(page, 'Next');
    await expect(page.getByText(ERROR)).toBeVisible();
    await next(page, CHAT);
  });

  await test.step('back from the chat step renames the real club', async () => {
    await press(page, 'Back');
    await expect(heading(page, CHAT)).toBeHidden();
    await expect(page.getByLabel('Club name')).toHaveValue('Palms');
    await page.getByLabel('Club name').fill(NAME);
    await next(page, CHAT);
    await press(page, 'No chat');
    await expect(heading(page, INVITE)).toBeVisible();
    await page.goBack();
    await press(page, 'Club chat');
    await expect(heading(page, INVITE)).toBeVisible();
  });

  const { id } = await clubNamed(marcus, NAME);
  const saved = () => marcus.send('GET', `/groups/${id}`);

  await test.step('the code is shared, and the club opens', async () => {
    await press(page, 'Copy');
    const { ref_code } = await saved();
    await expect
      .poll(() => page.evaluate(() => navigator.clipboard.readText()))
      .toBe(
        `Join ${NAME} on Zumaro! Use the club code ${ref_code} when you sign up, or search for it in Discover.`,
      );
    // There was nothing to fill in, so the browser doesn't ask.
    await page.goBack();
    await press(page, 'Club chat');
    await next(page, PLAN);
    await press(page, 'Back');
    await expect(heading(page, PLAN)).toBeHidden();
    await next(page, PLAN);
    await next(page, `${NAME} is ready!`);
    await press(page, 'See your club');
    expect(created).toHaveLength(1);
    await expect
      .poll(saved)
      .toMatchObject({ sport_id: 2, sport_level_id: null, enable_chat: true, enable_auto_approval: true });
  });

  await test.step('a setting that was not saved offline does not go out with the next one', async () => {
    await press(page, 'Club menu');
    await press(page, 'Settings');
    await press(page, 'Privacy');
    await radio(page, /^Private/).click();
    await page.route('**/api/groups/*', (route) => route.abort('internetdisconnected'));
    await press(page, 'Update');
    await expect(page.getByText(ERROR)).toBeVisible();
    await page.unrouteAll();
    await press(page, 'Club settings');
    await press(page, 'Permissions');
    await page.getByRole('switch').press('Space');
    await press(page, 'Update');
    await press(page, 'Privacy');
    await expect(radio(page, /^Public/)).toBeChecked();
    expect((await saved()).visibility).toBe(GroupVisibility.Public);
    await radio(page, /^Private/).click();
    await radio(page, /^Members can approve/).click();
    await press(page, 'Update');
    await expect.poll(saved).toMatchObject({
      visibility: GroupVisibility.Private,
      gate_type: GroupGateType.MemberGated,
      enable_auto_approval: false,
    });
  });

  await test.step('a failed deletion stays in the settings', async () => {
    const deleteClub = async () => {
      // A tap that follows the last one too closely is ignored.
      await expect(async () => {
        await press(page, 'Options');
        await expect(page.getByText('Delete club')).toBeVisible({ timeout: 3000 });
      }).toPass();
      await page.getByText('Delete club').click();
      const response = page.waitForResponse((each) => each.request().method() === 'DELETE');
      await press(page, 'Delete');
      await response;
    };
    await backEnd.dev('PUT', 'faults', [{ method: 'DELETE', path: '/groups/*', status: 500 }]);
    await deleteClub();
    await expect(page.getByText(ERROR)).toBeVisible();
    await deleteClub();
    await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
    await expect(saved()).rejects.toThrow('404');
  });
});

test('reports and rankings show the figures of a small club', async ({ backEnd, openBrowser }) => {
  const people = await Promise.all(
    ['marcus', 'omar', 'ida', 'linh', 'hanh', 'sofia'].map((who) => as(backEnd, who)),
  );
  const [marcus, omar, ida, linh, hanh] = people as [ApiUser, ApiUser, ApiUser, ApiUser, ApiUser];
  const where = { community_id: LOS_ANGELES, sport_id: PICKLEBALL_SPORT_ID };
  const { id } = await marcus.send('POST', '/groups', { name: NAME, type: 1, ...where });
  for (const person of people.slice(1))
    await person.send('PUT', `/groups/${id}/users/${person.id}`, { status: GroupUserStatus.Request });

  // Marcus hosts and plays. Spots taken: 5 of 8, 3 of 4 and 2 of 4, which is 10 of 16.
  const meetIds: number[] = [];
  for (const [num_players, players] of [
    [8, [omar, ida, linh, hanh]],
    [4, [omar, ida]],
    [4, [omar]],
  ] as const) {
    const status = MeetParticipantStatus.Approved;
    const meet = await marcus.send('POST', '/meets', {
      ...where,
      groups: [{ groupId: id, groupTagIds: [] }],
      start_datetime: Math.floor(Date.now() / 1000) + (meetIds.length + 1) * HOUR,
      duration: HOUR,
      num_players,
      auto_approval: true,
      host_status: status,
    });
    meetIds.push(meet.id);
    for (const player of players)
      await player.send('POST', `/meets/${meet.id}/participants`, {
        ref_type: MeetParticipantType.User,
        ref_id: player.id,
        status,
      });
  }
  await backEnd.dev('PUT', 'clock', { by: 5 * HOUR });
  const kudo_dimension_id = sportsById.get(PICKLEBALL_SPORT_ID)!.kudo_dimensions[0]!.id;
  for (const [giver, receiver] of [
    [marcus, ida],
    [omar, ida],
    [ida, omar],
  ] as const)
    await giver.send('POST', '/kudos', {
      reference_type: KudoReferenceType.Meet,
      reference_id: String(meetIds[0]),
      kudos: [{ user_id: receiver.id, kudo_dimension_id }],
    });

  const page = await openBrowser('marcus', `/overlays/clubs/${id}`);
  await press(page, 'Club menu');
  await press(page, 'Reports');
  const cards = page.getByRole('tabpanel').last().getByRole('listitem');
  await expect(cards).toHaveText(['63%Spots filled', '3Activities', '5Active members', '6Members']);
  await expect(button(page, /^Ida.* 2 activities$/)).toBeVisible();

  const rows = page.getByRole('alertdialog').getByRole('button');
  await press(page, 'See all');
  await expect(rows).toHaveText([
    /^1.*(Marcus|Omar).*3$/,
    /^2.*(Marcus|Omar).*3$/,
    /^3.*Ida.*2$/,
    /^\D.*1$/,
    /^\D.*1$/,
  ]);
  await radio(page, 'Last year').click();
  await expect(page.getByText('No ranking for this period')).toBeVisible();
  await press(page, 'Close');
  await button(page, /Ida.* 2 kudos$/).click();
  await expect(rows).toHaveText([/^1.*Ida.*2$/, /^2.*Omar.*1$/]);
  await press(page, 'Close');

  await test.step('figures never stand under the name of another period', async () => {
    await backEnd.dev('PUT', 'faults', [{ path: '/groups/*/statistics/summary', status: 500, times: 99 }]);
    await press(page, 'All time');
    await radio(page, 'Last year').click();
    await expect(page.getByText(word('kit:failed.title'))).toBeVisible();
    await expect(cards).toHaveCount(0);
    await backEnd.dev('PUT', 'faults', []);
    await press(page, word('common:retry'));
    await expect(page.getByText(word('GroupInsightsOverlay:club_activities_empty'))).toBeVisible();
    await press(page, 'Go to activities');
    await expect(page).toHaveURL(/detail\/activities$/);
  });
});

test('staff list an outside club, which has no chat step and is followed rather than joined', async ({
  backEnd,
  openBrowser,
}) => {
  const [sofia, omar] = await Promise.all([openBrowser('sofia'), openBrowser('omar')]);
  await button(sofia, /^Create/).click();
  await button(sofia, /^Create a club/).click();
  await expect(sofia.getByText('100% free')).toBeVisible();
  await press(sofia, 'Create a club');
  await sofia.getByText('Outside club', { exact: true }).click();
  await expect(sofia.getByText('100% free')).toBeHidden();
  await sofia.getByText('Los Angeles').last().click();
  await next(sofia, 'What does your club play?');
  await radio(sofia, 'Tennis').click();
  await next(sofia, 'Name your club');
  await sofia.getByLabel('Club name').fill(NAME);
  await expect(sofia.getByRole('switch')).toHaveCount(0);
  await next(sofia, 'Invite your players');
  await next(sofia, 'Plan your first activity');
  await expect(sofia.getByText(word('groups:create_recurring_schedule'), { exact: true })).toBeVisible();
  await expect(sofia.getByText(word('common:create_competition'), { exact: true })).toBeHidden();
  await next(sofia, `${NAME} is ready!`);
  await press(sofia, 'See your club');
  await button(sofia, /^Followers/).click();

  const club = await clubNamed(await as(backEnd, 'omar'), NAME);
  expect(club).toMatchObject({ type: GroupType.External, enable_chat: false });
  await omar.goto(`/overlays/clubs/${club.id}`);
  await expect(button(omar, 'Claim this club')).toBeVisible();
  await press(omar, 'Follow club');
  await expect(button(sofia, /Omar/)).toBeVisible();
  await press(omar, 'Unfollow club');
  await expect(button(sofia, /Omar/)).toBeHidden();
});

test('a ranking loads page by page, and repeats a page that failed', async ({ backEnd, openBrowser }) => {
  const marcus = await as(backEnd, 'marcus');
  const { id } = await clubNamed(marcus, 'Venice Dink Club');
  const path = `/groups/${id}/statistics/MOST_ACTIVE_RANKINGS`;
  const ranking: { user_id: number }[] = await marcus.send('GET', `${path}?timeframe=ALL_TIME&limit=50`);
  expect(ranking.length).toBeGreaterThan(10);
  const { players } = await marcus.send('GET', `/players/userIds?user_ids=${ranking.at(-1)!.user_id}`);

  const page = await openBrowser('marcus');
  const offsets: number[] = [];
  await page.route(`**/api${path}*`, (route) => {
    offsets.push(Number(new URL(route.request().url()).searchParams.get('skip')));
    return offsets.length === 2 ? route.fulfill({ status: 500 }) : route.continue();
  });
  await page.goto(`/overlays/clubs/${id}/detail/reports`);
  await page.getByRole('tabpanel').getByRole('button', { name: 'See all' }).click();
  const card = page.getByRole('alertdialog');
  const scrollTo = (text: string) =>
    expect(async () => {
      await card.getByRole('button').last().hover({ timeout: 2000 });
      await page.mouse.wheel(0, 2000);
      await expect(card.getByText(text)).toBeInViewport({ timeout: 500 });
    }).toPass();
  await scrollTo(word('kit:more_failed'));
  await press(page, word('common:retry'));
  await scrollTo(players[0].name);
  expect(offsets.slice(0, 3)).toEqual([0, 10, 10]);
});
