import { type UserRelationRecord, UserRelationsType } from 'contract';
import { model, number, oneOf } from '../base';

/** Someone (`userId`) blocks another person or counts them among the favourites. */
export class UserRelation extends model<UserRelationRecord>()({
  userId: number('user_id'),
  type: oneOf('type', UserRelationsType.Favorite as UserRelationsType),
  targetUserId: number('target_user_id'),
}) {}
