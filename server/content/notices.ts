import {
  ContentChannelType,
  ContentPrivacyLevel,
  NotificationReferenceType,
  UserNotificationKey,
  type Id,
} from '../../contract/index.ts';
import { notice, notify } from '../core/live/notify.ts';
import { users, type User } from '../core/data/users.ts';
import { shortText } from '../core/http/input.ts';
import { clubs, isClubAdmin, membersOf } from '../groups/index.ts';
import { competitionReaders } from './hooks.ts';
import type { FeedAccess } from './access.ts';
import { mayReadPost } from './reading.ts';
import { commentsOf, type Feed, type Post } from './stored.ts';

interface About {
  by: string;
  feed: Feed;
  feedName: string;
  /** The top-level post, even if the notification is about a comment. */
  postId: string;
  /** The notification is deleted with this comment. */
  commentId?: string;
  /** An excerpt of the text. */
  words: string;
}

/** Groups the notifications of one club or competition. */
function contextOf({ type, group_id, competition_id }: Feed, postId: string): string {
  if (type === ContentChannelType.Group) return `group.${group_id}`;
  if (type === ContentChannelType.Competition) return `competition.${competition_id}`;
  return `content.${postId}`;
}

const about = ({ feed, postId, commentId = postId }: About) => ({
  type: NotificationReferenceType.Content,
  id: commentId,
  uri: `/overlays/content-detail/${postId}`,
  context: contextOf(feed, postId),
});

const announcementNotice = notice<About>({
  key: UserNotificationKey.Feed,
  en: ({ feedName, words }) => [`News from ${feedName}`, words],
  vi: ({ feedName, words }) => [`Tin từ ${feedName}`, words],
  about,
});

const commentNotice = notice<About>({
  key: UserNotificationKey.Feed,
  en: ({ by, words }) => [`${by} commented`, words],
  vi: ({ by, words }) => [`${by} đã bình luận`, words],
  about: (comment) => ({ ...about(comment), uri: `${about(comment).uri}/comments` }),
});

const LONGEST = 120;
const LETTERS: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', nbsp: ' ' };

/** A plain-text excerpt. */
function beginning(text: string, isHtml: boolean): string {
  const plain = isHtml
    ? text.replace(/<[^>]*>/g, ' ').replace(/&(\w+);/g, (entity, name: string) => LETTERS[name] ?? entity)
    : text;
  const words = plain.replace(/\s+/g, ' ').trim();
  return words.length > LONGEST ? `${shortText(words, LONGEST)}…` : words;
}

/** The users to notify of a post in a club or competition. Other feeds have no members. */
function readersOf({ feed }: FeedAccess, { privacy_level }: Post): readonly Id[] {
  const isForAdmins = privacy_level === ContentPrivacyLevel.Owners;
  if (feed.competition_id != null) return competitionReaders(feed.competition_id, isForAdmins);
  if (feed.group_id == null) return [];
  const club = clubs.get(feed.group_id)!;
  const members = membersOf(club.id);
  return isForAdmins ? members.filter((id) => isClubAdmin(users.get(id)!, club)) : members;
}

export function notifyOfAnnouncement(access: FeedAccess, post: Post): void {
  const { feed, name = 'Zumaro', viewer } = access;
  const words = post.title ?? beginning(post.body, true);
  const data = { by: viewer.name, feed, feedName: name, postId: post.id, words };
  notify(readersOf(access, post), announcementNotice, data, viewer.id);
}

/** Notifies the post's author and everyone who has commented on it, if they may still read it. */
export function notifyOfComment(feed: Feed, post: Post, comment: Post, by: User): void {
  const writers = new Set([post.created_by, ...commentsOf(post).map(({ created_by }) => created_by)]);
  const people = users.all(writers).flatMap((user) => (mayReadPost(user, post) ? user.id : []));
  const words = beginning(comment.body, false) || (post.title ?? beginning(post.body, true));
  const data = { by: by.name, feed, feedName: '', postId: post.id, commentId: comment.id, words };
  notify(people, commentNotice, data, by.id);
}
