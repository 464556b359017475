import { ChannelReactionTypes, withReaction } from 'contract';
import { runInAction } from 'mobx';
import { getCurrentTimestamp } from '~/common/time';
import { asyncTime } from '~/common/timings';
import { isOpen } from '../events';
import { ChannelMessage, type MessageAnimation } from './ChannelMessage';
import { MessageSendingServices } from './MessageSendingServices';

const SHAKE = 1000;
/** Whoever was away for weeks has missed hundreds of messages. */
const LONGEST_PAGE = 200;

/** Everything that is done with single messages. */
export class ChannelMessagingServices extends MessageSendingServices {
  /**
   * A page of messages, newest first: those before that moment, in seconds, or the newest ones. Never pass the time of
   * this device, whose clock may be late. Where the conversation is on show and more was missed than a page holds, what
   * lies between comes too. Null when they could not be loaded.
   */
  @asyncTime()
  async loadChannelMessages(
    channelId: string,
    maxTimestamp?: number,
    limit = 10,
  ): Promise<ChannelMessage[] | null> {
    const channel = this.states.channels.getChannelById(channelId);
    const { knownUntil } = channel;
    const found = await this.loadPage(channelId, maxTimestamp, limit);
    if (!found || !knownUntil || !isOpen(this.states.app.bus, channel)) return found;
    let [page, size] = [found, limit];
    while (page.length === size && page.at(-1)!.createdAt > knownUntil) {
      size = LONGEST_PAGE;
      page = (await this.loadPage(channelId, page.at(-1)!.createdAt / 1000, size)) ?? [];
      found.push(...page);
    }
    return found;
  }

  private async loadPage(channelId: string, maxTimestamp: number | undefined, limit: number) {
    const channel = this.states.channels.getChannelById(channelId);
    const { isSuccess, body } = await this.api.getChannelMessages(channel.id, maxTimestamp, limit);
    if (!isSuccess || !body) return null;
    const page = runInAction(() => channel.mergeMessagesJson(body.messages));
    void this.states.channels.offlineSave();
    return page;
  }

  /** With `merge` the message is held in its chat from then on. */
  @asyncTime()
  async getChannelMessage(
    channelId: string,
    messageId: string,
    merge = false,
  ): Promise<ChannelMessage | null> {
    const { isSuccess, body } = await this.api.getChannelMessage(channelId, messageId);
    if (!isSuccess || !body) return null;
    if (!merge) return new ChannelMessage(this.states, body);
    const channel = this.states.channels.getChannelById(channelId);
    return runInAction(() => channel.mergeMessagesJson([body])[0]!);
  }

  /** Puts the user's reaction in place of an earlier one; null takes it back. */
  @asyncTime()
  async reactMessage(
    channelId: string,
    messageId: string,
    reaction: ChannelReactionTypes | null,
  ): Promise<void> {
    const message = this.states.channels.find(channelId)?.messagesMap.get(messageId);
    if (!message) return;
    const { userId } = this.states.user;
    const reactions = withReaction(ChannelReactionTypes, message.reactions, userId!, reaction);
    await this.change(channelId, message, { reactions }, () =>
      this.api.reactChannelMessage(channelId, messageId, reaction),
    );
  }

  @asyncTime()
  async deleteMessage(channelId: string, message: ChannelMessage): Promise<void> {
    const marks = { deletedAt: getCurrentTimestamp(), deletedBy: this.states.user.userId };
    await this.change(channelId, message, marks, () => this.api.deleteMessage(channelId, message.messageId));
  }

  @asyncTime()
  async unDeleteMessage(channelId: string, message: ChannelMessage): Promise<void> {
    const marks = { deletedAt: null, deletedBy: null };
    await this.change(channelId, message, marks, () =>
      this.api.undeleteMessage(channelId, message.messageId),
    );
  }

  private async change(
    channelId: string,
    message: ChannelMessage,
    values: Partial<ChannelMessage>,
    send: Parameters<typeof this.optimistic>[2],
  ): Promise<void> {
    await this.optimistic(message, values, send, {
      merge: ({ body }) => {
        const channel = this.states.channels.find(channelId);
        // The answer may correct the time of a held message, and with it its place.
        if (body && channel?.messagesMap.has(message.messageId)) channel.mergeMessagesJson([body]);
        else message.parseJson(body);
      },
    });
    void this.states.channels.offlineSave();
  }

  /** Shakes the message that somebody was sent to. */
  indicate(channelId: string, messageId: string): void {
    const message = this.states.channels.find(channelId)?.messagesMap.get(messageId);
    if (!message) return;
    const animate = (animation: MessageAnimation | null) =>
      runInAction(() => (message.animation = animation));
    animate('shake');
    setTimeout(() => animate(null), SHAKE);
  }
}
