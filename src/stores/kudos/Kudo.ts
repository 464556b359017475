import { KudoReferenceType, KudoSourceType } from 'contract';
import { model, nullable, number, oneOf, text } from '../base';

/** Praise for one thing that a player did well in an activity. */
export class Kudo extends model({
  id: text('id'),
  sourceType: oneOf<KudoSourceType>('source_type', KudoSourceType.User),
  sourceId: nullable(number('source_id')),
  targetUserId: number('target_user_id'),
  kudoDimensionId: number('kudo_dimension_id'),
  communityId: number('community_id'),
  referenceType: oneOf<KudoReferenceType>('reference_type', KudoReferenceType.Meet),
  /** A number for meets, a text for competitions. */
  referenceId: oneOf<number | string>('reference_id', 0),
  timestamp: number('timestamp'),
}) {
  get targetUser() {
    return this.states.players.getByUserId(this.targetUserId);
  }

  get kudoDimension() {
    return this.storage.sports.getKudoDimensionById(this.kudoDimensionId);
  }
}
