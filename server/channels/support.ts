import {
  ChannelType,
  ChannelUserRole,
  GroupUserStatus,
  type UserPermissions,
  type Id,
} from '../../contract/index.ts';
import { sql } from '../core/data/db.ts';
import { users, type User } from '../core/data/users.ts';
import { may } from '../core/auth/permissions.ts';
import { clubs, membershipOf, membersOf } from '../groups/index.ts';
import { chatOf, saveChat } from './linkedChats.ts';
import { STAFF } from './staff.ts';
import { channels, type Channel } from './stored.ts';

const { CustomerFeedback, CustomerReferralSupport, GroupBDSupport } = ChannelType;
const { CustomerActiveFeedback, CustomerReferralActiveSupport } = ChannelType;

/** A support chat has the second type while it awaits a reply, which highlights it in the staff's inbox. */
const ANSWERED_OR_WAITING: readonly (readonly [ChannelType, ChannelType])[] = [
  [CustomerFeedback, CustomerActiveFeedback],
  [CustomerReferralSupport, CustomerReferralActiveSupport],
];

/** The types as which support chats begin. */
const BEGUN: readonly ChannelType[] = [CustomerFeedback, CustomerReferralSupport, GroupBDSupport];

const staffWith = (permission: UserPermissions): Id[] =>
  sql("SELECT users.id FROM users, json_each(doc, '$.permissions') WHERE value = ? ORDER BY users.id")
    .all(permission)
    .map((row) => row.id as Id);

function customers(type: ChannelType, id: Id): { name: string | undefined; ids: Id[] } {
  if (type !== GroupBDSupport) return { name: users.get(id)?.name, ids: [id] };
  const isAdmin = (userId: Id) => membershipOf(id, userId)?.status === GroupUserStatus.Admin;
  return { name: clubs.get(id)?.name, ids: membersOf(id).filter(isAdmin) };
}

/** Creates a support chat when either side first requests it. */
export function beginSupport(type: ChannelType, id: Id, viewer: User): void {
  const permission = BEGUN.includes(type) ? STAFF.get(type) : null;
  const types = ANSWERED_OR_WAITING.find((pair) => pair.includes(type)) ?? [type];
  if (!permission || types.some((each) => chatOf({ type: each, id }))) return;
  const { name, ids } = customers(type, id);
  if (name === undefined || !(ids.includes(viewer.id) || may(viewer, permission))) return;
  const staff = staffWith(permission).filter((userId) => !ids.includes(userId));
  saveChat({ type, id }, name, [
    ...ids.map((user_id) => ({ user_id, role: ChannelUserRole.Admin })),
    ...staff.map((user_id) => ({ user_id })),
  ]);
}

/** Marks a support chat as awaiting a reply if the customer wrote last. */
export function updateAwaitingReply(channel: Channel, writer: Id): void {
  const types = ANSWERED_OR_WAITING.find((pair) => pair.includes(channel.type));
  if (types) channels.patch(channel.id, { type: types[channel.reference_id === String(writer) ? 1 : 0] });
}
