/*
 * Sends writes with chosen idempotency keys to a running server and checks that a repeat gets the
 * stored response instead of running again. The tests share one server, two users and the clock.
 * The last test moves that clock a day ahead, so a test added below it has to expect the later
 * time.
 */
import { randomUUID } from 'node:crypto';
import { network } from '../../../test/network.ts';
import { type Client, startServer } from '../../testing.ts';
import { clock } from '../clock.ts';

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let ben: Client;
beforeAll(async () => {
  server = await startServer();
  [ana, ben] = [server.newPerson('Ana'), server.newPerson('Ben')];
});
afterAll(() => server.close());

async function send(by: Client, requestId: string, method: string, path: string, body: object = {}) {
  const reply = await network.fetch(`${server.url}/api${path}`, {
    method,
    headers: {
      'content-type': 'application/json',
      'idempotency-key': requestId,
      authorization: `Bearer ${by.token}`,
    },
    body: JSON.stringify(body),
  });
  const text = await reply.text();
  // An empty body stays an empty string, as `JSON.parse` would throw on it.
  return { status: reply.status, body: text && JSON.parse(text) };
}

const found = (by: Client, requestId: string, name: string) =>
  send(by, requestId, 'POST', '/groups', { name, community_id: 1, sport_id: 2 });

test('a repeated request gets the first response and changes nothing', async () => {
  const id = randomUUID();
  // The empty name makes the handler throw before `once` stores anything, which leaves the id free
  // for the next call.
  expect((await found(ana, id, '')).status).toBe(400);
  // A refusal is not remembered: the user corrects the form and tries again.
  const first = await found(ana, id, 'Net Gains');
  expect(first).toMatchObject({ status: 200, body: { name: 'Net Gains' } });
  expect(await found(ana, id, 'Net Gains')).toEqual(first);
  // The same name under a new id founds a second group, so the match above comes from the id and
  // not from the name.
  expect((await found(ana, randomUUID(), 'Net Gains')).body.id).not.toBe(first.body.id);
  // Nobody gets another user's response, which may hold secrets.
  expect((await found(ben, id, 'Early Birds')).body.name).toBe('Early Birds');
});

test('a repeated change or deletion succeeds again and undoes nothing that came after it', async () => {
  const { body: club } = await found(ana, randomUUID(), 'Net Gains');
  const path = `/groups/${club.id}`;
  const id = randomUUID();
  const first = await send(ana, id, 'PUT', path, { name: 'Net Losses' });
  // Comes between the request and its repeat: if the repeat ran again, the name would fall back to
  // "Net Losses".
  await ana.put(path, { name: 'Net Profits' });
  expect(await send(ana, id, 'PUT', path, { name: 'Net Losses' })).toEqual(first);
  expect((await ana.get(path)).body.name).toBe('Net Profits');

  const deletion = randomUUID();
  const deleted = await send(ana, deletion, 'DELETE', path);
  expect(deleted.status).toBeLessThan(300);
  expect(await send(ana, deletion, 'DELETE', path)).toEqual(deleted);
});

test('a creation is remembered until the next day, a change for an hour', async () => {
  const [creation, change] = [randomUUID(), randomUUID()];
  const { body: club } = await found(ana, creation, 'Net Gains');
  const rename = (id: string, name: string) => send(ana, id, 'PUT', `/groups/${club.id}`, { name });
  await rename(change, 'Net Losses');
  // `now` is in seconds and `set` takes milliseconds. A day, 86,400 seconds, is past the 3,600 for
  // which a change is kept but within the 172,800 for a creation.
  clock.set((clock.now() + 86_400) * 1000);
  // `once` deletes expired responses when it stores a new one, so this write under a fresh id
  // drops that of the first rename.
  await rename(randomUUID(), 'Net Profits');
  expect((await found(ana, creation, 'Net Gains')).body.id).toBe(club.id);
  expect((await rename(change, 'Net Losses')).body.name).toBe('Net Losses');
});
