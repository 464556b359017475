/*
 * Turns a channel's last message into text for a list row. System messages go to `eventText`; user
 * messages pass through `userMessagePreview`, and on to `shown` if they have attachments. Null
 * means that there is nothing to preview.
 */
import { ChannelAttachmentType, ChannelMessageType, withoutMentionIds } from 'contract';
import i18n from '~/common/i18n';
import type { Channel, ChannelMessage } from '~/stores/channels';
import { eventText, speakerOf } from '../message/systemEvents';

const { Competition, ExternalGif, Group, Media, Meet, Player, Sticker } = ChannelAttachmentType;

/** A one-line preview of the last message. */
export function previewOf(channel: Channel): string | null {
  const message = channel.lastMessage;
  if (message?.typeId === ChannelMessageType.System) return eventText(channel, message);
  return message?.typeId === ChannelMessageType.User ? userMessagePreview(message) : null;
}

function userMessagePreview(message: ChannelMessage): string | null {
  const name = speakerOf(message);
  // Comes first, so the attachments or text of a deleted message do not appear in the list.
  if (message.deletedAt !== null) return i18n.s('channels:message.deleted.user', { name });
  // Attachments win over text: a captioned photo is previewed as a photo.
  if (message.attachments.length) return shown(message, name);
  return message.content ? `${name}: ${withoutMentionIds(message.content)}` : null;
}

function shown({ attachments }: ChannelMessage, name: string): string | null {
  // The first attachment decides the wording. The caller has checked that there is one;
  // destructuring an empty list would throw here.
  const [{ typeId, text, referenceModel }, ...others] = attachments as [ChannelMessage['attachments'][0]];
  const what = referenceModel?.name ?? i18n.s('common:unknown');
  switch (typeId) {
    case Media:
      // Three photos leave two in `others`, so the plural is used with `num` 3.
      return others.length
        ? i18n.s('channels:attachments.photos', { name, num: attachments.length })
        : i18n.s('channels:attachments.photo', { name });
    case Meet:
      return i18n.s('channels:attachments.meet', { name });
    case Competition:
      return i18n.s('channels:attachments.competition', { name });
    case Sticker:
      return `${name}: ${text}`;
    case ExternalGif:
      return i18n.s('channels:attachments.gif', { name });
    case Player:
      return i18n.s('channels:attachments.player', { name, player: what });
    case Group:
      return i18n.s('channels:attachments.group', { name, group: what });
    default:
      return null;
  }
}
