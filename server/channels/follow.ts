import { randomUUID } from 'node:crypto';
import { ChannelUserRole, type ChannelSystemEvent, type ChannelType, type Id } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { tell } from '../core/tell.ts';
import { addMember, letGo, letIn, removeChannel } from './people.ts';
import { sayEvent } from './say.ts';
import { channels, memberIds, memberOf, members, membersOf, type Channel } from './stored.ts';

/** Names the chat of a meet, a club, a competition, or one of its teams. */
export interface ChatOf {
  type: ChannelType;
  id: Id | string;
  team?: string;
}

export type ChatPeople = Iterable<{ user_id: Id; role?: ChannelUserRole }>;

export const chatOf = ({ type, id, team = undefined }: ChatOf): Channel | null =>
  channels.first({ type, reference_id: String(id), reference2_id: team ?? null });

/**
 * From now on there is this chat, under this name and with exactly these people, besides those whom somebody has asked
 * in by hand. Whoever comes or goes later leaves a line. A closed chat opens again.
 */
export function keepChat(of: ChatOf, name: string, people: ChatPeople): Channel {
  const held = chatOf(of);
  if (!held) return openChat(of, name, people);
  const wasClosed = held.archived_at != null;
  const channel =
    wasClosed || held.name !== name ? channels.patch(held.id, { name, archived_at: null }) : held;
  const wanted = new Map([...people].map(({ user_id, role }) => [user_id, role ?? ChannelUserRole.Regular]));
  const gone = membersOf(channel.id).filter(({ user_id, place }) => place != null && !wanted.has(user_id));
  letGo(
    channel,
    gone.map(({ user_id }) => user_id),
  );
  const newcomers = [...wanted].filter(([userId, role]) => !givePlace(channel, userId, role));
  letIn(
    channels.get(channel.id)!,
    newcomers.map(([user_id, role]) => ({ user_id, role, place: role })),
  );
  if (wasClosed) tell('load_channel', { channel_id: channel.id }, { users: memberIds(channel.id) });
  return channels.get(channel.id)!;
}

function openChat({ type, id, team }: ChatOf, name: string, people: ChatPeople): Channel {
  const channel = channels.add({
    id: randomUUID(),
    type,
    reference_id: String(id),
    reference2_id: team ?? null,
    name,
    created_at: clock.now(),
    updated_at: clock.nowMs(),
    archived_at: null,
    last_highlight_at: 0,
  });
  for (const { user_id, role = ChannelUserRole.Regular } of people)
    addMember(channel, { user_id, role, place: role });
  return channel;
}

/** A role that was given by hand stays until the place itself changes. False for somebody who is not in yet. */
function givePlace(channel: Channel, userId: Id, place: ChannelUserRole): boolean {
  const member = memberOf(channel.id, userId);
  if (member && member.place !== place) members.patch(member.id, { place, role: place });
  return member != null;
}

/** One person comes, or gets another role. Nothing happens while there is no such chat, or it is closed. */
export function joinChat(of: ChatOf, userId: Id, role: ChannelUserRole = ChannelUserRole.Regular): void {
  const channel = chatOf(of);
  if (!channel || channel.archived_at != null) return;
  if (givePlace(channel, userId, role))
    tell('load_channel', { channel_id: channel.id }, { users: memberIds(channel.id) });
  else letIn(channel, [{ user_id: userId, role, place: role }]);
}

export function leaveChat(of: ChatOf, userId: Id): void {
  const channel = chatOf(of);
  if (channel && memberOf(channel.id, userId)?.place != null) letGo(channel, [userId]);
}

/** The chat says by itself what has changed: `sayInChat(chat, 'meet.updated_time', { start_datetime }, host.id)`. */
export function sayInChat(
  of: ChatOf,
  event: ChannelSystemEvent,
  data: Record<string, unknown> | null = null,
  by: Id | null = null,
): void {
  const channel = chatOf(of);
  if (channel) sayEvent(channel, event, data, by);
}

/** Nobody sees it any more, until `keepChat` opens it again with all that was said. */
export function closeChat(of: ChatOf): void {
  const channel = chatOf(of);
  if (!channel || channel.archived_at != null) return;
  channels.patch(channel.id, { archived_at: clock.now() });
  tell('delete_channel', { channel_id: channel.id }, { users: memberIds(channel.id) });
}

export function deleteChat(of: ChatOf): void {
  const channel = chatOf(of);
  if (channel) removeChannel(channel);
}
