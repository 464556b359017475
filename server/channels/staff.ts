import { ChannelType, ChannelUserRole, UserPermissions, type Id } from '../../contract/index.ts';
import { may } from '../core/auth/permissions.ts';
import { users } from '../core/data/users.ts';
import { membersOf, type Member } from './members.ts';
import type { Channel } from './stored.ts';

const FEEDBACK = [UserPermissions.ManageProductFeedback];
const SUPPORT = [UserPermissions.BDSupport, UserPermissions.BDRep];

/** The permissions that open the support chats of each type; one of them is enough. */
export const STAFF = new Map<ChannelType, readonly UserPermissions[]>([
  [ChannelType.CustomerFeedback, FEEDBACK],
  [ChannelType.CustomerActiveFeedback, FEEDBACK],
  [ChannelType.CustomerReferralSupport, SUPPORT],
  [ChannelType.CustomerReferralActiveSupport, SUPPORT],
  [ChannelType.GroupBDSupport, SUPPORT],
]);

const hasPermissionFor = (userId: Id, type: ChannelType): boolean =>
  STAFF.get(type)?.some((permission) => may(users.get(userId)!, permission)) ?? true;

/** The types of support chats that the user may not read as staff. */
export const closedTypes = (userId: Id): ChannelType[] =>
  [...STAFF.keys()].filter((type) => !hasPermissionFor(userId, type));

/** Staff are regular members of a support chat, and may read it only while they have the permission. */
export const mayAttend = ({ type }: Channel, { user_id, place }: Member): boolean =>
  place !== ChannelUserRole.Regular || hasPermissionFor(user_id, type);

/** Whether the user is one of the staff for this support chat. */
export const isStaffFor = ({ type }: Channel, userId: Id): boolean =>
  STAFF.has(type) && hasPermissionFor(userId, type);

/** The members who may read the chat now. */
export const readersOf = (channel: Channel): Member[] =>
  membersOf(channel.id).filter((member) => mayAttend(channel, member));
