import type {
  ContentChannelRecord,
  ContentChannelType,
  ContentPrivacyLevel,
  ContentReaction,
  ContentRecord,
  ContentType,
  GoneChannelRecord,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI, listed } from '../base';
import type { Attachment } from './Attachment';
import type { ContentChannel } from './ContentChannel';
import type { ContentPoll } from './ContentPoll';

/** Omitted fields are left unchanged; null clears a field. */
export interface ContentChange {
  type?: ContentType;
  title?: string | null;
  body?: string;
  data?: unknown;
  poll?: ContentPoll | null;
  attachments?: readonly Attachment[];
  actions?: readonly string[] | null;
  privacyLevel?: ContentPrivacyLevel | null;
}

export interface NewContent extends ContentChange {
  contentId: string;
  /** The post to comment on. */
  parentContentId?: string | null;
}

export interface UserContentQuery {
  userId?: number | null;
  sportId?: number | null;
  /** Unix seconds. */
  minTimestamp?: number;
  skip?: number;
  limit?: number;
}

export interface ChannelContentQuery {
  type?: ContentChannelType;
  sourceChannelId?: string | null;
  groupId?: number | null;
  competitionId?: string | null;
  sportId?: number | null;
  region?: string | null;
  skip?: number;
  limit?: number;
}

const written = ({ type, title, body, data, poll, attachments, actions, privacyLevel }: ContentChange) => ({
  type,
  title,
  body,
  data,
  poll: poll && poll.toJSON(),
  attachments: attachments?.map((attachment) => attachment.toJSON()),
  actions,
  privacy_level: privacyLevel ?? undefined,
});

export class ContentAPI extends BaseAPI {
  createContent({ contentId, parentContentId, ...post }: NewContent, channel?: ContentChannel) {
    return this.gateway.sendWithToken<ContentRecord>('POST', '/content', {
      content_id: contentId,
      parent_content_id: parentContentId ?? undefined,
      ...written(post),
      source_channel: channel && {
        id: channel.channelId ?? undefined,
        type: channel.type,
        competition_id: channel.competitionId,
        group_id: channel.groupId,
        sport_id: channel.sportId,
        region: channel.region,
      },
    });
  }

  getContentByUser({ userId, sportId, minTimestamp, skip, limit }: UserContentQuery) {
    return this.gateway.sendWithToken<ContentRecord[]>('GET', '/content', {
      limit,
      min_timestamp: minTimestamp,
      skip,
      sport_id: sportId,
      user_id: userId,
    });
  }

  getContentByChannel(query: ChannelContentQuery) {
    return this.gateway.sendWithToken<ContentRecord[]>('GET', '/content/by-channel', {
      region: query.region,
      competition_id: query.competitionId,
      group_id: query.groupId,
      limit: query.limit,
      skip: query.skip,
      source_channel_id: query.sourceChannelId,
      sport_id: query.sportId,
      type: query.type,
    });
  }

  getContent(contentId: string) {
    return this.gateway.sendWithToken<ContentRecord>('GET', path`/content/${contentId}`);
  }

  updateContent(contentId: string, change: ContentChange) {
    return this.gateway.sendWithToken<ContentRecord>('PUT', path`/content/${contentId}`, written(change));
  }

  deleteContent(contentId: string) {
    return this.gateway.sendWithToken('DELETE', path`/content/${contentId}`);
  }

  reactToContent(contentId: string, reaction?: ContentReaction) {
    return this.gateway.sendWithToken<ContentRecord>('PUT', path`/content/${contentId}/reactions`, {
      reaction,
    });
  }

  pollContent(
    contentId: string,
    answers: Readonly<Record<string, boolean>>,
    to_delete: readonly string[] = [],
  ) {
    return this.gateway.sendWithToken<ContentRecord>('PUT', path`/content/${contentId}/poll`, {
      answers,
      to_delete,
    });
  }

  getChannelsByIds(userId: number | null, channelIds: readonly string[], hashes: readonly string[]) {
    return this.gateway.sendWithToken<(ContentChannelRecord | GoneChannelRecord)[]>(
      'GET',
      '/content/channels',
      {
        channel_ids: listed(channelIds),
        user_id: userId,
        hashes: listed(hashes),
      },
    );
  }
}
