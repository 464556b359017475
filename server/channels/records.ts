import {
  ChannelMessageType,
  type ChannelMessageRecord,
  type ChannelRecord,
  type ChannelUserRecord,
} from '../../contract/index.ts';
import type { Frozen } from '../core/db.ts';
import type { User } from '../core/people.ts';
import { blockedFor } from '../core/rights.ts';
import { isDirect, memberOf, messages, type Channel, type Member, type Message } from './stored.ts';

/** What a deleted message said is nobody's business any more; restored, it says it again. */
export function messageRecord(message: Message): Frozen<ChannelMessageRecord> {
  const { id: message_id, channel_id: _channel, ...record } = message;
  const said = message.deleted_at == null ? {} : { content: null, data: null, attachments: [] };
  return { message_id, ...record, ...said };
}

export const memberRecord = ({ user_id, role, last_seen, notifications, is_archived }: Member) =>
  ({ user_id, role, last_seen, notifications, is_archived }) satisfies ChannelUserRecord;

export const newestOf = (channel_id: string, limit: number): Message[] =>
  messages.where({ channel_id }, { order: '-created_at', limit });

/** The last thing that somebody said whom the viewer wants to hear. */
function lastHeardBy(viewer: User, channel: Channel): Message | null {
  const blocked = blockedFor(viewer.id);
  const isHeard = ({ type_id, user_id }: Message) =>
    type_id !== ChannelMessageType.Gate && (user_id == null || !blocked.has(user_id));
  for (let offset = 0, page = 10; ; offset += page, page *= 2) {
    const found = messages.where({ channel_id: channel.id }, { order: '-created_at', offset, limit: page });
    const heard = found.find(isHeard);
    if (heard || found.length < page) return heard ?? null;
  }
}

/** The viewer reads a direct chat as one with the others. */
const referenceFor = (viewer: User, channel: Channel): string =>
  isDirect(channel)
    ? channel.reference_id
        .split(',')
        .filter((id) => id !== String(viewer.id))
        .join()
    : channel.reference_id;

export function channelRecord(channel: Channel, viewer: User, messagesLimit: number): Frozen<ChannelRecord> {
  const own = memberOf(channel.id, viewer.id);
  const last = lastHeardBy(viewer, channel);
  return {
    ...channel,
    reference_id: referenceFor(viewer, channel),
    user: own && memberRecord(own),
    messages: newestOf(channel.id, messagesLimit).map(messageRecord),
    last_message: last && messageRecord(last),
  };
}
