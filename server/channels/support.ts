import {
  ChannelType,
  ChannelUserRole,
  GroupUserStatus,
  UserRole,
  type UserPermissions,
  type Id,
} from '../../contract/index.ts';
import { sql } from '../core/data/db.ts';
import { users, type User } from '../core/data/users.ts';
import { may } from '../core/auth/permissions.ts';
import { clubs, membershipOf, membersOf } from '../groups/index.ts';
import { chatOf, saveChat } from './linkedChats.ts';
import { memberOf } from './members.ts';
import { addMember } from './people.ts';
import { isStaffFor, STAFF } from './staff.ts';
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

const staffWith = (permissions: readonly UserPermissions[]): Id[] =>
  sql(
    `SELECT id FROM users WHERE doc ->> 'role' = ${UserRole.Admin} OR EXISTS (
       SELECT 1 FROM json_each(doc, '$.permissions') WHERE value IN (SELECT value FROM json_each(?))) ORDER BY id`,
  )
    .all(JSON.stringify(permissions))
    .map((row) => row.id as Id);

function supportedPeople(type: ChannelType, id: Id): { name: string | undefined; ids: Id[] } {
  if (type !== GroupBDSupport) return { name: users.get(id)?.name, ids: [id] };
  const isAdmin = (userId: Id) => membershipOf(id, userId)?.status === GroupUserStatus.Admin;
  return { name: clubs.get(id)?.name, ids: membersOf(id).filter(isAdmin) };
}

/** Creates a support chat when either side first requests it. */
export function beginSupport(type: ChannelType, id: Id, viewer: User): void {
  const permissions = BEGUN.includes(type) ? STAFF.get(type) : null;
  const types = ANSWERED_OR_WAITING.find((pair) => pair.includes(type)) ?? [type];
  if (!permissions || types.some((each) => chatOf({ type: each, id }))) return;
  const { name, ids } = supportedPeople(type, id);
  if (name === undefined || !(ids.includes(viewer.id) || permissions.some((each) => may(viewer, each))))
    return;
  const staff = staffWith(permissions).filter((userId) => !ids.includes(userId));
  saveChat({ type, id }, name, [
    ...ids.map((user_id) => ({ user_id, role: ChannelUserRole.Admin })),
    ...staff.map((user_id) => ({ user_id })),
  ]);
}

/** Lets staff into a chat that began before they had the permission. */
export function admitStaff(channel: Channel, { id }: User): void {
  if (memberOf(channel.id, id) || !isStaffFor(channel, id)) return;
  addMember(channel, { user_id: id, role: ChannelUserRole.Regular, place: ChannelUserRole.Regular });
}

/** The same for all support chats, except those that they have left. For their inbox. */
export function admitToSupport(viewer: User): void {
  const types = [...STAFF].flatMap(([type, permissions]) =>
    permissions.some((each) => may(viewer, each)) ? type : [],
  );
  if (!types.length) return;
  const missing = sql(
    `SELECT id FROM channels WHERE type IN (SELECT value FROM json_each(?1))
     AND NOT EXISTS (SELECT 1 FROM channel_members WHERE channel_id = channels.id AND user_id = ?2)`,
  ).all(JSON.stringify(types), viewer.id);
  for (const channel of channels.all(missing.map((row) => row.id as string)))
    if (!channel.kept_out.includes(viewer.id)) admitStaff(channel, viewer);
}

/** Marks a support chat as awaiting a reply if the customer wrote last. */
export function updateAwaitingReply(channel: Channel, writer: Id): void {
  const types = ANSWERED_OR_WAITING.find((pair) => pair.includes(channel.type));
  if (types) channels.patch(channel.id, { type: types[channel.reference_id === String(writer) ? 1 : 0] });
}
