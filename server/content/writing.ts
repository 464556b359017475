import {
  type ContentAttachmentRecord,
  ContentAttachmentType,
  ContentChannelParticipantRole,
  ContentChannelType,
  ContentPrivacyLevel,
  ContentReaction,
  ContentType,
  ErrorCode,
  isUuid,
  MAX_LENGTH,
  mayComment,
  NotificationReferenceType,
  UserPermissions,
  withReaction,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { nextNumber } from '../core/data/db.ts';
import { countCreation } from '../core/http/dailyLimits.ts';
import { conflict, invalid, Refusal } from '../core/http/errors.ts';
import { atMost, Input, oneOf, orNull, small, visibleText } from '../core/http/input.ts';
import { forgetNotices } from '../core/live/notify.ts';
import type { User } from '../core/data/users.ts';
import { may, need, wasRemoved } from '../core/auth/permissions.ts';
import { touchClub } from '../groups/index.ts';
import { notifyOfAnnouncement, notifyOfComment } from './notices.ts';
import type { FeedAccess } from './access.ts';
import { pollIn, withNewOptions, withoutOptions, withVotes } from './polls.ts';
import type { PostAccess } from './reading.ts';
import { commentsOf, posts, type Post } from './stored.ts';

const { Contributor, Moderator, Subscriber } = ContentChannelParticipantRole;
const { Announcement, Generic, Question } = ContentType;

const LONGEST_BODY = 50_000;
const MOST_ATTACHMENTS = 50;
const MOST_IN_COMMENT = 10;

function attachmentIn(sent: Record<string, unknown>): ContentAttachmentRecord {
  const input = new Input(sent);
  const reference = input.key('reference');
  if (!reference) throw invalid();
  return { type_id: oneOf(ContentAttachmentType, input.integer('type_id')), reference };
}

/** Reads the content of a post or comment. `body` is already sanitised. */
function wordsIn(input: Input, body: string | null) {
  const title = visibleText(input.text('title')?.replace(/\s+/g, ' '));
  if ((title?.length ?? 0) > MAX_LENGTH.postTitle || (body?.length ?? 0) > LONGEST_BODY)
    throw invalid('too_long');
  return {
    ...(input.has('title') && { title }),
    ...(input.has('body') && { body: body ?? '' }),
    ...(input.has('data') && { data: small(input.raw.data) }),
    ...(input.has('actions') && {
      actions: input.raw.actions == null ? null : small(input.texts('actions')),
    }),
    ...(input.has('attachments') && {
      attachments: small(atMost(input.records('attachments'), MOST_ATTACHMENTS).map(attachmentIn)),
    }),
  };
}

const isEmpty = ({ title, body, attachments, poll }: Pick<Post, 'title' | 'body' | 'attachments' | 'poll'>) =>
  !title && !visibleText(body) && !attachments.length && !poll;

/** Only moderators may post announcements. Reviews have their own endpoints. */
function typeIn(input: Input, { role }: FeedAccess): ContentType {
  const type = orNull(ContentType, input.integer('type')) ?? Generic;
  if (type === Announcement) need(role != null && role <= Moderator);
  else if (type !== Generic && type !== Question) throw invalid();
  return type;
}

/** The stored post, if this request is a retry. */
export function postedBefore(viewer: User, id: string | null): Post | null {
  if (id != null && !isUuid(id)) throw invalid();
  const known = id == null ? null : posts.get(id);
  if (known && known.created_by !== viewer.id) throw conflict('content_exists');
  return known;
}

function add(access: FeedAccess, input: Input, post: Partial<Post> & Pick<Post, 'type'>): Post {
  const { viewer, feed } = access;
  const complete = {
    id: input.text('content_id') ?? undefined,
    parent_content_id: null,
    source_channel_id: feed.id,
    title: null,
    body: '',
    data: null,
    poll: null,
    reactions: {},
    privacy_level: ContentPrivacyLevel.Public,
    attachments: [],
    actions: null,
    ...post,
    created_by: viewer.id,
    created_at: clock.now(),
    updated_at: null,
    place: nextNumber('posts'),
  };
  if (isEmpty(complete)) throw invalid(ErrorCode.BodyRequired);
  const added = posts.add(complete);
  countCreation(viewer.id);
  if (feed.group_id != null) touchClub(feed.group_id);
  return added;
}

/** Whoever sees a competition may ask there before they sign up, for everybody to read. */
const mayPost = ({ feed, role, viewer }: FeedAccess, post: Pick<Post, 'type' | 'privacy_level'>) =>
  role != null
    ? role <= Contributor
    : feed.type === ContentChannelType.Competition &&
      post.type === Question &&
      post.privacy_level === ContentPrivacyLevel.Public &&
      !wasRemoved(viewer.id, 'competition', feed.competition_id!);

/** Whoever was muted while they were writing reads why their text isn't accepted. */
function needWriter(mayWrite: boolean): void {
  if (!mayWrite) throw new Refusal(403, 'read_only');
}

export function publishPost(access: FeedAccess, input: Input, body: string | null): Post {
  const type = typeIn(input, access);
  const privacy_level =
    orNull(ContentPrivacyLevel, input.integer('privacy_level')) ?? ContentPrivacyLevel.Public;
  needWriter(mayPost(access, { type, privacy_level }));
  const poll = input.record('poll');
  const post = add(access, input, {
    ...wordsIn(input, body),
    type,
    poll: poll && pollIn(poll, access.viewer.id, null),
    privacy_level,
  });
  if (post.type === Announcement) notifyOfAnnouncement(access, post);
  return post;
}

/** A comment has only a text and pictures, as whoever opens a post downloads all of its comments. */
function commentIn({ raw }: Input) {
  const input = new Input({ body: raw.body, attachments: raw.attachments });
  const body = input.text('body');
  if ((body?.length ?? 0) > MAX_LENGTH.text) throw invalid('too_long');
  atMost(input.records('attachments'), MOST_IN_COMMENT);
  return wordsIn(input, body);
}

/** Comments can't be nested. */
export function addComment({ post, access }: PostAccess, input: Input): Post {
  needWriter(mayComment(access.feed.type, access.role));
  if (post.parent_content_id != null) throw invalid();
  const written = add(access, input, {
    ...commentIn(input),
    type: post.type,
    parent_content_id: post.id,
    privacy_level: post.privacy_level,
  });
  notifyOfComment(access.feed, post, written, access.viewer);
  return written;
}

const isPollAlone = ({ raw }: Input) =>
  Object.keys(raw).every((key) => key === 'poll' || raw[key] === undefined);

/** An admin of the club has taken away the member's right to write. */
const isMuted = ({ feed, role }: FeedAccess) => feed.type === ContentChannelType.Group && role === Subscriber;

export function editPost({ post, access }: PostAccess, input: Input, body: string | null): Post {
  const { viewer } = access;
  const sent = input.record('poll');
  const isOwn = post.created_by === viewer.id;
  const isPost = post.parent_content_id == null;
  // A poll-only request just adds options, since the sender's copy may be stale. This applies to the author
  // too.
  const addsOptions = post.poll?.allow_new_options === true && sent != null && isPollAlone(input);
  need(isOwn || addsOptions);
  // Whoever was muted or has left would otherwise go on writing in their old posts.
  const mayWrite = addsOptions ? !isMuted(access) : isPost || mayComment(access.feed.type, access.role);
  if (!mayWrite) throw conflict('read_only');
  if (addsOptions) return posts.patch(post.id, { poll: withNewOptions(post.poll!, sent, viewer.id) });
  const changed = {
    ...post,
    ...(isPost ? wordsIn(input, body) : commentIn(input)),
    ...(isPost && input.integer('type') != null && { type: typeIn(input, access) }),
    ...(isPost && input.has('poll') && { poll: sent && pollIn(sent, viewer.id, post.poll) }),
    ...(isPost &&
      input.integer('privacy_level') != null && {
        privacy_level: oneOf(ContentPrivacyLevel, input.integer('privacy_level')),
      }),
    updated_at: clock.now(),
  };
  if (isPost && !(mayPost(access, post) && mayPost(access, changed))) throw conflict('read_only');
  if (isEmpty(changed)) throw invalid(ErrorCode.BodyRequired);
  return posts.patch(post.id, changed);
}

export function reactToPost(
  { post, access: { viewer } }: PostAccess,
  reaction: ContentReaction | null,
): Post {
  return posts.patch(post.id, {
    reactions: withReaction(ContentReaction, post.reactions, viewer.id, reaction),
  });
}

export function voteInPoll({ post, access: { viewer } }: PostAccess, input: Input): Post {
  if (!post.poll) throw conflict('no_poll');
  const answers = new Input(input.record('answers') ?? {});
  const votes = new Map(Object.keys(answers.raw).map((key) => [key, answers.flag(key) ?? false]));
  // Not read with `texts`, which splits on commas: an option may contain one.
  const gone = Array.isArray(input.raw.to_delete)
    ? input.raw.to_delete.map((answer) => new Input({ answer }).text('answer') ?? '')
    : [];
  const isAuthor = post.created_by === viewer.id;
  const left = withoutOptions(post.poll, gone, viewer.id, isAuthor);
  return posts.patch(post.id, { poll: withVotes(left, votes, viewer.id) });
}

export function deletePost({ post, access: { viewer, role } }: PostAccess): void {
  const isModerator = role != null && role <= Moderator;
  need(post.created_by === viewer.id || isModerator || may(viewer, UserPermissions.ManageContent));
  removePostWithComments(post);
}

export function removePostWithComments(post: Post): void {
  for (const { id } of [...commentsOf(post), post]) {
    posts.remove(id);
    forgetNotices(NotificationReferenceType.Content, id);
  }
}
