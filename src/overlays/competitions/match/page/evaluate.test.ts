/*
 * Runs the same sets through both ways of counting, because an undecided or lone tiebreaker gives
 * different answers.
 */
import { CompetitionPointCalculationType, CompetitionScoreType } from 'contract';
import { evaluate } from './evaluate';

const { WinLoss, TotalScores } = CompetitionPointCalculationType;
/**
 * Takes the type first, so the table below reads as plain scores. Null stands for a score not yet
 * entered.
 */
const setOf =
  (scoreType: CompetitionScoreType) => (team1Score: number | null, team2Score: number | null) => ({
    scoreType,
    team1Score,
    team2Score,
  });
const set = setOf(CompetitionScoreType.Standard);
const tiebreaker = setOf(CompetitionScoreType.Tiebreaker);

// A lone 7–3 tiebreaker is a result by wins, but not by total score, which needs a complete
// standard set.
test.each([
  ['no sets', [], false, false],
  ['a set with one score', [set(3, null)], false, false],
  ['a won set', [set(11, 9), set(null, null)], true, true],
  ['a set at 0–0', [set(0, 0)], true, true],
  ['drawn sets and an open tiebreaker', [set(5, 5), set(7, 7), tiebreaker(null, null)], false, true],
  ['drawn sets and a drawn tiebreaker', [set(5, 5), tiebreaker(3, 3)], true, true],
  ['only a tiebreaker', [tiebreaker(7, 3)], true, false],
])('whether %s give a result, by wins and by total score', (_, sets, byWins, byTotal) => {
  expect([evaluate(sets, WinLoss), evaluate(sets, TotalScores)]).toEqual([byWins, byTotal]);
});
