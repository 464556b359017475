import { ChannelType, MOST_IDS } from 'contract';
import { ME, openApp } from '../../../test/openApp';
import { ChannelModelState } from './channel/Channel';
import { ChannelsMQTT } from './ChannelsMQTT';
import { ChannelMessageStatus } from './messaging';

test('the chats of a busy week load in requests that the server accepts', async () => {
  const { services, sent, answers } = openApp();
  const idsIn = ({ ids }: { ids: string }) => ids.split(',');
  answers((_, query) => [
    200,
    idsIn(query).map((id) => ({ id: `chat-${id}`, type: ChannelType.Meet, reference_id: id, messages: [] })),
  ]);
  const meetIds = Array.from({ length: 2 * MOST_IDS + 1 }, (_, index) => index + 1);
  const { models } = await services.channels.loadChannelByMeetIds(meetIds, false);
  expect(models?.map(({ referenceId }) => Number(referenceId))).toEqual(meetIds);
  expect(sent.map(({ body }) => idsIn(body).length)).toEqual([MOST_IDS, MOST_IDS, 1]);
});

test('a message that has arrived is not marked as failed, although every response is lost', async () => {
  jest.useFakeTimers();
  const { services, states, answers } = openApp();
  answers(() => [500]);
  const channel = states.channels.getChannelById('chat', { state: ChannelModelState.LOADED });
  const message = services.channels.messaging.generateDraftMessage(channel);
  message.content = 'On my way';
  void services.channels.messaging.postChannelMessage(channel, message);
  await jest.advanceTimersByTimeAsync(2000);
  const { messageId: message_id, createdAt: created_at, content } = message;
  channel.mergeMessagesJson([{ message_id, user_id: ME, created_at, content }]);
  await jest.advanceTimersByTimeAsync(10_000);
  expect(message.status).toBe(ChannelMessageStatus.Ready);
  jest.useRealTimers();
});

test('a group that all others have left is called after its last member', () => {
  const { states } = openApp();
  states.user.name = 'Ida';
  const titleOf = (id: string, reference2_id: string | null) =>
    states.channels.getChannelById(id, { type: ChannelType.None, reference_id: '', reference2_id }).title;
  expect([titleOf('group', 'group'), titleOf('not loaded yet', null)]).toEqual(['Ida', '']);
});

test('a chat is loaded once for all messages that were missed, and shows them all', async () => {
  const { services, states, sent, answers } = openApp();
  const user = { user_id: ME, last_seen: 1 };
  answers(() => [200, { id: 'chat', type: ChannelType.None, user, last_highlight_at: 2, messages: [] }]);
  const handlers = new Map<string, (message: object) => Promise<void>>();
  const gateway = { register: (type: string, handler: never) => handlers.set(type, handler) };
  await new ChannelsMQTT(states, services, gateway as never).init();
  const missed = Array.from({ length: 40 }, (_, i) =>
    handlers.get('channel_message')!({
      payload: { channel_id: 'chat', message_id: `m${i}`, user_id: 8, created_at: i, last_highlight_at: i },
    }),
  );
  await Promise.all(missed);
  expect(sent.filter(({ call }) => call === 'GET /channels/chat')).toHaveLength(1);
  expect([states.channels.getChannelById('chat').messages.length, states.channels.unread]).toEqual([
    40,
    ['chat'],
  ]);
});
