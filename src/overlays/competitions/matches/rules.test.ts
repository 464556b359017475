/*
 * Checks the rules behind the match panes: which panes, filters and sections there are, which sets
 * and winner a card shows, and how brackets, standings and matches per team come out. Each test
 * describes a situation by the few fields that matter, and competitionWith builds a competition
 * from it. The result is then usually cut down to short strings or ids, so that one comparison
 * covers both content and order. The expected names are English, which is why i18n is initialised
 * before the tests.
 */
import {
  CompetitionPointCalculationType as Calculation,
  CompetitionDrawFormatType as Draw,
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionResultType,
  CompetitionScoreType,
  CompetitionStage,
} from 'contract';
import i18n from '~/common/i18n';
import { match, set } from '../../../../test/records/competitions';
import { competitionWith, type Situation } from '../../../../test/records/competitionSituations';
import { bracketLayout } from './bracket/bracketLayout';
import { bracketColumns, hasWon, listColumns, type ScoreColumn } from './card/sides';
import { matchesPerTeam } from './format/figures';
import { filterMatches, filtersOf, type MatchFilter } from './list/filters';
import { MatchListModel } from './list/MatchListModel';
import { sectionsOf } from './list/sections';
import { panesOf } from './panes';
import { CELLS, poolTables } from './standings/table';

const { Playoff } = CompetitionStage;
const { Completed } = CompetitionMatchStatus;
const { Bye, Forfeit } = CompetitionMatchTeamStatus;
const admin = { own: { is_admin: true } };
const pools = { draw_format: Draw.SinglePoolPlay, num_groups: 2, num_continue: 2 };
const elimination = { draw_format: Draw.SingleElimination };
/**
 * Made by a user and without a place in the draw, hence no round and no number.
 */
const extra = { source_type: CompetitionMatchSourceType.User, round: null, number: null };
/**
 * Ids follow the position, x0, x1 and so on, and the expectations below refer to them.
 */
const matches = (...all: Parameters<typeof match>[0][]) =>
  all.map((own, index) => match({ id: `x${index}`, ...own }));

beforeAll(() => i18n.init('en'));

// The last row turns pool play into the short list of panes by taking away its teams.
test.each<[Situation, string]>([
  [{}, 'format list standings'],
  [elimination, 'format list bracket'],
  [{ ...pools, consolation_bracket: true }, 'format list standings playoffs consolation'],
  [{ ...pools, teams: [] }, 'format list'],
])('panes of %j', (situation, panes) => {
  expect(panesOf(competitionWith(situation)).join(' ')).toBe(panes);
});

describe('match list', () => {
  // One string for each section: its name, the number of its matches and ' +' if a match can be
  // added.
  const outline = (situation: Situation, filter: MatchFilter = 'all') =>
    sectionsOf(competitionWith(situation), filter).map(
      ({ name, matches: kept, addTo }) => `${name} ${kept.length}${addTo ? ' +' : ''}`,
    );

  test('organisers get the extra and removed sections; a playoff that is being played closes the pool stage', () => {
    // One pool match counts and one is removed, so 'Pool 1' also shows that removed matches stay
    // out of the generated sections.
    const drawn = [{ group: 'A' }, { group: 'B', is_removed: true }];
    const before = { ...pools, matches: matches(...drawn, { stage: Playoff }) };
    expect(outline(before)).toEqual(['Pool 1', 'Playoffs 1']);
    // The extra sections are empty and appear only because an organiser can add to them.
    expect(outline({ ...before, ...admin })).toEqual([
      'Pool 1',
      'Pool · Extra 0 +',
      'Playoffs 1',
      'Playoffs · Extra 0 +',
      'Removed matches 1',
    ]);
    const after = { ...pools, ...admin, matches: matches(...drawn, { stage: Playoff, status: Completed }) };
    // The pool stage accepts no more matches, and its extra section has none to show, so it
    // disappears altogether.
    expect(outline(after)).not.toContain('Pool · Extra 0 +');
    expect(outline(after, 'completed')).toEqual(['Playoffs 1']);
    // Sets only the score of the playoff match and leaves its status alone, so the score is all
    // that differs between the two calls.
    const during = (team1_score: number) =>
      matches(...drawn, { stage: Playoff, scores: [set({ team1_score, team2_score: 0 })] });
    // Opening the match to score it sets 0:0.
    expect(outline({ ...pools, ...admin, matches: during(0) })).toContain('Pool · Extra 0 +');
    expect(outline({ ...pools, ...admin, matches: during(5) })).not.toContain('Pool · Extra 0 +');
  });

  test('an elimination names its rounds by the whole draw and lists its extra matches', () => {
    const open = { team1_id: null, team2_id: null };
    // Rounds 2 and 3 have no teams yet, so 'my_matches' drops them. They still count for the
    // length of the draw: the last round is 3, which makes round 1 the quarterfinal.
    const all = matches({}, { round: 2, ...open }, { round: 3, ...open }, { ...extra, stage: Playoff });
    expect(outline({ ...elimination, ...admin, memberships: [{}], matches: all }, 'my_matches')).toEqual([
      'Quarterfinal 1',
      'Extra matches 1',
    ]);
  });

  // An open pool match keeps the playoffs locked. A forfeited or removed one leaves nothing to
  // wait for.
  test.each([
    [{}, true],
    [{ team2_status: Forfeit }, false],
    [{ is_removed: true }, false],
  ])('pool match %j locks the playoffs: %s', (pool, isLocked) => {
    const sections = sectionsOf(
      competitionWith({ ...pools, matches: matches(pool, { stage: Playoff }) }),
      'all',
    );
    // This user is no organiser, so no extra or removed section follows and the playoffs come
    // last.
    expect(sections.at(-1)!.subsections[0]!.disabled).toBe(isLocked);
  });

  test('a forfeited pool match is no longer to be played, so the list opens with the playoffs', () => {
    const all = matches({ status: Completed }, { team2_status: Forfeit }, { stage: Playoff });
    const { rows } = new MatchListModel(competitionWith({ ...pools, matches: all }));
    // Closed sections give no match rows, so x2 alone shows that the pool stage stayed closed and
    // the playoffs opened.
    expect(rows.flatMap((row) => (row.type === 'match' ? row.match.id : []))).toEqual(['x2']);
    expect(outline({ ...pools, matches: all }, 'remaining')).toEqual(['Playoffs 1']);
  });

  test('sorts by time, then by court number, with unscheduled matches last', () => {
    const competition = competitionWith({
      theme: { sublocation_labels: ['Court 10', 'Court 2'] },
      matches: matches(
        {},
        { start_datetime: 9, sublocation_idx: 0 },
        { start_datetime: 9, sublocation_idx: 1 },
        { start_datetime: 5 },
      ),
    });
    // x3 starts first. x1 and x2 start together, and Court 2 comes before Court 10 although both
    // its index and a plain comparison of text would put it after. x0 has no time.
    expect(filterMatches(competition, 'all').map(({ id }) => id)).toEqual(['x3', 'x2', 'x1', 'x0']);
  });

  test('offers the personal filters only to those who play or referee', () => {
    // The entry names a team and no participant, so the user can be found as a referee only
    // through the team.
    const participants = [
      { id: 'e1', is_referee: true, competition_team_id: 't1', competition_participant_id: null },
    ];
    // The user's team t1 plays in neither match, which keeps 'my_matches' away from both results
    // below.
    const all = [{ ...match({ team1_id: 't3' }), participants }, match({ id: 'x2', team1_id: null })];
    // Without a membership there is no team id, and the null side of x2 must not count as a match
    // of one's own.
    expect(filtersOf(competitionWith({ matches: all }))).toEqual(['all', 'remaining', 'completed']);
    expect(filtersOf(competitionWith({ matches: all, memberships: [{}] }))).toEqual([
      'all',
      'reffing',
      'remaining',
      'completed',
    ]);
  });
});

describe('cards', () => {
  // Reduces each column to the score of the first team, and keeps the marker for further sets as
  // it is.
  const firstScores = (columns: ScoreColumn[]) =>
    columns.map((each) => (each === 'more' ? each : each.team1Score));

  test('the list shows the last three sets and the bracket the first three, in the order of play', () => {
    // Apart from the tiebreaker, team1_score repeats created_at, so the expected numbers read as
    // the order of play. The tiebreaker has the earliest time, yet it shows up in neither result
    // and does not count towards the limit of three.
    const scores = [
      set({ id: 'a', created_at: 4, team1_score: 4 }),
      set({ id: 'b', created_at: 2, team1_score: 2 }),
      set({ id: 'c', created_at: 0, score_type: CompetitionScoreType.Tiebreaker }),
      set({ id: 'd', created_at: 3, team1_score: 3 }),
      set({ id: 'e', created_at: 1, team1_score: 1 }),
    ];
    const played = competitionWith({ matches: matches({ scores }) }).matches[0]!;
    expect(firstScores(listColumns(played))).toEqual(['more', 2, 3, 4]);
    expect(firstScores(bracketColumns(played))).toEqual([1, 2, 3, 'more']);

    // The planned sets of a match were all created at once.
    const planned = ['b', 'c', 'a'].map((id, index) => set({ id, created_at: 1, team1_score: index }));
    const other = competitionWith({ matches: matches({ scores: planned }) }).matches[0]!;
    // Equal times leave the sets in the order given, which the ids b, c, a would not produce if
    // they were sorted.
    expect(firstScores(bracketColumns(other))).toEqual([0, 1, 2]);
  });

  test.each([
    [Calculation.WinLoss, 1],
    [Calculation.TotalScores, 2],
  ] as const)('calculation %i makes side %i the winner of two close sets and a lost one', (type, side) => {
    // Side 1 wins two sets of three, but has 22 points in total against 29. Counting sets and
    // counting points therefore name different winners.
    const scores = [
      [11, 9],
      [0, 11],
      [11, 9],
    ].map(([team1_score, team2_score], index) => set({ id: `s${index}`, team1_score, team2_score }));
    const competition = competitionWith({
      point_calculation_type: type,
      matches: matches({ scores, status: Completed }),
    });
    // Asks for both sides, so a result with two winners or none would fail too.
    expect(([1, 2] as const).filter((each) => hasWon(competition.matches[0]!, each))).toEqual([side]);
  });
});

test('a bracket draws no line from byes, and puts third place and extra matches below', () => {
  // In round 1 only number 2 is a real match; 1, 3 and 4 are byes. Round 3 has two matches, of
  // which number 2 is the one for third place. The matches are not listed in bracket order, so the
  // layout has to sort them.
  const all = matches(
    { ...extra, name: 'Friendly', stage: Playoff },
    { number: 2 },
    ...[1, 3, 4].map((number) => ({ number, team2_status: Bye })),
    ...[2, 3].flatMap((round) => [1, 2].map((number) => ({ round, number }))),
  );
  const { columns, extras } = bracketLayout(competitionWith({ ...elimination, matches: all }), Playoff);
  expect(columns.map((slots) => `${slots[0]!.title} ${slots.length}`)).toEqual([
    'Quarterfinal 4',
    'Semifinal 2',
    'Final 1',
  ]);
  // Neighbours form a pair, 1 with 2 and 3 with 4, and their connectors point towards each other.
  expect(columns[0]!.map(({ connector }) => connector)).toEqual(['down', 'up', 'down', 'up']);
  // The first semifinal gets a line because match 2 is played. Both matches that lead to the
  // second are byes.
  expect(columns[1]!.map(({ hasIncomingLine }) => hasIncomingLine)).toEqual([true, false]);
  expect(extras.map(({ title }) => title)).toEqual(['Third-place match', 'Friendly']);
});

test('standings list empty pools, choose columns per pool and round percentages', () => {
  // No row belongs to pool B, which is listed all the same because num_groups is 3.
  const data = [
    { team_id: 't1', group: 'C', draws: 1, win_pct: 2 / 3 },
    { team_id: 't2', group: 'A', win_pct: 0.57 },
  ];
  const tables = poolTables(
    competitionWith({
      ...pools,
      num_groups: 3,
      point_calculation_type: Calculation.WinPct,
      tiebreaker_1: 'win_pct',
      tiebreaker_3: 'score_diff',
      results: [{ type: CompetitionResultType.Standings, data }],
    }),
  );
  // Only pool C has a draw, so only its table gets that column. win_pct appears once although it
  // is both the calculation and a tiebreaker, and 2/3 is rounded to two decimals.
  expect(tables.map(({ pool, rows, columns }) => [pool, rows.map(CELLS.win_pct), columns.join(' ')])).toEqual(
    [
      ['A', ['57%'], 'win_pct wins losses score_diff'],
      ['B', [], 'win_pct wins losses score_diff'],
      ['C', ['66.67%'], 'win_pct wins losses draws score_diff'],
    ],
  );
});

// With open registration 8 places give 7 opponents, met twice: 14. Once locked, the confirmed
// teams count instead, here 3, which gives 4. In the fifth row 16 teams in 4 pools play 3 pool
// matches each, and the 8 that continue need up to 3 rounds more. The last row has no teams, but 4
// places in the playoffs still allow for 2 rounds.
test.each<[Situation, string]>([
  [{ draw_format: Draw.DoubleRoundRobin, participant_max_count: 8 }, '14'],
  [{ draw_format: Draw.DoubleRoundRobin, participant_max_count: 8, lock_registration: true }, '4'],
  [{ lock_registration: true, teams: [] }, '0'],
  [{ ...elimination, participant_max_count: 9 }, '1–4'],
  [{ ...pools, num_groups: 4, participant_max_count: 16 }, '3–6'],
  [{ ...pools, lock_registration: true, teams: [] }, '0–2'],
])('matches per team for %j', (situation, text) => {
  expect(matchesPerTeam(competitionWith(situation))).toBe(text);
});
