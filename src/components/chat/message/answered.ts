/*
 * Finds the message that a reply quotes, first among the channel's cached messages and otherwise
 * by a request whose outcome is kept per channel and id. Callers get the pending entry at once and
 * should read it inside an observer, since its fields change when the response arrives. A separate
 * function shortens a message to one line of text for the quote.
 */
import { ChannelAttachmentType, withoutMentionIds } from 'contract';
import { observableRef, runInAction } from 'mobx';
import i18n from '~/common/i18n';
import stores from '~/stores';
import type { Channel, ChannelMessage } from '~/stores/channels';

/** A quoted message, which may be older than the cached messages. */
class Answered {
  @observableRef accessor message: ChannelMessage | null = null;
  /**
   * False together with a null message means that the answer is still pending.
   */
  @observableRef accessor isGone = false;

  constructor(channel: Channel, id: string) {
    void this.load(channel, id);
  }

  private async load(channel: Channel, id: string): Promise<void> {
    const message = (await stores.services.channels.messaging.getChannelMessage(channel.id, id)).model;
    runInAction(() => {
      this.message = message ?? null;
      // Only null marks the message as gone. An undefined model leaves both fields as they were
      // while loading.
      this.isGone = message === null;
    });
  }
}

/**
 * The weak keys let the entries of a channel be collected along with it.
 */
const asked = new WeakMap<Channel, Map<string, Answered>>();

/** Requests a message that is not cached, once. */
export function answeredMessage(channel: Channel, id: string): Pick<Answered, 'message' | 'isGone'> {
  // The cache comes first on every call, so a message that is cached later takes the place of the
  // requested copy.
  const message = channel.messagesMap.get(id);
  if (message) return { message, isGone: false };
  const ofChannel = asked.get(channel) ?? new Map<string, Answered>();
  asked.set(channel, ofChannel);
  const answered = ofChannel.get(id) ?? new Answered(channel, id);
  // The entry is stored while its request is still running. The next render finds it here and does
  // not send another.
  ofChannel.set(id, answered);
  return answered;
}

const KINDS = new Map<ChannelAttachmentType, string>([
  [ChannelAttachmentType.Media, 'photo'],
  [ChannelAttachmentType.Sticker, 'sticker'],
]);

/** A short summary: the text, or the number of attachments. */
export function summaryOf({ deletedAt, deletedBy, userId, content, attachments }: ChannelMessage): string {
  // Deletion is checked before the content, so that text still held by a deleted message does not
  // show up in a quote.
  if (deletedAt !== null)
    return i18n.s(deletedBy === userId ? 'Chat:message.deleted.self' : 'Chat:message.deleted.admin');
  if (content) return withoutMentionIds(content);
  const [first] = attachments;
  if (!first) return '';
  const kind = KINDS.get(first.typeId) ?? 'attachment';
  // The first attachment decides the kind for all of them. Two attachments that begin with a photo
  // give "2" and the translation of common:photos, and a single sticker gives "1" and
  // common:sticker.
  return `${attachments.length} ${i18n.s(`common:${kind}${attachments.length > 1 ? 's' : ''}`)}`;
}
