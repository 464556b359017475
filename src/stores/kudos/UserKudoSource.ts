import type { UserKudosRecord } from 'contract';
import { model, number } from '../base';

/** One giver, and how many kudos they gave. */
export class UserKudoSource extends model<UserKudosRecord['sources'][number]>()({
  userId: number('user_id'),
  kudos: number('kudos'),
}) {
  get user() {
    return this.states.players.getByUserId(this.userId);
  }
}
