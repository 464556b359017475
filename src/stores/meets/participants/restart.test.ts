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
