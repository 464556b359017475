/*
 * Exercises sign-up, sign-in, sessions, password resets and identity providers, mostly through
 * requests to one server shared by all the tests. Accounts, mails and the moved clock therefore
 * carry over from test to test, and order matters: Ana's password is changed by one test, which
 * stores the new one in ANA for the next. Tests that need an untouched account register their own
 * address.
 */
import { UserProvider, UserStatus } from '../../contract/index.ts';
import { outbox } from '../core/live/outbox.ts';
import { users } from '../core/data/users.ts';
import { network } from '../../test/network.ts';
import { startServer } from '../testing.ts';
import { countFailure, forgetFailures, refuseTooMany } from './attempts.ts';

const ANA = { name: 'Ana Silva', email: 'ana@example.com', password: 'secret1' };
let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
  // Signs up with capitals and surrounding spaces, so that later sign-ins with other spellings
  // show that addresses are normalised.
  await server.anybody.post('/users', { ...ANA, email: ' Ana@Example.com ' });
});
afterAll(() => server.close());

const signIn = (body: object) => server.anybody.post('/auth/token', body);
/**
 * Yields 200 while the session behind the token lasts and 401 once it has ended.
 */
const ownRecord = ({ auth_token, user_id }: { auth_token: string; user_id: number }) =>
  network
    .fetch(`${server.url}/api/users/${user_id}`, { headers: { authorization: `Bearer ${auth_token}` } })
    .then((reply) => reply.status);

/**
 * Takes the address from the newest mail, so it must be called before another mail is sent.
 */
const lastLink = () => /http\S+/.exec(outbox.first({ kind: 'mail' }, '-id')!.body)![0];
/**
 * Submits the form behind a reset link, always choosing secret3; `more` appends further form
 * fields.
 */
const useLink = async (link: string, more = '') => {
  const headers = { 'content-type': 'application/x-www-form-urlencoded' };
  return (await network.fetch(link, { method: 'POST', headers, body: `password=secret3${more}` })).status;
};

test('signing in requires the correct password', async () => {
  const { status, body } = await signIn({ email: 'ANA@example.com ', password: ANA.password });
  expect([status, await ownRecord(body)]).toEqual([200, 200]);
  // Both cases must give the same reply, which does not tell a wrong password from an unknown
  // address.
  for (const wrong of [
    { ...ANA, password: 'secret2' },
    { ...ANA, email: 'nobody@example.com' },
  ])
    expect(await signIn(wrong)).toEqual({ status: 400, body: { error_code: 'invalid_credentials' } });
});

// Apart from the duplicate account, each row spoils just one field, so the refusal can only come
// from that field.
test.each([
  ['a second account', ANA, 'account_exists'],
  ['a blank name', { ...ANA, email: 'b@example.com', name: '  ' }, 'failed_validation'],
  ['a short password', { ...ANA, email: 'b@example.com', password: '12345' }, 'failed_validation'],
  ['no address', { ...ANA, email: 'ana' }, 'failed_validation'],
])('signing up is refused with %s', async (_, account, error_code) => {
  expect(await server.anybody.post('/users', account)).toEqual({ status: 400, body: { error_code } });
});

test('a closed account reveals its status only with the correct password', async () => {
  const bo = { name: 'Bo', email: 'bo@example.com', password: 'secret1' };
  const { user_id } = (await server.anybody.post('/users', bo)).body;
  users.patch(user_id, { status: UserStatus.Blocked });
  const page = expect.stringMatching(new RegExp(`^http://.+/players/@${user_id}$`));
  const blocked = { status: 'account_blocked', user_id, page };
  expect(await signIn(bo)).toMatchObject({ status: 403, body: blocked });
  users.patch(user_id, { status: UserStatus.Deleting });
  expect(await signIn(bo)).toMatchObject({ status: 410, body: { ...blocked, status: UserStatus.Deleting } });
  // The account is still closing here, yet a wrong guess gets the ordinary 400 and learns nothing
  // of that.
  expect(await signIn({ ...bo, password: 'guessed' })).toMatchObject({ status: 400 });
});

test('ten wrong passwords block sign-in for 15 minutes', async () => {
  const email = 'target@example.com';
  await server.anybody.post('/users', { ...ANA, email });
  // The guesses are sent at once, so an attempt has to be counted before its password check
  // finishes; otherwise more than ten could slip through.
  const guesses = await Promise.all(Array.from({ length: 12 }, () => signIn({ email, password: 'a guess' })));
  // Ten of the twelve are within the limit for one account, which leaves two refused.
  expect(guesses.filter(({ status }) => status === 429)).toHaveLength(2);
  // Even the correct password is refused while the account's limit is reached.
  expect(await signIn({ email, password: ANA.password })).toMatchObject({ status: 429 });
  // The limit belongs to the pair of IP address and account, so Ana can still sign in from the
  // same IP address.
  expect(await signIn(ANA)).toMatchObject({ status: 200 });
  // The window is 900 seconds, so 901 takes the clock just past it.
  await server.anybody.put('/dev/clock', { by: 901 });
  expect(await signIn({ email, password: ANA.password })).toMatchObject({ status: 200 });
});

test('only failed sign-ins count towards the limit per IP address', () => {
  // Each round counts an attempt and takes it back, so 150 successes stay clear of the limit of
  // 100 per IP address. The made-up address keeps these counts apart from those of the requests in
  // other tests.
  for (let person = 0; person < 150; person++) {
    refuseTooMany('club house', `${person}@example.com`);
    countFailure('club house', `${person}@example.com`);
    forgetFailures('club house', `${person}@example.com`);
  }
  // One failure per account stays far below the limit of ten, so only the total per IP address can
  // cause the refusal of a new account.
  for (let guess = 0; guess < 100; guess++) countFailure('club house', `${guess}@example.com`);
  expect(() => refuseTooMany('club house', 'new@example.com')).toThrow();
});

test('signing out ends the session, and changing the password ends all others', async () => {
  // Three sessions of one user: one changes the password, one is ended by that change, and one
  // signs out.
  const [here, there, gone] = await Promise.all([signIn(ANA), signIn(ANA), signIn(ANA)]);
  const as = (token: string, method: string, path: string, body: object) =>
    network.fetch(`${server.url}/api${path}`, {
      method,
      headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json' },
      body: JSON.stringify(body),
    });
  await as(gone.body.auth_token, 'DELETE', '/auth/token', { device_id: 'phone' });
  expect(await ownRecord(gone.body)).toBe(401);
  await as(here.body.auth_token, 'PUT', `/users/${here.body.user_id}`, { password: 'secret2' });
  // The session that made the change goes on; only the other is ended.
  expect([await ownRecord(here.body), await ownRecord(there.body)]).toEqual([200, 401]);
  // Later tests sign in with ANA, so the object has to follow the change.
  ANA.password = 'secret2';
});

test('a reset link works once, and an address without an account is refused', async () => {
  const ask = (email: string) => server.anybody.post('/users/password-change-request', { email });
  expect(await ask('nobody@example.com')).toEqual({ status: 400, body: { error_code: 'unknown_email' } });
  expect((await ask(ANA.email)).status).toBe(204);
  // Kept from the first mail, before the requests below send more.
  const link = lastLink();
  for (let times = 0; times < 9; times++) await ask(ANA.email);
  // Ten requests leave five mails. The filter names no recipient, so a mail sent by an earlier
  // test would upset this count.
  expect(outbox.where({ kind: 'mail' })).toHaveLength(5);
  // The first link still works after newer ones were sent, but not a second time.
  expect([await useLink(link), await useLink(link)]).toEqual([200, 404]);
  expect(await signIn({ ...ANA, password: 'secret3' })).toMatchObject({ status: 200 });
});

test('a reset link stops working when the password is changed in the app', async () => {
  const email = 'rosa@example.com';
  const rosa = (await server.anybody.post('/users', { name: 'Rosa', email, password: 'secret1' })).body;
  await server.anybody.post('/users/password-change-request', { email });
  const client = server.clientWith({ ...server.anybody, id: rosa.user_id, token: rosa.auth_token });
  await client.put(`/users/${rosa.user_id}`, { password: 'secret2' });
  // The link was mailed before the change and is otherwise unused, so only the new password can
  // have ended it.
  expect(await useLink(lastLink())).toBe(404);
});

test('a device gets pushes while its session lasts', async () => {
  const email = 'sam@example.com';
  const sam = { name: 'Sam', email, password: 'secret1' };
  const signedUp = (await server.anybody.post('/users', sam)).body;
  const devices = () => users.get(signedUp.user_id)!.devices.map(({ device_id }) => device_id);
  const phones = [];
  // Signing up already opens a session, so one sign-in is enough for a second.
  for (const { auth_token, user_id } of [signedUp, (await signIn(sam)).body]) {
    const phone = server.clientWith({ ...server.anybody, id: user_id, token: auth_token });
    // push returns the new length, which names the devices 'phone 1' and 'phone 2'.
    await phone.put(`/users/${user_id}/devices`, { device_id: `phone ${phones.push(phone)}` });
  }
  expect(devices()).toEqual(['phone 1', 'phone 2']);
  // The change is made from the first phone, so the second loses its session and its device with
  // it.
  await phones[0]!.put(`/users/${signedUp.user_id}`, { password: 'secret2' });
  expect(devices()).toEqual(['phone 1']);
  await phones[0]!.del('/auth/token');
  expect(devices()).toEqual([]);
});

describe('with an identity provider', () => {
  const provider = UserProvider.AppleId;
  // Has the development route issue a signed token for an identity of the test's choosing.
  const identity = (external_id: string, email: string) =>
    server.anybody.post('/dev/identity-token', { provider, external_id, name: 'Kim', email });

  test('only the signed token is trusted', async () => {
    const { identity_token } = (await identity('kim.1', 'kim@example.com')).body;
    const first = await signIn({ provider, identity_token });
    // The same identity leads to the same user, whatever name is sent beside the token.
    const again = await signIn({ provider, identity_token, name: 'Other' });
    expect(again.body.user_id).toBe(first.body.user_id);
    const [head, , signature] = identity_token.split('.');
    // Swaps the payload but keeps the original signature. The distant expiry rules out that the
    // token is refused for its age.
    const forged = Buffer.from(JSON.stringify({ provider, external_id: 'kim.1', exp: 1e15 })).toString(
      'base64url',
    );
    // In turn: an identity claimed without a signed token, a changed payload, and a genuine token
    // presented for another provider. The attempt is spread last below, so its provider replaces
    // the default.
    for (const attempt of [
      { external_id: 'kim.1', token: 'kim.1' },
      { identity_token: [head, forged, signature].join('.') },
      { identity_token, provider: UserProvider.Facebook },
    ])
      expect(await signIn({ provider, ...attempt })).toMatchObject({ status: 400 });
  });

  test('the owner of an email address takes over an unverified account registered with it', async () => {
    // Someone else registers Lee's address first and waits for Lee to use the account.
    const trap = { name: 'Eve', email: 'lee@example.com', password: 'waiting' };
    const waiting = (await server.anybody.post('/users', trap)).body;
    const { identity_token } = (await identity('lee.1', 'Lee@Example.com')).body;
    // Lee gets the existing account, although the address is capitalised differently.
    expect((await signIn({ provider, identity_token })).body.user_id).toBe(waiting.user_id);
    // The earlier session and the earlier password must both stop working, or the first registrant
    // would keep access.
    expect(await ownRecord(waiting)).toBe(401);
    expect(await signIn(trap)).toMatchObject({ status: 400 });
  });

  test('whoever changed their address can keep their identity when they choose a password by link', async () => {
    const email = 'kim.new@example.com';
    const { identity_token } = (await identity('kim.old', 'kim.old@example.com')).body;
    const kim = (await signIn({ provider, identity_token })).body;
    const client = server.clientWith({ ...server.anybody, id: kim.user_id, token: kim.auth_token });
    // From here the account's address differs from the one that the identity was issued with.
    await client.put(`/users/${kim.user_id}`, { email });
    await server.anybody.post('/users/password-change-request', { email });
    const page = await (await network.fetch(lastLink())).text();
    // Keeping identities must be the user's own choice, so the page may not preselect it.
    expect(page).not.toContain('checked');
    expect(await useLink(lastLink(), '&keep_identities=1')).toBe(200);
    expect((await signIn({ provider, identity_token })).body.user_id).toBe(kim.user_id);
  });

  test.each([
    [
      'a reset link',
      async (email: string) => {
        await server.anybody.post('/users/password-change-request', { email });
        await useLink(lastLink());
      },
    ],
    [
      'another provider',
      async (email: string) => {
        const theirs = { provider: UserProvider.Facebook, external_id: `${email} herself`, email };
        const { identity_token } = (await server.anybody.post('/dev/identity-token', theirs)).body;
        await signIn({ provider: UserProvider.Facebook, identity_token });
      },
    ],
  ])('taking over an account by %s revokes the identity that registered it', async (way, takeOver) => {
    const email = `${way.replaceAll(' ', '.')}@example.com`;
    // The identity starts with an address of its own and moves to the contested one only
    // afterwards.
    const { identity_token } = (await identity(way, `eve.${email}`)).body;
    const eve = (await signIn({ provider, identity_token })).body;
    const client = server.clientWith({ ...server.anybody, id: eve.user_id, token: eve.auth_token });
    // Checked because the takeover would prove nothing if the address had not been changed.
    expect((await client.put(`/users/${eve.user_id}`, { email })).status).toBe(204);
    await takeOver(email);
    expect(await ownRecord(eve)).toBe(401);
    // The old identity may still sign in, but must no longer reach the account that was taken
    // over.
    expect((await signIn({ provider, identity_token })).body.user_id).not.toBe(eve.user_id);
  });
});
