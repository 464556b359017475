/*
 * Drives the matches page of a competition in real browsers and checks layout, scrolling, mounting
 * and live updates. Each test first builds its competition through the back end as a signed-in
 * user, then opens the page for one or more users and compares what they see. The helpers above
 * the tests measure elements and imitate mouse and touch gestures. Most waiting is done by
 * retrying assertions, because pages follow the server and scrolling without a reload. Where a
 * test needs a failing request, it arms the fault just before the press that triggers it.
 */
import type { Locator, Page } from '@playwright/test';
import { CompetitionDrawFormatType as Draw, CompetitionStage } from '../contract/index.ts';
import { createCompetition, loadCompetition, playMatches } from './api/competitions';
import { as, expect, failOnce, press, test } from './browser';

const POOLS = { draw_format: Draw.SinglePoolPlay, num_groups: 2, num_continue: 2, consolation_bracket: true };

/**
 * The last exact match is clicked because a click on a locator with several matches throws in
 * Playwright.
 */
const showPane = (page: Page, name: string) => page.getByText(name, { exact: true }).last().click();
/** Measured from the top of the bracket, so that they do not depend on the scroll position. */
const middles = (cards: Locator) =>
  cards.evaluateAll((all) =>
    all.map((card) => {
      // A card at y 100 with height 40, in a bracket whose top has scrolled to -200, gives 100 +
      // 20 + 200 = 320. Rounding lets a Set recognise the same card when it is measured again
      // after a scroll.
      const { y, height } = card.getBoundingClientRect();
      return Math.round(y + height / 2 - card.closest('[data-testid=bracket]')!.getBoundingClientRect().y);
    }),
  );
/**
 * The box is null for an element that is not rendered, so callers wait for the element first.
 */
const position = async (element: Locator) => (await element.boundingBox())!;
const middleOf = async (element: Locator) => {
  const { x, width } = await position(element);
  return x + width / 2;
};

/**
 * A positive distance drags to the left. The pointer stays where the drag ends, and a later wheel
 * event acts at that spot.
 */
async function dragWithMouse(page: Page, x: number, y: number, distance: number) {
  await page.mouse.move(x, y);
  await page.mouse.down();
  // Several intermediate moves make this a drag rather than a single jump.
  await page.mouse.move(x - distance, y, { steps: 5 });
  await page.mouse.up();
}

/**
 * Playwright's own touchscreen only taps, so the touches go through the DevTools protocol, which
 * ties this helper to Chromium. The finger starts at (300, 600) and covers the distance in ten
 * equal moves: a dx of -120 is 12 pixels a move and ends at x 180.
 */
async function swipe(page: Page, dx: number, dy: number) {
  const device = await page.context().newCDPSession(page);
  const at = (step: number) => [{ x: 300 + (dx * step) / 10, y: 600 + (dy * step) / 10 }];
  await device.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
  for (let step = 1; step <= 10; step++)
    await device.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(step) });
  // The protocol wants an empty point list when a touch finishes.
  await device.send('Input.dispatchTouchEvent', { type: 'touchCancel', touchPoints: [] });
}

// The second number is the count of rounds, the base-two logarithm of the teams rounded up: 5
// teams need a bracket of 8 and so 3 rounds.
for (const [teams, rounds] of [
  [5, 3],
  [16, 4],
  [64, 6],
] as const)
  test(`a bracket of ${teams} teams lines up and scrolls both ways`, async ({ backEnd, openBrowser }) => {
    // The match for third place must not add a position to the final's column, where the count
    // below expects exactly one.
    const format = { draw_format: Draw.SingleElimination, third_place_match: true };
    const { uri } = await createCompetition(await as(backEnd, 'marcus'), { state: 'started', teams, format });
    const page = await openBrowser('marcus', `${uri}/matches`);
    await showPane(page, 'Bracket');
    // Rounds count from 1. The gestures measure the last column because a bounding box needs a
    // locator with a single match, and the final is alone there.
    const column = (round: number) => page.getByTestId(`bracket-card-${round}`);
    await expect(column(rounds)).toBeAttached();

    // Order matters: the first drag leaves the pointer over the bracket at (180, 600), which is
    // where the wheel then scrolls. Each axis is tried once with the mouse and once by touch, and
    // each gesture moves the content towards its end.
    const gestures = [
      ['x', () => dragWithMouse(page, 300, 600, 120)],
      ['y', () => page.mouse.wheel(0, 30)],
      ['x', () => swipe(page, -120, 0)],
      ['y', () => swipe(page, 0, -120)],
    ] as const;
    for (const [axis, gesture] of gestures) {
      // Read again before each gesture, since the earlier ones have already moved the bracket.
      const before = (await position(column(rounds)))[axis];
      await gesture();
      // Scrolling may go on after the gesture returns, hence the poll. The margin of 15 pixels
      // stays below the smallest gesture, the wheel's 30.
      await expect.poll(async () => (await position(column(rounds)))[axis]).toBeLessThan(before - 15);
    }
    // A sideways swipe must move the bracket and not switch to a neighbouring tab.
    await expect(page.getByRole('tab', { name: 'Matches', selected: true })).toBeVisible();

    // Only cards near the screen are mounted, so their positions are collected on the way down.
    const seen = Array.from({ length: rounds }, () => new Set<number>());
    // Each failed attempt has already scrolled 400 pixels further, so the retries themselves walk
    // down the bracket while the sets keep what was found. For 16 teams the sizes must reach 8, 4,
    // 2 and 1; for 5 teams they are 4, 2 and 1, as in a full bracket of 8.
    await expect(async () => {
      for (const [index, found] of seen.entries())
        for (const middle of await middles(column(index + 1))) found.add(middle);
      await page.mouse.wheel(0, 400);
      expect(seen.map(({ size }) => size)).toEqual(seen.map((_, index) => 2 ** (rounds - 1 - index)));
    }).toPass({ intervals: [100], timeout: 60_000 });
    expect(await column(1).count()).toBeLessThanOrEqual(16);
    // A Set keeps the order of discovery, and a plain sort would compare the numbers as text.
    const columns = seen.map((each) => [...each].toSorted((a, b) => a - b));
    // The last column feeds nothing and is left out. Every later card must sit halfway between its
    // two feeders: card 1 of a round belongs to cards 2 and 3 of the round before, so feeders at
    // 250 and 350 put it at 300.
    for (const [round, feeders] of columns.slice(0, -1).entries())
      for (const [index, middle] of columns[round + 1]!.entries())
        expect(middle).toBeCloseTo((feeders[2 * index]! + feeders[2 * index + 1]!) / 2, 0);
  });

test('the standings keep their names in place while the figures scroll', async ({ backEnd, openBrowser }) => {
  const format = { tiebreaker_1: 'h2h_wins', tiebreaker_2: 'win_pct', tiebreaker_3: 'total_score' };
  const { uri } = await createCompetition(await as(backEnd, 'marcus'), { state: 'complete', format });
  const page = await openBrowser('marcus', `${uri}/matches`);
  await showPane(page, 'Standings');
  const name = page.getByRole('button', { name: /^2\s*Team/ });
  const figure = page.getByTestId('figures').getByText('66.67%').first();
  // Both boxes are taken before the drag, so that the name can be compared in full and the figure
  // by its shift.
  const [nameBefore, figureBefore] = [await position(name), await position(figure)];
  const title = page.getByTestId('figures').getByText('Win %', { exact: true });
  expect(await middleOf(title)).toBeCloseTo(await middleOf(figure), 0);

  // Starting at the figure's own height makes the drag land on the scrolling part of the table.
  await dragWithMouse(page, 340, figureBefore.y, 100);
  await expect.poll(async () => (await position(figure)).x).toBeLessThan(figureBefore.x - 50);
  expect(await position(name)).toEqual(nameBefore);
  await expect(page.getByRole('button', { name: 'End competition' }).last()).toBeVisible();
});

test('long standings mount only the rows near the screen', async ({ backEnd, openBrowser }) => {
  const format = { draw_format: Draw.SinglePoolPlay, num_groups: 8 };
  const { uri } = await createCompetition(await as(backEnd, 'marcus'), {
    state: 'started',
    teams: 64,
    format,
  });
  const page = await openBrowser('marcus', `${uri}/matches`);
  await showPane(page, 'Standings');
  // The word after the number keeps Team 1 from also matching Team 10.
  const team = (number: number) => page.getByRole('button', { name: new RegExp(`Team ${number} points`) });
  await expect(team(1)).toBeVisible();
  // A count of zero proves that the row is absent from the DOM, not merely out of view.
  await expect(team(64)).toHaveCount(0);
  // The last pool's title has to be in the DOM while its rows are not, because the script runs on
  // that element to scroll to it.
  await page.getByText('Pool H', { exact: true }).evaluate((title) => title.scrollIntoView());
  await expect(team(64)).toBeInViewport();
  await expect(team(1)).toHaveCount(0);
});

test('496 matches mount few cards, and a live score renders one of them', async ({
  backEnd,
  openBrowser,
}) => {
  test.slow();
  const marcus = await as(backEnd, 'marcus');
  // Everybody meets everybody once: 32 * 31 / 2 = 496 matches.
  const { uri, matches } = await createCompetition(marcus, { state: 'started', teams: 32 });
  const page = await openBrowser('marcus', `${uri}/matches`);
  await expect(page.getByText('· 496').first()).toBeVisible();
  const cards = page.getByTestId('match-card');
  await expect(cards.nth(5)).toBeVisible();

  // React stores new props on an element whenever its component renders.
  const countRendered = () =>
    cards.evaluateAll((all) => {
      // The set lives on the page's global object, so it survives from one call to the next. Being
      // weak, it does not keep old props alive.
      const seen = ((globalThis as { seenProps?: WeakSet<object> }).seenProps ??= new WeakSet());
      const current = all.map((card) => {
        // React appends a random suffix to this key, so only its beginning can be matched.
        const fiber = Object.entries(card).find(([key]) => key.startsWith('__reactProps'))!;
        return fiber[1] as object;
      });
      const fresh = current.filter((props) => !seen.has(props));
      // Counting also marks the props as seen, so a second call reports only what rendered in
      // between.
      for (const props of fresh) seen.add(props);
      return fresh.length;
    });
  // Polls until nothing new has rendered since the previous call. Without this, late renders from
  // loading would be counted with the score.
  await expect.poll(countRendered).toBe(0);
  await marcus.send('PUT', `/competitions/scores/${matches[1]!.scores[0]!.id}`, {
    team1_score: 7,
    team2_score: 4,
  });
  await expect(page.getByText('Playing', { exact: true })).toBeVisible();
  // Asked once and not polled, because each call uses up the renders it counts and a retry could
  // hide an extra one.
  expect(await countRendered()).toBe(1);

  // The wheel acts at the pointer, which must therefore be over the list first.
  await page.mouse.move(200, 600);
  await page.mouse.wheel(0, 20_000);
  // An element scrolled out of view still counts as visible to Playwright, so this passes only
  // once the card is unmounted or hidden.
  await expect(page.getByText('Playing', { exact: true })).toBeHidden();
  expect(await cards.count()).toBeLessThan(40);
});

test('an organiser reveals the draw, and a player sets their availability for a match', async ({
  backEnd,
  openBrowser,
}) => {
  const [marcus, ida] = await Promise.all([as(backEnd, 'marcus'), as(backEnd, 'ida')]);
  const { path, uri } = await createCompetition(marcus, { teams: 2, players: [[ida]] });
  // The draw is hidden before either page opens, so the player starts from the waiting text.
  await marcus.send('PUT', `${path}/matches/reveal-draw`, { reveal_draw: false });
  const [organiser, player] = await Promise.all([
    openBrowser('marcus', `${uri}/matches/format`),
    openBrowser('ida', `${uri}/matches`),
  ]);
  await expect(player.getByText('Matches each')).toBeVisible();
  await showPane(player, 'Matches');
  await expect(player.getByText(/once they're ready/)).toBeVisible();

  // The player's page is not reloaded; the revealed draw has to reach it live.
  await organiser.getByRole('switch', { name: /Show the draw/ }).click();
  await expect(player.getByText(/This is a preview/)).toBeVisible();
  await press(player, 'Can go');
  await expect(player.getByRole('button', { name: 'Change' })).toBeVisible();
});

test('an organiser seeds the playoffs by hand and adds a match', async ({ backEnd, openBrowser }) => {
  test.slow();
  const marcus = await as(backEnd, 'marcus');
  const { id, uri } = await createCompetition(marcus, { state: 'started', teams: 6, format: POOLS });
  // Only the regular stage is played, which leaves the playoffs open for seeding.
  await playMatches(marcus, id, ({ stage }) => stage === CompetitionStage.Regular);
  const { teams } = await loadCompetition(marcus, id);
  const top = teams.find(({ seed }) => seed === 1)!;
  const page = await openBrowser('marcus', `${uri}/matches`);
  await expect(page.getByRole('button', { name: 'To go', exact: true })).toBeVisible();
  await page.getByText('Playoffs', { exact: true }).first().click();
  await press(page, 'Update');
  await page.getByRole('switch', { name: 'Manual seeding' }).click();
  await press(page, `Move ${top.name} down`);

  // The first save fails once. The team must keep its moved place, shown by its enabled button for
  // moving up, so that a second press can save the same order.
  await failOnce(backEnd, 'PUT', '/competitions/*/teams/seeds');
  await press(page, 'Save seeds');
  await expect(page.getByRole('alert').first()).toBeVisible();
  await expect(page.getByRole('button', { name: `Move ${top.name} up` })).toBeEnabled();
  await press(page, 'Save seeds');
  await expect(page.getByRole('button', { name: 'Update' })).toBeVisible({ timeout: 20_000 });
  // The server is asked too: moving the first seed down once must store it as seed 2.
  await expect
    .poll(async () => {
      const saved = await loadCompetition(marcus, id);
      return [saved.manual_seeding, saved.teams.find((team) => team.id === top.id)!.seed];
    })
    .toEqual([true, 2]);

  await press(page, 'Add match');
  const choose = (side: string, team: string) =>
    page.getByRole('group', { name: side }).getByRole('checkbox', { name: team }).click();
  await choose('Team 1', 'Team 5');
  // Choosing Team 5 for the other side takes it away from the first, which falls back to TBD.
  await choose('Team 2', 'Team 5');
  await expect(page.getByPlaceholder('TBD x Team 5')).toBeVisible();
  await choose('Team 1', 'Team 6');
  await page.getByPlaceholder('Team 6 x Team 5').fill('Friendly');
  await press(page, 'Create match');
  await expect(page).toHaveURL(/competition-match-detail/);
  await page.goBack();
  // A text filter ignores case, so the title typed as Friendly is found however the card
  // capitalises it.
  await expect(page.getByTestId('bracket-card-extra').filter({ hasText: 'FRIENDLY' })).toContainText(
    'Team 6',
  );
});

test('a removed match can still be restored after a failed attempt', async ({ backEnd, openBrowser }) => {
  const marcus = await as(backEnd, 'marcus');
  const { path, uri, matches } = await createCompetition(marcus, { state: 'started', teams: 2 });
  const removal = `${path}/matches/${matches[0]!.id}/removal`;
  // Removed through the back end before the page opens, so the test starts with a match to
  // restore.
  await marcus.send('PUT', removal, { is_removed: true });
  const page = await openBrowser('marcus', `${uri}/matches`);
  await page
    .getByText(/^Removed matches/)
    .first()
    .click();
  // Only one restore is refused. The second press goes to the same path and must work without
  // reloading the page.
  await failOnce(backEnd, 'PUT', removal);
  await press(page, 'Restore');
  await expect(page.getByRole('alert').last()).toBeVisible();
  await press(page, 'Restore');
  await expect(page.getByText(/^Removed matches/)).toHaveCount(0);
});
