import {
  ContentChannelType,
  type ContentPollRecord,
  type ContentRecord,
  type Id,
  type Seconds,
  type Uuid,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { collection, type Frozen } from '../core/data/db.ts';

interface FeedDocument {
  id: Uuid;
  /** Unique. Identifies the feed's source. */
  key: string;
  type: ContentChannelType;
  group_id: Id | null;
  competition_id: Uuid | null;
  sport_id: Id | null;
  region: string | null;
  created_at: Seconds;
}
export type Feed = Frozen<FeedDocument>;

export const feeds = collection<FeedDocument>('feeds', { hashed: true, indexes: ['key'] });

export interface PostDocument extends Omit<
  ContentRecord,
  'content_id' | 'stats' | 'children' | 'deleted_at' | 'deleted_by' | 'poll'
> {
  id: Uuid;
  poll: ContentPollRecord | null;
  /** The insertion order, which keeps comments from the same second in a stable order. */
  place: number;
}
export type Post = Frozen<PostDocument>;

/** Posts and comments. A comment is a post with a parent. */
export const posts = collection<PostDocument>('posts', {
  indexes: [
    ['source_channel_id', 'created_at', 'privacy_level'],
    ['parent_content_id', 'place'],
    'created_by',
  ],
});

export type FeedSource = Partial<Pick<Feed, 'group_id' | 'competition_id' | 'sport_id' | 'region'>> & {
  type: ContentChannelType;
};

const { Competition, Group, Sport, SportRegion, Zumaro } = ContentChannelType;

/** The source fields that identify a feed of each type. */
const NAMED_BY: Partial<Record<ContentChannelType, readonly (keyof Omit<FeedSource, 'type'>)[]>> = {
  [Group]: ['group_id'],
  [Competition]: ['competition_id'],
  [Sport]: ['sport_id'],
  [SportRegion]: ['sport_id', 'region'],
  [Zumaro]: [],
};

/** Gets or creates the feed of a club, competition or sport. Null if the source is incomplete. */
export function feedOf(source: FeedSource): Feed | null {
  const parts = NAMED_BY[source.type];
  if (!parts || parts.some((part) => source[part] == null)) return null;
  const key = [source.type, ...parts.map((part) => source[part])].join(' ');
  const nothing = { group_id: null, competition_id: null, sport_id: null, region: null };
  const named = Object.fromEntries(parts.map((part) => [part, source[part]]));
  return (
    feeds.first({ key }) ??
    feeds.add({ key, type: source.type, ...nothing, ...named, created_at: clock.now() })
  );
}

/** The oldest first. */
export const commentsOf = (post: Pick<Post, 'id'>): Post[] =>
  posts.where({ parent_content_id: post.id }, { order: 'place' });
