import {
  ContentChannelParticipantRole,
  ContentPrivacyLevel,
  UserPermissions,
  type ContentRecord,
} from '../../contract/index.ts';
import { sql } from '../core/data/db.ts';
import { forbidden, notFound } from '../core/http/errors.ts';
import { users, type User } from '../core/data/users.ts';
import { areBlocked, blockedFor, may } from '../core/auth/permissions.ts';
import { feedAccess, type FeedAccess } from './access.ts';
import { commentsOf, feeds, posts, type Post, type PostDocument } from './stored.ts';

/** A post together with the viewer's access to its feed. */
export interface PostAccess {
  post: Post;
  access: FeedAccess;
}

const levelOf = ({ role }: FeedAccess): ContentPrivacyLevel => role ?? ContentPrivacyLevel.Public;

function mayRead(access: FeedAccess, { created_by, privacy_level }: Post): boolean {
  const { viewer } = access;
  if (created_by === viewer.id || may(viewer, UserPermissions.ManageContent)) return true;
  return levelOf(access) <= privacy_level && !areBlocked(created_by, viewer.id);
}

/** The viewer's access to the post's feed. Null if they may not read the post. */
function readableFeedAccess(post: Post, viewer: User): FeedAccess | null {
  const access = feedAccess(feeds.get(post.source_channel_id)!, viewer);
  return access && mayRead(access, post) ? access : null;
}

export const mayReadPost = (viewer: User, post: Post): boolean => readableFeedAccess(post, viewer) != null;

/** The post or comment, if the viewer may read it. A comment also requires access to its post. */
export function readablePost(viewer: User, id: string): PostAccess {
  const post = posts.get(id);
  if (!post) throw notFound();
  const access = readableFeedAccess(post, viewer);
  const parent = post.parent_content_id == null ? null : posts.get(post.parent_content_id);
  if (!access || (parent && !mayRead(access, parent))) throw forbidden();
  return { post, access };
}

interface PostQuery {
  offset?: number;
  limit?: number;
  /** Only posts newer than this, in Unix seconds. */
  since?: number;
}

/** The posts in these feeds that the viewer may read, newest first. */
export function postsIn(
  accessible: readonly FeedAccess[],
  { offset = 0, limit = -1, since = 0 }: PostQuery = {},
): Post[] {
  const [first] = accessible;
  if (!first) return [];
  // CROSS JOIN and the plus keep SQLite on the index of the viewer's feeds, rather than on all top-level
  // posts.
  const rows = sql(
    `SELECT p.id FROM json_each(?1) AS f CROSS JOIN posts AS p ON p.source_channel_id = f.value ->> 0
     WHERE +p.parent_content_id IS NULL AND p.created_at > ?2
     AND (p.created_by = ?3 OR p.privacy_level >= f.value ->> 1)
     AND p.created_by NOT IN (SELECT value FROM json_each(?4))
     ORDER BY p.created_at DESC, p.place DESC LIMIT ?5 + 0 OFFSET ?6`,
  ).all(
    JSON.stringify(accessible.map((access) => [access.feed.id, levelOf(access)])),
    since,
    first.viewer.id,
    JSON.stringify([...blockedFor(first.viewer.id)]),
    limit,
    offset,
  );
  return posts.all(rows.map((row) => row.id as string));
}

function record(post: Post, comments: readonly Post[]): ContentRecord {
  const { id: content_id, place: _place, ...fields } = post as PostDocument;
  const children_user_ids = [...new Set(comments.map(({ created_by }) => created_by))];
  return {
    content_id,
    ...fields,
    stats: { num_children: comments.length, children_user_ids },
    deleted_at: null,
    deleted_by: null,
  };
}

function moderates(userId: number, { source_channel_id }: Post): boolean {
  const role = feedAccess(feeds.get(source_channel_id)!, users.get(userId)!)?.role;
  return role != null && role <= ContentChannelParticipantRole.Moderator;
}

/**
 * Without those that a block hides from the viewer. Under a post, nobody reads the comments of people whom its author
 * has blocked, or who have blocked its author, unless they are in charge of the feed: the author could neither see them
 * nor answer.
 */
function commentsFor(viewer: User, post: Post): Post[] {
  const comments = commentsOf(post);
  if (!comments.length) return comments;
  const [blocked, blockedByAuthor] = [blockedFor(viewer.id), blockedFor(post.created_by)];
  return comments.filter(
    ({ created_by }) =>
      !blocked.has(created_by) && (!blockedByAuthor.has(created_by) || moderates(created_by, post)),
  );
}

export const postRecord = (post: Post, viewer: User): ContentRecord =>
  record(post, commentsFor(viewer, post));

export function postWithComments(post: Post, viewer: User): ContentRecord {
  const comments = commentsFor(viewer, post);
  return { ...record(post, comments), children: comments.map((comment) => record(comment, [])) };
}
