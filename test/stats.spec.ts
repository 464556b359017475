/*
 * Plays padel matches through the API and then checks the figures that the app derives from them,
 * in the stats tab and in the sheets of a meet or a competition. `fourPlayers` signs in the
 * players, whose requests `playMeet` and `playCompetition` use to enter scores and stats; a
 * browser opened afterwards shows the result. The expected numbers follow from those two
 * functions, so a change to a score or a stat there changes them in several tests. The last tests
 * use the demo data instead, with slow, failing or very long answers.
 */
import type { Locator, Page } from '@playwright/test';
import type { Stores } from '~/stores';
import {
  CompetitionDrawFormatType,
  CompetitionMatchStatus,
  CompetitionStage,
  MeetMatchGeneratorScheme,
  MeetParticipantStatus,
  MeetParticipantType,
  sportsById,
} from '../contract/index.ts';
import { createCompetition, loadCompetition } from './api/competitions';
import { type ApiUser, as, type BackEnd, expect, press, selectTab, test } from './browser';

/**
 * Exists in the browser and not in the test process, so it can be used only inside
 * `page.evaluate`, and only after `openWithStores`.
 */
declare const stores: Stores;

// Nobody in the demo world plays padel, so its figures come from these tests alone.
const [LOS_ANGELES, TENNIS, PADEL] = [4, 2, 3];
/**
 * Takes the sport's first three stats by position, so these names depend on the order in the
 * contract.
 */
const [ACES, WINNERS, ERRORS] = sportsById.get(PADEL)!.stats.map(({ id }) => id);

type Four = Record<'sofia' | 'marcus' | 'omar' | 'ida', ApiUser>;

async function fourPlayers(backEnd: BackEnd): Promise<Four> {
  const names = ['sofia', 'marcus', 'omar', 'ida'];
  // Signs in all four at the same time. `Promise.all` keeps the order, and each result carries its
  // name anyway.
  return Object.fromEntries(await Promise.all(names.map(async (name) => [name, await as(backEnd, name)])));
}

/** Sofia wins with Marcus and with Omar, and loses with Ida. She has 3 aces and an error, Omar 2 winners. */
async function playMeet({ sofia, marcus, omar, ida }: Four): Promise<number> {
  // The meet starts in ten minutes. Sofia's own place comes from `host_status`, which is why only
  // the other three join below.
  const { id } = await sofia.send('POST', '/meets', {
    name: 'Padel four',
    start_datetime: Math.floor(Date.now() / 1000) + 600,
    duration: 3600,
    community_id: LOS_ANGELES,
    sport_id: PADEL,
    num_players: 4,
    auto_approval: true,
    host_status: MeetParticipantStatus.Approved,
  });
  for (const player of [marcus, omar, ida])
    await player.send('POST', `/meets/${id}/participants`, {
      ref_type: MeetParticipantType.User,
      ref_id: player.id,
      status: MeetParticipantStatus.Approved,
    });
  // Loaded after everybody has joined. Matches and stats refer to a player's entry in this meet,
  // not to the user, and `entryOf` translates between the two.
  const { participants } = await sofia.send('GET', `/meets/${id}`);
  const entryOf = (user: ApiUser) => participants.find((entry: any) => entry.reference_id === user.id).id;
  // Four players who rotate partners on one court make three matches, in which each pair plays
  // together once.
  const { matches } = await sofia.send('POST', `/meets/${id}/matches/generate`, {
    scheme: MeetMatchGeneratorScheme.RotatingPartners,
    sublocations: [0],
    participant_ids: participants.map((entry: any) => entry.id),
    persist: true,
  });
  // Adds to a player's count by `diff`. All stats go to the first match, whichever pairs meet
  // there, so they belong to the meet as a whole and not to a certain result.
  const note = (user: ApiUser, sport_stat_id: unknown, diff: number) =>
    sofia.send('PUT', '/competitions/stats', {
      score_id: matches[0].scores[0].id,
      context_id: entryOf(user),
      sport_stat_id,
      diff,
    });
  await note(sofia, ACES, 3);
  await note(sofia, ERRORS, 1);
  await note(omar, WINNERS, 2);
  for (const match of matches) {
    // The generator chooses the sides, so the score has to follow the team that Ida is in: 2–6 if
    // it is the first, otherwise 6–2.
    const isFirst = (user: ApiUser) =>
      match.team_1.members.some((member: any) => member.meet_participant_id === entryOf(user));
    // Ida's side always loses.
    const [team1_score, team2_score] = isFirst(ida) ? [2, 6] : [6, 2];
    await sofia.send('PUT', `/competitions/scores/${match.scores[0].id}`, { team1_score, team2_score });
    // The score is saved before the match is completed, so that no match is ever completed without
    // its result.
    await sofia.send('PUT', `/meets/${id}/matches/${match.id}`, { status: CompetitionMatchStatus.Completed });
  }
  return id;
}

/** Sofia and Marcus win the pool match (2 aces of hers) and lose the final (1 ace; 4 winners of Ida's). */
async function playCompetition({ sofia, marcus, omar, ida }: Four) {
  // Two teams in one pool make a single match, and since two continue, both meet again in the
  // final.
  const competition = await createCompetition(sofia, {
    state: 'started',
    fields: { name: 'Padel cup', sport_id: PADEL },
    format: { draw_format: CompetitionDrawFormatType.SinglePoolPlay, num_groups: 1, num_continue: 2 },
    teams: 2,
    players: [
      [sofia, marcus],
      [omar, ida],
    ],
  });
  // The pool match has to come first, because the final follows from it.
  for (const [stage, winner, stats] of [
    [CompetitionStage.Regular, 'Team 1', [[sofia, ACES, 2]]],
    [
      CompetitionStage.Playoff,
      'Team 2',
      [
        [sofia, ACES, 1],
        [ida, WINNERS, 4],
      ],
    ],
  ] as const) {
    // Loaded anew in each round, so that the final is read as it stands after the pool match was
    // finalized.
    const { matches, teams, participants, path } = await loadCompetition(sofia, competition.id);
    const match = matches.find((each) => each.stage === stage)!;
    const score_id = match.scores[0]!.id;
    for (const [user, sport_stat_id, diff] of stats) {
      const context_id = participants.find(({ reference_id }) => reference_id === user.id)!.id;
      await sofia.send('PUT', '/competitions/stats', { score_id, context_id, sport_stat_id, diff });
    }
    // The winner is given by name, but may be either side of the match. Team 1 wins 6–4 as the
    // first side and 4–6 as the second.
    const isFirst = teams.find(({ name }) => name === winner)!.id === match.team1_id;
    const [team1_score, team2_score] = isFirst ? [6, 4] : [4, 6];
    await sofia.send('PUT', `/competitions/scores/${score_id}`, { team1_score, team2_score });
    await sofia.send('PUT', `${path}/matches/${match.id}/finalization`, { is_finalized: true });
  }
  return competition;
}

/** Reloads the app at this address, with its stores in reach of the test. */
async function openWithStores(page: Page, uri: string): Promise<void> {
  // Has to be added before `goto`, since the app calls this function while it starts.
  await page.addInitScript('window.onZumaroStarted = (stores) => { window.stores = stores; }');
  await page.goto(uri);
  // The page counts as loaded before the app has started, so this waits until the stores have been
  // handed over.
  await page.waitForFunction('window.stores');
}

/** Each row's visible lines contain these texts in this order, and there are no other rows. */
const expectRows = (rows: Locator, expected: string[][]) =>
  expect(rows.filter({ visible: true })).toHaveText(
    expected.map((texts) => new RegExp(`${texts.join(String.raw`\s[^]*?\b`)}$`)),
    { useInnerText: true },
  );

/**
 * A pattern, because the tab's name also contains the number on its badge.
 */
const openTab = (page: Page) => page.getByRole('tab', { name: /Stats/ }).click();
const choose = (page: Page, name: string) => page.getByRole('radio', { name }).last().click();
const FAILED = 'That one went wide';

test('the stats tab shows the figures of a meet and a competition', async ({ openBrowser, backEnd }) => {
  const players = await fourPlayers(backEnd);
  await playMeet(players);
  await playCompetition(players);
  // Puts padel among Sofia's own sports before she opens the app, where the filter has to offer
  // it.
  const sport_level_ids = [TENNIS, PADEL].map((id) => sportsById.get(id)!.levels[0]!.id);
  await players.sofia.send('PUT', `/users/${players.sofia.id}/sports`, { sport_level_ids });
  const page = await openBrowser('sofia');
  await openTab(page);

  const activity = (name: string) => page.getByTestId('past-activity').filter({ hasText: name });
  // The aces of both matches add up, 2 + 1 = 3, and one win in two matches is 50%.
  await expectRows(activity('Padel cup'), [['2 teams · 2 matches', 'Aces · 3', '50%', '1 win']]);
  await expectRows(activity('Padel four'), [['4 players · 3 matches', '67%', '2 wins']]);
  await activity('Padel four').click();
  // The dot stands for whatever separates the two scores, and either side may come first. All
  // three matches of the meet ended 6–2.
  await expect(page.getByText(/^(6.2|2.6)$/)).toHaveCount(3);
  await press(page, 'Go to the matches');
  await expect(page).toHaveURL(/meet-detail\/\d+\/matches/);
  await press(page, 'Back');
  await activity('Padel cup').click();
  await press(page, 'Go to the matches');
  await expect(page).toHaveURL(/competition-detail\/[\w-]+\/matches/);
  await press(page, 'Back');

  const pairings = page.getByTestId('ranked-player');
  await selectTab(page, 'Teammates');
  await page.getByRole('button', { name: /^Sports/ }).click();
  await page.getByText('Padel', { exact: true }).click();
  // With Marcus she won at the meet and in the pool and lost the final, so 2 of 3. With Omar and
  // with Ida she played once each, at the meet.
  await expectRows(pairings, [
    ['Marcus', '3', '67%'],
    ['Omar', '1', '100%'],
    ['Ida', '1', '0%'],
  ]);
  await selectTab(page, 'Opponents');
  // Omar was across the net twice at the meet and twice in the competition, with one win for Sofia
  // each time: 2 of 4. Against Ida she won both at the meet and one in the competition: 3 of 4.
  await expectRows(pairings, [
    ['Omar', '4', '50%'],
    ['Ida', '4', '75%'],
    ['Marcus', '2', '50%'],
  ]);
  await selectTab(page, 'Favorable');
  // Omar and Marcus are at exactly 50%, which isn't enough for this list.
  await expectRows(pairings, [['Ida', '4', '75%']]);

  // A win is worth 3 points and a loss 1.
  const teams = page.getByTestId('team-row');
  await selectTab(page, 'Charts');
  // Two wins and a loss make 2 × 3 + 1 = 7 points. Omar and Ida have one win and two losses, so 3
  // + 2 = 5. The last two numbers in a row are wins and matches.
  await expectRows(teams.nth(0), [['Marcus', '7', '1', '2', '3']]);
  await expectRows(teams.nth(1), [['Omar', '5', '1', '1', '3']]);
  // Four players form six different pairs, and Sofia is in three of them.
  await expect(teams).toHaveCount(6);
  await selectTab(page, 'My teams');
  await expect(teams).toHaveCount(3);
  await press(page, 'Points: 7');
  await expectRows(page.getByTestId('team-totals'), [['7', '2', '3', '67%', 'Win %']]);
  await press(page, 'Matches: 3');
  const winners = page.getByTestId('match-side').filter({ has: page.getByRole('img', { name: 'Winner' }) });
  await expect(winners).toHaveCount(3);
  // The third winner is the team of Omar and Ida, who took the final.
  await expect(winners.filter({ hasText: 'Sofia' })).toHaveCount(2);
  await page
    .getByRole('button', { name: /^Padel cup/ })
    .first()
    .click();
  await expect(page).toHaveURL(/competition-detail/);
});

test('the stats of a competition follow the stage and the team', async ({ openBrowser, backEnd }) => {
  const { id, uri } = await playCompetition(await fourPlayers(backEnd));
  const page = await openBrowser('sofia');
  await openWithStores(page, uri);
  await expect(page.getByText('Padel cup').first()).toBeVisible();
  const sheet = `/overlays/stats/by-rankings/competition/${id}`;
  // `void` drops the result, which `evaluate` would otherwise wait for and try to send back to the
  // test.
  await page.evaluate((address) => void stores.services.navigation.post(address), sheet);
  const rows = page.getByTestId('participant-stats');
  // Both stages together: 4 winners make 8 points and 2 + 1 aces make 6, so each counts 2.
  const [ida, sofia] = [
    ['Ida', 'Team 2', '4 winners', '8', 'pts'],
    ['Sofia', 'Team 1', '3 aces', '6', 'pts'],
  ];
  await expectRows(rows, [ida, sofia]);

  await press(page, 'Everyone');
  await choose(page, 'Team 1');
  await expectRows(rows, [sofia]);

  // The pool's figures arrive after those of the playoffs.
  const pool = Promise.withResolvers<void>();
  const isPool = (url: string) => url.includes(`competition_stage=${CompetitionStage.Regular}`);
  // Holds back the pool's requests until the test resolves the promise. Later ones then pass at
  // once.
  await page.route(
    ({ href }) => isPool(href),
    (route) => pool.promise.then(() => route.continue()),
  );
  await press(page, 'All stages');
  await choose(page, 'Pool stage');
  await expect(page.getByRole('radio')).toHaveCount(0);
  // The answer is still held back, so the rows of all stages have to go as soon as the filter
  // changes.
  await expect(rows).toHaveCount(0);
  await press(page, 'Pool stage');
  await choose(page, 'Playoffs');
  // Team 1 is still chosen, which leaves out Ida and her winners in the final.
  const inPlayoffs = [['Sofia', '1 ace', '2', 'pts']];
  await expectRows(rows, inPlayoffs);
  // Set up before the release, so that the answer can't slip by unseen.
  const late = page.waitForResponse((response) => isPool(response.url()));
  pool.resolve();
  // Waits for the whole body. Only then could the late answer have replaced the rows of the
  // playoffs.
  await (await late).finished();
  await expectRows(rows, inPlayoffs);

  // Fails 99 times, so that a request which the app repeats by itself doesn't succeed before the
  // error has been seen.
  await backEnd.dev('PUT', 'faults', [{ path: '/competitions/stats/summary', status: 500, times: 99 }]);
  await press(page, 'Playoffs');
  await choose(page, 'Pool stage');
  // The page loads again once the closed sheet is gone.
  await expect(page.getByRole('radio', { includeHidden: true })).toHaveCount(0);
  await expect(page.getByText(FAILED)).toBeVisible();
  await backEnd.dev('PUT', 'faults', []);
  await press(page, 'Try again');
  await expectRows(rows, [['Sofia', '2 aces', '4', 'pts']]);
});

test('a meet shows its stats by category, by player and as a ranking', async ({ openBrowser, backEnd }) => {
  const id = await playMeet(await fourPlayers(backEnd));
  const page = await openBrowser('omar');
  await openWithStores(page, `/overlays/meet-detail/${id}/matches`);
  await expect(page.getByText('Padel four').first()).toBeVisible();
  const open = (kind: string) =>
    page.evaluate(
      (uri) => void stores.services.navigation.post(uri),
      `/overlays/stats/by-${kind}/meet/${id}`,
    );
  const rows = page.getByTestId('participant-stats');

  await open('categories');
  // One section for each stat that was noted, with the player and the count from `playMeet`.
  await expectRows(page.getByTestId('stat-section'), [
    ['Aces', 'Sofia', 'x3'],
    ['Winners', 'Omar', 'x2'],
    ['Unforced errors', 'Sofia', 'x1'],
  ]);
  // Closes the sheet before the next one opens, since the sheets by player and by ranking use the
  // same test id for their rows.
  await page.keyboard.press('Escape');
  await open('players');
  // Marcus and Ida have no stats, so they get no row.
  await expectRows(rows, [
    ['Omar', '2 winners'],
    ['Sofia', '3 aces · 1 unforced error'],
  ]);
  await page.keyboard.press('Escape');
  await open('rankings');
  // Sofia's 3 aces give 6 points and her error takes one away. Omar's 2 winners give 4.
  await expectRows(rows, [
    ['Sofia', '5', 'pts'],
    ['Omar', '4', 'pts'],
  ]);
  await selectTab(page, 'Offense');
  // The error doesn't count as offense, so Sofia is back at 6.
  await expectRows(rows.first(), [['Sofia', '6', 'pts']]);
});

test('a changed filter drops the old rows at once, and a failure offers a retry', async ({
  openBrowser,
  backEnd,
}) => {
  const page = await openBrowser('linh');
  const rows = page.getByTestId('ranked-player');
  await openTab(page);
  await selectTab(page, 'Teammates');
  await expect(rows.first()).toBeVisible();
  // The handler neither answers nor continues, so this request stays open. The old rows then have
  // to vanish without new ones to replace them.
  await page.route(/pairing.*sport_id=36/, () => {});
  await page.getByRole('button', { name: /^Sports/ }).click();
  await page.getByText('Pickleball', { exact: true }).last().click();
  await expect(page.getByRole('button', { name: 'Sports · Pickleball' })).toBeVisible();
  await expect(rows).toHaveCount(0);

  await selectTab(page, 'Rankings');
  await expect(page.getByText(/Your rank: \d+/)).toBeVisible();
  await press(page, 'Gender');
  await page.getByRole('radio', { name: 'Men', exact: true }).click();
  // This comparison minds upper and lower case, so "Woman" doesn't pass for "Man". It also waits
  // for the filtered list, without which the next check could pass on an empty one.
  await expect(rows.first()).toContainText('Man');
  await expect(rows.filter({ hasText: 'Woman' })).toHaveCount(0);
  await expect(page.getByText(/Your rank/)).toBeHidden();

  await backEnd.dev('PUT', 'faults', [{ path: '/statistics/stats-team-sizes', status: 500, times: 99 }]);
  await selectTab(page, 'Charts');
  await expect(page.getByText(FAILED)).toBeVisible();
  await backEnd.dev('PUT', 'faults', []);
  // A list also asks again by itself when it is laid out.
  const doubles = page.getByRole('tab', { name: 'Doubles (2v2)' });
  // Presses whichever is there: the retry button, or the tab if the list has loaded again in the
  // meantime.
  await page.getByRole('button', { name: 'Try again', exact: true }).or(doubles).click();
  await expect(doubles).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByTestId('team-row').first()).toBeVisible();
});

test('every opening of the tab clears its badge, and a long history mounts few rows', async ({
  openBrowser,
  backEnd,
}) => {
  const page = await openBrowser('marcus');
  const marcus = await as(backEnd, 'marcus');
  // A real entry serves as the pattern for the 2000 made-up ones, so they have every field that
  // the app expects.
  const [first] = await marcus.send('GET', `/statistics/activity-history?user_id=${marcus.id}`);
  await page.route(/activity-history/, async (route) => {
    const json = Array.from({ length: 2000 }, (_, n) => ({
      ...first,
      contextId: n,
      contextName: `Night ${n}`,
    }));
    await route.fulfill({ json });
  });
  await openWithStores(page, '/');
  const tab = page.getByRole('tab', { name: /Stats/ });
  // Two rounds, because a badge that is cleared only at the first opening would pass a single one.
  // Going home in between makes the next press an opening again.
  for (const count of [7, 3]) {
    await page.getByRole('tab', { name: 'Home' }).click();
    // Sets the badge in the app's own state, without a message from the server.
    await page.evaluate((stats) => stores.states.user.badges.parseJson({ stats }), count);
    await expect(tab).toContainText(String(count));
    await tab.click();
    await expect(tab).toHaveText('Stats');
  }

  const rows = page.getByTestId('past-activity');
  // The wheel scrolls what lies under the pointer, so the pointer has to be over the list.
  await rows.first().hover();
  // A single turn may not reach the end, so it repeats until the last of the 2000 entries shows.
  await expect(async () => {
    await page.mouse.wheel(0, 100_000);
    await expect(page.getByText('Night 1999')).toBeVisible({ timeout: 1000 });
  }).toPass();
  // Counted at the end of the list, where a list that kept its rows would have mounted all 2000.
  expect(await rows.count()).toBeLessThan(30);
});

test('the stats pane of an old meet opens the sheets', async ({ openBrowser, backEnd }) => {
  const marcus = await as(backEnd, 'marcus');
  // Asks for 50 entries, so that the answer reaches back to this old meet, which is then found by
  // name because its id isn't fixed here.
  const history = await marcus.send('GET', `/statistics/activity-history?user_id=${marcus.id}&limit=50`);
  const { contextId } = history.find(({ contextName }: any) => contextName === 'The very first one');
  const page = await openBrowser('marcus', `/overlays/meet-detail/${contextId}/matches`);
  await press(page, 'Stats');
  await press(page, 'Stats by player');
  // The list has to match in number and order: three rows, with Ida first.
  await expect(page.getByTestId('participant-stats')).toHaveText([/Ida/, /Marcus/, /Omar/]);
});
