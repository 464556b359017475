import {
  ChannelAttachmentType,
  ChannelType,
  ChannelUserNotifications,
  chatRoute,
  communitiesById,
  type Language,
  UserNotificationKey,
  withoutMentionIds,
} from '../../contract/index.ts';
import { languageOf, users, type User } from '../core/data/users.ts';
import { dayText } from '../core/dates.ts';
import { push } from '../core/live/push.ts';
import { blockedFor } from '../core/auth/permissions.ts';
import { meets } from '../meets/index.ts';
import { readersOf, STAFF } from './staff.ts';
import { isDirect, peopleIn, type Channel, type Message } from './stored.ts';

const WORDS: Record<ChannelAttachmentType, Record<Language, string>> = {
  [ChannelAttachmentType.Player]: { en: 'A player', vi: 'Một người chơi' },
  [ChannelAttachmentType.Group]: { en: 'A club', vi: 'Một câu lạc bộ' },
  [ChannelAttachmentType.Meet]: { en: 'A meet', vi: 'Một buổi chơi' },
  [ChannelAttachmentType.Competition]: { en: 'A competition', vi: 'Một giải đấu' },
  [ChannelAttachmentType.Media]: { en: 'A photo', vi: 'Một tấm ảnh' },
  [ChannelAttachmentType.ExternalGif]: { en: 'A GIF', vi: 'Một ảnh GIF' },
  [ChannelAttachmentType.Sticker]: { en: 'A sticker', vi: 'Một nhãn dán' },
};

function summary({ content, attachments }: Message, language: Language): string {
  return content ? withoutMentionIds(content) : WORDS[attachments[0]!.type_id][language];
}

/** With the day of a meet, since the next weeks of a class can be open under the same name. */
function nameOf({ type, name, reference_id }: Channel, language: Language): string | null {
  const meet = type === ChannelType.Meet ? meets.get(Number(reference_id)) : null;
  if (!name || !meet) return name;
  const zone = communitiesById.get(meet.community_id)!.timezone;
  return `${name}, ${dayText(meet.start_datetime, zone, language)}`;
}

/** Sends a push without an in-app notification, since the inbox already lists the message. */
export function pushMessage(channel: Channel, message: Message, author: User): void {
  const blocked = blockedFor(author.id);
  const listeners = readersOf(channel)
    .filter(({ notifications }) => notifications !== ChannelUserNotifications.None)
    .map(({ user_id }) => user_id)
    .filter((id) => id !== author.id && !blocked.has(id));
  // A support chat has the customer's own name.
  const isNamedByAuthor =
    STAFF.has(channel.type) || (isDirect(channel) && peopleIn(channel.reference_id).length === 2);
  const uri = chatRoute(channel.id, channel.type, channel.reference_id);
  for (const [language, readers] of Map.groupBy(users.all(listeners), languageOf)) {
    const said = summary(message, language);
    const name = nameOf(channel, language);
    push(
      readers.map(({ id }) => id),
      UserNotificationKey.Chat,
      {
        title: isNamedByAuthor ? author.name : (name ?? author.name),
        body: isNamedByAuthor || name == null ? said : `${author.name}: ${said}`,
        context: `channels.${channel.id}`,
        uri,
        uri_reference: uri,
        task: 'load_channel',
        channel_id: channel.id,
      },
    );
  }
}
