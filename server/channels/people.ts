import {
  ChannelGateDirection,
  ChannelUserNotifications,
  ChannelUserRole,
  type Id,
} from '../../contract/index.ts';
import { tell } from '../core/tell.ts';
import { sayWhoMoved } from './say.ts';
import {
  channels,
  isDirect,
  memberIds,
  members,
  memberOf,
  messages,
  together,
  type Channel,
  type Member,
} from './stored.ts';

type Newcomer = Pick<Member, 'user_id' | 'role' | 'place'>;

/** Whoever comes finds what was said before as read. */
export function addMember(channel: Channel, newcomer: Newcomer): Member {
  return members.add({
    ...newcomer,
    id: `${channel.id}.${newcomer.user_id}`,
    channel_id: channel.id,
    last_seen: channel.last_highlight_at,
    notifications: ChannelUserNotifications.All,
    is_archived: false,
  });
}

/** The chat of exactly these people is found by them. */
function renewReference(channel: Channel): void {
  if (isDirect(channel)) channels.patch(channel.id, { reference_id: together(memberIds(channel.id)) });
}

export function letIn(channel: Channel, newcomers: readonly Newcomer[]): void {
  if (!newcomers.length) return;
  for (const newcomer of newcomers) addMember(channel, newcomer);
  renewReference(channel);
  sayWhoMoved(
    channels.get(channel.id)!,
    ChannelGateDirection.Joined,
    newcomers.map(({ user_id }) => user_id),
  );
  tell('load_channel', { channel_id: channel.id }, { users: memberIds(channel.id) });
}

export function letGo(channel: Channel, people: readonly Id[]): void {
  if (!people.length) return;
  for (const userId of people) members.remove(`${channel.id}.${userId}`);
  tell('delete_channel', { channel_id: channel.id }, { users: people });
  const left = memberIds(channel.id);
  if (!left.length && isDirect(channel)) return removeChannel(channel);
  renewReference(channel);
  sayWhoMoved(channels.get(channel.id)!, ChannelGateDirection.Left, [...people]);
  tell('load_channel', { channel_id: channel.id }, { users: left });
}

export function removeChannel(channel: Channel): void {
  const people = memberIds(channel.id);
  for (const userId of people) members.remove(`${channel.id}.${userId}`);
  for (const { id } of messages.where({ channel_id: channel.id })) messages.remove(id);
  channels.remove(channel.id);
  tell('delete_channel', { channel_id: channel.id }, { users: people });
}

/** Somebody is in charge of every chat of more than two. */
export const isLastAdmin = (channel: Channel, userId: Id): boolean => {
  if (memberOf(channel.id, userId)?.role !== ChannelUserRole.Admin) return false;
  const all = members.where({ channel_id: channel.id });
  return all.length > 2 && all.filter(({ role }) => role === ChannelUserRole.Admin).length === 1;
};
