import {
  CompetitionDrawFormatType as Draw,
  CompetitionMatchSourceType,
  CompetitionMatchTeamStatus,
  CompetitionStage,
  CompetitionStatus,
} from 'contract';
import { matchesToGo } from '~/components/competitions/status';
import { matchMenuEntries } from '~/overlays/competitions/match/page/controls';
import { ownMatches } from '~/screens/home/schedule/activities';
import { competitionWith } from './records/competitionSituations';

const { Regular, Playoff, Consolation } = CompetitionStage;
const { SinglePoolPlay, SingleElimination, DoubleElimination, SingleRoundRobin } = Draw;
const added = { source_type: CompetitionMatchSourceType.User };
const drawn = { round: 1, number: 1 };

/** Beside another match of the first stage, which is still to be played. */
test.each([
  ['a league', SingleRoundRobin, { stage: Regular, ...drawn }, 'listed, removable'],
  ['a league, added', SingleRoundRobin, { stage: Regular, ...added }, 'listed, removable'],
  ['a pool', SinglePoolPlay, { stage: Regular, ...drawn }, 'listed, removable'],
  ['a pool, added', SinglePoolPlay, { stage: Regular, ...added }, 'listed, removable'],
  ['playoffs', SinglePoolPlay, { stage: Playoff, ...drawn }, ''],
  ['playoffs, added', SinglePoolPlay, { stage: Playoff, ...added }, 'listed, removable'],
  ['an elimination', SingleElimination, { stage: Regular, ...drawn }, 'listed'],
  ['an elimination, added', SingleElimination, { stage: Playoff, ...added }, 'listed, removable'],
  ['the lower bracket', DoubleElimination, { stage: Consolation, ...drawn }, 'listed'],
])('a match of %s', (_, draw_format, match, expected) => {
  const matches = [
    { id: 'm1', competition_id: 'c1', team1_id: 't1', team2_id: 't2', ...match },
    { id: 'm2', competition_id: 'c1', team1_id: 't2', team2_id: 't3', stage: Regular, round: 1, number: 2 },
  ];
  const cup = { status: CompetitionStatus.Started, draw_format, forfeit_win_score: 7 };
  const ofPlayer = competitionWith({ ...cup, memberships: [{}], matches });
  const isListed = ownMatches(ofPlayer).length === 1;
  // The card counts what Home lists.
  expect(matchesToGo(ofPlayer)).toBe(Number(isListed));
  const ofAdmin = competitionWith({ ...cup, own: { is_admin: true }, matches });
  const isRemovable = matchMenuEntries({ competition: ofAdmin, match: ofAdmin.matches[0]! }).includes(
    'remove',
  );
  expect([isListed && 'listed', isRemovable && 'removable'].filter(Boolean).join(', ')).toBe(expected);

  const team2_status = CompetitionMatchTeamStatus.Forfeit;
  const walkover = { ...matches[0], team2_status, scores: [{}, {}, {}] };
  const forfeited = competitionWith({ ...cup, matches: [walkover] }).matches[0]!;
  expect(forfeited.outcome).toMatchObject({ winner: 1, sets: [2, 0], points: [7, 0] });
});

test('a competition whose matches have all moved starts with the first of them', () => {
  const { Open, Started } = CompetitionStatus;
  const at = (start_datetime: number, match: object = {}) => ({
    start_datetime,
    team1_id: 't1',
    team2_id: 't2',
    ...match,
  });
  const matches = [at(900), at(800), at(100, { team2_id: null }), at(200, { is_removed: true })];
  const startOf = (status: CompetitionStatus, cup: object) =>
    competitionWith({ status, start_datetime: 300, ...cup }).firstStart;
  expect([startOf(Open, { matches }), startOf(Started, { matches }), startOf(Started, {})]).toEqual([
    300, 800, 300,
  ]);
});
