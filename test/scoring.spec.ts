/*
 * Exercises live scoring and the sending of match results to DUPR by tapping in real pages, then
 * compares what the pages show with what the server holds. The helpers set up a match, meet or
 * competition first, and the `ApiUser` from `as` reads or changes the same data beside the
 * browser. Saves finish some time after a tap, so most server checks poll or wait for the page
 * first. Faults set through `backEnd.dev` slow down or fail chosen requests, and each is set just
 * before the step it should affect.
 */
import type { Page } from '@playwright/test';
import { CompetitionScoreType, type MatchEligibilityRecord } from '../contract/index.ts';
import { createCompetition, loadCompetition } from './api/competitions';
import { openLiveMatch, playedMeet } from './api/scoring';
import { type ApiUser, as, button, expect, press, selectTab, test, wordsIn } from './browser';

/**
 * The endpoint answers with a list, so the first entry is the score. The pair is ordered by team1
 * and team2, whichever side a team is shown on.
 */
async function pointsOf(user: ApiUser, scoreId: string) {
  const [score] = await user.send('GET', `/competitions/scores/${scoreId}`);
  return [score.team1_score, score.team2_score];
}

test('ten quick taps count ten on a slow server, and a spectator follows without changing anything', async ({
  backEnd,
  openBrowser,
}) => {
  const omar = await as(backEnd, 'omar');
  const { first, second, uri, matchUri, scoreId, meetId } = await openLiveMatch(omar);
  const [host, viewer] = await Promise.all([openBrowser('omar'), openBrowser('marcus')]);
  // Collects the spectator's writes to scores or stats. The listener is attached before the first
  // goto, so a write made while the page loads counts too.
  const writes: string[] = [];
  viewer.on('request', (request) => {
    if (request.method() !== 'GET' && /competitions\/(scores|stats)/.test(request.url()))
      writes.push(request.url());
  });
  await Promise.all([host.goto(uri), viewer.goto(uri)]);
  // Set after both pages have loaded. From here the host's saves are held back, so later taps land
  // while earlier ones are still unanswered.
  await backEnd.dev('PUT', 'faults', [{ method: 'PUT', path: '/competitions/*', delay: 1500, times: 99 }]);

  const position = { x: 40, y: 70 };
  // Ten clicks follow each other without waiting for the app. A count based on the last answered
  // save would lose some of them and never reach 10.
  await button(host, `Increase: ${first}`).click({ clickCount: 10, position });
  await expect(button(host, `${first}: 10`)).toBeVisible();
  // After the swap the second team's button is found by name, so its three points must follow the
  // team and not the side: the server has to hold 10 and 3, not 13 and 0.
  await press(host, 'Swap sides');
  await button(host, `Increase: ${second}`).click({ clickCount: 3, position });
  await expect(viewer.getByRole('img', { name: `${first}: 10` })).toBeVisible();
  await expect(viewer.getByRole('img', { name: `${second}: 3` })).toBeVisible();
  // One read is enough without polling, because the spectator's page has already shown both totals
  // and it can only have them from the server.
  expect(await pointsOf(omar, scoreId)).toEqual([10, 3]);

  // One assist through the picker, ten through the player's sheet.
  const assistsOfMarcus = async (page: Page) =>
    Number(/(\d+) assist/.exec(await button(page, /Marcus/).innerText())?.[1] ?? 0);
  // The starting count may differ from zero, so the checks are relative. With 2 assists before,
  // the picker makes 3 and the sheet's ten taps make 13, which is before + 11.
  const before = await assistsOfMarcus(host);
  await press(host, 'Assists');
  await button(host, /Marcus/).click();
  // Finding the player by the raised count waits for the picker's assist to register before the
  // sheet opens. The pattern has no end anchor, so "1 assist" and "2 assists" both match.
  await button(host, new RegExp(`Marcus.* ${before + 1} assist`)).click();
  await button(host, 'Increase: Assists').click({ clickCount: 10 });
  // The ten saves may still be on their way, so each attempt loads the page anew until the total
  // is right.
  await expect(async () => {
    await viewer.reload();
    await expect(button(viewer, /Marcus/)).toContainText(`${before + 11} assists`);
  }).toPass();

  await button(viewer, /Marcus/).click();
  await expect(viewer.getByRole('dialog').getByText('Assists')).toBeVisible();
  // A count of zero also holds on a page that has not rendered yet, so the dialog's text is
  // awaited first.
  await expect(viewer.getByRole('button', { name: /^(Increase|Decrease|Timer|More)/ })).toHaveCount(0);
  await viewer.goto(matchUri);
  await expect(viewer.getByText(/nothing to score/)).toBeVisible();
  expect(writes).toEqual([]);
  // The spectator's visit to the match page must not have put another set in front of the first
  // one.
  expect((await omar.send('GET', `/meets/${meetId}/matches`))[0].scores[0].id).toBe(scoreId);
});

test('a point is sent when the app goes to the background, where timers no longer run', async ({
  backEnd,
  openBrowser,
}) => {
  const omar = await as(backEnd, 'omar');
  const { first, uri, scoreId } = await openLiveMatch(omar);
  const page = await openBrowser('omar', uri);
  // All of this runs in one evaluate, so nothing else in the page gets a turn between the tap and
  // the switch to hidden. With setTimeout replaced by a stub that never calls back, a save that
  // waits for a new timer would not be sent.
  await button(page, `Increase: ${first}`).evaluate((plus: HTMLElement) => {
    window.setTimeout = (() => 0) as never;
    plus.click();
    // visibilityState is read-only, so an own property on document hides the built-in one. Setting
    // it fires no event, hence the dispatch by hand.
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  await expect.poll(() => pointsOf(omar, scoreId)).toEqual([1, 0]);
});

test('a host starts a set, types its score, marks it a tiebreaker, and deletes it after confirmation', async ({
  backEnd,
  openBrowser,
}) => {
  const omar = await as(backEnd, 'omar');
  const { second, matchUri, meetId } = await openLiveMatch(omar);
  const sets = async () => (await omar.send('GET', `/meets/${meetId}/matches`))[0].scores;
  // Counted before the page opens, so that slice(length) later leaves only the sets this page has
  // added.
  const { length } = await sets();
  const page = await openBrowser('omar', matchUri);
  await expect(button(page, `${second}: 0`)).toBeVisible();
  // A reload returns to the same set, and starts no other.
  await page.reload();
  await press(page, `${second}: 0`);
  // A fraction is typed on purpose: 7.5 has to be stored as 7.
  await page.getByRole('textbox').last().fill('7.5');
  await press(page, 'OK');
  await press(page, 'More');
  await expect(page.getByRole('radio', { name: 'Regular' })).toBeChecked();
  await page.getByRole('radio', { name: 'Tiebreaker' }).click();
  // toMatchObject also compares array length, so exactly one new set may exist, even after the
  // reload.
  await expect
    .poll(async () => (await sets()).slice(length))
    .toMatchObject([{ team1_score: 0, team2_score: 7, score_type: CompetitionScoreType.Tiebreaker }]);

  await press(page, 'More');
  await press(page, 'Remove score');
  await press(page, 'Delete');
  await expect.poll(sets).toHaveLength(length);
  await expect(page.getByText('Stopwatch')).toBeHidden();
});

test('eligible matches go to DUPR once, despite a double tap and another organiser', async ({
  backEnd,
  openBrowser,
}) => {
  const marcus = await as(backEnd, 'marcus');
  const { id } = await playedMeet(marcus, 'Rated morning');
  const page = await openBrowser('marcus');
  // Holds the bodies of submissions made by this page alone. The one sent below through the API
  // does not pass through it.
  const sent: { match_ids: string[]; match_type: string }[] = [];
  page.on(
    'request',
    (request) => request.url().endsWith('/dupr/submission') && sent.push(request.postDataJSON()),
  );
  // Waiting starts before the navigation, since the response could otherwise arrive unnoticed.
  const checked = page.waitForResponse(/dupr\/eligibility/);
  await page.goto(`/overlays/dupr/activity-manager/meet/${id}`);
  const eligible = ((await (await checked).json()) as MatchEligibilityRecord[])
    .filter((match) => match.is_eligible)
    .map((match) => match.match_id);
  // Reads the meet afresh on every call and keeps eligible matches without an integration. This
  // relies on playedMeet returning the same meet for the same name.
  const pending = async () =>
    (await playedMeet(marcus, 'Rated morning')).matches
      .filter((match) => eligible.includes(match.id) && !match.integrations.length)
      .map((match) => match.id);
  // One match is set aside for the other organiser, and the page has to submit the rest. With four
  // pending, four boxes start ticked and "3 to submit" remains.
  const [taken, ...rest] = await pending();
  await selectTab(page, 'Matches');
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(rest.length + 1);

  await marcus.send('POST', '/dupr/submission', { match_ids: [taken], match_type: 'SIDEOUT' });
  await expect(page.getByRole('radio', { name: `${rest.length} to submit` })).toBeVisible();

  const confirm = async () => {
    // A press right after the previous one is ignored as a double tap.
    await expect(async () => {
      // Presses only while the sheet is closed, so a retry does not tap behind an open one.
      if (!(await page.getByRole('radio', { name: 'Rally' }).isVisible()))
        await press(page, 'Submit matches');
      await expect(button(page, 'Confirm')).toBeDisabled({ timeout: 2000 });
    }).toPass();
    await page.getByRole('radio', { name: 'Rally' }).click();
    await page.getByRole('checkbox', { name: /These results are correct/ }).click();
    // A handle stays with this very element, so the caller can tap it again later. A locator would
    // search anew and might find no button.
    const control = await button(page, 'Confirm').elementHandle();
    await control!.click();
    return control!;
  };
  await backEnd.dev('PUT', 'faults', [{ method: 'POST', path: '/dupr/submission', status: 500, times: 1 }]);
  await confirm();
  await expect(page.getByText(wordsIn('en')('common:error_occurs'))).toBeVisible();
  // The failed attempt must leave the remaining matches ticked, ready for another try.
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(rest.length);

  // The second tap comes while the lists reload.
  await backEnd.dev('PUT', 'faults', [{ method: 'POST', path: '/dupr/eligibility', delay: 3000, times: 1 }]);
  const reloading = page.waitForRequest(/dupr\/eligibility/);
  const control = await confirm();
  await reloading;
  // click() inside the page skips Playwright's wait for a visible and enabled button, so the
  // second tap comes at once.
  await control.evaluate((element: HTMLElement) => element.click());
  await expect(page.getByText('Matches submitted')).toBeVisible();
  // Two requests are expected: the one that failed and the one that succeeded. A double submission
  // would make three.
  expect(sent).toHaveLength(2);
  expect([sent[1]!.match_ids.toSorted(), sent[1]!.match_type]).toEqual([rest.toSorted(), 'RALLY']);
  expect(await pending()).toEqual([]);

  await press(page, 'Done');
  await page.getByRole('radio', { name: `${eligible.length} Submitted` }).click();
  await button(page, /Submitted$/).click();
  await expect(page.getByText(/^Submitted by Marcus/)).toBeVisible();
});

test("a competition's eligible matches go to DUPR, and are marked as sent", async ({
  backEnd,
  openBrowser,
}) => {
  const [marcus, ida, omar, hanh] = await Promise.all(
    ['marcus', 'ida', 'omar', 'hanh'].map((who) => as(backEnd, who)),
  );
  const now = Math.floor(Date.now() / 1000);
  // Hanh has no DUPR account, which leaves one eligible match of three.
  const { id, uri, teams } = await createCompetition(marcus!, {
    state: 'complete',
    teams: 3,
    players: [[ida!], [omar!], [hanh!]],
    fields: { start_datetime: now - 3600, registration_deadline: now - 7200 },
  });
  const page = await openBrowser('marcus', uri);
  await press(page, 'Competition menu');
  await button(page, /^DUPR$/).click();
  await expect(page.getByText('Ida Larsen').last()).toBeVisible();
  await selectTab(page, 'Matches');
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(1);
  await press(page, 'Submit matches');
  await page.getByRole('checkbox', { name: /These results are correct/ }).click();
  await press(page, 'Confirm');
  await expect(page.getByText('Matches submitted')).toBeVisible();

  const sent = (await loadCompetition(marcus!, id)).matches.filter(({ integrations }) => integrations.length);
  const nameOf = (teamId: string | null) => teams.find((team) => team.id === teamId)!.name;
  // Sets ignore which team is listed first, and the outer array requires that exactly one match
  // was sent.
  expect(sent.map((match) => new Set([nameOf(match.team1_id), nameOf(match.team2_id)]))).toEqual([
    new Set(['Team 1', 'Team 2']),
  ]);
  await press(page, 'Done');
  await expect(page.getByRole('radio', { name: '1 submitted' })).toBeVisible();
  await expect(page.getByRole('radio', { name: '0 to submit' })).toBeVisible();
});

test('a failed reload of the rating manager keeps its lists and says so', async ({
  backEnd,
  openBrowser,
}) => {
  const { id } = await playedMeet(await as(backEnd, 'marcus'), 'Rated morning');
  const page = await openBrowser('marcus', `/overlays/dupr/activity-manager/meet/${id}`);
  await selectTab(page, 'Matches');
  // The whole label, count included, is kept and looked up again after the failure, so an emptied
  // list would not pass.
  const pending = await page.getByRole('radio', { name: /to submit/ }).innerText();
  await backEnd.dev('PUT', 'faults', [{ method: 'POST', path: '/dupr/eligibility', status: 500, times: 99 }]);
  await press(page, 'More');
  await page.getByText('Check eligibility again').click();
  await expect(button(page, 'Try again')).toBeVisible();
  await expect(page.getByRole('radio', { name: pending })).toBeVisible();
});
