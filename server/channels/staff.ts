import { ChannelType, ChannelUserRole, UserPermissions, type Id } from '../../contract/index.ts';
import { may } from '../core/auth/permissions.ts';
import { users } from '../core/data/users.ts';
import { membersOf, type Member } from './members.ts';
import type { Channel } from './stored.ts';

/** The permission that opens the support chats of each type. */
export const STAFF = new Map<ChannelType, UserPermissions>([
  [ChannelType.CustomerFeedback, UserPermissions.ManageProductFeedback],
  [ChannelType.CustomerActiveFeedback, UserPermissions.ManageProductFeedback],
  [ChannelType.CustomerReferralSupport, UserPermissions.BDSupport],
  [ChannelType.CustomerReferralActiveSupport, UserPermissions.BDSupport],
  [ChannelType.GroupBDSupport, UserPermissions.BDSupport],
]);

const hasPermissionFor = (userId: Id, type: ChannelType): boolean => {
  const permission = STAFF.get(type);
  return !permission || may(users.get(userId)!, permission);
};

/** The types of support chats that the user may not read as staff. */
export const closedTypes = (userId: Id): ChannelType[] =>
  [...STAFF.keys()].filter((type) => !hasPermissionFor(userId, type));

/** Staff are regular members of a support chat, and may read it only while they have the permission. */
export const mayAttend = ({ type }: Channel, { user_id, place }: Member): boolean =>
  place !== ChannelUserRole.Regular || hasPermissionFor(user_id, type);

/** The members who may read the chat now. */
export const readersOf = (channel: Channel): Member[] =>
  membersOf(channel.id).filter((member) => mayAttend(channel, member));
