import { ContentChannelType, type Uuid } from '../../contract/index.ts';
import { users } from '../core/data/users.ts';
import { clubDeleted } from '../groups/index.ts';
import { newPosts } from '../users/index.ts';
import { accessibleFeeds } from './access.ts';
import { postsIn } from './reading.ts';
import { feeds, posts, type Feed } from './stored.ts';
import { removePostWithComments } from './writing.ts';

export { competitionFeed, competitionReaders, competitionsInFeedOf } from './hooks.ts';
export { contentRoutes } from './routes.ts';

newPosts.implement((userId, since) => {
  const viewer = users.get(userId)!;
  return postsIn(accessibleFeeds(viewer), { since }).filter(({ created_by }) => created_by !== userId).length;
});

function removeFeed(feed: Feed | null): void {
  if (!feed) return;
  for (const post of posts.where({ source_channel_id: feed.id })) removePostWithComments(post);
  feeds.remove(feed.id);
}

clubDeleted.on(({ id }) => removeFeed(feeds.first({ key: `${ContentChannelType.Group} ${id}` })));

/** To be called when a competition is deleted. */
export const forgetCompetitionFeed = (id: Uuid): void =>
  removeFeed(feeds.first({ key: `${ContentChannelType.Competition} ${id}` }));
