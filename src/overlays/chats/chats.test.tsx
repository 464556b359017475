import { randomUUID } from 'node:crypto';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { ChannelType, MeetParticipantStatus, MeetParticipantType, MeetPrivacy } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { ActivityType, sendActivities } from '~/components/chat/drawer/sending';
import { ChannelMessageStatus } from '~/stores/channels';
import { createCompetition } from '../../../test/api/competitions';
import { createMatchMeet } from '../../../test/api/meets';
import { as, dev, openPage, signIn } from '../../../test/pages';
import { chatNamed } from '../../../test/sweep/find';
import { PlayerSelection } from './create/PlayerSelection';

jest.mock('~/components/ui/sheets');

const { services, states } = stores;
const { Competition, Meet } = ActivityType;
const { Invited } = MeetParticipantStatus;

test('an own message can be deleted only once it is sent', async () => {
  await openPage('/overlays/settings');
  const { id } = await chatNamed(await as('linh'), 'Cầu lông Sao Mai');
  const channel = (await services.channels.loadChannelById(id)).model!;
  const message = services.channels.messaging.generateDraftMessage(channel);
  message.content = 'Who has spare shuttles?';
  await services.channels.messaging.postChannelMessage(channel, message);
  await act(() => services.navigation.post(`/overlays/chat-message-menu/${channel.id}/${message.messageId}`));
  await screen.findByText('Delete');

  await act(() => void (channel.messagesMap.get(message.messageId)!.status = ChannelMessageStatus.Sending));
  expect(screen.queryByText('Delete')).toBeNull();
});

test('the address of a new chat names the people until the first message, and no chat is open twice', async () => {
  const { id } = await as('marcus');
  await openPage('/overlays/settings');
  const people = `/overlays/chats/by-participants/${states.user.userId},${id}`;
  await act(() => services.navigation.post(people));
  const send = await screen.findByLabelText(i18n.s('common:reaction.awesome'));
  expect(states.navigation.top!.route.uri).toBe(people);
  await fireEvent.press(send);
  await waitFor(() => expect(states.navigation.top!.route.uri).toMatch(/chats\/[\w-]{36}$/));

  const { uri } = states.navigation.top!.route;
  const player = `/overlays/players/${id}`;
  await act(() => services.navigation.post(player));
  await act(() => services.navigation.post(people));
  await waitFor(() => expect(states.navigation.allUris).toEqual(['/overlays/settings', player, uri]));
});

test.each([
  ['meet from its host', 'Join meet', 'hanh', Meet, '1/40'],
  ['competition from its admin', 'Join competition', 'hanh', Competition, 'Home game'],
  ['meet from somebody who may not invite', 'This meet is private.', 'linh', Meet, null],
])('the card of a private %s leads to "%s"', async (_, seen, sender, type, onCard) => {
  const [hanh, linh, marcus] = [await as('hanh'), await as('linh'), await as('marcus')];
  const fields = { name: 'Home game', privacy: MeetPrivacy.Private };
  const isMeet = type === Meet;
  const id = isMeet
    ? await createMatchMeet(hanh, { guests: 0, fields })
    : (await createCompetition(hanh, { fields })).id;
  const invitation = { ref_type: MeetParticipantType.User, ref_id: linh.id, status: Invited };
  if (isMeet) await hanh.send('POST', `/meets/${id}/participants`, invitation);
  const chat = { id: randomUUID(), type: ChannelType.None, users: [{ user_id: marcus.id }] };
  await (await as(sender)).send('POST', '/channels', chat);

  await signIn(sender);
  await (isMeet
    ? services.meets.loadMeetById(Number(id))
    : services.competitions.competition.loadCompetitionById(String(id)));
  const channel = (await services.channels.loadChannelById(chat.id)).model!;
  await sendActivities(channel, [{ type, reference: String(id) }]);
  await services.app.reset();
  // Marcus has tried the plain link before.
  await signIn('marcus');
  if (isMeet) await services.meets.loadMeetById(Number(id));
  await openPage(`/overlays/chats/${chat.id}`, { user: 'marcus' });
  if (onCard) await fireEvent.press(await screen.findByText(onCard));
  await screen.findByText(seen);
});

test('a chat of two says that the other person has left', async () => {
  const [linh, marcus] = [await as('linh'), await as('marcus')];
  await openPage(`/overlays/chats/by-participants/${linh.id},${marcus.id}`);
  await marcus.send('DELETE', `/users/${marcus.id}`);
  await act(() => services.players.getPlayersByUserId(marcus.id));
  await screen.findByText('This player has left Zumaro.');
});

test('a report from a chat of two names the other person to the staff', async () => {
  const marcus = await as('marcus');
  const chat = { id: randomUUID(), type: ChannelType.None, users: [{ user_id: marcus.id }] };
  const { id } = await (await as('linh')).send('POST', '/channels', chat);
  await openPage(`/overlays/chats/settings/${id}`);
  await screen.findAllByText('Marcus Bell');
  await fireEvent.press(await screen.findByLabelText(i18n.s('common:more')));
  await fireEvent.press(await screen.findByText(i18n.s('feedback:report_objectionable')));
  const field = await screen.findByLabelText(i18n.s('FeedbackFormOverlay:report_objectionable_paragraph'));
  await fireEvent.changeText(field, 'He insults me');
  await fireEvent.press(screen.getByText(i18n.s('FeedbackFormOverlay:report_button')));
  await waitFor(async () => {
    const [report] = await dev('GET', 'outbox?kind=feedback');
    expect(report.body).toMatch(/^He insults me.*Marcus Bell/s);
  });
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
