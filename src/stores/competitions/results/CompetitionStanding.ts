import type { CompetitionStandingRecord } from 'contract';
import { model, nullable, number, text } from '../../base';

/** One team's row in the standings, as computed by the server. Percentages are fractions. */
export class CompetitionStanding extends model<CompetitionStandingRecord>()({
  /** In the pool, or in the competition where there are no pools. */
  place: number('place'),
  teamId: text('team_id'),
  /** The letter of the pool. */
  group: nullable(text('group')),
  points: number('points'),
  wins: number('wins'),
  losses: number('losses'),
  draws: number('draws'),
  /** The wins and losses that were decided by a tiebreaker. */
  tiebreakerWins: number('tiebreaker_wins'),
  tiebreakerLosses: number('tiebreaker_losses'),
  h2hWins: number('h2h_wins'),
  scoreDiff: number('score_diff'),
  h2hDiff: number('h2h_diff'),
  winPct: number('win_pct'),
  setsWon: number('sets_won'),
  setsLoss: number('sets_loss'),
  setsWinPct: number('sets_win_pct'),
  totalScore: number('total_score'),
}) {}
