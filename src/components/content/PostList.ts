import { reaction, runInAction } from 'mobx';
import { PagedList } from '~/common/paging';
import stores from '~/stores';
import type { ChannelContentQuery, Content } from '~/stores/content';

const PAGE_SIZE = 10;

/** With `userId`, the signed-in user's feed; otherwise the posts of one channel. */
export interface PostSource extends Omit<ChannelContentQuery, 'skip' | 'limit'> {
  userId?: number | null;
}

/** The pages of posts behind one list view. */
export class PostList {
  readonly pages: PagedList<Content> = new PagedList<Content>({
    load: ({ offset, limit }) => this.loadPage(offset, limit),
    keyOf: (post) => post.contentId,
    pageSize: PAGE_SIZE,
  });

  private readonly source: () => PostSource;

  constructor(source: () => PostSource) {
    this.source = source;
  }

  get hasLaterPages(): boolean {
    return this.pages.items.length > PAGE_SIZE;
  }

  /** Drops deleted posts and reloads after a new one, until the returned function is called. */
  followChanges(): () => void {
    const { content } = stores.states;
    const disposers = [
      reaction(
        () => this.pages.items.filter(({ contentId }) => content.deletedIds.has(contentId)),
        (deleted) => deleted.forEach(({ contentId }) => this.pages.remove(contentId)),
      ),
      reaction(
        () => content.lastPublishedId,
        () => void this.pages.refresh(),
      ),
    ];
    return () => disposers.forEach((dispose) => dispose());
  }

  private async loadPage(skip: number, limit: number) {
    const response = await this.request(skip, limit);
    const { models } = response;
    if (!models) return response;
    // A card and its open detail share one object, so a reload updates that object instead of replacing it.
    const held = new Map(this.pages.items.map((post) => [post.contentId, post]));
    return runInAction(() =>
      models.map((post) => held.get(post.contentId)?.parseJson(post.toJSON()) ?? post),
    );
  }

  private async request(skip: number, limit: number) {
    const { services, states } = stores;
    const { userId, ...channel } = this.source();
    const { sourceChannelId, sportId } = channel;
    if (userId)
      return services.content.getContentByUser({ userId: states.user.userId, sportId, skip, limit });
    if (sourceChannelId && !states.content.getChannelById(sourceChannelId))
      await services.content.loadChannels({ channelIds: [sourceChannelId] });
    return services.content.getContentByChannel({ ...channel, skip, limit });
  }
}
