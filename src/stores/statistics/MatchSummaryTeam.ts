import { CompetitionMatchTeamStatus } from 'contract';
import { model, nullable, oneOf, text } from '../base';
import { playersOf } from './players';

/** One side of a match. */
export class MatchSummaryTeam extends model({
  id: text('id'),
  /** Of a meet's preset team its key. */
  name: nullable(text('name')),
  imageUrl: nullable(text('image_url')),
  status: oneOf<CompetitionMatchTeamStatus>('status', CompetitionMatchTeamStatus.Confirmed),
  players: playersOf('players'),
}) {}
