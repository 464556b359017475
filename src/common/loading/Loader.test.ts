/*
 * Checks which state a `Loader` shows after successful, failed, outdated and overlapping requests,
 * with and without a cached value. Requests stay pending until a test answers them, so the tests
 * decide the order of the responses.
 */
import { APIResponse } from '../http';
import { Loader, type LoadResponse } from './Loader';

const GET = { method: 'GET', url: '/', headers: {} };
/**
 * `model` is present even when undefined, so a 200 without a value stores undefined and the state
 * becomes 'gone'.
 */
const reply = <Value>(status: number, model?: Value, isOutdated = false): LoadResponse<Value> =>
  Object.assign(new APIResponse(GET, status, null, isOutdated), { model });

function loaderOf<Value>(options: { cached?(): Value | undefined; isPrivate?(value: Value): boolean } = {}) {
  const pending: ((response: LoadResponse<Value>) => void)[] = [];
  const loader = new Loader<Value>({ ...options, load: () => new Promise((send) => pending.push(send)) });
  const load = (response: LoadResponse<Value>, start = loader.load) => {
    const done = start();
    // `start` calls the `load` option before its first await, so the newest request is already on
    // the stack. Older ones stay in `pending` for the test to answer.
    pending.pop()!(response);
    return done;
  };
  return { loader, pending, load };
}

test.each([
  ['a value', reply(200, 'a'), 'loaded'],
  ['a success without the value', reply<string>(200), 'gone'],
  ['404', reply<string>(404), 'gone'],
  ['410', reply<string>(410), 'gone'],
  ['403', reply<string>(403), 'private'],
  ['400', reply<string>(400), 'failed'],
  ['500', reply<string>(500), 'failed'],
  ['a response to an earlier session', reply<string>(520, undefined, true), 'loading'],
])('the state after %s', async (_, response, state) => {
  const { loader, load } = loaderOf<string>();
  await load(response);
  expect(loader.state).toBe(state);
});

test('only the newest response counts', async () => {
  const { loader, pending, load } = loaderOf<string>();
  const slow = loader.load();
  await load(reply(200, 'new'));
  // The second request has been popped, so index 0 is the first one. Its number is no longer the
  // newest, and its response is ignored.
  pending[0]!(reply(200, 'old'));
  await slow;
  expect(loader.value).toBe('new');
});

test('a failed or unmodified refresh keeps the value, a failed reload does not', async () => {
  const { loader, load } = loaderOf<string>();
  await load(reply(200, 'a'));
  await load(reply(304));
  expect(await load(reply(500), loader.refresh)).toBe(false);
  // The outcome of the first load still stands, so the state stays 'loaded' and only `hasFailed`
  // tells of the 500.
  expect(loader).toMatchObject({ state: 'loaded', value: 'a', hasFailed: true, isRefreshing: false });
  await load(reply(500), loader.reload);
  expect(loader.state).toBe('failed');
  // Starting a request clears `hasFailed` synchronously, so a retry shows 'loading' before any
  // response.
  void loader.load();
  expect(loader.state).toBe('loading');
});

test('a cached value shows at once, and is gone when its store drops it', async () => {
  let cached: string | undefined = 'a';
  const { loader, load } = loaderOf({ cached: () => cached });
  expect(loader.state).toBe('loaded');
  await load(reply(200, 'a'));
  // With a 'loaded' outcome, a missing value means that it was removed. Before any response it
  // would mean 'loading'.
  cached = undefined;
  expect(loader.state).toBe('gone');
});

test('an empty cached list is empty only once the server has said so', async () => {
  const { loader, load } = loaderOf<string[]>({ cached: () => [] });
  // An empty array may just mean that the store was never filled, so it counts as no value until a
  // request succeeds.
  expect(loader.state).toBe('loading');
  await load(reply(500));
  expect(loader.state).toBe('failed');
  await load(reply(200));
  expect(loader.state).toBe('loaded');
});

test('a private value waits for the response, and opens when access is granted later', async () => {
  const club = { isOpen: false };
  const { loader, load } = loaderOf({ cached: () => club, isPrivate: ({ isOpen }) => !isOpen });
  expect(loader.state).toBe('loading');
  await load(reply(403));
  expect(loader.state).toBe('private');
  // No new request is made: the outcome is still 'private', but `isPrivate` is asked first and now
  // lets the value through.
  club.isOpen = true;
  expect(loader.state).toBe('loaded');
});
