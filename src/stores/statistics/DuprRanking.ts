import type { PlayerGender } from 'contract';
import { model, nullable, number, oneOf } from '../base';

/** A player's place among those whom the outside service rates. */
export class DuprRanking extends model({
  userId: number('userId'),
  sportId: number('sportId'),
  gender: nullable(oneOf<PlayerGender>('gender', 'N')),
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
