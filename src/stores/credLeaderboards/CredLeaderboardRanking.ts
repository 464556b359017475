import type { CredLeaderboardRankingRecord } from 'contract';
import { model, number } from '../base';

/** One place on a board. */
export class CredLeaderboardRanking extends model<CredLeaderboardRankingRecord>()({
  userId: number('user_id'),
  /** Street cred; it may have a half. */
  score: number('score'),
  numKudos: number('num_kudos'),
  /** How many people gave them. */
  numUsers: number('num_users'),
}) {
  get user() {
    return this.states.players.getByUserId(this.userId);
  }
}
