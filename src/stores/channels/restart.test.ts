import { MediaStatus } from 'contract';
import { timeout } from '~/common/utilities';
import type { Stores } from '~/stores';
import { device, eventually, launch, quit } from '../../../test/app';
import { network } from '../../../test/network';
import { type BackEnd, type Player, startBackEnd } from '../../../test/server';
import type { Channel } from './channel';

/** The offline copy is written once a second. */
const WRITTEN = 1100;
const FAILED = -1;
const READY = 3;

let server: BackEnd;
let ana: Player;
let ben: Player;

beforeAll(async () => {
  server = await startBackEnd();
  ana = await server.newPlayer();
  ben = await server.newPlayer();
});
afterAll(async () => {
  await quit();
  await server.stop();
});
beforeEach(() => device.clear());

async function signIn({ email, password }: Player): Promise<Stores> {
  const app = await launch({ url: server.url });
  await app.services.app.start();
  await app.services.auth.loginWithEmail(email, password);
  return app;
}
async function restart(): Promise<Stores> {
  const app = await launch({ url: server.url });
  await app.services.app.start();
  return app;
}
const between = (app: Stores) => app.services.channels.generateTempChannel([ana.userId, ben.userId]);
async function say(app: Stores, channel: Channel, content: string) {
  const draft = app.services.channels.messaging.generateDraftMessage(channel);
  draft.content = content;
  await app.services.channels.messaging.postChannelMessage(channel, draft);
  return draft;
}
/** A message with a photo that is being uploaded. */
async function sayWithPhoto(
  app: Stores,
  channel: Channel,
  content: string,
  localPath = 'file:///photo.jpeg',
) {
  const { ChannelAttachment } = require('~/stores/channels') as typeof import('~/stores/channels');
  const { MediaItem } = require('~/stores/media') as typeof import('~/stores/media');
  const photo = new MediaItem(app.states, { id: 'photo', status: MediaStatus.Pending });
  photo.localPath = localPath;
  const attachment = new ChannelAttachment(app.states, { type_id: 5, reference: photo.id });
  app.services.channels.messaging.generateDraftMessage(channel).attachments = [
    Object.assign(attachment, { media: photo }),
  ];
  await say(app, channel, content);
  return photo;
}
async function sayAsBen({ id }: Channel, content: string) {
  const { auth_token } = await server.dev('POST', 'sign-in', { user_id: ben.userId });
  await network.fetch(`${server.url}/api/channels/${id}/messages`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${auth_token}` },
    body: JSON.stringify({ content }),
  });
}
async function whatBenHas() {
  device.clear();
  const app = await signIn(ben);
  const [chat] = (await app.services.channels.loadChannels(null)).models!;
  return chat?.messages.map(({ content }) => content);
}

test('a message written offline is sent at the next start, also after an update, and delivered once', async () => {
  let app = await signIn(ana);
  network.isOffline = true;
  await say(app, between(app), 'See you at eight');
  await timeout(WRITTEN);
  await quit();
  network.isOffline = false;

  // Meanwhile the app has been updated.
  device.set('zumaro:VERSION', '"0.1"');
  // The responses are lost, and the app is closed again.
  await server.dev('PUT', 'faults', [{ path: '/channels/*/messages', status: 0, after: true, times: 9 }]);
  app = await restart();
  let chat = between(app);
  expect(chat.messages.map(({ content }) => content)).toEqual(['See you at eight']);
  await eventually(() => chat.messages[0]!.status === FAILED);
  await timeout(WRITTEN);
  await quit();
  await server.dev('PUT', 'faults', []);

  app = await restart();
  [chat] = [...app.states.channels.channels.values()] as [Channel];
  await eventually(() => chat.messages[0]!.status === READY);
  expect(chat.messages.map(({ content }) => content)).toEqual(['See you at eight']);
  expect(await whatBenHas()).toEqual(['See you at eight']);
});

test('what could not be sent follows when the connection returns, unless it is old or was refused', async () => {
  const app = await signIn(ana);
  const chat = between(app);
  await say(app, chat, 'Hello');
  await server.dev('PUT', 'faults', [{ path: '/channels/*/messages', method: 'POST', status: 400 }]);
  const refused = await say(app, chat, 'Refused');
  network.isOffline = true;
  const old = await say(app, chat, 'Shall we have breakfast?');
  const late = await say(app, chat, 'Running late');
  await eventually(() => late.status === FAILED);
  network.isOffline = false;
  await sayAsBen(chat, 'Where are you?');
  network.isOffline = true;
  const later = await say(app, chat, 'Start without me');
  const statuses = () => [refused, old, late, later].map(({ status }) => status);
  await eventually(() => statuses().every((status) => status === FAILED));
  old.createdAt -= 2 * 3_600_000;

  await app.services.app.onAppStateChange('background');
  network.isOffline = false;
  // The first attempt goes over a connection that is gone, and the next one returns before that shows.
  await server.dev('PUT', 'faults', [
    { path: '/channels/*/messages', method: 'POST', status: 0, delay: 200 },
  ]);
  for (const phase of ['active', 'background', 'active'] as const)
    await app.services.app.onAppStateChange(phase);
  await eventually(() => late.status === READY && later.status === READY);
  expect(statuses()).toEqual([FAILED, FAILED, READY, READY]);
  expect((await whatBenHas())!.slice(0, 4)).toEqual([
    'Start without me',
    'Running late',
    'Where are you?',
    'Hello',
  ]);
});

test('a cache reset keeps the messages that are only on this device', async () => {
  const app = await signIn(ana);
  network.isOffline = true;
  await say(app, between(app), 'On my way');
  await app.services.app.debug.resetCacheReload();
  network.isOffline = false;
  expect(between(app).messages.map(({ content }) => content)).toEqual(['On my way']);
});

test('a photo that was being sent stays after a restart, and takes its message along once it is uploaded', async () => {
  let app = await signIn(ana);
  await sayWithPhoto(app, between(app), 'The new court');
  await timeout(WRITTEN);
  await quit();

  app = await restart();
  const message = between(app).messages[0]!;
  const { media } = message.attachments[0]!;
  expect([message.content, message.status]).toEqual(['The new court', FAILED]);
  expect(media).toMatchObject({ localPath: 'file:///photo.jpeg', status: MediaStatus.Failed });
  media!.status = MediaStatus.Success;
  await eventually(() => message.status === READY);
});

test('photos that are too large for the storage of a browser take no other unsent message along', async () => {
  let app = await signIn(ana);
  network.isOffline = true;
  const chat = between(app);
  await say(app, chat, 'I am late');
  const picture = `data:image/png;base64,${'A'.repeat(2_000_000)}`;
  for (const content of ['One', 'Two', 'Three']) await sayWithPhoto(app, chat, content, picture);
  await timeout(WRITTEN);
  await quit();
  network.isOffline = false;

  app = await restart();
  const kept = between(app).messages.map(({ content, attachments }) => [content, attachments.length]);
  expect(kept).toEqual([
    ['Three', 1],
    ['Two', 0],
    ['One', 0],
    ['I am late', 0],
  ]);
});

test('chats are restored at the next start, and cleared by a sign-out', async () => {
  let app = await signIn(ana);
  const chat =
    (await app.services.channels.getChannelByParticipants([ana.userId, ben.userId])).model ?? between(app);
  for (let number = 0; number < 55; number++) await say(app, chat, String(number));
  app.states.channels.persistChannelIds = [chat.id];
  await app.states.channels.offlineSave();
  await timeout(WRITTEN);

  network.isOffline = true;
  app = await restart();
  const copy = app.states.channels.channels.get(chat.id)!;
  expect([copy.messages.length, copy.lastMessage?.content, copy.user?.userId]).toEqual([
    50,
    '54',
    ana.userId,
  ]);
  network.isOffline = false;

  app.states.channels.unread = [chat.id];
  await app.services.auth.logout();
  expect([app.states.channels.channels.size, app.states.channels.unread]).toEqual([0, []]);
  await eventually(() => !device.has('CHANNELS_STATE'));
});

test('a message that is still waiting for its photo is never sent by the next user', async () => {
  const app = await signIn(ana);
  const chat = between(app);
  await say(app, chat, 'Hello');
  const photo = await sayWithPhoto(app, chat, 'From Ana');

  await app.services.auth.logout();
  await app.services.auth.loginWithEmail(ben.email, ben.password);
  photo.status = MediaStatus.Success;
  await say(app, between(app), 'From Ben');
  const [found] = (await app.services.channels.loadChannels(null)).models!;
  const sent = found!.messages.map(({ content }) => content).filter((content) => content.startsWith('From'));
  expect(sent).toEqual(['From Ben']);
});
