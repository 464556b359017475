import type { CredLeaderboardRankingRecord } from 'contract';
import { model, number } from '../base';

/** One row of a leaderboard. */
export class CredLeaderboardRanking extends model<CredLeaderboardRankingRecord>()({
  userId: number('user_id'),
  /** Street cred, in steps of 0.5. */
  score: number('score'),
  numKudos: number('num_kudos'),
  /** How many users gave the kudos. */
  numUsers: number('num_users'),
}) {
  get user() {
    return this.states.players.getByUserId(this.userId);
  }
}
