/*
 * Connects the content endpoints to the code that finds feeds, checks access and stores changes. A
 * request first resolves to a feed or a readable post, which already carries the viewer's access,
 * and only then reaches a function from writing.ts. Posts and comments go back as records built
 * for the viewer, so two people can get different comment counts for one post. Creating and
 * editing first run an asynchronous step that prepares the body, and the handler then receives its
 * result.
 */
import { ContentChannelType, ContentReaction, MOST_IDS } from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { changedOnly } from '../core/http/hash.ts';
import { cleanHtml } from '../core/html.ts';
import { atMost, Input, oneOf, orNull } from '../core/http/input.ts';
import { invalid, notFound } from '../core/http/errors.ts';
import { need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { feedRecord, feedAccess, accessibleFeeds, type FeedAccess } from './access.ts';
import { postRecord, postsIn, postWithComments, readablePost } from './reading.ts';
import { feeds, posts, type FeedSource } from './stored.ts';
import {
  addComment,
  editPost,
  postedBefore,
  publishPost,
  reactToPost,
  deletePost,
  voteInPoll,
} from './writing.ts';

const PAGE = 10;
/** Posts can be long. */
const LONGEST_PAGE = 50;

/**
 * Throws not found for an unknown id and forbidden for an unreadable post, so handlers that start
 * here need no read check of their own.
 */
const requestedPost = (call: Call) => readablePost(call.viewer, call.param('id'));

/** A post is HTML, a comment plain text. */
async function cleanBody({ input }: Call, isComment: boolean): Promise<string | null> {
  const body = input.text('body');
  return body == null || isComment ? body : cleanHtml(body);
}

function sourceIn(input: Input): FeedSource {
  return {
    type: oneOf(ContentChannelType, input.integer('type')),
    group_id: input.integer('group_id'),
    competition_id: input.text('competition_id'),
    sport_id: input.integer('sport_id'),
    region: input.text('region'),
  };
}

/** Finds a feed by its id, or by its source (club, competition or sport). */
function requestedFeed(call: Call, input: Input, id: string | null): FeedAccess {
  // An id takes precedence, and the source fields count only when no id was sent. An unknown id
  // fails at once and does not fall back to the source.
  const feed = id == null ? null : feeds.get(id);
  if (id != null && !feed) throw notFound();
  const access = feedAccess(feed ?? sourceIn(input), call.viewer);
  // The assertion below relies on this check stopping the request when access is null.
  need(access != null);
  return access!;
}

function newestPosts({ viewer, input }: Call) {
  const sport = input.integer('sport_id');
  // Without a sport_id, every accessible feed stays in.
  const accessible = accessibleFeeds(viewer).filter(({ sport_id }) => sport == null || sport_id === sport);
  const since = input.integer('min_timestamp') ?? 0;
  return postsIn(accessible, { ...input.page(PAGE, LONGEST_PAGE), since }).map((post) =>
    postRecord(post, viewer),
  );
}

function feedRecords({ viewer, input }: Call) {
  const wanted = input.texts('channel_ids');
  const ids = wanted.length ? atMost(wanted, MOST_IDS) : accessibleFeeds(viewer).map(({ feed }) => feed.id);
  const hashes = atMost(input.texts('hashes'), MOST_IDS);
  // An unknown or inaccessible feed yields no record here instead of failing the whole request.
  return changedOnly('feeds', hashes, ids, (id: string) => {
    const feed = feeds.get(id);
    const access = feed && feedAccess(feed, viewer);
    return access && feedRecord(access);
  });
}

export function contentRoutes(on: Routes): void {
  on.get('/content', newestPosts);
  on.get('/content/channels', feedRecords);

  on.get('/content/by-channel', (call) => {
    const access = requestedFeed(call, call.input, call.input.text('source_channel_id'));
    return postsIn([access], call.input.page(PAGE, LONGEST_PAGE)).map((post) =>
      postRecord(post, call.viewer),
    );
  });

  on.get('/content/:id', (call) => postWithComments(requestedPost(call).post, call.viewer));

  on.post(
    '/content',
    (call) => cleanBody(call, call.input.text('parent_content_id') != null),
    (call, body) => {
      const { input, viewer } = call;
      // Comes before anything is created, so repeating a request with the same content_id returns
      // the stored post.
      const known = postedBefore(viewer, input.text('content_id'));
      if (known) return postRecord(known, viewer);
      const parent = input.text('parent_content_id');
      if (parent != null) return postRecord(addComment(readablePost(viewer, parent), input), viewer);
      const source = input.record('source_channel');
      if (!source) throw invalid();
      const channel = new Input(source);
      return postRecord(publishPost(requestedFeed(call, channel, channel.text('id')), input, body), viewer);
    },
  );

  // The stored post decides whether the text is HTML, because an edit need not name a parent.
  on.put(
    '/content/:id',
    (call) => cleanBody(call, posts.get(call.param('id'))?.parent_content_id != null),
    (call, body) => postRecord(editPost(requestedPost(call), call.input, body), call.viewer),
  );

  on.put('/content/:id/reactions', (call) =>
    postRecord(
      reactToPost(requestedPost(call), orNull(ContentReaction, call.input.text('reaction'))),
      call.viewer,
    ),
  );
  on.put('/content/:id/poll', (call) => postRecord(voteInPoll(requestedPost(call), call.input), call.viewer));

  // Deleting an id that does not exist succeeds quietly, so a repeated delete is no error.
  on.del('/content/:id', (call) => {
    if (posts.get(call.param('id'))) deletePost(requestedPost(call));
  });
}
