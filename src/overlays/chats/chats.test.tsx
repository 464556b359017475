import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import i18n from '~/common/i18n';
import { ChannelList } from '~/components/chat/channels/ChannelList';
import { FilterOptions } from '~/components/chat/channels/FilterOptions';
import { PlayerSelection } from '~/components/players/picker';
import stores from '~/stores';
import { ChannelMessageStatus } from '~/stores/channels';
import { createCompetition } from '../../../test/apiCompetition';
import { as, openPage } from '../../../test/pages';
import { chatNamed } from '../../../test/sweep/find';

jest.mock('~/components/ui/sheets');

const { services, states } = stores;

/** Signs Linh in and loads her club's chat. */
async function clubChat() {
  await openPage('/overlays/settings');
  const { id } = await chatNamed(await as('linh'), 'Cầu lông Sao Mai');
  return (await services.channels.loadChannelById(id)).model!;
}

test('an own message can be deleted only once it is sent', async () => {
  const channel = await clubChat();
  const message = services.channels.messaging.generateDraftMessage(channel);
  message.content = 'Who has spare shuttles?';
  await services.channels.messaging.postChannelMessage(channel, message);
  await act(() => services.navigation.post(`/overlays/chat-message-menu/${channel.id}/${message.messageId}`));
  await screen.findByText('Delete');

  await act(() => void (channel.messagesMap.get(message.messageId)!.status = ChannelMessageStatus.Sending));
  expect(screen.queryByText('Delete')).toBeNull();
});

test('a live update does not bring an archived chat back into the inbox', async () => {
  const channel = await clubChat();
  const inbox = new ChannelList();
  const update = { payload: { channel_id: channel.id } };
  await services.channels.user.updateChannelUserArchived(channel.id, true);
  await inbox.list.load();
  inbox.onArrival(update);
  expect(inbox.channels).not.toContain(channel);

  await services.channels.user.updateChannelUserArchived(channel.id, false);
  inbox.onArrival(update);
  expect(inbox.channels).toContain(channel);
});

test('a live update adds the chat of a competition to the inbox only once somebody has written', async () => {
  const { id } = await createCompetition(await as('marcus'), { teams: 0 });
  await openPage('/overlays/settings', { user: 'marcus' });
  const channel = (await services.channels.loadCompetitionGeneralChannel(id)).model!;
  const inbox = new ChannelList();
  const update = { payload: { channel_id: channel.id } };
  inbox.onArrival(update);
  expect(inbox.channels).not.toContain(channel);

  const message = services.channels.messaging.generateDraftMessage(channel);
  message.content = 'Who brings balls?';
  await services.channels.messaging.postChannelMessage(channel, message);
  await services.channels.loadChannelById(channel.id);
  inbox.onArrival(update);
  expect(inbox.channels).toContain(channel);
});

test('the address of a new chat names the people until the first message', async () => {
  const { id } = await as('marcus');
  await openPage('/overlays/settings');
  const people = `/overlays/chats/by-participants/${states.user.userId},${id}`;
  await act(() => services.navigation.post(people));
  const send = await screen.findByLabelText(i18n.s('common:reaction.awesome'));
  expect(states.navigation.top!.route.uri).toBe(people);
  await fireEvent.press(send);
  await waitFor(() => expect(states.navigation.top!.route.uri).toMatch(/chats\/[\w-]{36}$/));
});

test('the inbox shows a live chat under the filter that it fits', async () => {
  const channel = await clubChat();
  await services.channels.user.updateChannelLastSeen(channel.id);
  const inbox = new ChannelList();
  await inbox.filter(FilterOptions.Unread);
  expect(inbox.channels).not.toContain(channel);
  await act(() => states.channels.setUnread([...states.channels.unread, channel.id]));
  expect(inbox.channels).toContain(channel);

  await inbox.filter(FilterOptions.Archived);
  await services.channels.user.updateChannelUserArchived(channel.id, true);
  inbox.onArrival({ payload: { channel_id: channel.id } });
  expect(inbox.channels).toContain(channel);
});

test('the search for a new chat finds others, but neither the user nor who is chosen', async () => {
  await openPage('/overlays/settings');
  const selection = new PlayerSelection();
  const { results } = selection;
  results.searchText = 'Trần';
  await results.load();
  expect(results.items.length).toBeGreaterThan(0);
  expect(results.items.map(({ userId }) => userId)).not.toContain(states.user.userId);
  const chosen = results.items[0]!;
  selection.toggle(chosen);
  expect(results.items).not.toContain(chosen);
  await results.load();
  expect(results.items.map(({ userId }) => userId)).not.toContain(chosen.userId);
});
