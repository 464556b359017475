import {
  comebackOf,
  CompetitionDrawFormatType as Type,
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionPointCalculationType,
  CompetitionStage,
  CompetitionTeamStatus,
  CompetitionTiebreaker,
  laterMatches,
  lockingMatches,
  resolveResetChanges,
} from '../../../contract/index.ts';
import { Random } from '../../world/random.ts';
import { sidesOf } from './advance.ts';
import { seedOrder } from './bracket.ts';
import { results } from './results.ts';
import { withoutTeam } from './progress.ts';
import { hasOverturned } from './rules.ts';
import { numbered, seedsFromPools, seedsInOrderOfEntry } from './seeds.ts';
import { standings } from './standings.ts';
import { FORMAT, Play, set } from './testing.ts';

const { Confirmed, Forfeit } = CompetitionMatchTeamStatus;
const { Consolation, Playoff, Regular } = CompetitionStage;
const GONE = CompetitionTeamStatus.Forfeit;
const elimination = { draw_format: Type.SingleElimination };

/** "01 x 08" for each match of a round. */
const round = (play: Play, number: number, stage: CompetitionStage = Regular) =>
  play.now.matches
    .filter((match) => match.stage === stage && match.round === number)
    .map((match) => sidesOf(match).join(' x '));

test('the best seeds meet last', () => {
  expect(seedOrder(8)).toEqual([1, 8, 5, 4, 3, 6, 7, 2]);
});

describe('standings', () => {
  /** A beats B 2:1 in a tiebreaker, B beats C, C beats A, and D forfeits every match. */
  function fourTeams(format: object = {}): Play {
    const play = new Play(4, format);
    play.result('01', '02', set(11, 5), set(5, 11), set(7, 6, true));
    play.result('02', '03', set(11, 2));
    play.result('03', '01', set(11, 9));
    play.changeTeam('04', { status: CompetitionTeamStatus.Forfeit });
    return play;
  }
  const order = (play: Play) => standings(play.now)[0]!.map(({ team_id }) => team_id);

  test('count wins, sets and points, with tiebreaker results counted separately', () => {
    const [table] = standings(
      fourTeams({ tiebreaker_win_point: 2, standard_loss_point: 1, forfeit_win_score: 4 }).now,
    );
    expect(table!.find(({ team_id }) => team_id === '01')).toMatchObject({
      points: 6,
      wins: 2,
      losses: 1,
      draws: 0,
      tiebreaker_wins: 1,
      tiebreaker_losses: 0,
      sets_won: 3,
      sets_loss: 2,
      total_score: 36,
      score_diff: 3,
      win_pct: 2 / 3,
      sets_win_pct: 3 / 5,
    });
    expect(table!.find(({ team_id }) => team_id === '02')).toMatchObject({ points: 7, tiebreaker_losses: 1 });
    expect(table!.at(-1)).toMatchObject({ place: 4, team_id: '04', losses: 3, score_diff: -12 });
  });

  test('break ties by the tiebreakers in their order', () => {
    const { H2HDIFF, H2HWINS, SCOREDIFF, TOTALSCORE } = CompetitionTiebreaker;
    // Three teams have two wins each, one of them against another of the three. Their points, excluding
    // matches against D, are 32 to 33, 33 to 25 and 13 to 20.
    const level = { tiebreaker_loss_point: 0 };
    expect(order(fourTeams({ ...level, tiebreaker_1: SCOREDIFF }))).toEqual(['02', '01', '03', '04']);
    expect(order(fourTeams({ ...level, tiebreaker_1: H2HWINS, tiebreaker_2: TOTALSCORE }))).toEqual([
      '02',
      '01',
      '03',
      '04',
    ]);
    expect(order(fourTeams({ ...level, tiebreaker_1: H2HDIFF }))[0]).toBe('02');
    const bySets = { point_calculation_type: CompetitionPointCalculationType.SetsWon };
    expect(order(fourTeams(bySets))).toEqual(['01', '02', '03', '04']);

    // Two pairs of teams are tied, and in each the second team won their match.
    const pairs = new Play(4, { tiebreaker_1: H2HWINS });
    for (const [winner, loser] of ['02 01', '01 03', '01 04', '02 04', '03 02', '04 03'].map((each) =>
      each.split(' '),
    ))
      pairs.result(winner!, loser!, set(11, 5));
    expect(order(pairs)).toEqual(['02', '01', '04', '03']);
  });

  test('are empty before the first result, except in pool play', () => {
    expect(results(new Play(4).now, false)).toMatchObject([{ data: [] }]);
    const pools = results(new Play(4, { draw_format: Type.SinglePoolPlay }).now, false);
    expect(pools[0]!.data).toMatchObject([
      { place: 1, team_id: '01', group: 'A', points: 0 },
      { place: 2, team_id: '03', group: 'A' },
      { place: 1, team_id: '02', group: 'B' },
      { place: 2, team_id: '04', group: 'B' },
    ]);
  });

  test('a team that forfeits keeps its finalised results and loses its remaining matches', () => {
    const play = new Play(3, { forfeit_win_score: 4 });
    play.result('01', '02', set(11, 5));
    play.changeTeam('01', { status: CompetitionTeamStatus.Forfeit });
    const rowOf = (id: string) => standings(play.now)[0]!.find(({ team_id }) => team_id === id);
    expect(rowOf('01')).toMatchObject({ wins: 1, losses: 1, total_score: 11, score_diff: 2 });
    expect(rowOf('02')).toMatchObject({ wins: 0, losses: 1 });
    expect(rowOf('03')).toMatchObject({ wins: 1, total_score: 4 });
  });

  test.each([
    [1, 1],
    [2, 2],
    [3, 2],
    [4, 3],
    [5, 3],
  ])('of %i planned sets, a walkover is worth %i', (planned, sets_won) => {
    const play = new Play(2);
    play.change(play.match('01', '02').id, { scores: Array(planned).fill(set(null, null)) });
    play.changeTeam('01', { status: GONE, last_status_at: 10 });
    expect(standings(play.now)[0]).toMatchObject([
      { team_id: '02', sets_won, sets_loss: 0 },
      { team_id: '01', sets_won: 0, sets_loss: sets_won },
    ]);
  });

  test('equal sets are a tie, and a double forfeit is a loss for both', () => {
    const play = new Play(3, { draw_point: 2 });
    // The last set was not finished.
    play.result('01', '02', set(5, 5), set(11, 3), set(3, 11), set(4, null));
    expect(results(play.now, false)[0]!.data).toHaveLength(3);
    play.change(play.match('01', '03').id, { team1_status: Forfeit, team2_status: Forfeit });
    expect(standings(play.now)[0]!.find(({ team_id }) => team_id === '01')).toMatchObject({
      draws: 1,
      wins: 0,
      losses: 1,
      sets_won: 1,
      total_score: 19,
      points: 2,
    });
  });

  test.each([
    [
      'a no-show',
      (play: Play) => {
        const { id, team1_id } = play.match('01', '02');
        play.change(id, { [team1_id === '02' ? 'team1_status' : 'team2_status']: Forfeit });
      },
    ],
    ['a team that gave up', (play: Play) => play.changeTeam('02', { status: GONE, last_status_at: 10 })],
  ])('a walkover against %s stands when its winner gives up later', (_, giveUp) => {
    const play = new Play(3);
    giveUp(play);
    play.changeTeam('01', { status: GONE, last_status_at: 20 });
    const row = (id: string) => standings(play.now)[0]!.find(({ team_id }) => team_id === id);
    expect(row('01')).toMatchObject({ wins: 1, losses: 1 });
    expect(row('02')!.wins).toBe(0);
  });

  test.each([
    ['sets', CompetitionPointCalculationType.WinLoss, '01', 1],
    ['points, where the competition ranks by them', CompetitionPointCalculationType.TotalScores, '02', 0],
  ])('a match goes to the side with more %s', (_, point_calculation_type, winner, tiebreaker_wins) => {
    const play = new Play(2, { point_calculation_type });
    // Level in sets without the tiebreaker, and 22 to 29 points.
    play.result('01', '02', set(11, 9), set(0, 11), set(11, 9, true));
    const table = standings(play.now)[0]!.filter(({ wins }) => wins);
    expect(table).toMatchObject([{ team_id: winner, tiebreaker_wins }]);
  });

  test('teams that are level in everything keep the order of their manual seeds, then of their entry', () => {
    const play = new Play(3);
    for (const [one, other] of ['01 02', '02 03', '03 01'].map((pair) => pair.split(' ')))
      play.result(one!, other!, set(11, 5));
    // Ids are random, and must not matter.
    play.now = { ...play.now, teams: play.now.teams.toReversed() };
    expect(order(play)).toEqual(['03', '02', '01']);
    play.changeTeam('02', { seed: 1 });
    expect(order(play)).toEqual(['03', '02', '01']);
    play.now = { ...play.now, manual_seeding: true };
    expect(order(play)).toEqual(['02', '03', '01']);
  });
});

describe('elimination', () => {
  test('six teams: the first two have a bye, and losers of the semi-finals play for third', () => {
    const play = new Play(6, { ...elimination, third_place_match: true });
    expect(round(play, 1)).toEqual(['01 x nobody', '05 x 04', '03 x 06', 'nobody x 02']);
    expect(round(play, 2)).toEqual(['01 x ', ' x 02']);
    play.result('04', '05', set(11, 3));
    play.result('06', '03', set(11, 3));
    expect(round(play, 2)).toEqual(['01 x 04', '06 x 02']);
    play.result('01', '04', set(11, 3));
    play.result('06', '02', set(11, 3));
    expect(round(play, 3)).toEqual(['01 x 06', '04 x 02']);
    play.result('06', '01', set(11, 9));
    play.result('02', '04', set(11, 9));
    expect(results(play.now, true)).toMatchObject([
      { first_team_id: '06', second_team_id: '01', third_team_id: '02', fourth_team_id: '04' },
    ]);
  });

  test('the third place is played for by at least four teams', () => {
    const final = (teams: number) => round(new Play(teams, { ...elimination, third_place_match: true }), 2);
    expect([final(3), final(4)]).toEqual([['01 x '], [' x ', ' x ']]);
  });

  test('a match for third place locks all that decided who plays it, also across a walkover', () => {
    const play = new Play(8, { ...elimination, third_place_match: true });
    for (const pair of ['01 08', '04 05', '02 07', '03 06'])
      play.result(pair.slice(0, 2), pair.slice(3), set(11, 3));
    play.result('02', '03', set(11, 3));
    const { id, team1_id } = play.match('01', '04');
    play.change(id, { [team1_id === '04' ? 'team1_status' : 'team2_status']: Forfeit });
    play.result('03', '04', set(11, 3));
    expect(lockingMatches(play.match('04', '05'), play.now.matches, play.now.format)).toEqual([
      play.match('03', '04'),
    ]);
  });

  test('without a third-place match, both losers share third', () => {
    const play = new Play(4, elimination);
    play.result('01', '04', set(11, 3));
    play.result('02', '03', set(11, 3));
    play.result('01', '02', set(11, 3));
    const [places] = results(play.now, true);
    expect([places!.third_team_id, places!.co_third_team_id].toSorted()).toEqual(['03', '04']);
    expect(places!.fourth_team_id).toBeNull();
  });

  test('the last team left wins the final, and the match for third place', () => {
    const play = new Play(8, { ...elimination, third_place_match: true });
    for (const pair of ['01 08', '04 05']) play.result(pair.slice(0, 2), pair.slice(3), set(11, 3));
    for (const pair of ['03 06', '02 07'])
      play.change(play.match(pair.slice(0, 2), pair.slice(3)).id, {
        team1_status: Forfeit,
        team2_status: Forfeit,
      });
    expect(results(play.now, false)).toMatchObject([{ first_team_id: null, third_team_id: null }]);
    play.result('04', '01', set(11, 3));
    expect(round(play, 3)).toEqual(['04 x nobody', '01 x nobody']);
    expect(results(play.now, true)).toMatchObject([
      { first_team_id: '04', second_team_id: null, third_team_id: '01', fourth_team_id: null },
    ]);
  });

  test('reverting a result removes its winner from the next match, unless that is completed', () => {
    const play = new Play(4, elimination);
    play.result('01', '04', set(11, 3));
    play.result('02', '03', set(11, 3));
    const final = play.match('01', '02');
    play.change(final.id, { scores: [set(4, 2)] });
    const before = play.now.matches;
    play.takeBack(play.match('01', '04').id);
    expect(play.now.matches.find(({ id }) => id === final.id)).toMatchObject({
      team1_id: null,
      team2_id: '02',
      scores: [{ team1_score: null }],
    });
    expect(hasOverturned(before, play.now.matches)).toBe(false);

    play.result('04', '01', set(11, 3));
    play.result('04', '02', set(11, 3));
    const over = play.now;
    for (const semiFinal of [play.match('01', '04'), play.match('02', '03')]) {
      play.now = over;
      play.takeBack(semiFinal.id);
      expect(hasOverturned(over.matches, play.now.matches)).toBe(true);
    }
  });

  test('the opponent of a deleted team has a bye, as does whoever would meet the winner of a removed match', () => {
    const play = new Play(8, elimination);
    play.now = { ...play.now, matches: withoutTeam(play.now, '08') };
    play.change(play.match('04', '05').id, { is_removed: true });
    expect(round(play, 2)).toEqual(['01 x nobody', ' x ']);
  });

  test('a forfeit stands when the opponent becomes known', () => {
    const play = new Play(4, elimination);
    play.result('01', '04', set(11, 3));
    play.change(play.now.matches.find((match) => match.round === 2)!.id, { team1_status: Forfeit });
    play.result('02', '03', set(11, 3));
    expect(results(play.now, false)[0]!.first_team_id).toBe('02');
  });

  test('a new team takes the next seed, and the others close the gap of one that left', () => {
    const { Confirmed: In, Withdrawn } = CompetitionTeamStatus;
    const teams = [
      { id: 'late', seed: 0, status: In, last_status_at: 9 },
      { id: 'new', seed: 0, status: In, last_status_at: 8 },
      { id: 'third', seed: 3, status: In, last_status_at: 1 },
      { id: 'gone', seed: 2, status: Withdrawn, last_status_at: 7 },
      { id: 'first', seed: 1, status: In, last_status_at: 2 },
    ].map((team) => ({ ...team, group: null }));
    expect([...seedsInOrderOfEntry(teams).keys()]).toEqual(['first', 'third', 'new', 'late']);
  });

  test('a forfeit loses at once, a double forfeit leaves a bye, and eliminated teams stay out', () => {
    const play = new Play(8, elimination);
    play.change(play.match('01', '08').id, { team1_status: Forfeit });
    play.change(play.match('04', '05').id, { team1_status: Forfeit, team2_status: Forfeit });
    expect(round(play, 2)).toEqual(['08 x nobody', ' x ']);
    expect(round(play, 3)).toEqual(['08 x ']);
    play.change(play.match('04', '05').id, { team1_status: Confirmed });
    expect(round(play, 2)).toEqual(['08 x 05', ' x ']);

    play.result('03', '06', set(11, 3));
    play.result('02', '07', set(11, 3));
    play.changeTeam('03', { status: CompetitionTeamStatus.Forfeit });
    expect(round(play, 2)).toEqual(['08 x 05', '03 x 02']);
    expect(round(play, 3)).toEqual([' x 02']);
  });

  test("the lower bracket's winner must win the final twice", () => {
    const play = new Play(4, { draw_format: Type.DoubleElimination });
    play.result('01', '04', set(11, 3));
    play.result('02', '03', set(11, 3));
    play.result('01', '02', set(11, 3));
    expect(round(play, 1, Consolation)).toEqual(['04 x 03']);
    play.result('03', '04', set(11, 3));
    play.result('02', '03', set(11, 3));
    expect(round(play, 3)).toEqual(['01 x 02']);
    const final = play.now.matches.find((match) => match.round === 3)!.id;
    play.change(final, { scores: [set(3, 11)], status: CompetitionMatchStatus.Completed });
    expect(round(play, 4)).toEqual(['01 x 02']);
    expect(results(play.now, false)[0]!.first_team_id).toBeNull();
    play.change(final, { scores: [set(11, 3)] });
    expect(round(play, 4)).toEqual([]);
    expect(results(play.now, false)[0]!.first_team_id).toBe('01');
  });

  test('in double elimination, whoever got further by a walkover depends on the matches before it', () => {
    const play = new Play(4, { draw_format: Type.DoubleElimination });
    for (const pair of ['01 04', '02 03', '01 02', '03 04'])
      play.result(pair.slice(0, 2), pair.slice(3), set(11, 3));
    const { id, team1_id } = play.match('02', '03');
    play.change(id, { [team1_id === '03' ? 'team1_status' : 'team2_status']: Forfeit });
    expect(round(play, 3)).toEqual(['01 x 02']);
    const later = laterMatches(play.match('03', '04'), play.now.matches, play.now.format);
    expect(later.map((match) => [match.stage, match.round])).toEqual([
      [Consolation, 2],
      [Regular, 3],
    ]);
  });

  test('in double elimination, the loser of the last match of the lower bracket is third', () => {
    const play = new Play(8, { draw_format: Type.DoubleElimination });
    for (let next = play.open[0]; next; next = play.open[0]) {
      const [better, other] = [next.team1_id!, next.team2_id!].toSorted() as [string, string];
      play.result(better, other, set(11, 3));
    }
    const podium = { first_team_id: '01', second_team_id: '02', third_team_id: '03', co_third_team_id: null };
    expect(results(play.now, true)).toMatchObject([podium]);
  });
});

interface Given {
  isPlaying?: boolean;
  manual_seeding?: boolean;
}

describe('pool play', () => {
  const format = { draw_format: Type.SinglePoolPlay, num_continue: 2, consolation_bracket: true };

  test('pool winners are seeded first, then runners-up; the rest enter the consolation bracket', () => {
    const play = new Play(8, format);
    expect(round(play, 1, Playoff)).toEqual([' x ', ' x ']);
    // A: 01, 03, 05, 07; B: 02, 04, 06, 08. The higher number wins, by a wider margin in pool B.
    for (const [pool, loser] of [
      [['01', '03', '05', '07'], 9],
      [['02', '04', '06', '08'], 2],
    ] as const)
      for (const [index, one] of pool.entries())
        for (const other of pool.slice(index + 1)) play.result(other, one, set(11, loser));
    const byDifference = {
      ...play.now,
      format: { ...play.now.format, tiebreaker_1: CompetitionTiebreaker.SCOREDIFF },
    };
    const seeds = [...seedsFromPools(byDifference)].map((each) => each.join(' ')).join(', ');
    expect(seeds).toBe('08 1, 07 2, 06 3, 05 4, 03 -1, 04 -2, 01 -3, 02 -4');
    expect(round(play, 1, Playoff)).toEqual(['07 x 06', '05 x 08']);
    expect(round(play, 1, Consolation)).toEqual(['03 x 02', '01 x 04']);

    const pool = play.match('01', '03');
    expect(lockingMatches(pool, play.now.matches, play.now.format)).toEqual([]);
    play.result('07', '06', set(11, 3));
    const playoff = play.match('07', '06');
    const locking = [pool, playoff].map((match) => lockingMatches(match, play.now.matches, play.now.format));
    expect(locking).toEqual([[play.match('07', '06')], []]);
  });

  test.each([2, 3, 4, 7])('the winners of %i pools first meet the runners-up of other pools', (pools) => {
    const random = new Random(`${pools}`);
    for (let season = 0; season < 20; season++) {
      const play = new Play(3 * pools, { ...format, num_groups: pools });
      while (play.open.some(({ stage }) => stage === Regular)) play.playOne(random, Regular);
      const groups = new Map(play.now.teams.map(({ id, group }) => [id, group]));
      const opening = play.now.matches.filter(({ stage, round: n }) => stage === Playoff && n === 1);
      for (const { team1_id, team2_id } of opening)
        if (team1_id && team2_id) expect(groups.get(team1_id)).not.toBe(groups.get(team2_id));
    }
  });

  test('a walkover in the playoffs locks the seeds', () => {
    const play = new Play(4, { ...format, consolation_bracket: false });
    play.result('01', '03', set(11, 3));
    play.result('02', '04', set(11, 3));
    const [semiFinal] = play.now.matches.filter(({ stage }) => stage === Playoff);
    play.change(semiFinal!.id, { team1_status: Forfeit });
    const before = play.now.teams;
    expect(lockingMatches(play.match('01', '03'), play.now.matches, play.now.format)).toHaveLength(1);
    play.result('03', '01', set(11, 3));
    expect(play.now.teams).toEqual(before);
  });

  test('a team that gave up gets no place in the standings of a league', () => {
    const play = new Play(3);
    play.result('01', '02', set(11, 3));
    play.changeTeam('03', { status: GONE, last_status_at: 10 });
    const podium = { first_team_id: '01', second_team_id: '02', third_team_id: null };
    expect(results(play.now, true)).toMatchObject([podium]);
  });

  test('the standings decide if only one team would advance', () => {
    const play = new Play(3, { ...format, num_groups: 1, num_continue: 1, consolation_bracket: false });
    play.result('03', '02', set(11, 3));
    play.result('03', '01', set(11, 3));
    play.result('02', '01', set(11, 3));
    expect(results(play.now, false).at(-1)!.first_team_id).toBeNull();
    const podium = { first_team_id: '03', second_team_id: '02', third_team_id: '01' };
    expect(results(play.now, true).at(-1)).toMatchObject(podium);
  });

  test('a manually added playoff match does not lock the seeds', () => {
    const play = new Play(4, { ...format, num_continue: 1, consolation_bracket: false });
    const forTheCrowd = {
      ...play.match('01', '03'),
      id: 'crowd',
      source_type: CompetitionMatchSourceType.User,
      stage: Playoff,
      round: null,
      number: null,
      status: CompetitionMatchStatus.Completed,
    };
    play.now = { ...play.now, matches: [...play.now.matches, forTheCrowd] };
    play.result('04', '02', set(11, 3));
    expect(round(play, 1, Playoff)).toEqual(['04 x 01']);
    expect(play.now.matches).toContainEqual(forTheCrowd);
  });

  test.each([
    // Pools 01, 03, 05 and 02, 04, 06, which the lower number wins.
    ['before the playoffs', '01', {}, ['05 x 04', '03 x 02']],
    ['before the playoffs, with manual seeds', '01', { manual_seeding: true }, ['nobody x 04', '03 x 02']],
    ['while a playoff match is being played', '02', { isPlaying: true }, ['01 x 04', '03 x 02']],
  ])(
    'a qualified team that gives up %s, and gets its place back if it returns',
    (_, id, { isPlaying, manual_seeding = false }: Given, semiFinals) => {
      const play = new Play(6, { ...format, consolation_bracket: false });
      for (const pair of ['01 03', '01 05', '03 05', '02 04', '02 06', '04 06'])
        play.result(pair.slice(0, 2), pair.slice(3), set(11, 3));
      play.now = { ...play.now, manual_seeding };
      if (isPlaying) play.change(play.match('01', '04').id, { scores: [set(5, 2)] });
      const before = round(play, 1, Playoff);
      play.changeTeam(id, { status: GONE, last_status_at: 10 });
      expect(round(play, 1, Playoff)).toEqual(semiFinals);
      const { later, locking } = comebackOf(id, play.now.matches, play.now.format);
      expect([...later, ...locking]).not.toContain(play.match('01', '04'));
      play.changeTeam(id, { status: CompetitionTeamStatus.Confirmed });
      expect(round(play, 1, Playoff)).toEqual(before);
    },
  );

  test('a qualified team is still replaced when a playoff match was opened, but not begun', () => {
    const play = new Play(6, { ...format, consolation_bracket: false });
    for (const pair of ['01 03', '01 05', '03 05', '02 04', '02 06', '04 06'])
      play.result(pair.slice(0, 2), pair.slice(3), set(11, 3));
    play.change(play.match('01', '04').id, { scores: [set(0, 0)] });
    play.changeTeam('02', { status: GONE, last_status_at: 10 });
    expect(round(play, 1, Playoff)).toEqual(['01 x 04', '03 x 06']);
  });

  test('when several qualified teams of a pool give up, each leaves only its own place', () => {
    const play = new Play(8, { ...format, consolation_bracket: false });
    for (const pool of [
      ['01', '03', '05', '07'],
      ['02', '04', '06', '08'],
    ])
      for (const [index, one] of pool.entries())
        for (const other of pool.slice(index + 1)) play.result(one, other, set(11, 3));
    const semiFinals = ['03', '01', '05'].map((id, index) => {
      play.changeTeam(id, { status: GONE, last_status_at: 10 + index });
      return round(play, 1, Playoff);
    });
    expect(semiFinals).toEqual([
      ['01 x 04', '05 x 02'],
      ['07 x 04', '05 x 02'],
      ['07 x 04', 'nobody x 02'],
    ]);
  });

  test('a team whose spot was given to the next can come back until the playoffs have begun', () => {
    const play = new Play(4, { ...format, num_continue: 1, consolation_bracket: false });
    play.result('01', '03', set(11, 3));
    play.result('02', '04', set(11, 3));
    play.changeTeam('01', { status: GONE, last_status_at: 10 });
    const locking = () => comebackOf('01', play.now.matches, play.now.format).locking.length;
    expect([round(play, 1, Playoff), locking()]).toEqual([['03 x 02'], 0]);
    play.result('02', '03', set(11, 3));
    expect(locking()).toBe(1);
  });

  test('the last team that has not given up wins the playoffs', () => {
    const play = new Play(4, { ...format, num_continue: 1, consolation_bracket: false });
    play.result('01', '03', set(11, 3));
    play.result('02', '04', set(11, 3));
    for (const id of ['01', '03']) play.changeTeam(id, { status: GONE, last_status_at: 10 });
    expect(results(play.now, true).at(-1)).toMatchObject({ first_team_id: '02', second_team_id: null });
  });

  test('whoever would meet a team that has given up in the consolation bracket goes through', () => {
    const play = new Play(12, format);
    for (const pool of [
      ['01', '03', '05', '07', '09', '11'],
      ['02', '04', '06', '08', '10', '12'],
    ])
      for (const [index, one] of pool.entries())
        for (const other of pool.slice(index + 1)) play.result(one, other, set(11, 3));
    expect(round(play, 1, Consolation)).toEqual(['05 x 12', '09 x 08', '07 x 10', '11 x 06']);
    play.changeTeam('01', { status: GONE, last_status_at: 20 });
    play.changeTeam('10', { status: GONE, last_status_at: 21 });
    expect(round(play, 1, Playoff)).toEqual(['05 x 04', '03 x 02']);
    expect(round(play, 1, Consolation)).toEqual(['nobody x 12', '09 x 08', '07 x nobody', '11 x 06']);
  });

  test('manual seeds are numbered without gaps, and the consolation bracket has its own', () => {
    const seeds = Object.entries({ second: 4, last: -5, first: 1, better: -2 });
    expect(Object.fromEntries(numbered(new Map(seeds)))).toEqual({
      first: 1,
      second: 2,
      better: -1,
      last: -2,
    });
  });

  test('manual seeds are kept, regardless of pool results', () => {
    const play = new Play(4, format);
    play.now = { ...play.now, manual_seeding: true };
    play.changeTeam('04', { seed: 1 });
    play.changeTeam('01', { seed: 2 });
    play.result('02', '04', set(11, 3));
    expect(round(play, 1, Playoff)).toEqual(['04 x 01']);
  });
});

test('a double round robin swaps the sides the second time', () => {
  const { matches } = new Play(5, { draw_format: Type.DoubleRoundRobin }).now;
  expect(matches).toHaveLength(20);
  const sides = (pass: number) =>
    matches.filter((match) => match.round === pass).map(({ team1_id, team2_id }) => [team1_id, team2_id]);
  expect(sides(2)).toHaveLength(10);
  expect(sides(2)).toEqual(sides(1).map((pair) => pair.toReversed()));
});

test.each([
  [{ draw_format: Type.SingleElimination }, {}, true, [Regular, Playoff, Consolation]],
  [{ num_groups: 3 }, {}, true, [Regular, Playoff, Consolation]],
  [{ forfeit_win_score: 5 }, {}, false, []],
  [{ forfeit_win_score: 5 }, { draw_format: Type.SinglePoolPlay }, false, [Playoff, Consolation]],
  [{ draw_point: 2 }, {}, false, []],
  [{ draw_point: 2 }, { draw_format: Type.SinglePoolPlay }, false, [Playoff, Consolation]],
  [{ third_place_match: true }, { draw_format: Type.SinglePoolPlay }, false, [Playoff]],
  [{ third_place_match: true }, elimination, false, [Regular]],
  [{ consolation_bracket: true }, { draw_format: Type.SinglePoolPlay }, false, [Consolation]],
])('changing %o of %o resets', (change, about, pools, stages) => {
  const before = { ...FORMAT, ...about };
  const resets = resolveResetChanges(before, { ...before, ...change });
  expect([resets.pools, resets.seeds, [...resets.stages]]).toEqual([pools, pools, stages]);
});
