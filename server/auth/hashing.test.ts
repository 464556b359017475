/*
 * Checks how many password hashes run at the same time and that refused requests start none. The
 * wrapper around `scrypt` still does the real hashing, but counts in one shared object how many
 * are running, the highest number at once and how many have finished. The tests send requests to a
 * started server and then compare that object, which is reset before each test.
 */
import { network } from '../../test/network.ts';
import { startServer } from '../testing.ts';

const mockHashes = { running: 0, most: 0, done: 0 };

function mockCounted(scrypt: (...args: unknown[]) => void) {
  return (...args: unknown[]) => {
    const done = args.pop() as (...result: unknown[]) => void;
    // The call counts itself first: if one hash is running, a second makes `running` 2 and so
    // `most` 2.
    mockHashes.most = Math.max(mockHashes.most, (mockHashes.running += 1));
    scrypt(...args, (...result: unknown[]) => {
      // Lowered before `done` is called, so a hash that the callback starts isn't counted as
      // overlapping this one.
      mockHashes.running -= 1;
      mockHashes.done += 1;
      done(...result);
    });
  };
}
jest.mock('node:crypto', () => {
  const actual = jest.requireActual('node:crypto');
  return { ...actual, scrypt: mockCounted(actual.scrypt) };
});

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => void (server = await startServer()));
afterAll(() => server.close());
beforeEach(() => void Object.assign(mockHashes, { running: 0, most: 0, done: 0 }));

const FORM = { 'content-type': 'application/x-www-form-urlencoded' };
const signUp = (about: object) =>
  server.anybody.post('/users', { name: 'Ana', password: 'secret1', ...about });

test('one network address gets only a few password hashes at a time', async () => {
  const all = await Promise.all(
    Array.from({ length: 12 }, (_, index) => signUp({ email: `${index}@example.com` })),
  );
  expect(all.map(({ status }) => status)).toEqual(all.map(() => 200));
  // `most` shows that the limit of two was reached but not passed, and `done` that the waiting
  // requests were served, not dropped.
  expect(mockHashes).toEqual({ running: 0, most: 2, done: 12 });
});

test('no password is hashed for a request that is refused anyway', async () => {
  await signUp({ email: 'taken@example.com' });
  // The sign-up that takes the address hashes a password itself, so the count starts again after
  // it.
  mockHashes.done = 0;
  const stranger = server.newPerson('Bo');
  const statuses = [
    await signUp({ email: 'taken@example.com' }),
    await signUp({ email: 'new@example.com', name: ' ' }),
    await stranger.put(`/users/${stranger.id - 1}`, { password: 'secret1' }),
    await network.fetch(`${server.url}/new-password/unknown`, {
      method: 'POST',
      body: 'password=secret1',
      headers: FORM,
    }),
  ].map(({ status }) => status);
  expect([statuses, mockHashes.done]).toEqual([[400, 400, 403, 404], 0]);
});
