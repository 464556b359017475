/** @jest-environment node */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { UserNotificationKey } from '../../../contract/index.ts';
import { startServer, type Client } from '../../testing.ts';
import { clock } from '../clock.ts';
import { users } from '../data/users.ts';
import { push } from '../live/push.ts';
import { applePushes } from './apple.ts';
import { firebasePushes } from './firebase.ts';
import { startDelivery } from './index.ts';
import { appleServer, firebaseServer, mailServer } from './standIns.ts';

const HOUR = 3600;
const FROM = 'Town <hello@play.example.com>';

/** What the other servers answer, by address or token. */
let refusals: Record<string, [status: number, code: string]>;
let log: jest.SpyInstance;
let cleanUp: (() => unknown)[];

beforeEach(() => {
  refusals = {};
  cleanUp = [];
  log = jest.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(async () => {
  log.mockRestore();
  for (const end of cleanUp.toReversed()) await end();
});

async function until(condition: () => boolean): Promise<void> {
  while (!condition()) await pause(20);
}
const logged = () => log.mock.calls.map(([line]) => line as string);

test('an email waits for the mail server, also over a restart, until it is old news', async () => {
  const smtp = await mailServer((address) => refusals[address]?.[0]);
  const folder = mkdtempSync(join(tmpdir(), 'delivery-'));
  const server = await startServer({
    db: join(folder, 'town.sqlite'),
    smtpUrl: smtp.url,
    mailFrom: FROM,
    feedbackTo: 'staff@example.com',
    publicUrl: 'https://play.example.com',
  });
  cleanUp = [() => rmSync(folder, { recursive: true }), smtp.close, server.close];
  const forget = (name: string) =>
    server.anybody.post('/users/password-change-request', { email: `${name}@example.com` });
  const [ana] = ['ana', 'bo', 'cy'].map((name) =>
    server.newPerson(name, { email: `${name}@example.com`, password: 'x' }),
  );

  refusals = { 'ana@example.com': [451, ''], 'bo@example.com': [550, ''] };
  for (const name of ['ana', 'bo', 'cy']) await forget(name);
  await ana!.post('/feedback', { body: 'The app crashed', category: 'crash' });
  await ana!.post('/feedback', { body: 'The map is wrong' });
  await until(() => smtp.mails.length === 2);
  expect(smtp.mails).toEqual([
    expect.stringMatching(/To: cy@example.com[^]*https:\/\/play.example.com\/new-password\//),
    expect.stringMatching(/To: staff@example.com[^]*Reply-To: ana@example.com[^]*The map is wrong/),
  ]);
  expect(logged()).toEqual([
    'Delivery by mail fails and is tried again: EENVELOPE 451',
    'Delivery by mail gave up an email: EENVELOPE 550',
  ]);

  refusals = {};
  await server.restart();
  await until(() => smtp.mails.length === 3);
  expect(smtp.mails[2]).toContain('To: ana@example.com');

  refusals = { 'ana@example.com': [451, ''] };
  await forget('ana');
  await until(() => logged().length === 3);
  refusals = {};
  await server.restart(clock.now() + 2 * HOUR);
  await until(() => logged().length === 4);
  expect([logged()[3], smtp.mails.length]).toEqual(['Delivery by mail gave up an email: too old', 3]);
});

describe('pushes', () => {
  const APP = 'com.example.town';
  let server: Awaited<ReturnType<typeof startServer>>;
  let google: Awaited<ReturnType<typeof firebaseServer>>;
  let apple: Awaited<ReturnType<typeof appleServer>>;

  beforeEach(async () => {
    google = await firebaseServer((token) => refusals[token]);
    apple = await appleServer(APP, (token) => refusals[token]);
    server = await startServer();
    cleanUp = [google.close, apple.close, server.close];
    startDelivery({
      firebase: firebasePushes(google.key, google.url),
      apple: applePushes(apple.key, APP, apple.url),
    });
  });

  /** With a device of each type. Its token is the person's name and the type's first word. */
  async function newPlayer(name: string, ...types: string[]): Promise<Client> {
    const player = server.newPerson(name);
    for (const device_type of types) {
      const token = `${name} ${device_type.split(' ')[0]}`;
      const device = { device_id: token, device_type, notification_token: token };
      await player.put(`/users/${player.id}/devices`, device);
    }
    return player;
  }

  const say = (to: Client, body: string) =>
    push([to.id], UserNotificationKey.Chat, {
      title: 'Ida',
      body,
      context: 'channels.5',
      uri: '/overlays/chats/5',
      task: 'load_channel',
      channel_id: '5',
    });

  test('each system gets what its app reads, however long the message is', async () => {
    const ana = await newPlayer(
      'Ana',
      'Android - x (Pixel)',
      'iOS - iPhone17,1 (iPhone)',
      'Web - x (Chrome)',
    );
    say(ana, 'Tối nay sân số 3 nhé mọi người. '.repeat(100));
    await until(() => google.pushes.length + apple.pushes.length === 2);
    const [zm_title, zm_body] = ['Ida', expect.stringMatching(/^Tối nay/)];
    const data = {
      zm_title,
      zm_body,
      zm_context: 'channels.5',
      badge: '1',
      uri: '/overlays/chats/5',
      task: 'load_channel',
      channel_id: '5',
    };
    const aps = {
      alert: { title: zm_title, body: zm_body },
      badge: 1,
      sound: 'table_tennis_bounce.mp3',
      'thread-id': 'channels.5',
      'content-available': 1,
    };
    const android = { priority: 'HIGH', ttl: '86400s' };
    expect(google.pushes).toEqual([{ token: 'Ana Android', payload: { data, android } }]);
    expect(apple.pushes).toEqual([{ token: 'Ana iOS', payload: { aps, ...data } }]);
  });

  test('a push reaches many iPhones at the first attempt', async () => {
    const ana = await newPlayer('Ana', ...['1', '2', '3', '4', '5'].map((phone) => `iOS-${phone}`));
    say(ana, 'Canceled');
    await until(() => apple.pushes.length === 5 || logged().length > 0);
    expect([apple.pushes.length, logged()]).toEqual([5, []]);
  });

  test('a push is repeated only where it failed, and a token that is gone is not used again', async () => {
    const ana = await newPlayer(
      'Ana',
      'Android - x (Pixel)',
      'samsung/a52 - y (Galaxy)',
      'iPadOS - z (iPad)',
    );
    const ben = await newPlayer('Ben', 'ios');
    refusals = { 'Ana Android': [503, 'UNAVAILABLE'], 'Ana iPadOS': [410, 'Unregistered'] };
    say(ana, 'See you at six');
    await until(() => logged().length === 1 && !users.get(ana.id)!.devices[2]!.notification_token);
    expect(logged()).toEqual(['Delivery by firebase fails and is tried again: 503 UNAVAILABLE']);

    refusals = {};
    clock.set((clock.now() + 11) * 1000);
    await until(() => google.pushes.length === 2);
    say(ana, 'Bring balls');
    say(ben, 'Bring balls');
    await until(() => google.pushes.length === 4 && apple.pushes.length === 1);
    const first = ['Ana samsung/a52', 'Ana Android'];
    expect(google.pushes.map(({ token }) => token)).toEqual([...first, ...first.toReversed()]);
    expect(apple.pushes[0]!.token).toBe('Ben ios');
  });
});
