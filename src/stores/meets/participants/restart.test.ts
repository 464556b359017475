import type { Stores } from '~/stores';
import { device, eventually, launch, quit } from '../../../../test/app';
import { network } from '../../../../test/network';
import { type BackEnd, type Player, startBackEnd } from '../../../../test/server';

let server: BackEnd;

beforeAll(async () => {
  server = await startBackEnd();
});
beforeEach(() => {
  network.isOffline = false;
  device.clear();
});
afterAll(async () => {
  network.isOffline = false;
  await quit();
  await server.stop();
});

async function open(player?: Player): Promise<Stores> {
  const app = await launch({ url: server.url });
  await app.services.app.start();
  if (player) await app.services.auth.loginWithEmail(player.email, player.password);
  await eventually(() => app.states.navigation.activeUri === '/screens/home');
  return app;
}

async function organise({ services }: Stores): Promise<number> {
  const draft = services.meets.generateNewMeet();
  Object.assign(draft, { startDateTime: Math.floor(Date.now() / 1000) + 48 * 3600, autoApproval: true });
  return (await services.meets.meet.saveMeet(draft)).body.id;
}

/** As when the app leaves the foreground. */
const saveNow = () =>
  (require('~/common/storage') as typeof import('~/common/storage')).Storage.locals.flush();

test('a player who joins without a connection and closes the app is in the meet after the next start', async () => {
  const host = await open(await server.newPlayer());
  const id = await organise(host);
  await quit();
  device.clear();

  const own = ({ states }: Stores) => {
    const meet = states.meets.getByMeetId(id);
    return { isIn: meet?.userParticipant?.isConfirm, isSending: meet?.isSendingAnswer };
  };
  const app = await open(await server.newPlayer());
  await app.services.meets.loadMeetById(id);
  saveNow();
  network.isOffline = true;
  void app.services.meets.participant.status.onJoin({ id });
  await eventually(() => own(app).isIn);
  await quit();

  const offline = await open();
  expect(own(offline)).toEqual({ isIn: true, isSending: true });
  await quit();

  network.isOffline = false;
  const online = await open();
  await eventually(() => own(online).isIn && !own(online).isSending);
  const { body } = await online.services.meets.api.getMeetById(id);
  expect(body.participants.map(({ reference_id }) => reference_id)).toContain(online.states.user.userId);
});

test('a player whose connection ends right after the answer finds it at the next start', async () => {
  const host = await open(await server.newPlayer());
  const id = await organise(host);
  await quit();
  device.clear();

  const app = await open(await server.newPlayer());
  await app.services.meets.loadMeetById(id);
  saveNow();
  await app.services.meets.participant.status.onJoin({ id }, null, { silent: true });
  network.isOffline = true;
  saveNow();
  await quit();
  const offline = await open();
  expect(offline.states.meets.getByMeetId(id)?.userParticipant?.isConfirm).toBe(true);
});

test('what a player writes without a connection before leaving a meet arrives after the next start', async () => {
  const owner = await server.newPlayer();
  const id = await organise(await open(owner));
  await quit();
  device.clear();

  const app = await open(await server.newPlayer());
  const { channels, meets } = app.services;
  await meets.loadMeetById(id);
  await meets.participant.status.onJoin({ id }, null, { silent: true });
  await channels.loadChannelByMeetIds([id]);
  const chat = app.states.meets.getByMeetId(id)!.chatChannel!;
  network.isOffline = true;
  const written = ["Sorry, I can't come", 'The balls are in locker 12'];
  for (const content of written) {
    const draft = channels.messaging.generateDraftMessage(chat);
    draft.content = content;
    await channels.messaging.postChannelMessage(chat, draft);
  }
  void meets.participant.status.onDecline(id);
  await eventually(() => app.states.meets.getByMeetId(id)?.userParticipant?.isDeclined);
  saveNow();
  await quit();

  network.isOffline = false;
  const online = await open();
  await eventually(() => !online.states.meets.getByMeetId(id)?.isSendingAnswer);
  await quit();
  device.clear();
  const { model } = await (await open(owner)).services.channels.loadChannelById(chat.id);
  expect(model!.messages.map(({ content }) => content)).toEqual(expect.arrayContaining(written));
});
