/*
 * Checks that logging out happens at once when nothing is unsent, and asks first when a meet
 * answer or a failed message is waiting. Each case opens the settings, prepares its state, presses
 * logout and confirms if asked; all of them must end logged out.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { ChannelMessageStatus } from '~/stores/channels';
import { as, openPage } from '../../../test/pages';
import { chatNamed } from '../../../test/sweep/find';

const { services, states } = stores;

/**
 * The draft gets its failed status by hand, so the case needs no failing request.
 */
async function failMessage(): Promise<void> {
  const { id } = await chatNamed(await as('linh'), 'Cầu lông Sao Mai');
  const channel = (await services.channels.loadChannelById(id)).model!;
  const message = services.channels.messaging.generateDraftMessage(channel);
  message.status = ChannelMessageStatus.Failed;
  channel.addMessage(message);
}

test.each<[string, () => unknown, boolean]>([
  ['nothing', () => {}, false],
  ['an answer to a meet', () => states.unsent.keep('meetAnswer', 5, {}), true],
  ['a message', failMessage, true],
])('logging out with %s unsent', async (_, prepare, isAsked) => {
  await openPage('/overlays/settings');
  await prepare();
  await fireEvent.press(await screen.findByText(i18n.s('common:logout')));
  expect(screen.queryByText(i18n.s('settings:logout_unsent')) !== null).toBe(isAsked);
  expect(states.auth.isLoggedIn).toBe(isAsked);
  // The settings page has the same text on its own row, so the last match is taken as the button
  // of the question.
  if (isAsked) await fireEvent.press(screen.getAllByText(i18n.s('common:logout')).at(-1)!);
  await waitFor(() => expect(states.auth.isLoggedIn).toBe(false));
});
