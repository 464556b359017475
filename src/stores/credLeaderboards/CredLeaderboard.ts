import { type CredLeaderboardRecord, CredLeaderboardState } from 'contract';
import { many, model, number, oneOf, text } from '../base';
import { CredLeaderboardRanking } from './CredLeaderboardRanking';

/** The street cred ranking for one kudo dimension, best first. */
export class CredLeaderboard extends model<CredLeaderboardRecord>()({
  communityId: number('community_id'),
  kudoDimensionId: number('kudo_dimension_id'),
  /** "2027-03", or "2027" for the year so far. */
  timeframe: text('timeframe'),
  state: oneOf('state', CredLeaderboardState.Latest as CredLeaderboardState),
  rankings: many('rankings', () => CredLeaderboardRanking, 'user_id'),
  updatedAt: number('updated_at'),
}) {}
