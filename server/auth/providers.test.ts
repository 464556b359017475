/** @jest-environment node */
import { createHmac, generateKeyPairSync, hash, sign, type KeyObject } from 'node:crypto';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { UserProvider } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { users } from '../core/data/users.ts';
import { network } from '../../test/network.ts';
import { startServer } from '../testing.ts';

const newKey = () => generateKeyPairSync('rsa', { modulusLength: 2048 });
const [first, second] = [newKey(), newKey()];
/**
 * The request carries this text as it is, while the token's `nonce` claim holds its SHA-256
 * digest.
 */
const NONCE = 'chosen by the phone';
const { AppleId, Facebook } = UserProvider;

/** What the provider publishes, by key id. */
const published: Record<string, KeyObject> = { first: first.publicKey };
/**
 * While true, the key server answers 500, as if the provider had failed.
 */
let isDown = false;
let provider: Server;
let server: Awaited<ReturnType<typeof startServer>>;

beforeAll(async () => {
  jest.spyOn(globalThis, 'fetch').mockImplementation(network.fetch as typeof fetch);
  provider = createServer((_request, reply) => {
    // Read anew for each request, so a key that a test adds to `published` is served without a
    // restart. The property name becomes the `kid` by which a token's header refers to the key.
    const keys = Object.entries(published).map(([kid, key]) => ({ ...key.export({ format: 'jwk' }), kid }));
    reply.writeHead(isDown ? 500 : 200).end(JSON.stringify({ keys }));
  });
  // Port 0 lets the system choose a free port, so the address can be read only once the server is
  // listening.
  await new Promise<void>((listening) => provider.listen(0, '127.0.0.1', listening));
  const keysUrl = `http://127.0.0.1:${(provider.address() as AddressInfo).port}`;
  // Both providers share one key server, which ignores the path, so the same key can sign for
  // either. Their tokens differ in issuer and app id.
  server = await startServer({
    identityStandIn: false,
    identityIssuers: {
      [AppleId]: { url: 'https://apple.example', keysUrl: `${keysUrl}/apple`, appId: 'com.club.app' },
      [Facebook]: { url: 'https://facebook.example', keysUrl: `${keysUrl}/facebook`, appId: '1234' },
    },
  });
});
afterAll(async () => {
  await server.close();
  provider.close();
});

/**
 * Claims and header fields are spread over the valid defaults. One set to undefined is left out of
 * the token, because JSON.stringify skips it.
 */
interface Parts {
  claims?: object;
  header?: object;
  /**
   * Gets the encoded header and claims joined by a dot, and returns the raw signature bytes.
   */
  sign?: (text: string) => Buffer;
}

const rs256 =
  ({ privateKey }: typeof first) =>
  (text: string) =>
    sign('sha256', Buffer.from(text), privateKey);

/** A valid token of Apple's, but for these parts. */
function token({ claims, header, sign: signed = rs256(first) }: Parts = {}): string {
  const parts = [
    { alg: 'RS256', kid: 'first', ...header },
    {
      iss: 'https://apple.example',
      aud: 'com.club.app',
      sub: '001.kim',
      email: 'kim@example.com',
      email_verified: 'true',
      nonce: hash('sha256', NONCE),
      exp: clock.now() + 600,
      ...claims,
    },
  ];
  // The signature covers this encoded text, not the JSON, so it can be made only after both parts
  // are encoded and joined.
  const text = parts.map((part) => Buffer.from(JSON.stringify(part)).toString('base64url')).join('.');
  return `${text}.${signed(text).toString('base64url')}`;
}

const signIn = (identity_token: string, more: object = {}) =>
  server.anybody.post('/auth/token', {
    provider: AppleId,
    identity_token,
    nonce: NONCE,
    name: 'Kim',
    ...more,
  });

test("a provider's own token signs in, again to the same account", async () => {
  const { status, body } = await signIn(token());
  expect(status).toBe(200);
  // This token has no email, so the account can be found only by the identity that the first
  // sign-in stored.
  expect((await signIn(token({ claims: { email: undefined } }))).body.user_id).toBe(body.user_id);

  // Another subject and another address, so this has to become a separate account. It also shows
  // that a Facebook token is accepted without `email_verified`.
  const claims = { iss: 'https://facebook.example', aud: '1234', sub: '77', email: 'lee@example.com' };
  const viaFacebook = await signIn(token({ claims: { ...claims, email_verified: undefined } }), {
    provider: Facebook,
  });
  expect(viaFacebook.status).toBe(200);
  expect(viaFacebook.body.user_id).not.toBe(body.user_id);
});

test('without a name, nothing of the address is shown', async () => {
  const claims = { sub: '001.secretive', email: 'jane.doe.1984@example.com' };
  // Neither the token nor the request has a name, so the account gets a placeholder in the
  // language of `locale` with a random number from 10000 to 99999.
  const { body } = await signIn(token({ claims }), { name: undefined, locale: 'vi-VN' });
  const { name, username } = users.get(body.user_id)!;
  expect([name, username]).toEqual([
    expect.stringMatching(/^Người chơi \d+$/),
    expect.stringMatching(/^nguoi\.choi\.\d+$/),
  ]);
});

// Each row spoils a valid sign-in: `body` changes the request and the other parts change the
// token. The row with the unknown key relies on `second` not being published yet, which the last
// test changes, so that test has to stay after this one.
test.each<[string, Parts & { body?: object }]>([
  ['for another app', { claims: { aud: 'com.other.app' } }],
  ['of another issuer', { claims: { iss: 'https://evil.example' } }],
  ['for another provider', { body: { provider: Facebook } }],
  ['for another sign-in', { body: { nonce: 'chosen by somebody else' } }],
  ['without the nonce', { body: { nonce: undefined } }],
  ['that has expired', { claims: { exp: clock.now() - 1 } }],
  ['that never expires', { claims: { exp: undefined } }],
  ['signed with another key', { sign: rs256(second) }],
  ['signed with an unknown key', { header: { kid: 'second' }, sign: rs256(second) }],
  ['without a signature', { header: { alg: 'none' }, sign: () => Buffer.from('none') }],
  [
    'signed with the public key as a shared secret',
    {
      header: { alg: 'HS256' },
      // The PEM text of the public key serves as the HMAC secret. A check that let the token's
      // header choose the algorithm would accept this signature, since it holds the same key.
      sign: (text) =>
        createHmac('sha256', first.publicKey.export({ type: 'spki', format: 'pem' }))
          .update(text)
          .digest(),
    },
  ],
  ['of the stand-in, which is off', { header: { alg: 'EdDSA' } }],
])('a token %s is refused', async (_, { body, ...parts }) => {
  expect(await signIn(token(parts), body)).toEqual({
    status: 400,
    body: { error_code: 'invalid_credentials' },
  });
});

test('an address that the provider has not verified opens no account', async () => {
  const { body } = await server.anybody.post('/users', {
    name: 'Ana',
    email: 'ana@example.com',
    password: 'secret1',
  });
  // A boolean here, while the default token has the string 'true'. Both forms have to be
  // understood.
  const claims = { sub: '001.eve', email: 'ana@example.com', email_verified: false };
  expect((await signIn(token({ claims }))).body.user_id).toBeUndefined();
  // Once the address is verified, the identity is linked to the account that already holds it
  // instead of opening another.
  expect((await signIn(token({ claims: { ...claims, email_verified: true } }))).body.user_id).toBe(
    body.user_id,
  );
});

test("a provider's new key is found, and its failure is not the user's", async () => {
  published.second = second.publicKey;
  // Made before the clock is moved. It lasts 600 seconds, so it is still valid one minute later.
  const renewed = token({ header: { kid: 'second' }, sign: rs256(second) });
  const later = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
  expect((await signIn(renewed)).status).toBe(200);

  isDown = true;
  const warn = jest.spyOn(console, 'error').mockImplementation();
  // `Date.now()` already returns the mocked time here, so this is 62 minutes after the start, not
  // 61.
  later.mockReturnValue(Date.now() + 61 * 60_000);
  // The token itself is valid and signed with a published key. Only fetching the keys fails, hence
  // 503 and not the 400 of wrong credentials.
  expect((await signIn(token({ claims: { exp: clock.now() + 600 } }))).status).toBe(503);
  expect(warn).toHaveBeenCalled();
  later.mockRestore();
});
