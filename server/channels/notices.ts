import {
  ChannelAttachmentType,
  ChannelMessageType,
  ChannelUserNotifications,
  chatRoute,
  type Id,
  type Language,
  UserNotificationKey,
  withoutMentionIds,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { forgetWithDatabase } from '../core/data/db.ts';
import { jobs } from '../core/jobs.ts';
import { languageOf, users, type User } from '../core/data/users.ts';
import { push } from '../core/live/push.ts';
import { blockedFor } from '../core/auth/permissions.ts';
import type { Member } from './members.ts';
import { readersOf } from './staff.ts';
import { channels, isDirect, messages, peopleIn, type Channel, type Message } from './stored.ts';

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

const MINUTE = 60;

/** The time of the last message that was pushed to a member, in milliseconds, and whether there were more since. */
interface Pushed {
  at: number;
  hasMore: boolean;
}
/** By chat and member. */
const pushed = new Map<string, Map<Id, Pushed>>();
forgetWithDatabase(() => pushed.clear());

/**
 * Sends a push without an in-app notification, since the inbox already lists the message. Until a member has read the
 * chat, further messages wait, and the latest of them is pushed a minute later.
 */
export function pushMessage(channel: Channel, message: Message, author: User): void {
  const members = pushed.get(channel.id) ?? new Map<Id, Pushed>();
  const earliest = clock.nowMs() - MINUTE * 1000;
  const now: Id[] = [];
  for (const { user_id, last_seen } of listenersOf(channel, author)) {
    const last = members.get(user_id);
    if (last && last_seen < last.at && last.at > earliest) last.hasMore = true;
    else {
      members.set(user_id, { at: channel.last_highlight_at, hasMore: false });
      now.push(user_id);
    }
  }
  pushTo(now, channel, message, author);
  if (!members.size) return;
  if (!pushed.has(channel.id)) latest.book(channel.id, clock.now() + MINUTE);
  pushed.set(channel.id, members);
}

const latest = jobs.define<string>('latest message of a chat', (id) => {
  const before = pushed.get(id) ?? new Map<Id, Pushed>();
  pushed.delete(id);
  const channel = channels.get(id);
  const message = messages
    .where({ channel_id: id }, { order: '-created_at', limit: 20 })
    .find(({ deleted_at, type_id }) => type_id === ChannelMessageType.User && deleted_at == null);
  const author = message && users.get(message.user_id!);
  if (!channel || !author) return;
  const waiting = listenersOf(channel, author).filter(({ user_id, last_seen }) => {
    const last = before.get(user_id);
    return last?.hasMore && last_seen < last.at;
  });
  if (!waiting.length) return;
  const people = waiting.map(({ user_id }) => user_id);
  pushTo(people, channel, message, author);
  pushed.set(
    id,
    new Map(people.map((userId) => [userId, { at: channel.last_highlight_at, hasMore: false }])),
  );
  latest.book(id, clock.now() + MINUTE);
});

/** The members who want to hear of this author's messages. */
function listenersOf(channel: Channel, author: User): Member[] {
  const blocked = blockedFor(author.id);
  return readersOf(channel).filter(
    ({ user_id, notifications }) =>
      user_id !== author.id && notifications !== ChannelUserNotifications.None && !blocked.has(user_id),
  );
}

function pushTo(people: readonly Id[], channel: Channel, message: Message, author: User): void {
  const isPair = isDirect(channel) && peopleIn(channel.reference_id).length === 2;
  const uri = chatRoute(channel.id, channel.type, channel.reference_id);
  for (const [language, readers] of Map.groupBy(users.all(people), languageOf)) {
    const said = summary(message, language);
    push(
      readers.map(({ id }) => id),
      UserNotificationKey.Chat,
      {
        title: isPair ? author.name : (channel.name ?? author.name),
        body: isPair || channel.name == null ? said : `${author.name}: ${said}`,
        context: `channels.${channel.id}`,
        uri,
        uri_reference: uri,
        task: 'load_channel',
        channel_id: channel.id,
      },
    );
  }
}
