import {
  type ChannelMessageRecord,
  ChannelReactionTypes,
  LONGEST_MESSAGE_PAGE,
  withReaction,
} from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { getCurrentTimestamp } from '~/common/time';
import { asyncTime } from '~/common/timings';
import { attachModel, attachModels, type WithModel, type WithModels } from '../../base';
import { isOpen } from '../events';
import { ChannelMessage, type MessageAnimation } from './ChannelMessage';
import { MessageSendingServices } from './MessageSendingServices';

const SHAKE = 1000;

/** Operations on individual messages. */
export class ChannelMessagingServices extends MessageSendingServices {
  /**
   * A page of messages, newest first: those before `maxTimestamp` (in seconds), or the newest ones. Never
   * pass the device's time, because its clock may be behind. If the chat is open and more than a page was
   * missed, the gap is loaded too.
   */
  @asyncTime()
  async loadChannelMessages(
    channelId: string,
    maxTimestamp?: number,
    limit = 10,
  ): Promise<WithModels<ChannelMessage>> {
    const channel = this.states.channels.getChannelById(channelId);
    const { knownUntil } = channel;
    const response = await this.loadPage(channelId, maxTimestamp, limit);
    const found = response.models;
    if (!found || !knownUntil || !isOpen(this.states.app.bus, channel)) return response;
    let [page, size] = [found, limit];
    while (page.length === size && page.at(-1)!.createdAt > knownUntil) {
      size = LONGEST_MESSAGE_PAGE;
      page = (await this.loadPage(channelId, page.at(-1)!.createdAt / 1000, size)).models ?? [];
      found.push(...page);
    }
    return response;
  }

  private async loadPage(channelId: string, maxTimestamp: number | undefined, limit: number) {
    const channel = this.states.channels.getChannelById(channelId);
    const response = await this.api.getChannelMessages(channel.id, maxTimestamp, limit);
    return attachModels(response, ({ messages }) => {
      const page = runInAction(() => channel.mergeMessagesJson(messages));
      void this.states.channels.offlineSave();
      return page;
    });
  }

  /** With `merge`, the message is also added to its chat's cache. */
  @asyncTime()
  async getChannelMessage(
    channelId: string,
    messageId: string,
    merge = false,
  ): Promise<WithModel<ChannelMessage>> {
    const response = await this.api.getChannelMessage(channelId, messageId);
    return attachModel(response, (record) => {
      if (!merge) return new ChannelMessage(this.states, record);
      const channel = this.states.channels.getChannelById(channelId);
      return runInAction(() => channel.mergeMessagesJson([record])[0]);
    });
  }

  /** Replaces the user's reaction. Null removes it. */
  @asyncTime()
  async reactMessage(
    channelId: string,
    messageId: string,
    reaction: ChannelReactionTypes | null,
  ): Promise<APIResponse> {
    const message = this.states.channels.find(channelId)?.messagesMap.get(messageId);
    if (!message) return this.showNotFound();
    const { userId } = this.states.user;
    const reactions = withReaction(ChannelReactionTypes, message.reactions, userId!, reaction);
    return this.change(channelId, message, { reactions }, () =>
      this.api.reactChannelMessage(channelId, messageId, reaction),
    );
  }

  @asyncTime()
  async deleteMessage(channelId: string, message: ChannelMessage): Promise<APIResponse> {
    const marks = { deletedAt: getCurrentTimestamp(), deletedBy: this.states.user.userId };
    return this.change(channelId, message, marks, () => this.api.deleteMessage(channelId, message.messageId));
  }

  @asyncTime()
  async unDeleteMessage(channelId: string, message: ChannelMessage): Promise<APIResponse> {
    const marks = { deletedAt: null, deletedBy: null };
    return this.change(channelId, message, marks, () =>
      this.api.undeleteMessage(channelId, message.messageId),
    );
  }

  private async change(
    channelId: string,
    message: ChannelMessage,
    values: Partial<ChannelMessage>,
    send: () => Promise<APIResponse<ChannelMessageRecord>>,
  ): Promise<APIResponse> {
    const response = await this.optimistic(message, values, send, {
      merge: ({ body }) => {
        const channel = this.states.channels.find(channelId);
        // The response may correct a cached message's time, and so its position.
        if (body && channel?.messagesMap.has(message.messageId)) channel.mergeMessagesJson([body]);
        else message.parseJson(body);
      },
    });
    void this.states.channels.offlineSave();
    return response;
  }

  /** Shakes the message that the user jumped to. */
  indicate(channelId: string, messageId: string): void {
    const message = this.states.channels.find(channelId)?.messagesMap.get(messageId);
    if (!message) return;
    const animate = (animation: MessageAnimation | null) =>
      runInAction(() => (message.animation = animation));
    animate('shake');
    setTimeout(() => animate(null), SHAKE);
  }
}
