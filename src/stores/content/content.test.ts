/*
 * Runs the content services against a real test server, through two devices that share it for the
 * whole run. Each device has its own states and its own copies of a post, so what one person does
 * reaches the other only through a response from the server. Most tests publish a fresh post as
 * Ana and open it as Bo, so they don't depend on each other's posts. Replacing a device's
 * `networkFaults` refuses or delays its requests. Tests that need exact server answers use
 * `openApp` with scripted replies instead.
 */
import { ContentChannelType, ContentPrivacyLevel, ContentReaction, type ContentType } from 'contract';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { type Device, openDevice } from '../../../test/devices';
import { ME, openApp } from '../../../test/openApp';
import { type BackEnd, startBackEnd } from '../../../test/server';
import type * as ContentModule from '.';

const TENNIS = 2;
let server: BackEnd;
let ana: Device;
let bo: Device;

beforeAll(async () => {
  server = await startBackEnd();
  ana = await openDevice(server);
  bo = await openDevice(server);
});
// The devices close before the server they talk to. They are undefined here if the setup failed
// before opening them.
afterAll(async () => {
  await Promise.all([ana?.close(), bo?.close()]);
  await server.stop();
});

/** Each device has modules of its own. */
const { Content, ContentChannel, ContentPoll } = require('.') as typeof ContentModule;
/**
 * The record has no channel id, so the feed is given by its type and sport alone.
 */
const inTennis = (device: Device) =>
  new ContentChannel(device.states, { type: ContentChannelType.Sport, sport_id: TENNIS });

let posts = 0;
/**
 * The client chooses a post's id, so each call needs a new one. The counter is padded to 12 digits
 * to keep the shape of a UUID: the first post ends in 000000000001.
 */
async function publish(about: Partial<ContentModule.NewContent> = {}) {
  const contentId = `00000000-0000-4000-8000-${String(++posts).padStart(12, '0')}`;
  const { model } = await ana.services.content.createContent(
    { contentId, title: 'Hello', ...about },
    inTennis(ana),
  );
  return model!;
}
/**
 * No held post is passed, so this returns a separate copy, and later changes to the original don't
 * show in it.
 */
const open = async (device: Device, { contentId }: ContentModule.Content) =>
  (await device.services.content.getContent(contentId)).model!;
const votes = (post: ContentModule.Content) => post.poll!.options.map(({ userIds }) => userIds.length);

test('two people vote, and each sees the vote of the other after a refresh', async () => {
  const poll = new ContentPoll(ana.states, { options: [{ answer: 'Fri' }, { answer: 'Sat' }] });
  poll.allowMultiple = false;
  const post = await publish({ poll });
  const seen = await open(bo, post);
  // Votes as a page does: first on the local poll, then by sending the state of every option. When
  // Ana moves from Fri to Sat, the answers are Fri false and Sat true, so the server also drops
  // her old vote.
  const vote = (device: Device, of: ContentModule.Content, place: number) => {
    const option = of.poll!.options[place]!;
    of.poll!.toggleVote(option);
    const answers = Object.fromEntries(of.poll!.options.map((each) => [each.answer, each.isSelected]));
    return device.services.content.pollContent(of, answers);
  };
  const held = post.poll;
  await vote(ana, post, 0);
  await vote(ana, post, 1);
  await vote(bo, seen, 1);
  // Ana's copy still lacks Bo's vote. Bo opened the post before anyone voted, but the response to
  // his own vote brought the whole poll, with Ana's vote in it.
  expect([votes(post), votes(seen)]).toEqual([
    [0, 1],
    [0, 2],
  ]);
  // Passing the post refreshes it in place, so the poll must remain the same object, which a page
  // may be observing.
  await ana.services.content.getContent(post.contentId, post);
  expect([votes(post), post.poll === held, post.poll!.totalVoteCount]).toEqual([[0, 2], true, 2]);

  // The request never reaches the server. Bo's vote moves to Fri locally, giving 1 and 1, and the
  // failure must bring back 0 and 2 with one message.
  bo.networkFaults = async () => new Response('{}', { status: 500 });
  await vote(bo, seen, 0);
  bo.networkFaults = (send) => send();
  expect([votes(seen), bo.shownMessages]).toEqual([[0, 2], [expect.any(String)]]);
});

test('an edit is visible after a refresh, including removals', async () => {
  const post = await publish({ body: 'See you at 7' });
  const seen = await open(bo, post);
  // A null title clears the "Hello" that `publish` set, and the refresh must carry that removal
  // over to Bo's copy.
  const change = { title: null, body: 'See you at 8', privacyLevel: ContentPrivacyLevel.Public };
  await ana.services.content.updateContentWithModification(post, change);
  await bo.services.content.getContent(seen.contentId, seen);
  expect([seen.title, seen.body]).toEqual([null, 'See you at 8']);
  // The options depend on who is looking: only Ana, the author, can edit or delete, while Bo can
  // report.
  expect([seen.options, post.options]).toEqual([
    ['share', 'report'],
    ['share', 'edit', 'delete'],
  ]);
});

test('a refused reaction is rolled back with an error, and repeating a reaction removes it', async () => {
  const post = await publish();
  const seen = await open(bo, post);
  const react = (reaction: ContentReaction) => bo.services.content.reactToContent(seen, reaction);
  await ana.services.content.reactToContent(post, ContentReaction.Heart);
  await react(ContentReaction.Victory);
  // Bo's copy was loaded before Ana's heart. It appears here because the response to his own
  // reaction replaces all the reactions of the post.
  expect([seen.userReaction, seen.otherReactions, seen.numOfReactions]).toEqual(['victory', ['heart'], 2]);

  // Messages pile up on the shared device, so earlier ones are cleared before counting.
  bo.shownMessages.length = 0;
  bo.networkFaults = async () => new Response('{}', { status: 500 });
  const answer = react(ContentReaction.Sad);
  // Checked before the answer is awaited, because the reaction must show at once.
  expect(seen.userReaction).toBe('sad');
  // Array elements are evaluated in order, so the reaction and the messages are read after the
  // awaited answer, when the rollback is done.
  expect([(await answer).isSuccess, seen.userReaction, bo.shownMessages.length]).toEqual([
    false,
    'victory',
    1,
  ]);
  bo.networkFaults = (send) => send();
  await react(ContentReaction.Victory);
  // Ana opens a new copy to read what the server holds. Bo's reaction must be gone along with its
  // key, not left as an empty list.
  expect((await open(ana, post)).reactions).toEqual({ heart: [ana.userId] });
});

test("loading the user's own feed also loads the names of its posts' feeds", async () => {
  const { content } = bo.services;
  await content.getContentByUser({ limit: 10 });
  await content.loadChannels();
  const { channels } = bo.states.content;
  const titles = channels.map(({ title }) => title);
  expect(titles).toEqual(
    expect.arrayContaining(['Tennis', 'Tennis Western USA', 'Tennis Vietnam', 'Zumaro']),
  );
  // This request sends the hashes of the cached feeds, and the feeds must come out of it
  // unchanged.
  await content.loadChannels();
  expect(bo.states.content.channels).toEqual(channels);
  const [own] = channels.filter(({ type }) => type === ContentChannelType.Zumaro);
  expect([own!.isAbleToPostContent, own!.isAbleToDeletePost]).toEqual([false, false]);
  // Given a user, the response replaces the cache instead of adding to it, so the exact count can
  // be checked.
  await content.loadChannels({ userId: bo.userId });
  expect(bo.states.content.channels).toHaveLength(4);
});

test('cached feeds survive a restart, except deleted ones', async () => {
  Storage.locals.put(LocalsStorageKeys.AccessToken, 'T1');
  const { states, services, answers, sent } = openApp();
  const record = (id: string) => ({
    channel_id: id,
    type: 1,
    name: id,
    hash: id,
    user_participant: { role: 3 },
  });
  states.content.merge([record('a'), record('b')]);
  // A deleted feed comes back with `id` instead of `channel_id`. Feed "a" is not in the response
  // at all, which means unchanged, so it must stay.
  answers(() => [200, [{ id: 'b', deleted_at: 1 }]]);
  await services.content.loadChannels();
  expect(sent[0]!.body).toMatchObject({ user_id: ME, hashes: 'a,b' });
  // Writes out the saved copy before the second app reads it.
  Storage.locals.flush();
  const restarted = openApp().states.content;
  await restarted.offlineLoad();
  // The load confirmed "a" moments ago, far within the two days after which a feed is stale.
  expect([restarted.channelIds, restarted.staleChannelIds]).toEqual([['a'], []]);
  expect(restarted.channels[0]!.availablePostingContentType).toEqual([1, 3]);
});

test('adding and removing comments updates the list of commenters', () => {
  const post = new Content(ana.states, { content_id: 'a', type: 1 as ContentType });
  const comment = (content_id: string, created_by: number) =>
    new Content(ana.states, { content_id, created_by, parent_content_id: 'a' });
  const [one, two, three] = [comment('b', 5), comment('c', 5), comment('d', 6)];
  for (const each of [one, two, three]) post.addChild(each!);
  post.removeChild(one!);
  // User 5 wrote both "b" and "c", so removing "b" lowers the count from 3 to 2 but keeps 5 among
  // the commenters. Only removing "c" as well drops 5.
  expect(post.stats).toEqual({ numChildren: 2, childrenUserIds: [5, 6] });
  post.removeChild(two!);
  expect([post.stats, post.numberOfComments]).toEqual([{ numChildren: 1, childrenUserIds: [6] }, 1]);
});

test.each<[string, (post: ContentModule.Content) => Promise<unknown>]>([
  ['a reaction', (post) => ana.services.content.reactToContent(post, ContentReaction.Heart)],
  [
    'a reaction to a comment',
    (post) => ana.services.content.reactToContent(post.children[0]!, ContentReaction.Heart),
  ],
  ['an edit', (post) => ana.services.content.updateContentWithModification(post, { body: 'See you at 8' })],
  [
    'a comment',
    async (post) => post.addChild(await publish({ parentContentId: post.contentId, body: 'Count me in' })),
  ],
])('%s stays if an older refresh of the post arrives after it', async (_, change) => {
  const { contentId } = await publish({ body: 'See you at 7' });
  // Gives the post a comment for the row that reacts to `children[0]`.
  await publish({ parentContentId: contentId, body: 'Who comes?' });
  const { content } = ana.services;
  const post = (await content.getContent(contentId)).model!;
  const answered = Promise.withResolvers<void>();
  const changed = Promise.withResolvers<void>();
  // Holds back only the refresh: the handler first restores the normal network, so the requests of
  // the change pass. The server answers before the change is made, but the response is delivered
  // after it.
  ana.networkFaults = async (send) => {
    ana.networkFaults = (next) => next();
    const response = await send();
    answered.resolve();
    await changed.promise;
    return response;
  };
  const refresh = content.getContent(contentId, post);
  await answered.promise;
  await change(post);
  const shown = JSON.stringify(post);
  changed.resolve();
  // `getContent` sees that the post changed while it waited, drops the old response and loads
  // again. Otherwise the old response would undo the change.
  await refresh;
  expect(JSON.stringify(post)).toBe(shown);
});

test.each([
  ['both are accepted', 200, [1, 1]],
  ['the second is refused', 500, [1, 0]],
])('two quick votes with out-of-order responses, when %s', async (_, status, expected) => {
  const app = openApp();
  // Takes one list of voters per option: `record([ME], [])` is a vote for Day 0 only.
  const record = (...voters: number[][]) => ({
    content_id: 'a',
    poll: { options: voters.map((user_ids, index) => ({ answer: `Day ${index}`, user_ids })) },
  });
  const post = new Content(app.states, record([], []));
  const first = Promise.withResolvers<[number, unknown]>();
  // Replies are handed out in the order of the requests, so the first vote waits while the second
  // is answered at once.
  const replies = [first.promise, Promise.resolve<[number, unknown]>([status, record([ME], [ME])])];
  app.answers(() => replies.shift()!);
  const [slow, fast] = post.poll!.options.map((option) => {
    post.poll!.toggleVote(option);
    return app.services.content.pollContent(post, { [option.answer]: true });
  });
  // One request is still pending, so the poll is not applied yet.
  await fast;
  first.resolve([200, record([ME], [])]);
  await slow;
  // If both succeed, the late first response is ignored because the newer one was already
  // accepted, giving 1 and 1. If the second is refused, the first is the newest accepted, giving 1
  // and 0.
  expect(votes(post)).toEqual(expected);
  // One person counts once, even with votes for two options.
  expect(post.poll!.totalVoteCount).toBe(1);
});
