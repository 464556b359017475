import { UserRelationsType } from 'contract';
import { model, number, oneOf } from '../base';

/** Someone (`userId`) blocks another person or counts them among the favourites. */
export class UserRelation extends model({
  userId: number('user_id'),
  type: oneOf<UserRelationsType>('type', UserRelationsType.Favorite),
  targetUserId: number('target_user_id'),
}) {}
