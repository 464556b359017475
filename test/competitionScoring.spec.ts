/*
 * Plays a match through the pages of an organiser, a captain and a referee, then tests the score
 * editor against a slow, absent or failing server. In the first test the three pages show the same
 * match, and what one user does is checked on another's page or in the stored competition. The
 * second test compares the editor with the points the server holds after each kind of fault. The
 * steps of both share state: games, scores and line-ups carry over, so their order matters.
 */
import type { Page } from '@playwright/test';
import {
  CompetitionDrawFormatType,
  CompetitionMatchParticipantStatus,
  CompetitionScoreType,
} from '../contract/index.ts';
import { createCompetition, loadCompetition } from './api/competitions';
import { createDoubles } from './api/doubles';
import { as, expect, press, sees, test } from './browser';
import { addPoints } from './steps/competitions';

/**
 * Exact matching applies to strings only and keeps "Team 1: 1" from matching "Team 1: 10"; a
 * pattern is used as it is. If several buttons match, the last in the DOM is taken.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last();

test('a match is scheduled, lined up, scored live and finalised, and its winner advances', async ({
  backEnd,
  openBrowser,
}) => {
  const [marcus, ida, linh, omar, hanh] = await Promise.all([
    as(backEnd, 'marcus'),
    as(backEnd, 'ida'),
    as(backEnd, 'linh'),
    as(backEnd, 'omar'),
    as(backEnd, 'hanh'),
  ]);
  // Team 1 meets Team 4, and Omar of Team 2 referees.
  const { id, uri, teams, participants } = await createCompetition(marcus, {
    state: 'started',
    format: { draw_format: CompetitionDrawFormatType.SingleElimination },
    players: [[ida, linh], [omar], [], [hanh]],
  });
  const teamId = teams.find(({ name }) => name === 'Team 1')!.id;
  // Loads the competition afresh on each call. The result is undefined while Team 1 has no match
  // in that round, which the last step uses to see that the team advanced.
  const matchIn = async (round: number) =>
    (await loadCompetition(marcus, id)).matches.find(
      (match) => match.round === round && [match.team1_id, match.team2_id].includes(teamId),
    );
  const open = (who: string) => openBrowser(who, `${uri}/matches`);
  const pages = await Promise.all([open('marcus'), open('ida'), open('omar')]);
  const [organiser, captain, referee] = pages;
  await Promise.all(
    pages.map(async (page) => {
      await button(page, /Team 1.*Team 4/).click();
      await expect(button(page, /Game 1/)).toBeVisible();
    }),
  );

  await test.step('the organiser sets time, court and referee', async () => {
    await press(organiser, 'Set a time');
    await press(organiser, 'Confirm');
    await press(organiser, 'Set court');
    await press(organiser, 'Court 2');
    await sees(captain, 'Court 2');
    await button(organiser, /Assign referee/).click();
    await press(organiser, 'Players');
    await organiser.getByRole('checkbox', { name: /Omar/ }).click();
    await press(organiser, 'Done');
    await expect(button(captain, /^Omar/)).toBeVisible();
    // Only the format is checked, because the test confirms whatever time the dialog proposes.
    await sees(captain, /^\w{3}, \d+ \w{3}, \d+:\d\d [AP]M$/);
  });

  await test.step('a player and the referee give their availability', async () => {
    await press(captain, 'Yes');
    await press(referee, 'Yes');
    await expect(button(organiser, /^Omar.*Can go/)).toBeVisible();
    // A match refers to people by their participant id, not their user id, so Ida's entry is
    // looked up first.
    const { id: own } = participants.find(({ reference_id }) => reference_id === ida.id)!;
    await expect
      .poll(
        async () =>
          (await matchIn(1))!.participants.find((entry) => entry.competition_participant_id === own)?.status,
      )
      .toBe(CompetitionMatchParticipantStatus.Available);
  });

  // Waiting until the checkboxes are gone keeps the next pick from ticking boxes in a list that is
  // still closing.
  const pick = async (...names: RegExp[]) => {
    for (const name of names) await captain.getByRole('checkbox', { name }).click();
    await press(captain, 'Assign');
    await expect(captain.getByRole('checkbox')).toHaveCount(0);
  };

  await test.step('the captain assigns players for two sets at once', async () => {
    // The referee adds the games one at a time and waits for each, so that the captain has several
    // to fill.
    for (const name of [/Game 2/, /Game 3/]) {
      await press(referee, 'Add game');
      await expect(button(referee, name)).toBeVisible();
    }
    await press(captain, 'Assign');
    await captain.getByRole('group', { name: 'Game 1, Team 1' }).getByText('Assign players').click();
    await pick(/You/, /Linh/);
    await captain.getByRole('group', { name: 'Game 2, Team 1' }).getByText('Assign players').click();
    await pick(/Linh/);
    // One confirmation covers both line-ups chosen above. Ida is You on her own page, but the
    // referee sees her name.
    await press(captain, 'Confirm players');
    await expect(button(referee, /(Ida.*Linh|Linh.*Ida).*Game 1/)).toBeVisible();
    await expect(button(referee, /Linh.*Game 2/)).toBeVisible();
  });

  /** The referee scores, and the captain's page updates live. */
  const play = async (set: RegExp, points: [number, number], more: () => Promise<void>) => {
    // Both pages open the same set. The referee has buttons to score with, while the captain sees
    // each score as an image.
    for (const page of [referee, captain]) await button(page, set).click();
    for (const [index, team] of ['Team 1', 'Team 4'].entries()) {
      // The first point is awaited alone to show that updates are live, and the rest follow: 11
      // points are 1 and then 10. The exact name matters here, as "Team 1: 1" is also the start of
      // "Team 1: 11".
      await addPoints(referee, team, 1);
      await expect(captain.getByRole('img', { name: `${team}: 1`, exact: true })).toBeVisible();
      await addPoints(referee, team, points[index]! - 1);
      await expect(captain.getByRole('img', { name: `${team}: ${points[index]}` })).toBeVisible();
    }
    // The extra steps run while the set is still open on both pages, since going back leaves it.
    await more();
    for (const page of [referee, captain]) {
      await press(page, 'Back');
      await expect(page.getByText('Live', { exact: true })).toBeHidden();
    }
  };

  await test.step('the referee scores two sets and a tiebreaker, with stats', async () => {
    await play(/Game 1/, [11, 7], async () => {
      await press(referee, 'Aces');
      await button(referee, /^Ida/).click();
      await expect(button(captain, /^Ida.*1 ace/)).toBeVisible();
    });
    await play(/Game 2/, [9, 11], async () => {
      await button(referee, /^Linh/).click();
      // A triple click sends three clicks in quick succession, and each must count: the captain
      // has to see 3 winners.
      await button(referee, 'Increase: Winners').click({ clickCount: 3 });
      await press(referee, 'Close');
      await expect(button(captain, /^Linh.*3 winners/)).toBeVisible();
    });
    await play(/Game 3/, [7, 5], async () => {
      // Only the first two games were given players earlier, so the third gets its line-up while
      // it is being played.
      await press(captain, 'Assign players');
      await pick(/You/);
      await expect(button(referee, /^Ida/)).toBeVisible();
      await press(referee, 'More');
      await press(referee, 'Mark as tiebreaker');
      await sees(captain, 'Tiebreaker');
    });
    const { Standard, Tiebreaker } = CompetitionScoreType;
    expect(
      (await matchIn(1))!.scores.map((set) => [set.team1_score, set.team2_score, set.score_type]),
    ).toEqual([
      [11, 7, Standard],
      [9, 11, Standard],
      [7, 5, Tiebreaker],
    ]);
  });

  await test.step('the organiser finalises, and the winner is in the final', async () => {
    await press(captain, 'Back');
    await press(captain, 'Final · 1');
    await press(organiser, 'Finalize match');
    await sees(organiser, 'This match is final.');
    // The other semi-final has not been played, so the opponent is still open.
    await expect(button(captain, /Team 1.*TBD/)).toBeVisible();
    expect(await matchIn(2)).toBeDefined();
  });
});

test('with a slow, unreachable or failing server no point is lost or doubled, and the scorer sees the error', async ({
  backEnd,
  openBrowser,
}) => {
  const { marcus, ida, competition, match, scoreId, editorUri, points, assign } = await createDoubles((who) =>
    as(backEnd, who),
  );
  await assign(marcus, [ida]);
  const page = await openBrowser('marcus', editorUri);
  await expect(button(page, 'Team 1: 0')).toBeVisible();
  // The high repeat count makes the fault outlast the page's own retries, until an empty list
  // clears it. The given fault is spread last, so it can override the defaults.
  const fail = (fault: object, path = '/competitions/scores/*') =>
    backEnd.dev('PUT', 'faults', [{ method: 'PUT', path, times: 999, ...fault }]);
  const recover = () => backEnd.dev('PUT', 'faults', []);
  // Requires both the text and the retry button, so that other alerts on the page do not match.
  const warning = page
    .getByRole('alert')
    .filter({ hasText: "isn't saved yet", has: page.getByRole('button', { name: 'Try again' }) });

  await test.step('slow: taps during a request count too', async () => {
    await fail({ delay: 1500 });
    // Registered before the taps, because a request sent earlier than the listener would be
    // missed.
    const sent = page.waitForRequest(
      (request) => request.method() === 'PUT' && request.url().endsWith(scoreId),
    );
    await addPoints(page, 'Team 1', 4);
    await sent;
    // These taps fall while the first request is still delayed. Both batches must arrive: 4 + 6 =
    // 10.
    await addPoints(page, 'Team 1', 6);
    await expect(button(page, 'Team 1: 10')).toBeVisible();
    await expect.poll(points).toEqual([10, 0]);
    await recover();
  });

  await test.step('offline: the points stay marked until they arrive', async () => {
    await page.context().setOffline(true);
    await addPoints(page, 'Team 2', 3);
    await expect(warning).toBeVisible();
    await addPoints(page, 'Team 2', 1);
    // This read does not go through the page, so it works while the browser is offline and shows
    // that the 4 points have not arrived.
    expect(await points()).toEqual([10, 0]);
    await page.context().setOffline(false);
    await expect(warning).toBeHidden();
    await expect.poll(points).toEqual([10, 4]);
  });

  await test.step('lost responses: retries do not count again', async () => {
    // The change is stored before the error is returned, so the page cannot tell that it
    // succeeded. Two points on top of 4 must give 6 despite the retries; counting them again would
    // give 8.
    await fail({ status: 504, after: true });
    await addPoints(page, 'Team 2', 2);
    await expect(warning).toBeVisible();
    await recover();
    await expect(warning).toBeHidden();
    expect(await points()).toEqual([10, 6]);
    await expect(button(page, 'Team 2: 6')).toBeVisible();
    await expect(page.getByText(/isn't saved yet/)).toHaveCount(0);

    // For a lost answer about a stat the page asks the scorer to check the count, and the ace must
    // show once.
    await fail({ status: 504, after: true }, '/competitions/stats');
    await press(page, 'Aces');
    await button(page, /Ida/).click();
    await expect(page.getByText(/Check the count/)).toBeVisible();
    await expect(button(page, /Ida/)).toContainText('1 ace');
    await press(page, 'OK');
  });

  await test.step('refused: the score goes back to what the server has', async () => {
    // A refusal is final, unlike the faults before it: the tapped point is dropped and the score
    // returns from 11 to 10.
    await fail({ status: 403 });
    await addPoints(page, 'Team 1', 1);
    await expect(page.getByText(/wasn't accepted/)).toBeVisible();
    await expect(button(page, 'Team 1: 10')).toBeVisible();
    await recover();
    // Scoring must go on normally after a refusal, so the same point is now accepted.
    await addPoints(page, 'Team 1', 1);
    await expect.poll(points).toEqual([11, 6]);
  });

  // Finalised through the back end while the editor is open. The page must follow live: the score
  // turns from a button into an image and the buttons for adding points disappear.
  await marcus.send('PUT', `${competition.path}/matches/${match.id}/finalization`, { is_finalized: true });
  await expect(page.getByRole('img', { name: 'Team 1: 11' })).toBeVisible();
  await expect(page.getByRole('button', { name: /^Increase: Team/ })).toHaveCount(0);
});
