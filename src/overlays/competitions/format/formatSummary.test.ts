/*
 * Runs calculate on small variations of one base request and compares the total and the stages
 * with figures worked out by hand. Each row holds the changed fields, the expected number of
 * matches and the expected stages in order of play. The rows cover a request without a draw
 * format, a round robin, brackets and pool play, with the edge cases where a bracket gets too few
 * teams.
 */
import { CompetitionDrawFormatType as Draw } from 'contract';
import { calculate, type FormatSummaryRequest } from './formatSummary';

const EIGHT_TEAMS = {
  participant_max_count: 8,
  draw_format: null,
  num_groups: 2,
  num_continue: 1,
  third_place_match: false,
  consolation_bracket: false,
};
/**
 * With the base request: two pools of four give 12 matches, the two winners play 1 and the other
 * six play 5, so 18.
 */
const pools = { draw_format: Draw.SinglePoolPlay, consolation_bracket: true };

test.each<[Partial<FormatSummaryRequest>, number, object[]]>([
  [{}, 0, []],
  [{ draw_format: Draw.DoubleRoundRobin }, 56, [{ rounds: 2, matches_per_team: 14, matches_per_round: 28 }]],
  [{ draw_format: Draw.SingleElimination, third_place_match: true }, 8, [{ rounds: 3 }]],
  [{ draw_format: Draw.SingleElimination, participant_max_count: 5 }, 4, [{ rounds: 3 }]],
  [{ draw_format: Draw.SingleElimination, participant_max_count: 1 }, 0, [{ rounds: 0 }]],
  [
    pools,
    18,
    [
      { total_matches: 12, matches_per_team: 3 },
      { num_teams: 2, rounds: 1 },
      { num_teams: 6, rounds: 3 },
    ],
  ],
  [
    { ...pools, draw_format: Draw.DoublePoolPlay, participant_max_count: 10, num_groups: 3, num_continue: 2 },
    32,
    [
      { total_matches: 24, matches_per_team: 6 },
      { num_teams: 6, total_matches: 5 },
      { num_teams: 4, rounds: 2 },
    ],
  ],
  // With one winner per pool there is only a final.
  [{ ...pools, consolation_bracket: false, third_place_match: true }, 13, [{}, { third_place_match: false }]],
  // No more teams advance than there are, and nobody is left for a consolation bracket.
  [{ ...pools, num_continue: 5 }, 19, [{ type: 'pool' }, { type: 'playoffs', num_teams: 8 }]],
])('%o makes %i matches', (format, total_matches, stages) => {
  // toMatchObject ignores properties that a row leaves out but compares the length of the stages
  // array, so a missing or extra stage fails and {} stands for a stage of any content.
  expect(calculate({ ...EIGHT_TEAMS, ...format })).toMatchObject({ total_matches, stages });
});
