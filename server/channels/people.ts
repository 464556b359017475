import {
  ChannelGateDirection,
  ChannelUserNotifications,
  ChannelUserRole,
  type Id,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { isLive } from '../core/live/broker.ts';
import { publish } from '../core/live/publish.ts';
import { dropMember, memberIds, membersOf, saveMember, type Member } from './members.ts';
import { postMemberChange } from './posting.ts';
import { channels, isDirect, messages, directReference, type Channel } from './stored.ts';

interface Newcomer extends Pick<Member, 'user_id' | 'role' | 'place'> {
  /** Has asked to join, and is not in yet. */
  isAsking?: boolean;
}

export function publishChannel({ id }: Channel): void {
  if (isLive()) publish('load_channel', { channel_id: id }, { users: memberIds(id) });
}

/** Now, or just after the last message, for members who cannot read what was written so far. */
function fromNowOn({ id }: Channel): number {
  const last = messages.first({ channel_id: id }, '-created_at');
  return last ? Math.max(clock.nowMs(), last.created_at + 1) : 0;
}

/**
 * Earlier messages count as read for a new member. In a direct chat they stay between those who wrote them, and whoever
 * asks to join doesn't read them either.
 */
export function addMember(channel: Channel, { isAsking, ...newcomer }: Newcomer): Member {
  return saveMember({
    ...newcomer,
    channel_id: channel.id,
    last_seen: channel.last_highlight_at,
    notifications: ChannelUserNotifications.All,
    is_archived: false,
    since: isDirect(channel) || isAsking ? fromNowOn(channel) : 0,
  });
}

/** Empties the chat for this member, who gets it back with the next message. */
export function clearChat(channel: Channel, member: Member): void {
  saveMember({ ...member, since: fromNowOn(channel), last_seen: channel.last_highlight_at });
  publish('delete_channel', { channel_id: channel.id }, { users: [member.user_id] });
}

/** Posts a join or leave message, and publishes the new member list. */
function publishMemberChange(channel: Channel, dir: ChannelGateDirection, people: readonly Id[]): void {
  if (isDirect(channel))
    channels.patch(channel.id, {
      reference_id: directReference(memberIds(channel.id)),
      reference2_id: channel.id,
    });
  postMemberChange(channel, dir, [...people]);
  publishChannel(channel);
}

export function addMembers(channel: Channel, newcomers: readonly Newcomer[]): void {
  if (!newcomers.length) return;
  for (const newcomer of newcomers) addMember(channel, newcomer);
  publishMemberChange(
    channel,
    ChannelGateDirection.Joined,
    newcomers.map(({ user_id }) => user_id),
  );
}

export function removeMembers(channel: Channel, people: readonly Id[]): void {
  if (!people.length) return;
  for (const userId of people) dropMember(channel.id, userId);
  publish('delete_channel', { channel_id: channel.id }, { users: people });
  // Of a group, the last member keeps what was written.
  const fewest = channel.reference2_id == null ? 2 : 1;
  if (isDirect(channel) && memberIds(channel.id).length < fewest) removeChannel(channel);
  else publishMemberChange(channel, ChannelGateDirection.Left, people);
}

export function removeChannel(channel: Channel): void {
  const people = memberIds(channel.id);
  for (const userId of people) dropMember(channel.id, userId);
  for (const { id } of messages.where({ channel_id: channel.id })) messages.remove(id);
  channels.remove(channel.id);
  publish('delete_channel', { channel_id: channel.id }, { users: people });
}

/** A chat with more than two members must keep an admin. */
export function isLastAdmin(channel: Channel, userId: Id): boolean {
  const all = membersOf(channel.id);
  const admins = all.filter(({ role }) => role === ChannelUserRole.Admin);
  return all.length > 2 && admins.length === 1 && admins[0]!.user_id === userId;
}
