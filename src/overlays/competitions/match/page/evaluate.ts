/*
 * Decides from the entered sets alone whether a match can be finalized, without saying who won.
 */
import { CompetitionPointCalculationType, CompetitionScoreType } from 'contract';
import type { CompetitionScore } from '~/stores/competitions';

type ScoreSet = Pick<CompetitionScore, 'scoreType' | 'team1Score' | 'team2Score'>;

const isEntered = (set: ScoreSet) => set.team1Score !== null && set.team2Score !== null;
/**
 * 0–0 is complete, but a null or negative score is not.
 */
const isComplete = (set: ScoreSet) => isEntered(set) && set.team1Score! >= 0 && set.team2Score! >= 0;
const isWon = (set: ScoreSet) => isEntered(set) && set.team1Score !== set.team2Score;

/** Whether the sets give the match a result, which may be a draw. */
export function evaluate(
  sets: readonly ScoreSet[],
  calculation: CompetitionPointCalculationType | null,
): boolean {
  if (calculation === CompetitionPointCalculationType.WinLoss) {
    if (sets.some(isWon)) return true;
    // No set is won by now, so an open tiebreaker holds the draw back: 5–5 gives no result until
    // its tiebreaker is entered.
    const tiebreaker = sets.find(({ scoreType }) => scoreType === CompetitionScoreType.Tiebreaker);
    if (tiebreaker) return isComplete(tiebreaker);
  }
  return sets.some((set) => set.scoreType === CompetitionScoreType.Standard && isComplete(set));
}
