import { eventually, launch, quit } from '../../../../test/app';
import { network } from '../../../../test/network';
import { type BackEnd, startBackEnd } from '../../../../test/server';

let server: BackEnd;

beforeAll(async () => {
  server = await startBackEnd();
});
afterAll(async () => {
  network.isOffline = false;
  await quit();
  await server.stop();
});

async function open() {
  const { services, states } = await launch({ url: server.url });
  await services.app.start();
  // Each launch reloads the modules.
  const { nameOfUser } = require('./byline') as typeof import('./byline');
  return { services, states, nameOfUser };
}

test('after a restart an author has a name at once, which is then refreshed', async () => {
  const [reader, author] = [await server.newPlayer(), await server.newPlayer()];
  const first = await open();
  await first.services.auth.loginWithEmail(reader.email, reader.password);
  await eventually(() => first.nameOfUser(author.userId) === 'Kim Lee');
  (require('~/common/storage') as typeof import('~/common/storage')).Storage.locals.flush();

  network.isOffline = true;
  const offline = await open();
  expect(offline.nameOfUser(author.userId)).toBe('Kim Lee');

  network.isOffline = false;
  const { nameOfUser, states } = await open();
  expect(nameOfUser(author.userId)).toBe('Kim Lee');
  await eventually(() => states.players.getByUserId(author.userId)!.loaded);
});
