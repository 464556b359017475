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
type Way = 'password' | 'Apple' | 'Facebook' | 'Facebook without an address' | 'link';
const TEXTS = {
  lostToApple:
    'You now log in with Apple. Your old password no longer works; you can choose a new one in your account.',
  lostToFacebook:
    'You now log in with Facebook. Your old password no longer works; you can choose a new one in your account.',
  hasNone: 'This account logs in with Apple or Facebook. "Forgot your password?" gives you a password, too.',
};

/** What the person reads on each way back in to the account, and whether it is another one. */
const table: [madeBy: Way, ways: [Way, ...string[]][]][] = [
  ['password', [['password'], ['Apple', TEXTS.lostToApple], ['Facebook', TEXTS.lostToFacebook], ['link']]],
  ['Apple', [['password', TEXTS.hasNone], ['Apple'], ['Facebook'], ['link']]],
  ['Facebook', [['password', TEXTS.hasNone], ['Apple'], ['Facebook'], ['link']]],
  ['Facebook without an address', [['Facebook without an address']]],
];
const rows = table.flatMap(([madeBy, ways]) => ways.map(([way, ...read]) => [madeBy, way, read] as const));

/** A new phone. Returns the account that it is signed in to, and what it says. */
async function onNewPhone(act: (app: Stores) => Promise<unknown>) {
  await quit();
  device.clear();
  const app = await launch({ url: server.url });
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
  } else if (way === 'link') {
    expect((await auth.sendPasswordResetInstructions(email)).isSuccess).toBe(true);
    const [{ body }] = (await server.dev('GET', 'outbox?kind=mail')).slice(-1);
    const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
    await network.fetch(/http\S+/.exec(body)![0], { method: 'POST', headers, body: `password=${PASSWORD}` });
    await auth.loginWithEmail(email, PASSWORD);
  } else {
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
  const isIn = way !== 'password' || madeBy === 'password';
  expect([userId, read]).toEqual([isIn ? made.userId : null, expected]);
});
