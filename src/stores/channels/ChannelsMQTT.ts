import { ChannelMessageType } from 'contract';
import { runInAction } from 'mobx';
import { MQTTMessage } from '~/common/live';
import { generateUUID } from '~/common/utilities';
import { BaseMQTT, requestWithRetry, throttleById } from '../base';
import { type Channel, ChannelModelState } from './channel/Channel';
import { announce, isOpen } from './events';

/** Handles live updates of the user's chats. */
export class ChannelsMQTT extends BaseMQTT {
  private readonly reload = throttleById((id: string) =>
    requestWithRetry(() => this.services.channels.loadChannelById(id)),
  );

  override async init(): Promise<void> {
    this.gateway.register('channel_message', (message) => this.onChannelMessage(message));
    this.gateway.register('delete_channel_message', (message) => this.onDeleteChannelMessage(message));
    this.gateway.register('load_channel', (message) => this.onLoadChannel(message));
    this.gateway.register('read_channels', (message) => this.onReadChannels(message));
    this.gateway.register('delete_channel', (message) => this.onDeleteChannel(message));
    // The broker queues missed messages only for a limited time.
    this.gateway.register('connected', () => this.services.channels.syncUnread(true));
  }

  private async onChannelMessage({ payload }: MQTTMessage<'channel_message'>): Promise<void> {
    const { channel_id, last_highlight_at, ...record } = payload;
    if (!channel_id || !record.message_id) return;
    const channel = await this.loaded(channel_id);
    const isNew = !channel.messagesMap.has(record.message_id);
    const hadUnread = channel.hasUnread;
    const message = runInAction(() => {
      channel.lastHighlightAt = Math.max(channel.lastHighlightAt, last_highlight_at ?? 0);
      const [merged] = channel.mergeMessagesJson([record]);
      if (isNew) merged!.animation = 'fadeInLeft';
      return merged;
    });
    const { bus } = this.states.app;
    void announce(bus, channel, 'message', message);
    const isOwn = record.user_id === this.states.user.userId && record.type_id === ChannelMessageType.User;
    // The user has just written it, on this device or another one. A reaction to it or its deletion sends it again.
    const isJustWritten = isOwn && record.updated_at === record.created_at;
    // It may have been on its way for long: what others have written meanwhile stays unread.
    if (isJustWritten && !hadUnread) this.takeRead(channel.id, last_highlight_at);
    else if (isOpen(bus, channel)) this.services.channels.user.markReadLive(channel.id);
    else this.markUnread(channel, isNew);
  }

  /** Loads the chat if it is not cached, is archived or was empty, so that it appears in the inbox. */
  private async loaded(channelId: string): Promise<Channel> {
    const { app, channels } = this.states;
    const held = channels.getChannelById(channelId);
    const isListed = held.lastHighlightAt > 0 && !held.user?.isArchived;
    if (held.state === ChannelModelState.LOADED && isListed) return held;
    await this.reload(channelId);
    const announcement = new MQTTMessage(generateUUID(), 'load_channel', { channel_id: channelId });
    void app.bus.emit('mqtt/load_channel', announcement);
    return channels.getChannelById(channelId);
  }

  private markUnread({ id, hasUnread }: Channel, isNew: boolean): void {
    const { channels } = this.states;
    const isListed = channels.unread.includes(id);
    if (!hasUnread || (isListed && !isNew)) return;
    // The badge may have been cleared since the chat became unread.
    channels.setUnread(isListed ? channels.unread : [...channels.unread, id]);
    void channels.offlineSave();
  }

  private async onDeleteChannelMessage({
    payload: { channel_id, message_id },
  }: MQTTMessage<'delete_channel_message'>): Promise<void> {
    const channel = this.states.channels.channels.get(channel_id);
    if (message_id) runInAction(() => channel?.removeMessage(message_id));
  }

  private async onLoadChannel({ payload }: MQTTMessage<'load_channel'>): Promise<void> {
    const { channel_id: id } = payload;
    if (!id) return;
    const { model: channel } = await this.reload(id);
    if (channel && !channel.hasUnread) this.dropUnread(channel.id);
  }

  private async onReadChannels({ payload }: MQTTMessage<'read_channels'>): Promise<void> {
    for (const id of payload.channel_ids) this.takeRead(id, payload.last_seen);
  }

  private takeRead(id: string, lastSeen: number): void {
    const channel = this.states.channels.channels.get(id);
    const own = channel?.user;
    if (own) runInAction(() => (own.lastSeen = Math.max(own.lastSeen, lastSeen)));
    if (!channel?.hasUnread) this.dropUnread(id);
  }

  /** The user has read the chat on another device. A badge that was cleared here stays cleared. */
  private dropUnread(id: string): void {
    const { channels, user } = this.states;
    if (!channels.unread.includes(id)) return;
    const left = channels.unread.filter((other) => other !== id);
    if (user.badges.chat) channels.setUnread(left);
    else runInAction(() => (channels.unread = left));
    void channels.offlineSave();
  }

  private async onDeleteChannel({ payload }: MQTTMessage<'delete_channel'>): Promise<void> {
    if (payload.channel_id) await this.services.channels.unloadChannelsByIds([payload.channel_id]);
  }
}
