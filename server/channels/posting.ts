import {
  ChannelMessageType,
  type ChannelGateDirection,
  type ChannelSystemEvent,
  type Id,
} from '../../contract/index.ts';
import { isLive } from '../core/live/broker.ts';
import { clock } from '../core/clock.ts';
import { sql } from '../core/data/db.ts';
import { publish } from '../core/live/publish.ts';
import { readByAllSince } from './members.ts';
import { messageRecord } from './records.ts';
import { readersOf } from './staff.ts';
import { channels, messages, type Channel, type Message } from './stored.ts';
import { timeId } from './timeId.ts';

type Said = Partial<Omit<Message, 'channel_id'>> & Pick<Message, 'type_id'>;

/** Timestamps are unique within a chat, because pagination uses them as cursors. */
function uniqueTimestamp(channel_id: string, wanted: number): number {
  const taken = sql('SELECT 1 FROM channel_messages WHERE channel_id = ? AND created_at = ?');
  let moment = wanted;
  while (taken.get(channel_id, moment)) moment += 1;
  return moment;
}

/**
 * Timestamps from devices with a fast clock are clamped to now, and others to when the last member joined, who
 * would miss the message otherwise.
 */
export function saveMessage(channel: Channel, said: Said): Message {
  const now = clock.nowMs();
  const wanted = Math.max(Math.min(said.created_at ?? now, now), readByAllSince(channel.id));
  const created_at = uniqueTimestamp(channel.id, wanted);
  return messages.add({
    user_id: null,
    reply_to_id: null,
    content: null,
    data: null,
    reactions: {},
    attachments: [],
    actions: null,
    updated_at: created_at,
    deleted_at: null,
    deleted_by: null,
    ...said,
    id: said.id ?? timeId(created_at),
    channel_id: channel.id,
    created_at,
  });
}

/** Publishes to all members. The author is one of them, and may have other devices. */
export function publishMessage(message: Message): void {
  // No client is connected while seeding.
  if (!isLive()) return;
  const channel = channels.get(message.channel_id)!;
  const readers = readersOf(channel).flatMap(({ user_id, since }) =>
    message.created_at < since ? [] : user_id,
  );
  const { last_highlight_at } = channel;
  const payload = { ...messageRecord(message), channel_id: message.channel_id, last_highlight_at };
  publish('channel_message', payload, { users: readers });
}

/** Tells the user's other devices, which need not load the chats for it. */
export function publishRead(channel_ids: string[], last_seen: number, userId: Id): void {
  if (channel_ids.length) publish('read_channels', { channel_ids, last_seen }, { users: [userId] });
}

/** System messages don't mark the chat as unread: important changes also send a notification. */
export function postEvent(
  channel: Channel,
  content: ChannelSystemEvent,
  data: Record<string, unknown> | null,
  user_id: Id | null,
): void {
  const said = saveMessage(channel, { type_id: ChannelMessageType.System, content, data, user_id });
  if (said.created_at > channel.updated_at) channels.patch(channel.id, { updated_at: said.created_at });
  publishMessage(said);
}

export function postMemberChange(channel: Channel, dir: ChannelGateDirection, user_ids: Id[]): void {
  publishMessage(saveMessage(channel, { type_id: ChannelMessageType.Gate, gating: { dir, user_ids } }));
}
