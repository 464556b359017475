import type { ChannelMessageRecord, ChannelReactionTypes } from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../../base';
import type { ChannelMessage } from './ChannelMessage';

export class ChannelMessagingAPI extends BaseAPI {
  /** `last_seen` is how far the user has read the chat. */
  createChannelMessage(channelId: string, message: ChannelMessage, last_seen?: number) {
    return this.gateway.sendWithToken<ChannelMessageRecord>('POST', path`/channels/${channelId}/messages`, {
      message_id: message.messageId,
      type_id: message.typeId,
      reply_to_id: message.replyToId,
      content: message.content,
      created_at: message.createdAt,
      last_seen,
      attachments: message.attachments.map(({ typeId, reference, text, dataToSend }) => ({
        type_id: typeId,
        reference,
        text,
        data: dataToSend,
      })),
    });
  }
  getChannelMessage(channelId: string, messageId: string) {
    return this.gateway.sendWithToken<ChannelMessageRecord>(
      'GET',
      path`/channels/${channelId}/messages/${messageId}`,
    );
  }
  /** A page of messages before `max_timestamp` (in seconds), or the newest ones. */
  getChannelMessages(channelId: string, max_timestamp?: number, limit = 10) {
    return this.gateway.sendWithToken<{ messages: ChannelMessageRecord[] }>(
      'GET',
      path`/channels/${channelId}/messages`,
      { max_timestamp, limit },
    );
  }
  reactChannelMessage(channelId: string, messageId: string, reaction: ChannelReactionTypes | null) {
    return this.gateway.sendWithToken<ChannelMessageRecord>(
      'PUT',
      path`/channels/${channelId}/messages/${messageId}/reactions`,
      {
        reaction,
      },
    );
  }
  deleteMessage(channelId: string, messageId: string) {
    return this.gateway.sendWithToken<ChannelMessageRecord>(
      'PUT',
      path`/channels/${channelId}/messages/${messageId}/deletion`,
    );
  }
  undeleteMessage(channelId: string, messageId: string) {
    return this.gateway.sendWithToken<ChannelMessageRecord>(
      'DELETE',
      path`/channels/${channelId}/messages/${messageId}/deletion`,
    );
  }
}
