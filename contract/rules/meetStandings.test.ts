import { CompetitionTeamContextType } from '../competitions.ts';
import { CalculatedRankingCriteria } from '../meets.ts';
import type { MeetParticipantTeam } from '../meets.ts';
import { meetStandings } from './meetStandings.ts';

const team = (id: MeetParticipantTeam) => ({
  id,
  context_type: CompetitionTeamContextType.MeetTeam,
  context_id: id,
  members: [],
});
const players = (...ids: number[]) => ({
  id: ids.join(),
  context_type: CompetitionTeamContextType.MeetCustom,
  context_id: null,
  members: ids.map((meet_participant_id) => ({ meet_participant_id })),
});
type Side = ReturnType<typeof team> | ReturnType<typeof players>;
type Points = [number | null, number | null];
const match = (team_1: Side, team_2: Side, ...sets: Points[]) => ({
  team_1,
  team_2,
  scores: sets.map(([team1_score, team2_score], index) => ({
    id: '',
    created_at: index,
    team1_score,
    team2_score,
  })),
});
const { Wins, WinPct, PointsPct } = CalculatedRankingCriteria;

test('the side with more sets wins, regardless of points, and as many sets each are a draw', () => {
  const [red, blue] = [team('red_team'), team('blue_team')];
  const rows = (...sets: Points[]) => meetStandings([match(red, blue, ...sets)], [], Wins);

  expect(rows([11, 9], [11, 9], [0, 11])).toMatchObject([
    { id: 'red_team', wins: 1, matches: 1, scoreDiff: -7, points: 22, pointsPossible: 29 },
    { id: 'blue_team', wins: 0, matches: 1, scoreDiff: 7, points: 29, pointsPossible: 29 },
  ]);
  expect(rows([11, 0], [5, 11], [7, 7])).toMatchObject([
    { draws: 1, matches: 1, scoreDiff: 0, points: 23, pointsPossible: 23, ranking: 1 },
    { draws: 1, matches: 1, scoreDiff: 0, points: 18, pointsPossible: 23, ranking: 1 },
  ]);
  expect(rows([21, 15], [18, 21])).toMatchObject([
    { draws: 1, matches: 1, points: 39 },
    { draws: 1, matches: 1, points: 36 },
  ]);
  expect(rows([0, 0])).toMatchObject([{ draws: 1 }, { draws: 1 }]);
  expect(rows([11, null], [null, null])).toMatchObject([{ matches: 0 }, { matches: 0 }]);
});

test('players are ranked by the chosen criterion, and ties share a rank', () => {
  const matches = [
    match(players(1, 2), players(3, 4), [11, 6]),
    match(players(1, 3), players(2, 4), [11, 6]),
    // A player who has left the meet is ignored, but their partner counts.
    match(players(5, 99), players(3, 4), [11, 0]),
  ];
  const ranked = (criteria: CalculatedRankingCriteria) =>
    meetStandings(matches, [1, 2, 3, 4, 5], criteria).map(({ id, ranking }) => [id, ranking]);
  expect(ranked(Wins)).toEqual([
    [1, 1],
    [5, 2],
    [2, 3],
    [3, 4],
    [4, 5],
  ]);
  expect(ranked(WinPct)).toEqual([
    [5, 1],
    [1, 2],
    [2, 3],
    [3, 4],
    [4, 5],
  ]);
  expect(ranked(PointsPct)).toEqual([
    [1, 1],
    [5, 1],
    [2, 2],
    [3, 3],
    [4, 4],
  ]);
});

// Red: 2 wins of 3, 24 of 33 points, -5. Blue: 1 of 2, 20 of 22, +7. Green: 1 of 3, 22 of 33, -2.
test.each([
  [Wins, ['red_team', 'blue_team', 'green_team']],
  [CalculatedRankingCriteria.Points, ['red_team', 'green_team', 'blue_team']],
  [WinPct, ['red_team', 'blue_team', 'green_team']],
  [PointsPct, ['blue_team', 'red_team', 'green_team']],
])('a worked example, ranked by %s', (criteria, order) => {
  const [red, blue, green] = [team('red_team'), team('blue_team'), team('green_team')];
  const matches = [
    match(red, blue, [11, 9]),
    match(red, green, [11, 9]),
    match(green, red, [11, 2]),
    match(blue, green, [11, 2]),
  ];
  const rows = meetStandings(matches, [], criteria);
  expect(rows.map(({ id, ranking }) => [id, ranking])).toEqual(order.map((id, index) => [id, index + 1]));
  expect(
    Object.fromEntries(rows.map((row) => [row.id, [row.winPct, row.points, row.pointsPct, row.scoreDiff]])),
  ).toEqual({
    red_team: [66.7, 24, 72.7, -5],
    blue_team: [50, 20, 90.9, 7],
    green_team: [33.3, 22, 66.7, -2],
  });
});
