import {
  MAX_LENGTH,
  MOST_PICTURES,
  type ChannelAttachmentRecord,
  ChannelAttachmentType,
  ChannelMessageType,
  ChannelReactionTypes,
  ChannelType,
  isUuid,
  withReaction,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { sql } from '../core/data/db.ts';
import { conflict, invalid } from '../core/http/errors.ts';
import { atMost, Input, oneOf, orNull, small, visibleText } from '../core/http/input.ts';
import { need } from '../core/auth/permissions.ts';
import { isLocalGifPath } from '../gifs/index.ts';
import { media } from '../media/index.ts';
import { meets, publishMeet } from '../meets/index.ts';
import { isDisabledByBlock, mayWrite, type ChatAccess } from './access.ts';
import { unarchiveForAll, saveMember } from './members.ts';
import { pushMessage } from './notices.ts';
import { publishMessage, publishRead, saveMessage } from './posting.ts';
import { updateAwaitingReply } from './support.ts';
import { channels, isDirect, messages, peopleIn, type Channel, type Message } from './stored.ts';

const MOST_ATTACHMENTS = 20;
/** Every reader's device loads the URL, so an arbitrary host could track who reads the chat, and when. */
const GIF_ADDRESS = /^https:\/\/([\w-]+\.)*giphy\.com\//;

function attachmentIn(sent: Record<string, unknown>): ChannelAttachmentRecord {
  const input = new Input(sent);
  const type_id = oneOf(ChannelAttachmentType, input.integer('type_id'));
  const reference = input.key('reference');
  if (!reference) throw invalid();
  const data = input.record('data');
  const url = new Input(data ?? {}).text('url');
  if (url != null && !GIF_ADDRESS.test(url) && !isLocalGifPath(url)) throw invalid();
  return { type_id, reference, text: input.text('text'), data };
}

/** Posts a message. Idempotent: a retry with the same id returns the stored message. */
export function writeMessage(access: ChatAccess, input: Input): Message {
  const { channel, viewer } = access;
  const id = input.text('message_id');
  const known = id == null ? null : messages.get(id);
  if (known?.channel_id === channel.id && known.user_id === viewer.id) return known;
  if (known) throw conflict('message_exists');
  need(mayWrite(access));
  if (id != null && !isUuid(id)) throw invalid();
  if ((input.integer('type_id') ?? ChannelMessageType.User) !== ChannelMessageType.User) throw invalid();
  const content = visibleText(input.text('content')) && input.text('content');
  const attachments = small(atMost(input.records('attachments'), MOST_ATTACHMENTS).map(attachmentIn));
  if (content == null && !attachments.length) throw invalid();
  if (content != null && content.length > MAX_LENGTH.notes) throw invalid('too_long');
  const message = saveMessage(channel, {
    id: id ?? undefined,
    type_id: ChannelMessageType.User,
    user_id: viewer.id,
    reply_to_id: repliedTo(channel, input.text('reply_to_id')),
    content,
    attachments,
    created_at: momentFor(access, input.integer('created_at')),
  });
  highlight(access, input.integer('last_seen') ?? 0);
  updateAwaitingReply(channel, viewer.id);
  publishMessage(message);
  pushMessage(channels.get(channel.id)!, message, viewer);
  showPictures(channel, message, true);
  return message;
}

const repliedTo = (channel: Channel, id: string | null): string | null =>
  id != null && messages.get(id)?.channel_id === channel.id ? id : null;

/** If somebody else has written since, the message goes to the end: nobody looks for new ones further up. */
function momentFor({ channel, viewer }: ChatAccess, written: number | null): number | undefined {
  if (written == null) return undefined;
  const newer = sql(
    `SELECT 1 FROM channel_messages WHERE channel_id = ? AND created_at > ?
     AND doc ->> 'type_id' = ${ChannelMessageType.User} AND doc ->> 'user_id' <> ? LIMIT 1`,
  );
  return newer.get(channel.id, written, viewer.id) ? undefined : written;
}

/**
 * Marks the chat as unread for the other members, and unarchives it. A message can arrive late: what its author had not
 * read by then stays unread. `seen` is how far they had read on the device that sent it.
 */
function highlight({ channel, own }: ChatAccess, seen: number): void {
  const last_highlight_at = Math.max(clock.nowMs(), channel.last_highlight_at + 1);
  channels.patch(channel.id, { last_highlight_at, updated_at: last_highlight_at });
  if (Math.max(own.last_seen, seen) >= channel.last_highlight_at) {
    saveMember({ ...own, last_seen: last_highlight_at });
    if (own.last_seen < channel.last_highlight_at) publishRead([channel.id], last_highlight_at, own.user_id);
  }
  unarchiveForAll(channel.id);
}

/** Keeps the chat's list of pictures current, because a meet displays them. */
function showPictures(channel: Channel, { attachments }: Message, areShown: boolean): void {
  const sent = attachments.filter(({ type_id }) => type_id === ChannelAttachmentType.Media);
  if (!sent.length) return;
  // Made-up ids would push out the pictures of others.
  const ids = media.all(sent.map(({ reference }) => reference)).map(({ id }) => id);
  const others = channels.get(channel.id)!.pictures.filter((id) => !ids.includes(id));
  channels.patch(channel.id, { pictures: areShown ? [...others, ...ids].slice(-MOST_PICTURES) : others });
  const meet = channel.type === ChannelType.Meet && meets.get(Number(channel.reference_id));
  if (meet) publishMeet('load_meet_media', meet);
}

export function reactToMessage({ viewer, channel }: ChatAccess, message: Message, input: Input): Message {
  need(!isDisabledByBlock(channel));
  const reaction = orNull(ChannelReactionTypes, input.text('reaction'));
  if (message.deleted_at != null) throw conflict('message_deleted');
  const reactions = withReaction(ChannelReactionTypes, message.reactions, viewer.id, reaction);
  return changeMessage(message, { reactions });
}

export function deleteMessage({ viewer, isAdmin, channel }: ChatAccess, message: Message): Message {
  // The creator of a two-person chat is its admin, but may not delete the other person's messages.
  const isOfTwo = isDirect(channel) && peopleIn(channel.reference_id).length <= 2;
  need(message.user_id === viewer.id || (isAdmin && !isOfTwo));
  if (message.type_id !== ChannelMessageType.User) throw invalid();
  if (message.deleted_at != null) return message;
  const removed = changeMessage(message, { deleted_at: clock.now(), deleted_by: viewer.id });
  showPictures(channel, message, false);
  return removed;
}

export function restoreMessage({ viewer, channel }: ChatAccess, message: Message): Message {
  if (message.deleted_at == null) return message;
  need(message.deleted_by === viewer.id);
  const restored = changeMessage(message, { deleted_at: null, deleted_by: null });
  showPictures(channel, message, true);
  return restored;
}

function changeMessage(message: Message, fields: Partial<Omit<Message, 'id'>>): Message {
  const changed = messages.patch(message.id, { ...fields, updated_at: clock.nowMs() });
  publishMessage(changed);
  return changed;
}
