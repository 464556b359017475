import { network } from '../../test/network.ts';
import { clock } from '../core/clock.ts';
import { jobs } from '../core/jobs.ts';
import { users } from '../core/data/users.ts';
import { createServer } from '../server.ts';
import { startServer } from '../testing.ts';

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
afterAll(() => server.close());
const dev = (name: string, body: object) => server.anybody.put(`/dev/${name}`, body);

test('the development endpoints refuse remote and cross-site requests', async () => {
  const knock = async (headers: Record<string, string>) =>
    (await network.fetch(`${server.url}/api/dev/log`, { headers })).status;
  expect(await knock({})).toBe(200);
  expect(await knock({ origin: server.url })).toBe(200);
  expect(await knock({ origin: 'http://evil.test' })).toBe(404);
  expect(await knock({ origin: 'http://evil.test', host: 'evil.test' })).toBe(404);
});

test('injected faults fail requests, drop responses and are used up', async () => {
  const ana = server.newPerson('Ana');
  const save = (bio: string) =>
    ana.put(`/users/${ana.id}/profile`, { bio }).then(
      ({ status }) => status,
      () => 'lost',
    );
  const bio = () => users.get(ana.id)!.bio;
  await dev('faults', [
    { method: 'PUT', path: '/users/*/profile', status: 503 },
    { method: 'PUT', path: '/users/*/profile', status: 0 },
    { method: 'PUT', path: '/users/*/profile', status: 500, after: true },
    { method: 'PUT', path: '/users/*/profile', status: 0, after: true, delay: 30 },
  ]);
  expect([await save('one'), bio(), await save('two'), bio()]).toEqual([503, null, 'lost', null]);
  expect([await save('three'), bio(), await save('four'), bio()]).toEqual([500, 'three', 'lost', 'four']);
  expect(await save('five')).toBe(204);
});

test('advancing the clock runs due jobs, each at its own time', async () => {
  const ran: [string, number][] = [];
  const start = clock.now();
  const later = jobs.define('later', (ref: string) => void ran.push([ref, clock.now() - start]));
  const weekly = jobs.define('weekly', (week: number) => {
    ran.push([`week ${week}`, clock.now() - start]);
    weekly.book(week + 1, clock.now() + 7000);
  });
  weekly.book(1, start + 5000);
  later.book('b', start + 9000);
  later.book('a', start + 20_000);
  later.book('a', start + 1000);
  later.book('never', start + 2000);
  later.cancel('never');
  await dev('clock', { by: 13_000, paused: true });
  expect(ran).toEqual([
    ['a', 1000],
    ['week 1', 5000],
    ['b', 9000],
    ['week 2', 12_000],
  ]);
  expect(clock.now() - start).toBeGreaterThanOrEqual(13_000);
  await dev('clock', { paused: false });
});

test('a failing job is rolled back, logged and retried', () => {
  const error = jest.spyOn(console, 'error').mockImplementation(() => {});
  const ana = server.newPerson('Ana');
  let tries = 0;
  const job = jobs.define('unlucky', (id: number) => {
    users.patch(id, { bio: `try ${++tries}` });
    if (tries === 1) throw new Error('bad luck');
  });
  job.book(ana.id, clock.now());
  jobs.runDue();
  expect([tries, users.get(ana.id)!.bio, error.mock.calls.length]).toEqual([1, null, 1]);
  error.mockRestore();
  jobs.runDue(clock.now() + 61);
  expect(users.get(ana.id)!.bio).toBe('try 2');
});

test('a reset loads a new world at the requested time', async () => {
  const at = 1804419000;
  expect((await server.anybody.post('/dev/reset', { world: 'full', at })).body.now).toBeCloseTo(at, -1);
  const linh = { email: 'linh@demo.test', password: 'let-us-play' };
  expect((await server.anybody.post('/auth/token', linh)).status).toBe(200);
  await server.anybody.post('/dev/reset', { world: 'empty' });
  expect((await server.anybody.post('/auth/token', linh)).status).toBe(400);
});

test('the development password is loopback only, and the endpoints are off by default', async () => {
  await server.close();
  await expect(createServer({ port: 0, host: '0.0.0.0', world: 'full' })).rejects.toThrow('DEMO_PASSWORD');
  const own = { port: 0, host: '127.0.0.1', world: 'empty', devEndpoints: false } as const;
  const { url, close } = await createServer(own);
  expect((await network.fetch(`${url}/api/dev/log`)).status).toBe(404);
  await close();
  server = await startServer({ devEndpoints: true });
});
