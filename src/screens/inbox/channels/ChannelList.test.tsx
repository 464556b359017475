/*
 * Checks which chats the inbox model shows after live updates, archiving, failed posts and filter
 * changes. Apart from the last test, which renders a single row, the tests build a `ChannelList`
 * without any view and read its `channels`. A chat is first loaded into the shared stores, because
 * `onArrival` gets only an id and looks the chat up there. `toContain` compares by identity, so
 * the tests also rely on the stores keeping one object per chat.
 */
import { act, render, screen } from '@testing-library/react-native';
import { generateUUID } from '~/common/utilities';
import stores from '~/stores';
import { ChannelMessageStatus } from '~/stores/channels';
import { createCompetition } from '../../../../test/api/competitions';
import { as, dev, openPage } from '../../../../test/pages';
import { chatNamed } from '../../../../test/sweep/find';
import { ChannelItem } from './ChannelItem';
import { ChannelList } from './ChannelList';
import { FilterOptions } from './FilterOptions';

// Jest's Babel plugin moves this call above the imports, so the stores and components already load
// with the mocked sheets.
jest.mock('~/components/ui/sheets');

const { services, states } = stores;

/** Signs Linh in and loads her club's chat. */
async function clubChat() {
  await openPage('/overlays/settings');
  const { id } = await chatNamed(await as('linh'), 'Cầu lông Sao Mai');
  return (await services.channels.loadChannelById(id)).model!;
}

test('a live update does not bring an archived chat back into the inbox', async () => {
  const channel = await clubChat();
  const inbox = new ChannelList();
  const update = { payload: { channel_id: channel.id } };
  await services.channels.user.updateChannelUserArchived(channel.id, true);
  // Once the list is ready, `known` no longer draws on the unread and kept ids, which it does not
  // check for archiving under `All`.
  await inbox.list.load();
  inbox.onArrival(update);
  expect(inbox.channels).not.toContain(channel);

  await services.channels.user.updateChannelUserArchived(channel.id, false);
  // No reload follows the unarchiving, so the chat can come back through `arrivals` alone.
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
  // `onArrival` has no check for empty chats. `isListed` hides this one when `channels` is read,
  // as its type needs a `lastHighlightAt` above 0.
  expect(inbox.channels).not.toContain(channel);

  const message = services.channels.messaging.generateDraftMessage(channel);
  message.content = 'Who brings balls?';
  await services.channels.messaging.postChannelMessage(channel, message);
  await services.channels.loadChannelById(channel.id);
  // Repeating the update is harmless: `channels` passes the arrivals through a `Set`, so a chat
  // added twice shows once.
  inbox.onArrival(update);
  expect(inbox.channels).toContain(channel);
});

// The two paths stop a first message at different points: when the chat itself is created, and
// when the message is posted to it.
test.each(['/channels', '/channels/*/messages'])(
  'a first message can be found in the inbox after POST %s failed',
  async (path) => {
    await openPage('/overlays/settings');
    const { id } = await as('marcus');
    const channel = services.channels.generateTempChannel([states.user.userId!, id]);
    const inbox = new ChannelList();
    await inbox.list.load();
    expect(inbox.channels).not.toContain(channel);

    await dev('PUT', 'faults', [{ method: 'POST', path, status: 400, times: 9 }]);
    const message = services.channels.messaging.generateDraftMessage(channel);
    message.content = 'Who brings balls?';
    await services.channels.messaging.postChannelMessage(channel, message);
    // Neither a live update nor a reload has happened here. The chat shows through `unsent`, which
    // looks in the stores for unlisted, unarchived chats that hold an unsent message.
    expect(inbox.channels).toContain(channel);
    await inbox.filter(FilterOptions.Archived);
    // `unsent` is empty under every filter except `All`.
    expect(inbox.channels).not.toContain(channel);

    await inbox.filter(FilterOptions.All);
    // Archiving has to succeed even for a chat whose creation failed. `unsent` then drops it,
    // since it asks for `isArchived === false`.
    expect((await services.channels.user.updateChannelUserArchived(channel.id, true)).isSuccess).toBe(true);
    expect(inbox.channels).not.toContain(channel);
  },
);

test('the first page is kept for the next start, also if nothing in it is unread', async () => {
  const channel = await clubChat();
  await services.channels.markAllRead();
  // Emptied so that the id found below can only come from this load. With nothing unread,
  // `readAhead` has no messages to fetch but must still go on to write the ids.
  states.channels.persistChannelIds = [];
  await new ChannelList().list.load();
  expect(states.channels.persistChannelIds).toContain(channel.id);
});

test('the inbox shows a live chat under the filter that it fits', async () => {
  const channel = await clubChat();
  await services.channels.user.updateChannelLastSeen(channel.id);
  const inbox = new ChannelList();
  await inbox.filter(FilterOptions.Unread);
  inbox.onArrival({ payload: { channel_id: channel.id } });
  expect(inbox.channels).not.toContain(channel);
  // The chat is in neither the loaded items nor the arrivals now. It shows because `known` adds
  // the unread ids of the stores under this filter.
  await act(() => states.channels.setUnread([...states.channels.unread, channel.id]));
  expect(inbox.channels).toContain(channel);

  await inbox.filter(FilterOptions.Archived);
  // Archived only after the list has loaded, so the chat must enter through `onArrival`, which
  // accepts archived chats under the `Archived` filter alone.
  await services.channels.user.updateChannelUserArchived(channel.id, true);
  inbox.onArrival({ payload: { channel_id: channel.id } });
  expect(inbox.channels).toContain(channel);
});

test('the inbox says when a message was not sent, also above newer ones', async () => {
  const channel = await clubChat();
  const message = services.channels.messaging.generateDraftMessage(channel);
  message.content = 'Who brings balls?';
  await services.channels.messaging.postChannelMessage(channel, message);
  await render(<ChannelItem channel={channel} onPress={() => {}} />);
  expect(screen.getByText(/Who brings balls/)).toBeTruthy();
  // `void` makes the callback return undefined, since `act` expects either that or a promise.
  await act(() => void (message.status = ChannelMessageStatus.Failed));
  expect(screen.getByText('Not sent')).toBeTruthy();
  // A new id makes the merge add a second message instead of updating the first, and the later
  // time makes it the latest one. The row must still report the older failure.
  const newer = { ...message.toJSON(), message_id: generateUUID(), created_at: message.createdAt + 1 };
  await act(() => void channel.mergeMessagesJson([{ ...newer, status: ChannelMessageStatus.Ready }]));
  expect(screen.getByText('Not sent')).toBeTruthy();
  await act(() => void (message.status = ChannelMessageStatus.Ready));
  expect(screen.getByText(/Who brings balls/)).toBeTruthy();
});
