import { type KudoRecord, KudoReferenceType, KudoSourceType } from 'contract';
import { model, nullable, number, oneOf, text } from '../base';

/** Praise for one thing that a player did well in an activity. */
export class Kudo extends model<KudoRecord>()({
  id: text('id'),
  sourceType: oneOf('source_type', KudoSourceType.User as KudoSourceType),
  sourceId: nullable(number('source_id')),
  targetUserId: number('target_user_id'),
  kudoDimensionId: number('kudo_dimension_id'),
  communityId: number('community_id'),
  referenceType: oneOf('reference_type', KudoReferenceType.Meet as KudoReferenceType),
  /** A number for meets, a string for competitions. */
  referenceId: oneOf('reference_id', 0 as number | string),
  timestamp: number('timestamp'),
}) {
  get targetUser() {
    return this.states.players.getByUserId(this.targetUserId);
  }

  get kudoDimension() {
    return this.storage.sports.getKudoDimensionById(this.kudoDimensionId);
  }
}
