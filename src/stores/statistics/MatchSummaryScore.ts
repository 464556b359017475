import { CompetitionScoreType, type MatchSummaryScoreRecord } from 'contract';
import { model, nullable, number, oneOf } from '../base';
import { playersOf } from './players';

/** One set of a match, with those who played it. */
export class MatchSummaryScore extends model<MatchSummaryScoreRecord>()({
  scoreType: oneOf('score_type', CompetitionScoreType.Standard as CompetitionScoreType),
  team1Score: nullable(number('team1_score')),
  team2Score: nullable(number('team2_score')),
  team1Players: playersOf('team1_players'),
  team2Players: playersOf('team2_players'),
}) {}
