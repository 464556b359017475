import type { Page } from '@playwright/test';
import { CompetitionDrawFormatType as Draw, CompetitionStage } from '../contract/index.ts';
import { type ApiCompetition, createCompetition, loadCompetition, playMatches } from './api/competitions';
import { as, expect, press, test, wordsIn } from './browser';
import { addPoints } from './steps/competitions';

type Match = ApiCompetition['matches'][number];

const pageOf = ({ competition_id, id }: Match) =>
  `/overlays/matches/competition-match-detail/${competition_id}/${id}`;
const sidesOf = ({ teams }: ApiCompetition, match: Match) =>
  [match.team1_id, match.team2_id].map((id) => teams.find((team) => team.id === id)!.name!) as [
    string,
    string,
  ];

async function watch(page: Page, { uri }: ApiCompetition, pane: string) {
  await page.goto(`${uri}/matches`);
  await page.getByText(pane, { exact: true }).last().click();
}

async function choose(page: Page, menu: string, entry: string) {
  await press(page, menu);
  await page.getByRole('dialog').getByText(entry, { exact: true }).click();
}

/** Answers the open confirmation prompt. */
async function answer(page: Page, question: string | RegExp, button: string) {
  await expect(page.getByText(question)).toBeVisible();
  await press(page, button);
  await expect(page.getByText(question)).toBeHidden();
}

test('the bracket follows a reopened and a forfeited match', async ({ backEnd, openBrowser }) => {
  const api = await as(backEnd, 'marcus');
  const format = { draw_format: Draw.SingleElimination };
  const cup = await createCompetition(api, { state: 'started', format });
  await playMatches(api, cup.id, ({ round }) => round === 1);
  const { matches } = await loadCompetition(api, cup.id);
  const semi = matches.find(({ round }) => round === 1)!;
  const finalSet = matches.find(({ round }) => round === 2)!.scores[0]!;
  await api.send('PUT', `/competitions/scores/${finalSet.id}`, { team1_score: 8, team2_score: 7 });
  const [winner, loser] = sidesOf(cup, semi);

  const [marcus, spectator] = [await openBrowser('marcus'), await openBrowser('omar')];
  await watch(spectator, cup, 'Bracket');
  const final = spectator.getByTestId('bracket-card-2').first();
  await expect(final).toContainText(winner);
  await expect(final).toContainText('8');

  await marcus.goto(pageOf(semi));
  await press(marcus, 'Reopen match');
  await answer(marcus, 'Clear later scores?', 'Reopen match');
  await expect(marcus.getByRole('button', { name: 'Finalize match' })).toBeVisible();
  await expect(final).not.toContainText(winner);
  await expect(final).not.toContainText('8');

  await choose(marcus, `Options for ${winner}`, 'Forfeit match');
  await answer(marcus, `${winner} will lose`, 'Forfeit match');
  await expect(final).toContainText(loser);

  await choose(marcus, `Options for ${winner}`, 'Undo forfeit');
  await expect(final).not.toContainText(loser);
  await press(marcus, 'Finalize match');
  await expect(final).toContainText(winner);
});

test('two pools reach their trophies through a tie, a walkover and a withdrawal', async ({
  backEnd,
  openBrowser,
}) => {
  test.slow();
  const api = await as(backEnd, 'marcus');
  const format = { draw_format: Draw.SinglePoolPlay, num_groups: 2, num_continue: 2 };
  // Teams 1, 3 and 5 are in pool A.
  const cup = await createCompetition(api, { state: 'started', format, teams: 6 });
  const [marcus, spectator] = [await openBrowser('marcus'), await openBrowser('omar')];
  await watch(spectator, cup, 'Playoffs');
  const open = async (...names: string[]) => {
    const now = await loadCompetition(api, cup.id);
    const match = now.matches.findLast(
      ({ team1_id, team2_id }) =>
        team1_id &&
        team2_id &&
        now.teams.every(({ id, name }) => [team1_id, team2_id].includes(id) === names.includes(name!)),
    );
    await marcus.goto(pageOf(match!));
  };
  const play = async (points: Record<string, number>) => {
    await open(...Object.keys(points));
    await marcus
      .getByRole('button', { name: /Game 1/ })
      .last()
      .click();
    for (const [team, count] of Object.entries(points)) await addPoints(marcus, team, count);
    await press(marcus, 'Back');
    await press(marcus, 'Finalize match');
    await expect(marcus.getByText('This match is final.')).toBeVisible();
  };

  await play({ 'Team 1': 2, 'Team 3': 2 });
  await open('Team 1', 'Team 5');
  await choose(marcus, 'Options for Team 5', 'Forfeit match');
  await expect(marcus.getByRole('main').getByText('Forfeited')).toBeVisible();
  await play({ 'Team 3': 3, 'Team 5': 1 });
  await play({ 'Team 2': 3, 'Team 4': 1 });
  const gone = cup.teams.find(({ name }) => name === 'Team 6')!;
  await marcus.goto(`/overlays/competitions/competition-team-detail/${cup.id}/${gone.id}`);
  await choose(marcus, 'Options', 'Forfeit team');

  const semiFinals = spectator.getByTestId('bracket-card-1');
  await expect(semiFinals).toHaveText([/Team 2.*Team 1/, /Team 4.*Team 3/]);
  await play({ 'Team 1': 3, 'Team 2': 1 });
  await play({ 'Team 3': 3, 'Team 4': 1 });
  await play({ 'Team 1': 3, 'Team 3': 1 });
  await marcus.goto(`${cup.uri}/matches`);
  await press(marcus, 'End competition');
  await press(marcus, 'Confirm');
  await press(marcus, 'See results');
  const { awards, teams } = await loadCompetition(api, cup.id);
  const winner = (type: number) =>
    teams.find(({ id }) => id === awards.find((each) => each.type === type)?.recipient_id)?.name;
  expect([winner(1), winner(2)]).toEqual(['Team 1', 'Team 3']);
});

test('the standings follow a removed and a restored match', async ({ backEnd, openBrowser }) => {
  const api = await as(backEnd, 'marcus');
  const cup = await createCompetition(api, { state: 'started', teams: 2 });
  const match = cup.matches[0]!;
  await api.send('PUT', `/competitions/scores/${match.scores[0]!.id}`, { team1_score: 11, team2_score: 5 });
  await api.send('PUT', `${cup.path}/matches/${match.id}/finalization`, { is_finalized: true });

  const [marcus, spectator] = [await openBrowser('marcus'), await openBrowser('omar')];
  await watch(spectator, cup, 'Standings');
  const figures = spectator.getByTestId('figures');
  // Points, wins, losses and score difference of the first team, then of the second.
  const counted = /3106\s*001-6/;
  await expect(figures).toContainText(counted);

  await marcus.goto(pageOf(match));
  const swap = marcus.getByRole('button', { name: 'Swap sides' });
  await expect(swap).toBeVisible();
  await backEnd.dev('PUT', 'faults', [
    { method: 'PUT', path: '/competitions/*/matches/*/*', status: 500, times: 1 },
  ]);
  await choose(marcus, 'More', 'Remove match');
  await expect(marcus.getByText(wordsIn('en')('common:error_occurs')).first()).toBeVisible();
  await expect(swap).toBeVisible();
  await press(marcus, 'OK');

  await choose(marcus, 'More', 'Remove match');
  await expect(swap).toBeHidden();
  // It was the only result, so there is no table without it.
  await expect(figures).toBeHidden();
  await marcus.goto(pageOf(match));
  await press(marcus, 'Restore match');
  await expect(figures).toContainText(counted);
});

test('an extra match is deleted after confirmation, and only its own page closes', async ({
  backEnd,
  openBrowser,
}) => {
  const api = await as(backEnd, 'marcus');
  const cup = await createCompetition(api, { state: 'started', teams: 2 });
  const [team1, team2] = cup.teams;
  const stage = CompetitionStage.Regular;
  await api.send('POST', '/competitions/matches', { competition_id: cup.id, team1, team2, stage });

  const matches = `${cup.uri}/matches`;
  const [marcus, spectator] = [await openBrowser('marcus', matches), await openBrowser('omar', matches)];
  for (const page of [marcus, spectator]) {
    // Only the section with the next match starts open.
    await page.getByText('Extra matches').click();
    await expect(page.getByTestId('match-card')).toHaveCount(2);
    await page
      .getByTestId('match-card')
      .last()
      .getByRole('button', { name: /Team 1/ })
      .click();
    await expect(page.getByRole('button', { name: 'Swap sides' })).toBeVisible();
  }

  await choose(marcus, 'More', 'Remove match');
  await answer(marcus, 'Delete this match?', 'Delete');
  await expect(marcus.getByText(wordsIn('en')('matches:match_deleted'))).toBeVisible();
  for (const page of [marcus, spectator]) {
    await expect(page.getByRole('button', { name: 'Swap sides' })).toBeHidden();
    await expect(page.getByTestId('match-card')).toHaveCount(1);
    await expect(page.getByTestId('match-card')).toBeVisible();
  }
});
