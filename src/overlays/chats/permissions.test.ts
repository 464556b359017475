import { randomUUID } from 'node:crypto';
import { ChannelType, ChannelUserRole, PICKLEBALL_SPORT_ID, UserRelationsType } from 'contract';
import i18n from '~/common/i18n';
import { setAlertRenderer } from '~/platform/system-alert';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';
import { tryOffered } from '../../../test/offeredActions';
import { as, signIn } from '../../../test/pages';
import ChatMessageMenuOverlay from './ChatMessageMenuOverlay';
import { ChatSettingsModel } from './settings/ChatSettingsModel';
import { deleteChat, leaveChat } from './settings/leaving';

const LOS_ANGELES = 4;
const { Admin, Regular, Subscriber } = ChannelUserRole;
const { channels } = stores.services;

let endLast: () => Promise<unknown> = async () => {};

/** Omar talks with Hạnh, in a group also with Noah. The server has one chat for the same people, so the last one goes. */
async function direct(role: ChannelUserRole, isGroup: boolean): Promise<Channel> {
  await endLast().catch(() => {});
  const [omar, hanh, noah] = [await as('omar'), await as('hanh'), await as('noah')];
  await stores.services.user.relations.removeRelation(UserRelationsType.Block, hanh.id);
  const founder = role === Admin ? omar : hanh;
  const { id } = await founder.send('POST', '/channels', {
    id: randomUUID(),
    type: ChannelType.None,
    users: (isGroup ? [omar, hanh, noah] : [omar, hanh]).map(({ id: user_id }) => ({ user_id })),
  });
  endLast = () => founder.send('DELETE', `/channels/${id}`);
  for (const person of [omar, hanh]) await person.send('POST', `/channels/${id}/messages`, { content: 'Hi' });
  if (role === Subscriber) await founder.send('POST', `/channels/${id}/users/${omar.id}`, { role });
  return load(id);
}

async function clubSupport(): Promise<Channel> {
  const [omar, sofia] = [await as('omar'), await as('sofia')];
  const club = { name: 'Palms Paddlers', community_id: LOS_ANGELES, sport_id: PICKLEBALL_SPORT_ID };
  const { id: clubId } = await omar.send('POST', '/groups', club);
  const [{ id }] = await omar.send(
    'GET',
    `/channels/by-reference?type=${ChannelType.GroupBDSupport}&ids=${clubId}`,
  );
  for (const person of [omar, sofia])
    await person.send('POST', `/channels/${id}/messages`, { content: 'Hi' });
  return load(id);
}

async function load(id: string): Promise<Channel> {
  const { model } = await channels.loadChannelById(id);
  await channels.user.loadChannelUsers(id);
  return model!;
}

// prettier-ignore
const SITUATIONS: [who: string, open: () => Promise<Channel>, own: string, theirs: string, person: string, exits: string][] = [
  ['the admin of a group', () => direct(Admin, true), 'Copy, Reply, Delete', 'Copy, Reply, Delete', 'View profile, Make admin, Make read-only, Remove from chat, Block player > Block', 'Delete > Delete'],
  ['a member of a group', () => direct(Regular, true), 'Copy, Reply, Delete', 'Copy, Reply', 'View profile, Block player > Block', 'Leave > Leave chat'],
  ['a reader of a group', () => direct(Subscriber, true), 'Copy, Reply, Delete', 'Copy, Reply', 'View profile, Block player > Block', 'Leave > Leave chat'],
  ['whoever began a chat of two', () => direct(Admin, false), 'Copy, Reply, Delete', 'Copy, Reply', 'View profile, Make admin, Make read-only, Remove from chat > Remove and delete, Block player > Block', 'Leave > Delete, Delete > Delete'],
  ['the other in a chat of two', () => direct(Regular, false), 'Copy, Reply, Delete', 'Copy, Reply', 'View profile, Block player > Block', 'Leave > Leave chat'],
  ['a club admin in the chat with the staff', clubSupport, 'Copy, Reply, Delete', 'Copy, Reply, Delete', 'View profile, Make admin, Make read-only, Remove from chat, Block player > Block', 'Leave > Leave chat'],
];

test.each(SITUATIONS)('the server carries out all that %s is offered', async (_, open, ...expected) => {
  await signIn('omar');
  // The system's own dialogs are pressed like the app's.
  setAlertRenderer(({ buttons = [] }) =>
    stores.services.app.ui.prompt({
      buttons: buttons.map(({ text, onPress }) => ({ text: text!, action: onPress && (() => onPress()) })),
    }),
  );
  const { userId } = stores.states.user;
  const { ui } = stores.services.app;
  const messageMenu = (isOwn: boolean) => async () => {
    const channel = await open();
    const message = channel.messages.find((each) => (each.userId === userId) === isOwn);
    if (!message) return;
    const data = { channelId: channel.id, messageId: message.messageId };
    const menu = new ChatMessageMenuOverlay({}, { uri: '', data } as never);
    const options = menu.actions.map(({ text, action }) => ({ text: i18n.s(text), action }));
    ui.showActionSheet({ title: '', options });
  };
  const menus = [
    await tryOffered(messageMenu(true)),
    await tryOffered(messageMenu(false)),
    await tryOffered(async () => {
      const channel = await open();
      const model = new ChatSettingsModel(channel.id);
      model.onPressMember(channel.users.find((member) => member.userId !== userId)!);
    }),
    await tryOffered(async () => {
      const model = new ChatSettingsModel((await open()).id);
      const options = [
        { text: 'Leave', action: () => void leaveChat(model.channel) },
        ...(model.mayDelete ? [{ text: 'Delete', action: () => deleteChat(model.channel) }] : []),
      ];
      ui.showActionSheet({ title: '', options });
    }),
  ];
  expect(menus.map(({ offered }) => offered.join(', '))).toEqual(expected);
  expect(menus.flatMap(({ refused }) => refused)).toEqual([]);
});

test('a group of which two are left stays when one removes the other', async () => {
  await signIn('omar');
  const [hanh, noah] = [await as('hanh'), await as('noah')];
  const { offered } = await tryOffered(async () => {
    const { id } = await direct(Admin, true);
    await noah.send('DELETE', `/channels/${id}/users/${noah.id}`);
    const { channel, onPressMember } = new ChatSettingsModel((await load(id)).id);
    onPressMember(channel.users.find(({ userId }) => userId === hanh.id)!);
  });
  expect(offered).toContain('Remove from chat');
});
