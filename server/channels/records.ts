/*
 * Turns stored chats, members and messages into the records that clients receive, as seen by one
 * viewer. `channelRecord` brings it together: it looks up the viewer's membership, whose `since`
 * limits both the listed messages and the search for the last one, and passes each message through
 * `messageRecord`. What a viewer may not see is masked here on the way out, while the stored rows
 * stay as they are.
 */
import {
  ChannelMessageType,
  ChannelType,
  ChannelUserNotifications,
  ChannelUserRole,
  type ChannelMessageRecord,
  type ChannelRecord,
  type ChannelUserRecord,
} from '../../contract/index.ts';
import type { User } from '../core/data/users.ts';
import { blockedFor } from '../core/auth/permissions.ts';
import { membershipOf } from '../groups/index.ts';
import { memberOf, type Member } from './members.ts';
import { isDirect, messages, type Channel, type Message } from './stored.ts';

/** A deleted message's content is withheld, but stays stored so that it can be restored. */
export function messageRecord(message: Message): ChannelMessageRecord {
  // The chat's id is dropped, since messages are nested in their chat's record. `publishMessage`
  // sends them alone and adds it back.
  const { id: message_id, channel_id: _channel, ...record } = message;
  // For a message that isn't deleted this is `false`, and spreading `false` adds nothing. It has
  // to be spread after `record`, or the stored content would win.
  const hidden = message.deleted_at != null && { content: null, data: null, attachments: [] };
  return { message_id, ...record, ...hidden } as ChannelMessageRecord;
}

/** A muted club member has read-only access to the club's chat. */
export function roleIn(channel: Channel, { user_id, role }: Member): ChannelUserRole {
  // Worked out on each call and not saved, so the stored role applies again once the mute ends.
  // Without a club membership the stored role counts too.
  const isMuted =
    channel.type === ChannelType.Group && membershipOf(Number(channel.reference_id), user_id)?.is_mute;
  return isMuted ? ChannelUserRole.Subscriber : role;
}

export const ownMemberRecord = (channel: Channel, member: Member): ChannelUserRecord => {
  const { user_id, last_seen, notifications, is_archived } = member;
  return { user_id, role: roleIn(channel, member), last_seen, notifications, is_archived };
};

/** Masks the member's private settings. */
export const memberRecord = (channel: Channel, member: Member): ChannelUserRecord => ({
  ...ownMemberRecord(channel, member),
  notifications: ChannelUserNotifications.All,
  is_archived: false,
});

/** The messages that the member may read, newest first. */
const newestOf = (channel: Channel, own: Member | null, limit: number, offset = 0): Message[] =>
  messages.where(
    { channel_id: channel.id, created_at: { min: own?.since } },
    { order: '-created_at', offset, limit },
  );

/** The latest message, skipping joins, leaves and messages from blocked users. */
function lastVisibleMessage(viewer: User, channel: Channel, own: Member | null): Message | null {
  const blocked = blockedFor(viewer.id);
  const isVisible = ({ type_id, user_id }: Message) =>
    type_id !== ChannelMessageType.Gate && (user_id == null || !blocked.has(user_id));
  // The offset grows by the old limit before the limit doubles: 10 messages from 0, 20 from 10, 40
  // from 30, with no gap or overlap. A batch shorter than its limit is the end of the chat, and
  // null means that nothing in it was visible.
  for (let offset = 0, limit = 10; ; offset += limit, limit *= 2) {
    const some = newestOf(channel, own, limit, offset);
    const heard = some.find(isVisible);
    if (heard || some.length < limit) return heard ?? null;
  }
}

/** A direct chat's `reference_id` is sent without the viewer's own id. */
const referenceFor = (viewer: User, channel: Channel): string =>
  isDirect(channel)
    ? channel.reference_id
        .split(',')
        .filter((id) => id !== String(viewer.id))
        .join()
    : channel.reference_id;

/**
 * For a viewer who isn't a member, `user` is null. `last_message` has its own search, so it
 * doesn't depend on `messagesLimit` and can be older than the first of `messages`, which also
 * lists joins and leaves.
 */
export function channelRecord(channel: Channel, viewer: User, messagesLimit: number): ChannelRecord {
  const { kept_out: _out, pictures: _pictures, ...record } = channel;
  const own = memberOf(channel.id, viewer.id);
  const last = lastVisibleMessage(viewer, channel, own);
  return {
    ...record,
    reference_id: referenceFor(viewer, channel),
    user: own && ownMemberRecord(channel, own),
    messages: newestOf(channel, own, messagesLimit).map(messageRecord),
    last_message: last && messageRecord(last),
  };
}
