/*
 * Tests the message order, the last message and the offline copy through `Channel`, which
 * delegates to its history. Most tests need just a stub of the stores; the deletion test opens an
 * app with a scripted response.
 */
import { ME, openApp } from '../../../../test/openApp';
import type { Wire } from '../../base';
import type { StoresStates } from '../../StoresStates';
import { Channel, ChannelModelState } from './Channel';

/**
 * User 9 is blocked, so messages by 9 must not count as the last one.
 */
const states = { user: { userId: 1, blockedUserIds: [9], blockedByUserIds: [] } } as unknown as StoresStates;
/**
 * The time also forms the id and the content, so `message(50)` has the id "m50".
 */
const message = (created_at: number, more: Wire = {}): Wire => ({
  message_id: `m${created_at}`,
  type_id: 1,
  user_id: 2,
  content: String(created_at),
  created_at,
  ...more,
});
const open = (...messages: Wire[]) =>
  new Channel(states, { id: 'c', type: 1, state: ChannelModelState.LOADED, messages });
const times = (channel: Channel) => channel.messages.map(({ createdAt }) => createdAt);

test('pages, live messages and corrected times keep the order', () => {
  const channel = open(message(50), message(70), message(60));
  channel.mergeMessagesJson([message(30), message(40)]);
  // This builds the model of m80, whose identity is checked after its time changes.
  const [live] = channel.mergeMessagesJson([message(80)]);
  channel.mergeMessagesJson([message(65), message(60), message(10)]);
  expect(times(channel)).toEqual([80, 70, 65, 60, 50, 40, 30, 10]);
  // Moves m80 from the front to between 50 and 40, which is index 4.
  channel.mergeMessagesJson([message(45, { message_id: 'm80' })]);
  expect(times(channel)).toEqual([70, 65, 60, 50, 45, 40, 30, 10]);
  expect(channel.messages[4]).toBe(live);
});

test('the response to a deletion can also correct the time', async () => {
  const { answers, services, states } = openApp();
  const own = message(30, { user_id: ME });
  const [channel] = states.channels.merge([{ id: 'c', type: 1, messages: [message(10), message(20), own] }]);
  // The own message was the newest at 30; the corrected time of 15 puts it between 20 and 10.
  answers(() => [200, { ...own, created_at: 15, deleted_at: 1 }]);
  await services.channels.messaging.deleteMessage('c', channel!.messages[0]!);
  expect(times(channel!)).toEqual([20, 15, 10]);
});

test('the last message skips blocked users, and is cleared when it is removed', () => {
  const gate = { type_id: 3, user_id: null };
  const channel = open(message(1), message(2, { user_id: 9 }), message(3, gate));
  expect(channel.lastMessage?.createdAt).toBe(1);
  channel.removeMessage('m1');
  expect(channel.lastMessage).toBeNull();

  // The server's last message may be older than the messages in the same response.
  channel.parseJson({ last_message: message(0) });
  // The messages at 2 and 3 are still cached but don't count, so the server's older one is used.
  expect(channel.lastMessage?.createdAt).toBe(0);
  channel.removeMessage('m0');
  expect(channel.lastMessage).toBeNull();
});

test('the offline copy has the newest messages and all unsent ones', () => {
  const channel = open(...Array.from({ length: 60 }, (_, time) => message(time)));
  channel.messages.at(-1)!.status = -1;
  const copy = new Channel(states, JSON.parse(JSON.stringify(channel)));
  // The newest 50 run from 59 to 10; the message at 0 lies beyond the limit and is kept because it
  // is unsent.
  expect(times(copy)).toEqual([...times(channel).slice(0, 50), 0]);
  expect(copy.unsent.map(({ status }) => status)).toEqual([-1]);
});
