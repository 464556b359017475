import { CompetitionMatchTeamStatus, type MatchSummaryTeamRecord } from 'contract';
import { model, nullable, oneOf, text } from '../base';
import { playersOf } from './players';

/** One side of a match. */
export class MatchSummaryTeam extends model<MatchSummaryTeamRecord>()({
  id: text('id'),
  /** For a meet's preset team, its key. */
  name: nullable(text('name')),
  imageUrl: nullable(text('image_url')),
  status: oneOf('status', CompetitionMatchTeamStatus.Confirmed as CompetitionMatchTeamStatus),
  players: playersOf('players'),
}) {}
