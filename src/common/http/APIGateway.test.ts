/*
 * Drives real gateways against a mocked `fetch` and checks both sides: the requests that go out
 * and the responses that callers get back. Tests create their own gateway through `signedIn`, so
 * sessions and middlewares do not leak between them, while the `fetch` and console spies are
 * shared. Before each test the console spies are reset and the reply returns to an empty JSON
 * object. The last test covers `path` alone.
 */
import { Configuration } from '../configuration';
import { APIFetchType, RestGateway } from './APIGateway';
import { path } from './path';

const log = { warn: jest.spyOn(console, 'warn'), error: jest.spyOn(console, 'error') };
const send = jest.spyOn(globalThis, 'fetch');
/**
 * Builds a new `Response` per call, because a body can be read only once. The constructor throws
 * if a 204 or 304 is given a body, even an empty string, hence the null.
 */
const replies = (status: number, text: string) =>
  send.mockImplementation(async () => new Response([204, 304].includes(status) ? null : text, { status }));

async function signedIn(token = 'T1') {
  const gateway = new RestGateway();
  await gateway.init(token, '1.0');
  return gateway;
}

beforeAll(() => Configuration.init());
beforeEach(() => {
  log.warn.mockReset();
  log.error.mockReset();
  replies(200, '{}');
});

test('a read sends its parameters in the URL, a write in the body', async () => {
  const gateway = await signedIn();
  await gateway.sendWithToken('GET', '/meets', {
    ids: '1,2',
    types: ['a', 'b&c'],
    open: false,
    n: 0,
    x: null,
  });
  await gateway.sendWithToken('GET', '/meets', { skip: undefined, status: [] });
  await gateway.sendWithToken('PUT', '/users/5', { name: 'An', bio: null });
  await gateway.sendWithToken('POST', '/pings', undefined, { outputCasing: 'camelCase' });
  await gateway.send('POST', '/auth/token', { email: 'a@b.c' });
  const sent = send.mock.calls.map(([url, request]) => ({ url, ...request }));
  // `send` is not reset between tests, so only the last five calls are compared. A null is left
  // out of a URL but kept in a JSON body, and a write without parameters still sends `{}`.
  expect(sent.slice(-5)).toMatchObject([
    { url: 'http://localhost:8080/api/meets?ids=1%2C2&types%5B%5D=a&types%5B%5D=b%26c&open=false&n=0' },
    { url: 'http://localhost:8080/api/meets' },
    { body: '{"name":"An","bio":null}', headers: { Authorization: 'Bearer T1', 'X-Version': '1.0' } },
    { body: '{}', headers: { 'x-output-casing': 'camelCase' } },
    { headers: expect.not.objectContaining({ Authorization: expect.anything() }) },
  ]);
});

// A body of `0` must survive, so only a parsed null falls back to the raw text, which gives the
// string 'null'. Empty text fails to parse and becomes null.
test.each([
  [200, '{"a":1}', { a: 1 }, true],
  [200, '0', 0, true],
  [200, 'null', 'null', true],
  [200, 'as it is', 'as it is', true],
  [204, '', null, true],
  [304, '', null, true],
  [404, '{"error_code":"x"}', { error_code: 'x' }, false],
])('parses the response %i %s', async (status, text, body, isSuccess) => {
  replies(status, text);
  expect(await (await signedIn()).sendWithToken('GET', '/a')).toMatchObject({ status, body, isSuccess });
});

test('"not modified" is a success only for a read', async () => {
  replies(304, '');
  expect((await (await signedIn()).sendWithToken('PUT', '/a')).isSuccess).toBe(false);
});

test('a network or middleware failure resolves to a response', async () => {
  const gateway = await signedIn();
  const middleware = jest.fn();
  gateway.registerMiddleware(middleware);
  // Rejects one call only. The second request gets the default 200 reply, so it reaches the
  // middleware, whose rejection ends in the same catch as a network error.
  send.mockRejectedValueOnce(new Error('Network request failed'));
  const lost = await gateway.sendWithToken('GET', '/a');
  expect(lost).toMatchObject({ status: 520, body: 'Network request failed', isSuccess: false });
  expect(middleware).not.toHaveBeenCalled();
  middleware.mockRejectedValue(new Error('broken'));
  expect(await gateway.sendWithToken('GET', '/a')).toMatchObject({ status: 520, body: 'broken' });
});

test('an HTML page counts as no response', async () => {
  const gateway = await signedIn();
  const page = () => new Response('<html>', { headers: { 'Content-Type': 'text/html; charset=utf-8' } });
  send.mockImplementation(async () => page());
  expect(await gateway.sendWithToken('GET', '/a')).toMatchObject({ status: 520, isSuccess: false });
});

// The seconds close a half-second window in which the abort must fall. The JSON around the text
// adds 11 characters, so the picture has 300,011 / 10 = 30,001 ms on top of 15,000: it is still
// pending at 44.7 s and has failed by 45.2 s.
test.each([
  ['a read', 'GET', 0, 30],
  ['a change', 'PUT', 1000, 15.2],
  ['a picture over a slow network', 'PUT', 300_000, 45.2],
] as const)('%s that hangs fails in time', async (_, method, size, seconds) => {
  const gateway = await signedIn();
  // Must come before the request, which starts its timeout timer as it is sent.
  jest.useFakeTimers();
  // This request never settles by itself. It rejects only through the abort signal, so the outcome
  // proves that the timer fired.
  send.mockImplementation(
    (_url, request) =>
      new Promise((_, reject) => request!.signal!.addEventListener('abort', () => reject(new Error('lost')))),
  );
  const outcome = jest.fn();
  const asked = gateway.sendWithToken(method, '/a', { text: 'a'.repeat(size) }).then(outcome);
  await jest.advanceTimersByTimeAsync(seconds * 1000 - 500);
  expect(outcome).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(500);
  jest.useRealTimers();
  await asked;
  expect(outcome).toHaveBeenCalledWith(expect.objectContaining({ status: 520, body: 'lost' }));
});

test('a response that ends the session is withheld from its caller', async () => {
  const gateway = await signedIn();
  // The session ends while the middlewares run, after the first outdated check has passed. Only
  // the second check can withhold this response.
  gateway.registerMiddleware(() => gateway.init(null, '1.0'));
  replies(401, '{}');
  expect(await gateway.sendWithToken('PUT', '/a')).toMatchObject({ isOutdated: true });
});

test('unexpected statuses are logged, with secrets masked', async () => {
  replies(409, '{"token":"hidden1"}');
  const gateway = await signedIn('hidden2');
  const parameters = { password: 'hidden3', links: ['/m/1?at=hidden4'] };
  // Neither of the first two replies may be logged: 409 is expected by this caller, and 403 is on
  // the gateway's own list.
  await gateway.sendWithToken('PUT', '/a', parameters, { passStatuses: [409] });
  replies(403, '');
  await gateway.sendWithToken('PUT', '/a', parameters);
  expect(log.error).not.toHaveBeenCalled();
  replies(409, '{"token":"hidden1"}');
  await gateway.sendWithToken('PUT', '/a', parameters);
  // A read carries its parameters in the URL, so this covers masking in the logged address as well
  // as in the bodies.
  await gateway.sendWithToken('GET', '/a', { access_token: 'hidden5' });
  const text = log.error.mock.calls.flat().join();
  expect(text).toContain('PUT http://localhost:8080/api/a (409)');
  expect(text).not.toContain('hidden');
});

test('a response from an earlier session reaches neither middleware nor caller', async () => {
  const gateway = await signedIn();
  const middleware = jest.fn();
  gateway.registerMiddleware(middleware);
  let answer: (reply: Response) => void = () => {};
  // Keeps the request open until `answer` is called, so the session can change in between. `fetch`
  // is reached before `sendWithToken` returns, so `answer` already belongs to the latest request.
  send.mockImplementation(() => new Promise((resolve) => (answer = resolve)));

  const load = gateway.sendWithToken('GET', '/users/5');
  await gateway.init(null, '1.0');
  // Signing in again does not revive the old request: the session count has moved on twice since
  // it was sent.
  await gateway.init('T2', '1.0');
  answer(new Response('{"name":"An"}', { status: 401 }));
  expect(await load).toMatchObject({ status: 520, isOutdated: true, isSuccess: false });
  expect(middleware).not.toHaveBeenCalled();

  // Re-initialising for the same user keeps the session, and unauthenticated requests have none.
  const again = gateway.sendWithToken('GET', '/users/5');
  await gateway.init('T2', '1.0');
  answer(new Response('{}'));
  expect((await again).isSuccess).toBe(true);
  const open = gateway.send('GET', '/variables');
  await gateway.init('T3', '1.0');
  answer(new Response('{}'));
  expect((await open).isSuccess).toBe(true);
});

test('the sign-out request carries the token being ended', async () => {
  const gateway = await signedIn();
  // Deliberately not awaited. The headers are built synchronously during the call, so clearing the
  // token on the next line cannot change them.
  void gateway.sendWithToken('DELETE', '/auth/token');
  void gateway.init(null, '1.0');
  expect(send.mock.lastCall?.[1]?.headers).toMatchObject({ Authorization: 'Bearer T1' });
});

test('an image response is saved as a file', async () => {
  // Replaces the browser functions for object URLs and file reading. 'AQID' is the base64 form of
  // the bytes 1, 2, 3.
  URL.createObjectURL = () => 'data:image/jpeg;base64,AQID';
  globalThis.FileReader = class {
    result = '';
    onload = () => {};
    async readAsDataURL(blob: Blob) {
      this.result = `data:image/jpeg;base64,${Buffer.from(await blob.arrayBuffer()).toString('base64')}`;
      this.onload();
    }
  } as never;
  const gateway = await signedIn();
  // The two replies differ on purpose: the text '123' would be 'MTIz' in base64, so 'AQID' shows
  // that the content was read back from the saved file's address.
  send.mockImplementation(async (url) =>
    String(url).startsWith('data:') ? new Response(new Uint8Array([1, 2, 3])) : new Response('123'),
  );
  const { body } = await gateway.sendWithToken('GET', '/a', {}, { fetchType: APIFetchType.Blob });
  expect(body).toEqual({
    data: 'data:image/jpeg;base64,AQID',
    path: 'data:image/jpeg;base64,AQID',
    base64: 'AQID',
  });
});

test('an interpolated path value stays one segment', () => {
  const typed = ['a/b?c#d', 'Bóng đá', '..', '.', 7];
  // Parsing with `URL` matters, because the parser resolves dot segments: a plain '..' would turn
  // `/slugs/../x` into `/x`.
  expect(typed.map((slug) => new URL(path`/slugs/${slug}/x`, 'http://a').pathname)).toEqual([
    '/slugs/a%2Fb%3Fc%23d/x',
    '/slugs/B%C3%B3ng%20%C4%91%C3%A1/x',
    '/slugs/%252E%252E/x',
    '/slugs/%252E/x',
    '/slugs/7/x',
  ]);
});
