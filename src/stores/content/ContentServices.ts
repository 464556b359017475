import { ContentReaction, type ContentRecord, MOST_IDS, withReaction } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import {
  attachModel,
  BaseService,
  hashesOf,
  type WithModel,
  type WithModels,
  type WriteOptions,
} from '../base';
import { Content } from './Content';
import {
  type ChannelContentQuery,
  ContentAPI,
  type ContentChange,
  type NewContent,
  type UserContentQuery,
} from './ContentAPI';
import type { ContentChannel } from './ContentChannel';
import { ContentPoll } from './ContentPoll';

interface ChannelsRequest {
  channelIds?: readonly string[];
  /** Requests all feeds of this user. */
  userId?: number;
}

/** The overlapping requests that change one poll, numbered from 1. */
interface PollWrites {
  sent: number;
  pending: number;
  /** The newest one that succeeded, and the poll of its response. */
  accepted: number;
  poll?: ContentRecord['poll'];
}

type OnePost = Promise<WithModel<Content, ContentRecord>>;
type Posts = Promise<WithModels<Content>>;

/** Posts with their comments, reactions and polls, and their feeds. */
export class ContentServices extends BaseService {
  readonly api = new ContentAPI();
  private readonly pollWrites = new WeakMap<Content, PollWrites>();

  /** Publishes a post in a feed, or a comment on a post. */
  @asyncTime()
  async createContent(post: NewContent, channel?: ContentChannel, options?: WriteOptions): OnePost {
    const response = await this.withModel(Content, this.api.createContent(post, channel));
    if (response.isSuccess && !post.parentContentId) this.states.content.lastPublishedId = post.contentId;
    return this.showFailure(response, options);
  }

  /** The signed-in user's own feed. */
  @asyncTime()
  getContentByUser(query: UserContentQuery): Posts {
    return this.withFeeds(this.api.getContentByUser(query));
  }

  @asyncTime()
  getContentByChannel(query: ChannelContentQuery): Posts {
    return this.withFeeds(this.api.getContentByChannel(query));
  }

  /** Loads a post with its comments. If `held` is given, it is updated in place and returned. */
  @asyncTime()
  async getContent(contentId: string, held?: Content): OnePost {
    const shown = JSON.stringify(held);
    const response = await this.withModel(Content, this.api.getContent(contentId));
    const { model } = response;
    if (!model) return response;
    // The response may be older than a comment, a reaction or an edit that was made meanwhile.
    if (JSON.stringify(held) !== shown) return this.getContent(contentId, held);
    if (held) response.model = runInAction(() => held.parseJson(response.body));
    // Also if it is cached: the user may have joined the club since, or been muted there.
    void this.loadChannels({ channelIds: [model.sourceChannelId] });
    return response;
  }

  @asyncTime()
  async updateContent(contentId: string, change: ContentChange, options?: WriteOptions): OnePost {
    return this.showFailure(
      await this.withModel(Content, this.api.updateContent(contentId, change)),
      options,
    );
  }

  @asyncTime()
  async updateContentWithModification(post: Content, change: ContentChange, options?: WriteOptions): OnePost {
    const response = await this.updateContent(post.contentId, change, options);
    if (response.isSuccess) runInAction(() => post.parseJson(response.body));
    return response;
  }

  /** Lists and open details observe `deletedIds`, since each may hold its own copy of the post. */
  @asyncTime()
  async deleteContent(contentId: string): Promise<APIResponse> {
    const response = await this.api.deleteContent(contentId);
    if (response.isSuccess) runInAction(() => this.states.content.deletedIds.add(contentId));
    return this.showFailure(response);
  }

  /**
   * A user has one reaction per post; repeating it removes it. An optimistic update, rolled back on failure.
   */
  @asyncTime()
  async reactToContent(post: Content, reaction?: ContentReaction): Promise<WithModel<Content>> {
    const wanted = reaction === post.userReaction ? undefined : reaction;
    const response = await this.optimistic(
      post,
      { reactions: withReaction(ContentReaction, post.reactions, this.states.user.userId!, wanted ?? null) },
      () => this.api.reactToContent(post.contentId, wanted),
      { merge: ({ body }) => (post.reactions = body.reactions) },
    );
    return attachModel(response, (record) => new Content(this.states, record));
  }

  /** Sends the votes or removals already applied to the post's poll, and rolls them back on failure. */
  @asyncTime()
  pollContent(
    post: Content,
    answers: Readonly<Record<string, boolean>>,
    toDelete: readonly string[] = [],
  ): OnePost {
    return this.changePoll(post, this.api.pollContent(post.contentId, answers, toDelete));
  }

  /**
   * The option shows once the server has accepted it. Given only a poll, the server just adds its new
   * options.
   */
  @asyncTime()
  addPollOption(post: Content, answer: string): OnePost {
    const poll = new ContentPoll(this.states, post.poll?.toJSON());
    poll.addOption(answer);
    return this.changePoll(post, this.api.updateContent(post.contentId, { poll }));
  }

  /**
   * Quick taps overlap and responses arrive in any order, so the newest accepted poll is applied after the
   * last one.
   */
  private async changePoll(post: Content, request: Promise<APIResponse<ContentRecord>>): OnePost {
    const writes = this.pollWrites.get(post) ?? { sent: 0, pending: 0, accepted: 0 };
    this.pollWrites.set(post, writes);
    const number = ++writes.sent;
    writes.pending += 1;
    const response = await this.withModel(Content, request);
    writes.pending -= 1;
    if (response.isSuccess && number > writes.accepted) {
      writes.accepted = number;
      writes.poll = response.body.poll;
    }
    if (!writes.pending) {
      this.pollWrites.delete(post);
      const poll = writes.poll ?? post.rawValue('poll');
      // Reactions are reset by a record without them.
      if (!response.isOutdated) runInAction(() => post.parseJson({ ...post.toJSON(), poll }));
    }
    return this.showFailure(response);
  }

  /** Loads the given feeds, or else all of a user's. */
  @asyncTime()
  async loadChannels({ channelIds = [], userId }: ChannelsRequest = {}): Promise<APIResponse> {
    const ids = [...new Set(channelIds)];
    const response = await this.loadSomeChannels(ids.slice(0, MOST_IDS), userId);
    const left = ids.slice(MOST_IDS);
    if (!response.isSuccess || !left.length) return response;
    return this.loadChannels({ channelIds: left });
  }

  private async loadSomeChannels(ids: readonly string[], userId: number | undefined) {
    const { content, user } = this.states;
    const isWhole = userId !== undefined;
    // A response that replaces the cache must include unchanged feeds too, so no hashes are sent.
    const asked = isWhole ? [] : ids.length ? ids.map((id) => content.getChannelById(id)) : content.channels;
    const held = asked.filter((channel) => channel?.hash).slice(0, MOST_IDS) as ContentChannel[];
    const response = await this.api.getChannelsByIds(userId ?? user.userId, ids, hashesOf(held));
    if (!response.isSuccess) return response;
    content.confirm(held);
    content.merge(response.body ?? [], isWhole);
    void content.offlineSave();
    return response;
  }

  /** Also loads the posts' feeds in the background. The post cards update when they arrive. */
  private async withFeeds(asked: Promise<APIResponse<ContentRecord[]>>): Posts {
    const response = await this.withModels(Content, asked);
    const { content } = this.states;
    const stale = new Set(content.staleChannelIds);
    const wanted = (response.models ?? [])
      .map((post) => post.sourceChannelId)
      .filter((id) => stale.has(id) || !content.getChannelById(id));
    if (wanted.length) void this.loadChannels({ channelIds: wanted });
    return response;
  }
}
