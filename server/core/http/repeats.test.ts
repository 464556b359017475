import { randomUUID } from 'node:crypto';
import { network } from '../../../test/network.ts';
import { type Client, startServer } from '../../testing.ts';

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let ben: Client;
beforeAll(async () => {
  server = await startServer();
  [ana, ben] = [server.newPerson('Ana'), server.newPerson('Ben')];
});
afterAll(() => server.close());

async function found(by: Client, requestId: string, name: string) {
  const reply = await network.fetch(`${server.url}/api/groups`, {
    method: 'POST',
    headers: {
      'content-type': 'application/json',
      'idempotency-key': requestId,
      authorization: `Bearer ${by.token}`,
    },
    body: JSON.stringify({ name, community_id: 1, sport_id: 2 }),
  });
  return { status: reply.status, body: await reply.json() };
}

test('a repeated request gets the first response and changes nothing', async () => {
  const id = randomUUID();
  expect((await found(ana, id, '')).status).toBe(400);
  // A refusal is not remembered: the user corrects the form and tries again.
  const first = await found(ana, id, 'Net Gains');
  expect(first).toMatchObject({ status: 200, body: { name: 'Net Gains' } });
  expect(await found(ana, id, 'Net Gains')).toEqual(first);
  expect((await found(ana, randomUUID(), 'Net Gains')).body.id).not.toBe(first.body.id);
  // Nobody gets another user's response, which may hold secrets.
  expect((await found(ben, id, 'Early Birds')).body.name).toBe('Early Birds');
});
