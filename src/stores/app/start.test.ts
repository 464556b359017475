/*
 * Drives the app from launch to the page it settles on, against a test back end, and checks the
 * active page, the device storage and the calls made on the way. One server and one player serve
 * all the tests, while the storage, the network switch, the faults and the server variables are
 * reset before each. A typical test fills the storage with `signedInBefore`, sets up the network
 * or the server, launches, and then polls, because pages and data may arrive after `start` has
 * resolved. Other changes on the server, such as a new account or a saved locale, are not reset
 * here.
 */
import type { CoachRecord } from 'contract';
import type { Stores } from '~/stores';
import { NavigationPushTypes } from '~/stores/navigation';
import { device, eventually, launch, pause, quit } from '../../../test/app';
import { network } from '../../../test/network';
import { type BackEnd, type Player, startBackEnd } from '../../../test/server';

/** Server variables with no upgrade and no maintenance. */
const inService = { VERSION: null, VERSION_NOTIFY: null, MAINTENANCE_END_AT: null };

let server: BackEnd;
let kim: Player;

// The player is created on the running server, so the order matters. Later tests reuse this
// account.
beforeAll(async () => {
  server = await startBackEnd();
  kim = await server.newPlayer();
});
// The app quits first, so that it makes no more requests while the server stops.
afterAll(async () => {
  await quit();
  await server.stop();
});
// Quitting comes before the clearing, or the previous test's app could still write to the emptied
// storage. Faults and variables are reset here rather than at the end of a test, so a test that
// fails halfway doesn't affect the next one.
beforeEach(async () => {
  await quit();
  device.clear();
  network.isOffline = false;
  await server.dev('PUT', 'faults', []);
  await server.dev('PUT', 'variables', inService);
});

const pageOf = (app: Stores) => app.states.navigation.activeUri;
/**
 * Sorted, so that two lists can be compared whatever the order in which the keys were written.
 */
const kept = () => [...device.keys()].filter((key) => key.startsWith('zumaro:')).sort();
/**
 * Needs the exact URI, query included. Tests that can't know the whole URI poll with `startsWith`
 * instead.
 */
const shows = (app: Stores, uri: string) => eventually(() => pageOf(app) === uri);

/** Launches the app, and signs Kim in if nobody is signed in. */
async function open(how: Parameters<typeof launch>[0] = {}): Promise<Stores> {
  // `how` is spread last, so a caller can add a link or a version, or even replace the URL.
  const app = await launch({ url: server.url, ...how });
  await app.services.app.start();
  if (!app.states.auth.isLoggedIn) await app.services.auth.loginWithEmail(kim.email, kim.password);
  return app;
}

/** The storage of a device on which Kim is signed in. */
let kims: [string, string][] | undefined;

/**
 * The first call signs in for real and copies the resulting storage; later calls only restore that
 * copy. Call it before going offline or adding faults, since it needs the server every time, if
 * only for the token.
 */
async function signedInBefore(): Promise<void> {
  if (!kims) {
    await shows(await open(), '/screens/home');
    // Home can show before the channels have been stored, so the pending writes are flushed on
    // each attempt until their key appears. A copy taken earlier could lack data that the offline
    // tests rely on.
    await eventually(() => {
      saveNow();
      return device.has('zumaro:CHANNELS_STATE');
    });
    await quit();
    kims = [...device];
  }
  // Each call gets a token of its own, because some tests end the player's sessions and the copied
  // token may no longer be valid.
  const { auth_token } = await server.dev('POST', 'sign-in', { user_id: kim.userId });
  for (const [key, text] of kims) device.set(key, text);
  // Written after the copy, so that it replaces the old token. Stored values are JSON, hence the
  // quotes that `stringify` adds.
  device.set('zumaro:ACCESS_TOKEN', JSON.stringify(auth_token));
}

/**
 * Required at the time of the call, so that it comes from Jest's current module registry. An
 * import at the top would stay bound to the instance that was loaded first.
 */
const saveNow = () =>
  (require('~/common/storage') as typeof import('~/common/storage')).Storage.locals.flush();

test('a wrong password changes nothing; the right one opens home and connects live updates', async () => {
  const app = await launch({ url: server.url });
  await app.services.app.start();
  expect(pageOf(app)).toBe('/overlays/auth/welcome');

  // A refusal is an ordinary response, not an exception. The token must be missing both from
  // memory and from the storage, or the next start would take the player for signed in.
  const refused = await app.services.auth.loginWithEmail(kim.email, 'wrong');
  expect([refused.status, refused.errorCode]).toEqual([400, 'invalid_credentials']);
  expect([app.states.auth.token, device.has('zumaro:ACCESS_TOKEN')]).toEqual([null, false]);

  // The spaces around the address are deliberate: the sign-in has to succeed in spite of them.
  await app.services.auth.loginWithEmail(` ${kim.email} `, kim.password);
  await shows(app, '/screens/home');
  expect(app.states.user).toMatchObject({ userId: kim.userId, name: 'Kim Lee', onboarded: true });
  // The broker's address arrived only after the client was started.
  await eventually(() => app.states.app.mqttStatus === 'connected');
});

test('a sign-up whose response was lost succeeds when it is repeated, and only with its password', async () => {
  const { services, states } = await launch({ url: server.url });
  await services.app.start();
  const signUp = (password: string) => services.auth.signupWithEmail('Lee', 'lee@example.com', password);
  // With `after`, the request takes effect before the 500 is sent. The account therefore exists
  // although the app saw a failure, which is why the next attempt gets `account_exists`.
  await server.dev('PUT', 'faults', [{ method: 'POST', path: '/users', status: 500, after: true }]);
  expect((await signUp('secret7')).isSuccess).toBe(false);

  // The other password is tried first, while nobody is signed in, to show that repeating a sign-up
  // gives no access to an existing account.
  expect(await signUp('another')).toMatchObject({ status: 400, errorCode: 'account_exists' });
  expect(states.auth.isLoggedIn).toBe(false);
  expect((await signUp('secret7')).isSuccess).toBe(true);
  expect(states.auth.isLoggedIn).toBe(true);
});

test('without a connection the welcome page does not wait for the third-party sign-ins for ever', async () => {
  network.isOffline = true;
  const { services, states } = await launch({ url: server.url });
  // The flag is set from launch, so the loading has to clear it even when its requests fail.
  expect(states.auth.isLoadingProviders).toBe(true);
  await services.auth.loadProviders();
  expect(states.auth.isLoadingProviders).toBe(false);
});

test('home shows offline from cached data, and syncs as soon as the server is reachable', async () => {
  await signedInBefore();
  network.isOffline = true;
  const app = await open();
  // `loaded` is still false although home shows, which proves that the page came from the cached
  // copy. Nothing but the network changes afterwards, so the app has to retry by itself.
  expect([pageOf(app), app.states.user.loaded]).toEqual(['/screens/home', false]);
  network.isOffline = false;
  await eventually(() => app.states.user.loaded);
});

test('a start from cached data asks for the terms again if the server says that they have changed', async () => {
  await signedInBefore();
  const app = await launch({ url: server.url });
  const { api } = app.services.user;
  // Bound before the spy replaces the method. Calling `api.getUser` inside the mock would call the
  // mock again, without end.
  const getUser = api.getUser.bind(api);
  jest.spyOn(api, 'getUser').mockImplementation(async (id) => {
    const response = await getUser(id);
    // The cached user has accepted the terms, so only this answer from the server can bring up the
    // page.
    response.body.terms_accepted_at = 0;
    return response;
  });
  await app.services.app.start();
  await shows(app, '/overlays/onboard/accept-terms');
});

test('an app that a notification launched on a locked phone is active once it is unlocked', async () => {
  const { services, states } = await launch();
  // Read while the code was loading, before anything listened for changes.
  states.app.appState = 'background';
  // `start` is not called: `init` alone has to replace the outdated value.
  await services.app.init();
  expect(states.app.appState).toBe('active');
});

test('a language that was chosen on another device applies at the next start', async () => {
  await signedInBefore();
  // A second session plays the other device. The change goes straight to the server, so this
  // device's storage still holds the old language.
  const { auth_token } = await server.dev('POST', 'sign-in', { user_id: kim.userId });
  const save = (locale: string) =>
    network.fetch(`${server.url}/api/users/${kim.userId}/locale`, {
      method: 'PUT',
      headers: { Authorization: `Bearer ${auth_token}`, 'Content-Type': 'application/json' },
      body: JSON.stringify({ locale }),
    });
  await save('vi');
  await open();
  const { default: i18n } = require('~/common/i18n') as typeof import('~/common/i18n');
  await eventually(() => i18n.s('common:cancel') === 'Hủy');
  // The same player is used by later tests, so the language is set back.
  await save('en');
});

test('a session ended elsewhere opens the welcome page and clears the storage', async () => {
  await signedInBefore();
  // This has to follow `signedInBefore`, which creates a new session. In the other order the token
  // would still be valid.
  await server.dev('DELETE', `sessions/${kim.userId}`);
  const app = await launch({ url: server.url });
  await app.services.app.start();
  await shows(app, '/overlays/auth/welcome');
  expect([kept(), app.states.user.userId]).toEqual([[], null]);
});

test('a token without a user leads to the welcome page, also offline', async () => {
  await signedInBefore();
  // Only the token is left of the sign-in. Being offline, the app can't ask the server whom it
  // belongs to and has to decide from the storage.
  for (const key of ['zumaro:USER_ID', 'zumaro:USER_STATE']) device.delete(key);
  network.isOffline = true;
  const app = await launch({ url: server.url });
  await app.services.app.start();
  await shows(app, '/overlays/auth/welcome');
  expect(app.states.auth.isLoggedIn).toBe(false);
});

test('a sign-in while the user cannot be loaded still ends at home, not at the terms', async () => {
  // The first two requests for the user fail with 502 and the third gets through. Until then the
  // app can't know whether the terms were accepted, and must not take that for a no.
  await server.dev('PUT', 'faults', [{ method: 'GET', path: `/users/${kim.userId}`, status: 502, times: 2 }]);
  const app = await open();
  await shows(app, '/screens/home');
  expect(app.states.navigation.allUris).toEqual([]);
});

test('an offline sign-out is not undone by pending retries', async () => {
  await signedInBefore();
  network.isOffline = true;
  const app = await open();
  await app.services.auth.logout();
  // A page that the app wouldn't choose by itself, so that a late retry leading to home or to the
  // welcome page would be noticed.
  await app.services.navigation.post('/overlays/auth/login');
  network.isOffline = false;
  // Gives the retries that were waiting for the connection time to run.
  await pause(300);
  expect(pageOf(app)).toBe('/overlays/auth/login');
});

test('an offline sign-out ends the notifications of this browser', async () => {
  const streams: { isClosed: boolean }[] = [];
  // Stands in for the browser's class and records each connection, so that the test can see which
  // were closed. It is installed before the launch, so that the app finds it.
  class EventSource {
    isClosed = false;
    constructor() {
      streams.push(this);
    }
    close() {
      this.isClosed = true;
    }
  }
  Object.assign(globalThis, { EventSource });
  const app = await open();
  // Without this wait the list could be empty, and `every` is true for an empty list.
  await eventually(() => streams.length);
  network.isOffline = true;
  await app.services.auth.logout();
  expect(streams.every(({ isClosed }) => isClosed)).toBe(true);
  Reflect.deleteProperty(globalThis, 'EventSource');
});

test("the previous user's data and pending responses never reach the next user", async () => {
  const lee = await server.newPlayer();
  const app = await open();
  await shows(app, '/screens/home');
  // The response takes 400 ms, so that it can arrive after the sign-out and the next sign-in. The
  // request is therefore not awaited below.
  await server.dev('PUT', 'faults', [{ method: 'GET', path: `/users/${kim.userId}`, delay: 400 }]);
  const late = app.services.user.loadUser();
  // A coach and a log line that belong to the first user. Both have to be gone after the change of
  // user.
  app.states.coaches.merge([{ id: 7, user_id: 8 } as CoachRecord]);
  app.services.app.debug.log('Notice: see you at 8');
  await app.services.auth.logout();
  await app.services.auth.loginWithEmail(lee.email, lee.password);
  expect((await late).isOutdated).toBe(true);
  await shows(app, '/screens/home');
  expect(app.states.user.userId).toBe(lee.userId);
  expect(app.states.coaches.coaches).toEqual([]);
  expect(app.states.app.debug.logs.join()).not.toContain('Notice');
});

test('a second start supersedes the first', async () => {
  await signedInBefore();
  const app = await launch({ url: server.url });
  // Counts how many starts get as far as the notifications. Two calls would mean that the
  // superseded start had run on.
  const settled = jest.spyOn(app.services.notifications, 'initial');
  await Promise.all([app.services.app.start(), app.services.app.start()]);
  await shows(app, '/screens/home');
  await eventually(() => app.states.app.initialized);
  expect(settled).toHaveBeenCalledTimes(1);
});

// The copies are broken in different ways: JSON that is cut off, an object whose `coaches` is a
// number, and an array in place of an object.
test.each(['{"userId": 5, "pub', '{"publicId":"x","userId":1,"coaches":7}', '[]'])(
  'startup tolerates a corrupt offline copy of the user: %s',
  async (copy) => {
    await signedInBefore();
    device.set('zumaro:USER_STATE', copy);
    const app = await launch({ url: server.url });
    await app.services.app.start();
    await shows(app, '/screens/home');
  },
);

test('after an update, the app opens offline with what it knew, except for what it can no longer read', async () => {
  await signedInBefore();
  // Taken before the meets are added, as the list of keys that have to survive the update.
  const stored = kept();
  const meet = { id: 1, name: 'Doubles', hash: 'a1', participants: [{ id: 2 }] };
  // Each record breaks one thing: the name is an object, the participants are not an array, or a
  // participant's tags are a number. One bad record must not cost the good one beside it.
  const ofAnotherFormat = [
    { ...meet, id: 3, name: { en: 'Doubles' } },
    { ...meet, id: 4, participants: { 2: {} } },
    { ...meet, id: 5, participants: [{ id: 2, tags: 1 }] },
  ];
  device.set('zumaro:MEETS_STATE', JSON.stringify({ meets: [meet, ...ofAnotherFormat] }));
  network.isOffline = true;
  const app = await open({ version: '1.1 (2)' });
  expect(pageOf(app)).toBe('/screens/home');
  // Only meet 1 is left, and its hash has gone from `a1` to an empty string.
  expect(app.states.meets.meets.map(({ id, hash }) => [id, hash])).toEqual([[1, '']]);
  expect(kept()).toEqual(expect.arrayContaining(stored));
});

test.each([
  ['/overlays/upgrade-app/', { VERSION: '99.0.0', VERSION_NOTIFY: 'block' }],
  ['/overlays/maintenance', { MAINTENANCE_END_AT: String(Math.floor(Date.now() / 1000) + 3600) }],
])('%s blocks the app, after a sign-in and at a later start', async (page, variables) => {
  await server.dev('PUT', 'variables', variables);
  // Each round starts from the storage of the one before. The first signs in, the second starts
  // with that session, and the third has only the cached variables to tell it that the app is
  // blocked.
  for (const when of ['sign-in', 'online', 'offline']) {
    network.isOffline = when === 'offline';
    const app = await open();
    await shows(app, page);
    // Time for home to open by mistake after the blocking page.
    await pause(100);
    // `when` is on both sides only so that a failure names its round.
    expect([when, pageOf(app), app.states.navigation.screens.length]).toEqual([when, page, 0]);
    expect(app.services.app.mayOpenHome).toBe(false);
    // Without the flush, the next round might not find the session and the variables.
    saveNow();
    await quit();
  }
  network.isOffline = false;
  await server.dev('PUT', 'variables', inService);
  await shows(await open(), '/screens/home');
});

test('when launched in the background by a push, the app reports no presence until it is in the foreground', async () => {
  await signedInBefore();
  const app = await launch({ url: server.url });
  // Set between launch and start, so that the whole startup runs in the background.
  app.states.app.appState = 'background';
  const ping = jest.spyOn(app.services.user, 'ping');
  const settled = jest.spyOn(app.services.notifications, 'initial');
  await app.services.app.start();
  // Waits until the startup has reached the notifications, as an absence of pings would prove
  // nothing before that.
  await eventually(() => settled.mock.calls.length && app.states.app.mqttStatus === '');
  await pause(300);
  expect([ping.mock.calls.length, app.states.app.mqttStatus]).toEqual([0, '']);

  await app.services.app.onAppStateChange('active');
  await eventually(() => app.states.app.mqttStatus === 'connected');
  expect(ping).toHaveBeenCalledTimes(1);
});

test('home refreshes on a return to the app and after a lost connection, whatever page is on top', async () => {
  await signedInBefore();
  const app = await open();
  await eventually(() => app.states.app.mqttStatus === 'connected');
  // Puts another page on top, so that a refresh tied to home being visible would fail the test.
  await app.services.navigation.post('/screens/inbox');
  const refresh = jest.fn();
  app.states.app.bus.on('home.activities.refresh', refresh);
  await app.services.app.onAppStateChange('background');
  expect(refresh).not.toHaveBeenCalled();
  await app.services.app.onAppStateChange('active');
  expect(refresh).toHaveBeenCalledTimes(1);
  // A lost connection is imitated by setting the status directly. The refresh comes with the step
  // from `connection_lost` to `connected`, which brings the count from 1 to 2.
  app.states.app.mqttStatus = 'connection_lost';
  app.states.app.mqttStatus = 'connected';
  expect(refresh).toHaveBeenCalledTimes(2);
});

test('an optional upgrade is shown once above the tabs, also after a browser reload', async () => {
  await signedInBefore();
  await server.dev('PUT', 'variables', { VERSION: '99.0.0', VERSION_NOTIFY: 'alert' });
  await shows(await open(), '/overlays/upgrade-app-alert-box/');
  saveNow();
  await quit();
  // The upgrade is now cached before the browser's URL opens its tab.
  network.isOffline = true;
  const app = await open({ link: `${server.url}/screens/inbox` });
  const { navigation } = app.states;
  await eventually(() => navigation.screens[0]?.route.uri.startsWith('/screens/inbox'));
  await shows(app, '/overlays/upgrade-app-alert-box/');
  // The cached upgrade and the opening of the tab could each show the alert, but there must be
  // only one.
  expect(navigation.allUris).toHaveLength(1);
});

test('a link that cannot be decoded opens its page all the same, above home', async () => {
  await signedInBefore();
  // `100%` is not a valid escape, so decoding it throws. `readLink` keeps it as it is and drops
  // `x`, which gives the reference `AB1` and the query `at=100%`.
  const app = await open({ link: 'https://zumaro.example/m/AB1?x=1&at=100%' });
  await shows(app, '/overlays/meet-detail/by-ref/AB1?at=100%');
  expect(app.states.navigation.screens).toHaveLength(1);
  await eventually(() => app.states.app.initialized);
});

test('a link that never opened does not replace the page of the next start or of another tab', async () => {
  await signedInBefore();
  const MAINTENANCE_END_AT = String(Math.floor(Date.now() / 1000) + 3600);
  await server.dev('PUT', 'variables', { MAINTENANCE_END_AT });
  // Both starts are blocked by the maintenance, first without a page in the link and then with a
  // meet. Neither may come back once the app is in service.
  for (const path of ['/', '/m/AB1']) {
    await shows(await open({ link: server.url + path }), '/overlays/maintenance');
    saveNow();
    await quit();
  }
  await server.dev('PUT', 'variables', inService);
  const { navigation } = (await open({ link: `${server.url}/screens/inbox` })).states;
  await eventually(() => navigation.screens.at(-1)?.route.uri.startsWith('/screens/inbox'));
  expect(navigation.allUris).toEqual([]);
});

test('a link opened with an ended session opens after the next sign-in', async () => {
  await signedInBefore();
  // Without the cached user the start depends on the server, which refuses the ended session.
  device.delete('zumaro:USER_STATE');
  await server.dev('DELETE', `sessions/${kim.userId}`);
  const app = await launch({ url: server.url, link: `${server.url}/m/AB1` });
  await app.services.app.start();
  await shows(app, '/overlays/auth/welcome');
  await app.services.auth.loginWithEmail(kim.email, kim.password);
  await eventually(() => pageOf(app)?.startsWith('/overlays/meet-detail/by-ref/AB1'));
});

describe('a shared link opened before signing up', () => {
  const HOUR = 3_600_000;
  const invitation = '/overlays/meet-detail/by-ref/AB1?at=k';

  // Unlike `open`, this doesn't sign in. Repeated calls act as reloads, since the device storage
  // is kept between them.
  async function startAt(path: string): Promise<Stores> {
    const app = await launch({ url: server.url, link: server.url + path });
    await app.services.app.start();
    return app;
  }

  /** Opens the link while signed out, and reloads two pages of the sign-up. */
  async function openAndReload(): Promise<Stores> {
    // The shared link comes first and the sign-up pages after it, so it has to survive two
    // launches with other links.
    await startAt('/m/AB1?at=k');
    await startAt('/overlays/auth/signup');
    return startAt('/overlays/help/terms-of-service');
  }

  test('opens after the sign-up, once', async () => {
    const app = await openAndReload();
    await app.services.auth.loginWithEmail(kim.email, kim.password);
    await shows(app, invitation);
    expect(app.states.navigation.screens).toHaveLength(1);
    saveNow();
    await quit();
    const later = await open();
    await shows(later, '/screens/home');
    // A link that was wrongly kept would open over home within this time.
    await pause(100);
    expect(pageOf(later)).toBe('/screens/home');
  });

  test('opens after the sign-in if it was tapped on the welcome page', async () => {
    const app = await startAt('/');
    // The second URL is not a shared link. It comes last to show that it doesn't displace the meet
    // that is waiting for the sign-in.
    for (const url of [`${server.url}/m/AB1?at=k`, 'fb1://authorize/#access_token=T1&state=s'])
      expect(await app.services.app.url.onOpenURL({ url })).toBe(false);
    await app.services.auth.loginWithEmail(kim.email, kim.password);
    await shows(app, invitation);
  });

  test('opens with home after an onboarding that ended on another page', async () => {
    const app = await startAt('/m/AB1?at=k');
    const { auth, navigation, user } = app.services;
    await auth.signupWithEmail('Noa Park', 'noa@example.com', 'secret7');
    await shows(app, '/overlays/onboard/accept-terms');
    await user.acceptTerms();
    await user.addCommunity(1);
    // The onboarding ends on a help page instead of home. The invitation is expected only once
    // that page has been popped.
    await navigation.post('/overlays/help/FAQ', null, undefined, NavigationPushTypes.REPLACE_TO_ROOT);
    await navigation.pop();
    await shows(app, invitation);
  });

  async function signsInWithoutIt(app: Stores): Promise<void> {
    await app.services.auth.loginWithEmail(kim.email, kim.password);
    await shows(app, '/screens/home');
    await pause(100);
    expect(pageOf(app)).toBe('/screens/home');
  }

  test('does not open for the next person', async () => {
    const app = await openAndReload();
    // Nobody has signed in, so a token is set by hand to give the sign-out a session to end. The
    // sign-out has to discard the waiting link too.
    app.states.auth.token = 'T1';
    await app.services.auth.logout();
    await signsInWithoutIt(app);
  });

  test('does not open a day later', async () => {
    const now = Date.now;
    // The link is stored with a clock that is 25 hours slow and read with the right one, so it
    // looks 25 hours old. The real function is saved first, or the mock would call itself.
    const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() - 25 * HOUR);
    const app = await openAndReload();
    clock.mockRestore();
    await signsInWithoutIt(app);
  });
});

test('pings stop when maintenance is detected after startup', async () => {
  const app = await open();
  const ping = jest.spyOn(app.services.user, 'ping');
  // Shows first that pings do run, as otherwise their absence below would mean nothing.
  app.services.user.initSeenPings(0);
  await eventually(() => ping.mock.calls.length > 0);

  await server.dev('PUT', 'variables', { MAINTENANCE_END_AT: String(Math.floor(Date.now() / 1000) + 3600) });
  await app.services.app.syncVariables();
  // The server is in service again, but the app hasn't synced since. Only the maintenance that it
  // remembers can hold the ping back.
  await server.dev('PUT', 'variables', inService);
  ping.mockClear();
  app.services.user.initSeenPings(0);
  // Timers fire in order, so the ping's has run by then.
  await pause(1);
  expect(ping).not.toHaveBeenCalled();
});
