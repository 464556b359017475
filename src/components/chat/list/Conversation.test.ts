/*
 * Drives a Conversation against a simulated message server. The helper open puts cached messages
 * in a channel and starts the conversation, while said holds the server's history, which the
 * mocked getChannelMessages serves in pages. Tests show the conversation, wait with settled for
 * its requests, then compare message numbers, read marks or request counts. Because said is shared
 * by the whole module, a test must assign it before anything is requested.
 */
import { runInAction } from 'mobx';
import { nothingToSend } from '~/common/http';
import stores from '~/stores';
import { ChannelModelState } from '~/stores/channels';
import { Conversation } from './Conversation';

const { services, states } = stores;
const LINH = 1;
const HANH = 2;
const HOUR = 3_600_000;
const NOW = Date.UTC(2027, 0, 7);

/** Number 0 is the oldest message; each is a second after the one before. */
const record = (number: number) => ({
  message_id: `m${number}`,
  type_id: 1,
  user_id: HANH,
  content: String(number),
  created_at: NOW + number * 1000,
});
/**
 * The end is exclusive: records(5, 10) gives numbers 5 to 9, oldest first.
 */
const records = (from: number, to: number) =>
  Array.from({ length: to - from }, (_, place) => record(from + place));

let said: ReturnType<typeof records>;
let conversation: Conversation;
const asked = jest.spyOn(services.channels.messaging.api, 'getChannelMessages');
const seen = jest.spyOn(services.channels.user, 'updateChannelLastSeen').mockResolvedValue(nothingToSend());
/**
 * A null body makes isSuccess false, which the tests use as a failed request, although the status
 * stays 200.
 */
const reply = (body: unknown) => ({ isSuccess: body !== null, status: 200, body }) as never;
/**
 * The timer fires after promise callbacks that are already queued, so chains of mocked replies
 * have run by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));
const texts = () => conversation.messages.map(({ content }) => Number(content));

function open(held: ReturnType<typeof records>, lastSeen = 0) {
  // A random id keeps a test from getting a channel that an earlier one left in the shared store.
  const channel = states.channels.getChannelById(`chat ${Math.random()}`, {
    state: ChannelModelState.LOADED,
    user: { user_id: LINH, role: 1, last_seen: lastSeen },
    last_highlight_at: lastSeen,
    messages: held,
  });
  conversation = new Conversation(channel);
  conversation.start();
  return channel;
}

const clearBadge = jest.spyOn(services.user, 'clearBadge').mockImplementation();

beforeEach(() => {
  runInAction(() => Object.assign(states.user, { userId: LINH }));
  states.app.appState = 'active';
  seen.mockClear();
  // Here before is in seconds and exclusive, while created_at is in milliseconds; rounding absorbs
  // floating-point error. Asking for 10 before the time of m90 returns m89 down to m80, newest
  // first.
  asked.mockReset().mockImplementation(async (_id, before = Infinity, limit = 10) => {
    const older = said.filter(({ created_at }) => created_at < Math.round(before * 1000));
    return reply({ messages: older.slice(-limit).toReversed() });
  });
  jest.spyOn(services.notifications, 'clearNotifications').mockResolvedValue();
  jest.spyOn(services.channels, 'loadChannelById').mockResolvedValue(reply({}));
});
afterEach(() => conversation.stop());

test('a chat counts as read only while it is shown and the app is in front', async () => {
  said = records(0, 3);
  const { id } = open(said);
  const isHeard = () => states.app.bus.handlers.has(`channels.${id}.message`);
  await settled();
  // Calling start alone adds no message handler, marks nothing as read and requests nothing.
  expect([isHeard(), seen.mock.calls, asked.mock.calls]).toEqual([false, [], []]);

  conversation.show();
  await settled();
  expect([isHeard(), seen.mock.calls]).toEqual([true, [[id]]]);
  states.app.appState = 'background';
  expect(isHeard()).toBe(false);
  states.app.appState = 'active';
  await settled();
  expect([isHeard(), seen.mock.calls.length]).toEqual([true, 2]);
  clearBadge.mockClear();
  conversation.show(false);
  expect(isHeard()).toBe(false);
  // Hiding and then stopping must clear the badge once, not twice.
  conversation.stop();
  expect(clearBadge).toHaveBeenCalledTimes(1);
});

test('what came while the connection was lost is marked as read on return', async () => {
  said = records(0, 3);
  const { id } = open(said);
  conversation.show();
  await settled();
  seen.mockClear();
  runInAction(() => (states.app.mqttStatus = 'connection_lost'));
  // Messages 3 and 4 exist only on the server, so finding 4 on top proves that reconnecting
  // fetched them.
  said = records(0, 5);
  runInAction(() => (states.app.mqttStatus = 'connected'));
  await settled();
  expect([texts()[0], seen.mock.calls]).toEqual([4, [[id]]]);
});

test('scrolling up fills gaps in the cache, and requests no page twice', async () => {
  said = records(0, 100);
  open([...records(5, 10), ...records(90, 100)]);
  conversation.show();
  await settled();
  // The first load reaches back to 70, and the cached 9 to 5 follow directly; the gap from 69 to
  // 10 is filled by the look calls below.
  expect(texts().slice(0, 35)).toEqual([
    ...records(70, 100)
      .toReversed()
      .map((_, n) => 99 - n),
    9,
    8,
    7,
    6,
    5,
  ]);
  conversation.look(12);
  await settled();
  conversation.look(99);
  await settled();
  expect(texts()).toEqual(records(0, 100).map((_, number) => 99 - number));
  const { length } = asked.mock.calls;
  conversation.look(99);
  await settled();
  expect([conversation.older, asked.mock.calls.length]).toEqual(['none', length]);
});

test('the unread divider is above the first new message, and moves at the next visit', async () => {
  // Number 2.5 falls between the last seen message 2 and message 3, so the gate is newer than the
  // last visit, yet the divider must skip it.
  const gate = { ...record(2.5), message_id: 'gate', type_id: 3, content: '' };
  said = [...records(0, 3), gate, ...records(3, 5)];
  open(said.slice(0, 3), record(2).created_at);
  conversation.show();
  await settled();
  expect(conversation.firstUnreadId).toBe('m3');
  conversation.channel.user!.lastSeen = record(4).created_at + HOUR;
  conversation.show(false);
  conversation.show();
  await settled();
  expect(conversation.firstUnreadId).toBeNull();
});

test('a failed page can be retried, and cached messages stay', async () => {
  said = records(0, 100);
  open(records(90, 100));
  // Fails just the next request; the retry then reaches the default mock.
  asked.mockResolvedValueOnce(reply(null));
  conversation.show();
  await settled();
  expect([conversation.newest, texts().length]).toEqual(['failed', 10]);
  conversation.retry();
  await settled();
  asked.mockResolvedValueOnce(reply(null));
  conversation.look(40);
  await settled();
  expect(conversation.older).toBe('failed');
  conversation.retry();
  await settled();
  expect(conversation.older).not.toBe('failed');
});

test('an old message is found, and the search for a missing one ends', async () => {
  said = records(0, 500);
  open([]);
  conversation.show();
  await settled();
  // The index counts from the newest message: 499 - 100 = 399.
  expect(await conversation.find('m100')).toBe(399);
  expect(await conversation.find('gone')).toBe(-1);
  expect(asked.mock.calls.length).toBeLessThan(6);
});

test('the first message loads an existing history of the same people', async () => {
  said = records(0, 3);
  const channel = open([]);
  // A new channel must request nothing when shown; the change to LOADED is what triggers the load.
  channel.state = ChannelModelState.NEW;
  conversation.show();
  await settled();
  expect(asked).not.toHaveBeenCalled();
  channel.state = ChannelModelState.LOADED;
  await settled();
  expect(texts()).toEqual([2, 1, 0]);
});
