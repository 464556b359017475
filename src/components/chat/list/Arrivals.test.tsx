/*
 * Renders Arrivals for a channel with one cached message and checks the strings given to the
 * accessibility announcer. Further messages are merged one at a time, each newer than the last,
 * and the latest announcement is compared for a chat message, a system event and a gate event.
 */
import { act, render } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { AccessibilityInfo } from 'react-native';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { ChannelModelState } from '~/stores/channels';
import { Arrivals } from './Arrivals';
import { Conversation } from './Conversation';

const HANH = 2;

test('screen readers say messages and events in words', async () => {
  i18n.init('en');
  jest.useFakeTimers();
  runInAction(() => (stores.states.user.userId = 1));
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibility').mockReturnValue();
  // Type 3 has no user_id; the people it concerns are listed in gating instead.
  const record = (type_id: number, content: string, created_at: number) => ({
    message_id: content,
    user_id: type_id === 3 ? null : HANH,
    type_id,
    content,
    created_at,
    gating: type_id === 3 ? { dir: -1, user_ids: [HANH] } : null,
  });
  const channel = stores.states.channels.getChannelById('chat', {
    state: ChannelModelState.LOADED,
    messages: [record(1, 'Hello', 1000)],
  });
  const conversation = new Conversation(channel);
  // Set by hand because start is never called here; Arrivals reads messages only in this state,
  // and "Hello" becomes its silent starting point.
  conversation.newest = 'loaded';
  await render(<Arrivals conversation={conversation} />);
  const arrive = async (type: number, content: string, at: number) => {
    await act(() => void channel.mergeMessagesJson([record(type, content, at)]));
    await act(() => jest.runOnlyPendingTimers());
    return String(say.mock.lastCall?.[0]);
  };
  expect(await arrive(1, 'Who brings balls?', 2000)).toMatch(/: Who brings balls\?$/);
  expect(await arrive(2, 'meet.cancelled', 3000)).toBe('This meet was canceled');
  // Once her name is known.
  expect(await arrive(3, 'left', 4000)).not.toMatch(/left/);
  // No message arrives here: merging the player alone changes the announced text.
  await act(() => void stores.states.players.merge([{ user_id: HANH, name: 'Hanh' } as never]));
  await act(() => jest.runOnlyPendingTimers());
  expect(say.mock.lastCall?.[0]).toBe('Hanh left the chat');
});
