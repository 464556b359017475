import { type UserRelationRecord, UserRelationsType } from 'contract';
import { model, number, oneOf } from '../base';

/** A block or a favourite, from `userId` to `targetUserId`. */
export class UserRelation extends model<UserRelationRecord>()({
  userId: number('user_id'),
  type: oneOf('type', UserRelationsType.Favorite as UserRelationsType),
  targetUserId: number('target_user_id'),
}) {}
