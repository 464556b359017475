import { type ChannelMessageRecord, ChannelMessageType, MediaStatus } from 'contract';
import { runInAction, when } from 'mobx';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { asyncTime } from '~/common/timings';
import { generateTimeUUID } from '~/common/utilities';
import { BaseService } from '../../base';
import { failureText } from '../../base/failureText';
import { type Channel, ChannelModelState } from '../channel/Channel';
import { announce } from '../events';
import { ChannelMessage, ChannelMessageStatus } from './ChannelMessage';
import { ChannelMessagingAPI } from './ChannelMessagingAPI';

const { Failed, Pending, Ready, Sending } = ChannelMessageStatus;

/** Delays the "sending" status, so that it doesn't flash when the response is fast. */
const SHOW_SENDING = 1500;
const RETRIES = 5;
const NEXT_RETRY = 500;
/** Lets the list render the message before scrolling to it. */
const RENDER_DELAY = 150;
/** An older message is no longer sent by itself: it may no longer make sense. */
const HOUR = 3_600_000;

/** Composes and sends messages. Never throws: views observe each message's `status`. */
export class MessageSendingServices extends BaseService {
  readonly api = new ChannelMessagingAPI();
  /** Messages that the server has refused. Only the user can send them again. */
  private readonly refused = new WeakSet<ChannelMessage>();

  override async init(): Promise<void> {
    this.whenOnline(() => {
      for (const channel of this.states.channels.channels.values()) void this.sendUnsent(channel);
    });
  }

  /** Prepares the chat's draft message, creating it if needed. */
  generateDraftMessage(channel: Channel): ChannelMessage {
    const draft = channel.draftMessage ?? new ChannelMessage(this.states);
    const now = Date.now();
    runInAction(() => {
      Object.assign(draft, { createdAt: now, updatedAt: now });
      channel.draftMessage = draft;
    });
    return draft;
  }

  /** Makes the draft a reply, and puts the cursor into the chat's field. */
  startReply(channel: Channel, messageId: string): void {
    this.generateDraftMessage(channel).replyToId = messageId;
    void announce(this.states.app.bus, channel, 'reply', messageId);
  }

  /** Shows the message immediately. Resolves after the first attempt to send it. */
  @asyncTime()
  async postChannelMessage(channel: Channel, message: ChannelMessage): Promise<void> {
    const { app, channels, user } = this.states;
    const createdAt = nextMoment(channel);
    runInAction(() => {
      const messageId = generateTimeUUID(createdAt);
      Object.assign(message, { userId: user.userId, status: Pending, createdAt, messageId });
      channel.addMessage(message);
      channel.draftMessage = null;
    });
    void channels.offlineSave();
    void announce(app.bus, channel, 'message', message);
    setTimeout(() => {
      void announce(app.bus, channel, 'scrollToMsgId', { id: message.messageId, indicate: false });
    }, RENDER_DELAY);
    await this.send(channel, message);
  }

  /** Moves the message to the end, where recipients will notice it. */
  @asyncTime()
  async retryMessage(channelId: string, message: ChannelMessage): Promise<void> {
    const channel = this.states.channels.getChannelById(channelId);
    moveToEnd(channel, message);
    const failed = mediaOf(message).filter(({ status }) => status === MediaStatus.Failed);
    await Promise.all(
      failed.map((media) =>
        this.services.media.retryUpload(media).catch((error) => Logger.warn('CHAT', error)),
      ),
    );
    await this.send(channel, message);
  }

  /** Sends what failed for lack of a connection. One after the other, so that they arrive in their order. */
  async sendUnsent(channel: Channel): Promise<void> {
    let last = 0;
    for (const message of channel.unsent.toReversed()) {
      if (message.status === Failed) {
        const isRecent = Date.now() - message.createdAt < HOUR;
        if (!isRecent || !isWhole(message) || this.refused.has(message)) continue;
        // The server has put the one before at the end, below what others had written meanwhile.
        if (message.createdAt < last) moveToEnd(channel, message);
        else runInAction(() => (message.status = Pending));
        void this.send(channel, message);
      }
      // The first attempt may fail, and the connection may return once more meanwhile.
      await when(() => message.status === Ready || message.status === Failed);
      last = message.createdAt;
    }
  }

  private async send(channel: Channel, message: ChannelMessage, retries = 0): Promise<void> {
    // Never send it as another user who has signed in since.
    if (message.userId !== this.states.user.userId) return;
    const isUploading = () => mediaOf(message).some(({ status }) => status === MediaStatus.Pending);
    if (isUploading()) return void when(() => !isUploading()).then(() => this.send(channel, message));
    if (!isWhole(message)) {
      this.fail(channel, message);
      return void this.followPhotos(channel, message);
    }
    // A live update may confirm the message before its response arrives, or although that is lost.
    const isConfirmed = () => message.status === Ready;
    const showSending = () => !isConfirmed() && (message.status = Sending);
    const timer = setTimeout(() => runInAction(showSending), SHOW_SENDING);
    const response = await this.deliver(channel, message);
    clearTimeout(timer);
    if (response.isOutdated) return;
    if (response.isSuccess) runInAction(() => channel.mergeMessagesJson([response.body]));
    if (response.isSuccess || isConfirmed()) void this.states.channels.offlineSave();
    else if (response.isWorthRetrying && retries < RETRIES)
      setTimeout(() => void this.send(channel, message, retries + 1), retries * NEXT_RETRY);
    else {
      if (!response.isWorthRetrying) this.refused.add(message);
      this.fail(channel, message);
      if (response.errorCode === 'too_many_created')
        this.services.app.ui.indicateError(failureText(response));
    }
  }

  /** Goes on with the messages that were unsent when the app was closed. */
  resume(): void {
    for (const channel of this.states.channels.channels.values()) {
      for (const message of channel.unsent) void this.followPhotos(channel, message);
      void this.sendUnsent(channel);
    }
  }

  /** Sends the message once the user has retried its failed photo uploads. */
  private async followPhotos(channel: Channel, message: ChannelMessage): Promise<void> {
    if (!hasLostPhotos(message)) return;
    await when(() => message.status !== Failed || !hasLostPhotos(message));
    if (message.status === Failed) await this.retryMessage(channel.id, message);
  }

  private fail(channel: Channel, message: ChannelMessage): void {
    runInAction(() => (message.status = Failed));
    // A user who has left a new chat has not seen it work yet, and would take the message for sent.
    const isOpen = this.states.navigation.activeUri?.endsWith(`/${channel.referenceId}`);
    if (channel.state === ChannelModelState.NEW && !isOpen)
      this.services.app.ui.indicateError(i18n.s('Chat:failed_to_send'));
    void this.states.channels.offlineSave();
  }

  /** A new direct chat is created on the server with its first message. */
  private async deliver(
    channel: Channel,
    message: ChannelMessage,
  ): Promise<APIResponse<ChannelMessageRecord>> {
    if (channel.state === ChannelModelState.NEW) {
      const created = await this.services.channels.channel.upsertChannel(channel.id);
      if (!created.isSuccess) return created as APIResponse<never>;
    }
    return this.api.createChannelMessage(channel.id, message, channel.user?.lastSeen);
  }
}

/** A timestamp after every cached message, even if the device's clock is behind. */
const nextMoment = (channel: Channel) => Math.max(Date.now(), channel.newestAt + 1);

function moveToEnd(channel: Channel, message: ChannelMessage): void {
  runInAction(() => {
    channel.removeMessage(message.messageId);
    Object.assign(message, { status: Pending, createdAt: nextMoment(channel) });
    channel.addMessage(message);
  });
}

const mediaOf = (message: ChannelMessage) =>
  message.attachments.map(({ media }) => media).filter((media) => media !== null);

const hasLostPhotos = (message: ChannelMessage) =>
  mediaOf(message).some(({ status }) => status !== MediaStatus.Success);

/** Whether the message can be sent: no photo upload has failed, and it is not empty. */
function isWhole(message: ChannelMessage): boolean {
  if (hasLostPhotos(message)) return false;
  const isEmpty = !message.content.trim() && !message.attachments.length;
  return message.typeId !== ChannelMessageType.User || !isEmpty;
}
