/*
 * Models one row of a rating list, whose gender and ratings may each be null. The row refers to
 * its player and community by id and looks them up when read.
 */
import type { DUPRRankingRecord, PlayerGender } from 'contract';
import { model, nullable, number, oneOf } from '../base';

/** A player's rank by their external rating. */
export class DuprRanking extends model<DUPRRankingRecord>()({
  userId: number('userId'),
  sportId: number('sportId'),
  gender: nullable(oneOf('gender', 'N' as PlayerGender)),
  communityId: number('communityId'),
  duprSingles: nullable(number('duprSingles')),
  duprDoubles: nullable(number('duprDoubles')),
}) {
  get player() {
    return this.states.players.getByUserId(this.userId);
  }

  get community() {
    return this.storage.communities.getById(this.communityId);
  }
}
