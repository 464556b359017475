/*
 * Runs the app against a started back end to check which account each way of signing in opens, and
 * which alerts the user reads. Both tests create an account on one cleared device and enter it
 * from another: `onNewPhone` launches the app and records the alerts, and `enter` carries out one
 * way of signing in. The cases share one server, so random addresses keep their accounts apart.
 */
import { randomUUID } from 'node:crypto';
import type { Stores } from '~/stores';
import { device, launch, quit } from '../../../test/app';
import { network } from '../../../test/network';
import { type BackEnd, startBackEnd } from '../../../test/server';

let server: BackEnd;
beforeAll(async () => {
  server = await startBackEnd();
});
afterAll(async () => {
  await quit();
  await server.stop();
});

const PASSWORD = 'secret1';
type Way =
  | 'password'
  | 'Apple'
  | 'Facebook'
  | 'Facebook without an address'
  | 'link'
  | 'link, "Yes"'
  | 'link, "No"';
const TEXTS = {
  lostToApple: 'You now log in with Apple only. To use a password, choose one in your account.',
  lostToFacebook: 'You now log in with Facebook only. To use a password, choose one in your account.',
  hasNone: 'This account logs in with Apple or Facebook. "Forgot your password?" gives you a password, too.',
};

/** What the person reads on each way back in to the account, and whether it is another one. */
const table: [madeBy: Way, ways: [Way, ...string[]][]][] = [
  ['password', [['password'], ['Apple', TEXTS.lostToApple], ['Facebook', TEXTS.lostToFacebook], ['link']]],
  ['Apple', [['password', TEXTS.hasNone], ['Apple'], ['Facebook'], ['link']]],
  ['Facebook', [['password', TEXTS.hasNone], ['Apple'], ['Facebook'], ['link']]],
  ['Facebook without an address', [['Facebook without an address']]],
];
/**
 * Gives one row per way in, 4 + 4 + 4 + 1 = 13 in all. For example, the "Apple" entry starts with
 * ['Apple', 'password', [TEXTS.hasNone]], and a way without texts gets an empty list.
 */
const rows = table.flatMap(([madeBy, ways]) => ways.map(([way, ...read]) => [madeBy, way, read] as const));

/** A new phone. Returns the account that it is signed in to, and what it says. */
async function onNewPhone(act: (app: Stores) => Promise<unknown>) {
  await quit();
  device.clear();
  const app = await launch({ url: server.url });
  // The sign-in alerts have an empty title, so `title || message` records their message, in the
  // order shown.
  const read: string[] = [];
  (require('~/platform/system-alert') as typeof import('~/platform/system-alert')).setAlertRenderer(
    ({ title, message }) => read.push(title || message!),
  );
  await app.services.app.start();
  await act(app);
  return { userId: app.states.user.userId, read };
}

async function enter({ services: { auth } }: Stores, way: Way, email: string): Promise<void> {
  if (way === 'password') {
    const response = await auth.loginWithEmail(email, PASSWORD);
    if (!response.isSuccess) auth.explainLogin(response);
  } else if (way.startsWith('link')) {
    expect((await auth.sendPasswordResetInstructions(email)).isSuccess).toBe(true);
    // Takes the newest mail as the one just requested, which holds because the cases run one after
    // another.
    const [{ body: mail }] = (await server.dev('GET', 'outbox?kind=mail')).slice(-1);
    const link = /http\S+/.exec(mail)![0];
    // Splitting 'link, "Yes"' at the quotes gives "Yes" as the second part. For a plain 'link'
    // there is no second part, and `answer` is undefined.
    const [, answer] = way.split('"');
    const form = await (await network.fetch(link)).text();
    // Finds the form field whose label starts with the answer. Its name and value are posted with
    // the password; without an answer, the password is posted alone.
    const [, field, value] = new RegExp(`name="(\\w+)"\\s+value="(\\d)"[^>]*> ${answer}`).exec(form) ?? [];
    expect(Boolean(field)).toBe(Boolean(answer));
    const body = `password=${PASSWORD}${field ? `&${field}=${value}` : ''}`;
    const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
    await network.fetch(link, { method: 'POST', headers, body });
    await auth.loginWithEmail(email, PASSWORD);
  } else {
    // Replacing the "@" leaves a login that is not an address but is still unique to the case. The
    // stubbed `prompt` returns it to whatever asks.
    const login = way === 'Facebook without an address' ? email.replace('@', ' ') : email;
    Object.assign(window, { prompt: () => login });
    await (way === 'Apple' ? auth.loginWithApple() : auth.loginWithFacebook());
  }
}

test.each(rows)('an account made by %s, entered by %s', async (madeBy, way, expected) => {
  const email = `${randomUUID()}@example.com`;
  const made = await onNewPhone((app) =>
    madeBy === 'password'
      ? app.services.auth.signupWithEmail('Kim', email, PASSWORD)
      : enter(app, madeBy, email),
  );
  expect(made).toEqual({ userId: expect.any(Number), read: [] });
  const { userId, read } = await onNewPhone((app) => enter(app, way, email));
  // A password opens only an account that was made with one. For the others the log-in is refused,
  // so `userId` is expected to stay null.
  const isIn = way !== 'password' || madeBy === 'password';
  expect([userId, read]).toEqual([isIn ? made.userId : null, expected]);
});

test.each<[Way, read: string[], opensWithApple: boolean]>([
  ['Facebook', [TEXTS.lostToFacebook], false],
  ['link, "Yes"', [], true],
  ['link, "No"', [], false],
])('an account made by Apple whose address has changed, entered by %s', async (way, read, opensWithApple) => {
  const [first, email] = [`${randomUUID()}@example.com`, `${randomUUID()}@example.com`];
  const { userId } = await onNewPhone(async (app) => {
    await enter(app, 'Apple', first);
    expect((await app.services.user.updateUserAccount(email)).isSuccess).toBe(true);
  });
  expect(await onNewPhone((app) => enter(app, way, email))).toEqual({ userId, read });
  // Apple still uses the first address here. After "Yes" it opens the same account; after "No", or
  // after entering by Facebook, it must not.
  const byApple = await onNewPhone((app) => enter(app, 'Apple', first));
  expect(byApple.userId === userId).toBe(opensWithApple);
});
