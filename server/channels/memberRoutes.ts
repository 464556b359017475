import {
  ChannelUserNotifications,
  ChannelUserRole,
  hasWholeWords,
  includesWords,
  MOST_CHAT_MEMBERS,
  type Id,
} from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { clock } from '../core/clock.ts';
import { conflict, invalid } from '../core/http/errors.ts';
import { oneOf } from '../core/http/input.ts';
import { users, type User } from '../core/data/users.ts';
import { pictureAddress } from '../core/pictures.ts';
import { blockedFor, need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { folded } from '../core/data/slugs.ts';
import { administeredChat, isDisabledByBlock, joinedChat, type ChatAccess } from './access.ts';
import { needReachable } from './direct.ts';
import { memberIds, memberOf, membersOf, saveMember, type Member } from './members.ts';
import { clearChat, isLastAdmin, removeMembers, addMembers, publishChannel } from './people.ts';
import { publishRead } from './posting.ts';
import { memberRecord, ownMemberRecord } from './records.ts';
import { isStaffFor, STAFF } from './staff.ts';
import { channels, isDirect, type Channel } from './stored.ts';

const SUGGESTIONS = 12;

/** In a support chat, only the staff are regular members. */
const derivedRole = (channel: Channel, userId: Id): ChannelUserRole =>
  STAFF.has(channel.type) && !isStaffFor(channel, userId) ? ChannelUserRole.Admin : ChannelUserRole.Regular;

export function channelMemberRoutes(on: Routes): void {
  on.get('/channels/:id/users', (call) => {
    const { channel, own } = joinedChat(call);
    const recordOf = ({ user_id }: Member) => (user_id === own.user_id ? ownMemberRecord : memberRecord);
    return { users: membersOf(channel.id).map((member) => recordOf(member)(channel, member)) };
  });

  on.get('/channels/:id/mention-suggestions', (call) => {
    const { channel, viewer } = joinedChat(call);
    const keyword = folded(call.input.text('keyword') ?? '');
    const blocked = blockedFor(viewer.id);
    const found = users
      .all(memberIds(channel.id))
      .filter(({ id, name }) => id !== viewer.id && !blocked.has(id) && includesWords(folded(name), keyword))
      .toSorted((a, b) => a.name.localeCompare(b.name));
    const isFirst = ({ name }: User) => hasWholeWords(folded(name), keyword);
    return [...found.filter(isFirst), ...found.filter((user) => !isFirst(user))]
      .slice(0, SUGGESTIONS)
      .map(({ id, name, image_id }) => ({ id, name, image_url: pictureAddress(image_id) }));
  });

  on.post('/channels/:id/users/:user', (call) => {
    const { channel, viewer } = administeredChat(call);
    const userId = call.id('user');
    const role = oneOf(ChannelUserRole, call.input.integer('role') ?? ChannelUserRole.Regular);
    const member = memberOf(channel.id, userId);
    if (member?.role === role) return;
    if (member) {
      if (isLastAdmin(channel, userId)) throw conflict('last_admin');
      saveMember({ ...member, role });
      publishChannel(channel);
      return;
    }
    // Adding a third person would bypass the block, which applies only to two-person chats.
    need(!isDisabledByBlock(channel));
    needReachable(viewer, userId);
    if (isDirect(channel) && memberIds(channel.id).length > MOST_CHAT_MEMBERS) throw conflict('too_many');
    // Whoever belongs here leaves with the meet, club or competition, even if they were put back by hand.
    const place = channel.kept_out.includes(userId) ? derivedRole(channel, userId) : null;
    channels.patch(channel.id, { kept_out: channel.kept_out.filter((id) => id !== userId) });
    addMembers(channel, [{ user_id: userId, role, place }]);
  });

  on.del('/channels/:id/users/:user', (call) => {
    const userId = call.id('user');
    const member = memberOf(call.param('id'), userId);
    if (!member) return;
    const { channel, viewer, isAdmin } = joinedChat(call);
    need(isAdmin || viewer.id === userId);
    if (isLastAdmin(channel, userId)) throw conflict('last_admin');
    // A private chat comes back with the next message, but nobody stays in a group that they have left.
    const isPrivate =
      isDirect(channel) && channel.reference2_id == null && memberIds(channel.id).length === 2;
    if (isPrivate && viewer.id === userId) return clearChat(channel, member);
    if (member.place != null) channels.patch(channel.id, { kept_out: [...channel.kept_out, userId] });
    removeMembers(channel, [userId]);
  });

  /** For settings that members may change only for themselves. */
  const ownMembershipAccess = (call: Call): ChatAccess => {
    const access = joinedChat(call);
    need(call.id('user') === access.viewer.id);
    return access;
  };

  on.put('/channels/:id/users/:user/seen', (call) => {
    const { channel, own: member } = ownMembershipAccess(call);
    const sent = call.input.number('last_seen');
    if (sent == null) throw invalid();
    // Clamp the time, so that a device with a fast clock doesn't mark future messages as read.
    const seen = Math.min(sent, Math.max(clock.nowMs(), channel.last_highlight_at));
    const last_seen = Math.max(member.last_seen, Math.floor(seen));
    const { last_highlight_at } = channel;
    if (member.last_seen < last_highlight_at && last_seen >= last_highlight_at)
      publishRead([channel.id], last_seen, member.user_id);
    return ownMemberRecord(channel, saveMember({ ...member, last_seen }));
  });

  on.put('/channels/:id/users/:user/notifications', (call) => {
    const notifications = oneOf(ChannelUserNotifications, call.input.integer('notifications'));
    saveMember({ ...ownMembershipAccess(call).own, notifications });
  });

  on.put('/channels/:id/users/:user/archival', (call) => {
    saveMember({ ...ownMembershipAccess(call).own, is_archived: call.input.flag('is_archived') ?? true });
  });
}
