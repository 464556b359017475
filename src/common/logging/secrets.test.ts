/*
 * Checks that secrets are masked in links, JSON text, bearer tokens and nested objects while the
 * text around them stays readable. The import is renamed because `describe` is also a Jest global.
 */
import { describe as inLog, maskSecrets } from './secrets';

// In the encoded link, masking ends at %26, so x%3D1 survives. The escaped quote must not end the
// password early, and 'at' counts only as a link parameter or a JSON name.
test.each([
  ['/overlays/meet-detail/5?at=Ab12&tab=chat', '/overlays/meet-detail/5?at=•••&tab=chat'],
  [
    'https://go.example/?link=https%3A%2F%2Fzumaro.example%2Fm%2FAB1%3Fat%3DAb12%26x%3D1',
    'https://go.example/?link=https%3A%2F%2Fzumaro.example%2Fm%2FAB1%3Fat%3D•••%26x%3D1',
  ],
  ['{"password": "a\\"b", "name": "An"}', '{"password": "•••", "name": "An"}'],
  ['Authorization Bearer Ab.12-x', 'Authorization Bearer •••'],
  ['Unexpected token < at position 0; look at=once', 'Unexpected token < at position 0; look at=once'],
])('%s', (text, masked) => expect(maskSecrets(text)).toBe(masked));

test('secrets in objects are masked at every depth, and other values are kept', () => {
  const record = {
    auth_token: 'x1',
    user: { password: 'x2', notification_token: null, name: 'An' },
    headers: { Authorization: 'Bearer x3' },
    links: ['/c/5?at=x4'],
  };
  expect(JSON.parse(inLog(record))).toEqual({
    auth_token: '•••',
    user: { password: '•••', notification_token: null, name: 'An' },
    headers: { Authorization: '•••' },
    links: ['/c/5?at=•••'],
  });
});

// JSON.stringify returns undefined for undefined and throws on a cycle, so both fall back to
// String(). An error gives its stack, hence the partial match.
test('a value that cannot be serialised as JSON still gives a string', () => {
  const loop: { self?: unknown } = {};
  loop.self = loop;
  expect([inLog(undefined), inLog(loop), inLog(new Error('GET /m?at=x5'))]).toEqual([
    'undefined',
    '[object Object]',
    expect.stringContaining('Error: GET /m?at=•••'),
  ]);
});
