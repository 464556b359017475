/*
 * Tests how the app starts and keeps its footing: login, links, Back and reload, several tabs at
 * once, notifications, and trouble with the cache, the server or the session. Many tests log in as
 * a demo player and then disturb the page, by cutting requests, removing browser features or
 * changing the back end through its development endpoints. Such a disturbance has to be in place
 * before the load that should meet it, so init scripts and routes come before the `goto` or
 * `reload`.
 */
import { devices } from '@playwright/test';
import { CompetitionPrivacy, GroupVisibility, MeetPrivacy } from '../contract';
import { createCompetition } from './api/competitions';
import { as, button, expect, fillIn, logIn, openSignedIn, press, sees, test } from './browser';
import { browserClock } from './clock';

const LINH = 'linh@demo.test';
const [LOS_ANGELES, PICKLEBALL] = [4, 36];

test('a wrong password shows an error, and the right one opens the five tabs', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('link', { name: 'Log in' }).click();
  await fillIn(page, LINH, 'not-this-one');
  await expect(page.getByText("That email and password don't match")).toBeVisible();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  // The failed attempt keeps the address, so a typing error in the password doesn't cost the whole
  // form.
  await expect(page.getByLabel('Email')).toHaveValue(LINH);

  await fillIn(page, LINH);

  // Home comes last, so that its press, too, has to switch tabs.
  for (const name of ['Discover', 'Community', 'Stats', 'Inbox', 'Home']) {
    await page.getByRole('tab', { name }).click();
    await expect(page.getByRole('tab', { name })).toHaveAttribute('aria-selected', 'true');
    await expect(page).toHaveURL(new RegExp(`/screens/${name.toLowerCase()}$`));
  }
});

test("overlays open by URL, and close by button and by the browser's Back", async ({ page }) => {
  await logIn(page, LINH);
  await page.goto('/overlays/players/2');
  await expect(page).toHaveURL(/players\/2$/);
  await expect(page.getByRole('tab', { name: 'Home' })).toBeHidden();

  // The overlay was loaded by its address, on top of the home page that the login left in the
  // history.
  await page.goBack();

  await expect(page).toHaveURL(/screens\/home$/);
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('Back closes only the menu, a reload returns to the page under a sheet, and a link opens after login', async ({
  page,
  browser,
  baseURL,
}) => {
  await logIn(page, LINH);
  await page
    .getByRole('button', { name: /Joining/ })
    .first()
    .click();
  // Read from the page, since the test opens whichever meet comes first. The same heading then
  // identifies the meet after the reload and for the stranger.
  const title = { name: await page.getByRole('heading', { level: 1 }).innerText() };
  await page.getByRole('button', { name: 'More' }).click();
  const question = page.getByRole('dialog');
  await expect(question).toBeVisible();
  // The menu has a history entry of its own, so Back must use up that one and leave the meet open.
  await page.goBack();
  await expect(question).toBeHidden();

  await page.getByRole('button', { name: 'Share' }).first().click();
  await expect(page.getByRole('button', { name: 'Copy message' })).toBeVisible();
  await page.reload();
  await expect(page.getByRole('heading', title)).toBeVisible();

  // A page made by the browser itself gets a new context, with no session and no storage in common
  // with the first. The clock script has to be added before `goto`, because it runs at page load.
  const stranger = await browser.newPage({ baseURL });
  await stranger.addInitScript(browserClock);
  await stranger.goto(page.url());
  await stranger.getByRole('link', { name: 'Log in' }).click();
  await fillIn(stranger, 'marcus@demo.test');
  await expect(stranger.getByRole('heading', title)).toBeVisible();
  await stranger.close();
});

test('tabs share one push stream, and the next tab takes it over', async ({ page, context }) => {
  let streams = 0;
  // Listens on the context, not on the page, so that requests from both tabs add to one count.
  context.on('request', (request) => (streams += Number(request.url().includes('/api/push/'))));
  await context.grantPermissions(['notifications']);
  await logIn(page, 'ida@demo.test');
  await expect.poll(() => streams).toBe(1);

  const other = await context.newPage();
  await other.goto('/screens/home');
  // The second tab waits for a lock that the first one holds. Once a request is pending, the tab
  // has got as far as it can, and the count below proves that it opened no stream.
  await expect
    .poll(() => other.evaluate(async () => (await navigator.locks.query()).pending?.length))
    .toBe(1);
  expect(streams).toBe(1);

  // Closing a tab frees its locks. The waiting tab then opens a stream, which makes 2 requests in
  // total.
  await page.close();
  await expect.poll(() => streams).toBe(2);
});

test.describe('in Firefox, which only prompts at a press,', () => {
  test.use({ userAgent: 'Mozilla/5.0 (Android 16; Mobile; rv:153.0) Gecko/153.0 Firefox/153.0' });

  test('the settings turn on notifications', async ({ page }) => {
    await page.addInitScript(() => {
      // `navigator.userActivation` doesn't tell, since each look of the test at the page counts as a press too.
      let isPressed = false;
      // Listens in the capture phase, so the flag is set before the click reaches the button's own
      // handler.
      addEventListener('click', () => (isPressed = true), true);
      const notifications = {
        permission: 'default',
        // Without a click the answer stays 'default', as if the browser had declined to prompt.
        // The method changes `this.permission`, so it has to be called on the object itself.
        async requestPermission() {
          if (isPressed) this.permission = 'granted';
          return this.permission;
        },
      };
      // Replaces the browser's own `Notification` before any code of the app can read it.
      Object.assign(window, { Notification: notifications });
    });
    await openSignedIn(page, LINH, '/overlays/settings/notifications');
    const notice = page.getByRole('alert').filter({ hasText: 'Notifications are off' });
    await expect(notice).toBeVisible();
    await press(page, 'Turn on');
    await expect(notice).toBeHidden();
  });
});

test.describe('in Chrome on Android, which can prompt but not show notifications,', () => {
  test.use({ userAgent: devices['Pixel 7'].userAgent });

  test('nobody is asked, and the settings say why', async ({ page }) => {
    await page.addInitScript(() => {
      // Leaves a visible trace on the page, since a call from within the browser can't be counted
      // here directly.
      const requestPermission = async () => document.body.append('asked');
      Object.assign(window, { Notification: { permission: 'default', requestPermission } });
    });
    // Starts to wait before the page opens, as the request may go out while it is still loading.
    const pushes = page.waitForRequest('**/api/push/*');
    await openSignedIn(page, LINH, '/overlays/settings/notifications');
    await expect(page.getByRole('alert')).toHaveText(/^This browser can't show notifications/);
    await expect(page.getByRole('button', { name: 'Turn on' })).toBeHidden();
    // The app connects after it would have asked.
    await pushes;
    // A text that isn't there yet also counts as hidden, so this check means something only after
    // the moment for asking has passed.
    await expect(page.getByText('asked')).toBeHidden();
  });
});

test('two tabs both stay connected, and one follows when the other logs out', async ({ page, context }) => {
  let connections = 0;
  // Counts the sockets of the first tab alone. A second one would mean that it had lost its
  // connection and made another.
  page.on('websocket', () => (connections += 1));
  await logIn(page, 'ida@demo.test');
  const other = await context.newPage();
  await other.goto('/overlays/settings');
  await expect(other.getByText('Log out')).toBeVisible();
  // If one tab had disconnected the other, that one would have reconnected by now.
  await other.waitForTimeout(6000);
  expect(connections).toBe(1);

  // The first tab isn't touched or reloaded, so the news of the logout has to reach it by itself.
  await other.getByText('Log out').click();
  await expect(page.getByRole('link', { name: 'Log in' })).toBeVisible();
});

test('a browser without the newest methods of the language opens home', async ({ page }) => {
  await page.addInitScript(() => {
    // Owners with the methods to remove: static ones from the constructor, the others from the
    // prototype. The script runs before the app's code, so any fallback has to be in place before
    // the app calls one of them.
    const newest: [object, string[]][] = [
      [Map, ['groupBy']],
      [Object, ['groupBy']],
      [Promise, ['withResolvers', 'try']],
      [Array, ['fromAsync']],
      [Array.prototype, ['toSorted', 'toReversed', 'toSpliced', 'with']],
      [Set.prototype, ['union', 'intersection', 'difference', 'isSubsetOf']],
      [Iterator.prototype, ['map', 'filter', 'toArray']],
    ];
    // `Reflect.deleteProperty` reports its result instead of throwing, so a method that the
    // browser never had does no harm.
    for (const [owner, names] of newest) for (const name of names) Reflect.deleteProperty(owner, name);
  });
  await openSignedIn(page, 'ida@demo.test');
  await sees(page, 'Doubles under the lights');
});

test('a broken link still opens the app', async ({ page }) => {
  await logIn(page, LINH);
  // `%E0%A4%A` breaks off in the middle of a character and a lone `%` encodes nothing, so
  // `decodeURIComponent` throws on both. The browser resolves the dots in the last link itself and
  // asks for `/x`.
  for (const link of ['/m/%E0%A4%A?at=100%', '/overlays/nothing/here', '/c/../../x?at=%']) {
    await page.goto(link);
    await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  }
});

test('a session that the server ends leads back to the first page, and a reload stays there', async ({
  page,
  backEnd,
}) => {
  await logIn(page, 'marcus@demo.test');
  // Signs in for the user's id, which the next address needs.
  const { user_id } = await backEnd.dev('POST', 'sign-in', { email: 'marcus@demo.test' });
  await backEnd.dev('DELETE', `sessions/${user_id}`);
  // Any request reveals the ended session, and one may have done so already.
  await page
    .getByRole('tab', { name: 'Inbox' })
    .click({ timeout: 1000 })
    .catch(() => {});
  await sees(page, /^You've been logged out/);
  await expect(page.getByRole('link', { name: 'Log in' })).toBeVisible();
  // If the old session were still stored, the reload would try to use it again.
  await page.reload();
  await expect(page.getByRole('link', { name: 'Log in' })).toBeVisible();
});

test('without a server the app opens with cached data, and shows that it is reconnecting', async ({
  page,
  backEnd,
}) => {
  await page.goto(backEnd.url);
  await page.getByRole('link', { name: 'Log in' }).click();
  await fillIn(page, LINH);
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();

  // Cuts the connection only after home has loaded once, so that there is something in the cache.
  // The patterns cover the API and the live socket, and leave the app's own files to load.
  await page.route('**/api/**', (route) => route.abort());
  // Applies to sockets that are opened from now on, so it takes the reload to put the app offline.
  await page.routeWebSocket('**/live', (socket) => socket.close());
  await page.reload();

  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await expect(page.getByRole('status')).toHaveText(/No internet connection|Reconnecting/);
});

test('a corrupt cache entry and a non-JSON response affect nothing else', async ({ page }) => {
  await logIn(page, LINH);
  await page.evaluate(() => {
    // The value breaks off after the colon, so `JSON.parse` throws on it. Every stored state is
    // damaged at once, and the reload has to start without them.
    for (const name of Object.keys(localStorage))
      if (name.endsWith('_STATE')) localStorage.setItem(name, '{"half":');
  });
  // Answers with status 200, so the app can't tell from the status that the body isn't JSON.
  await page.route('**/api/users/*/badges*', (route) => route.fulfill({ body: '<html>' }));
  await page.reload();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('the upgrade page and the maintenance page cannot be bypassed', async ({ page, backEnd }) => {
  const { url, dev } = backEnd;
  await page.goto(url);
  await page.getByRole('link', { name: 'Log in' }).click();
  await fillIn(page, LINH);
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  // Unix time in seconds, as a string: now plus 3600.
  const inAnHour = String(Math.round(Date.now() / 1000) + 3600);

  // The second round sets the version variables back to null, so that the upgrade page of the
  // first doesn't stand in front of the maintenance page.
  for (const [variables, words] of [
    [
      { VERSION: '99.0', VERSION_NOTIFY: 'block', VERSION_NOTES: '<ul><li><b>New.</b> Courts</li></ul>' },
      'Time to update',
    ],
    [{ VERSION: null, VERSION_NOTIFY: null, MAINTENANCE_END_AT: inAnHour }, 'Taking a quick time-out'],
  ] as const) {
    await dev('PUT', 'variables', variables);
    await page.reload();
    await expect(page.getByRole('heading', { name: words })).toBeVisible();
    // Back leaves the app; it never reveals what the page blocks.
    await page.goBack();
    // The blank page is where the tab started, before it went to the app.
    await expect(page).toHaveURL('about:blank');
    await page.goForward();
    await expect(page.getByRole('heading', { name: words })).toBeVisible();
    await expect(page.getByRole('tab', { name: 'Home' })).toBeHidden();
  }
});

test('a change from elsewhere shows on the open page, the language too, and logging out ends the session', async ({
  page,
  backEnd,
}) => {
  await page.goto(backEnd.url);
  await page.getByRole('link', { name: 'Log in' }).click();
  await fillIn(page, 'omar@demo.test');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await page.goto(`${backEnd.url}/screens/account`);
  // A second session for the same user plays the other device: its changes can reach the open page
  // only by way of the server.
  const session = await backEnd.dev('POST', 'sign-in', { email: 'omar@demo.test' });
  const call = (method: string, path: string, body?: object) =>
    fetch(`${backEnd.url}/api${path}`, {
      method,
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${session.auth_token}` },
      body: body && JSON.stringify(body),
    });

  await expect(page.getByRole('heading', { name: 'Omar Haddad' }).last()).toBeVisible();
  // The first change may come before the app has subscribed to live updates.
  let attempt = 0;
  // Every attempt sends a new name, "Omar of Court 1", then "Omar of Court 2" and so on. A
  // repeated name would be no change, and so might send no update.
  await expect(async () => {
    const name = `Omar of Court ${(attempt += 1)}`;
    await call('PUT', `/users/${session.user_id}/profile`, { name });
    // The home tab beneath shows it, too.
    await expect(page.getByText(name).last()).toBeVisible({ timeout: 5000 });
  }).toPass({ timeout: 30_000 });

  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByText('Language').click();
  await page.getByText('Tiếng Việt').click();
  await expect(page.getByRole('tab', { name: 'Trang chủ' })).toBeVisible();

  // Loads the app anew, so the Vietnamese labels also show that the choice of language outlasts a
  // reload.
  await page.goto(`${backEnd.url}/screens/account`);
  await page.getByRole('button', { name: 'Cài đặt' }).click();
  await page.getByText('Đăng xuất').click();
  await expect(page.getByRole('link', { name: 'Đăng nhập' })).toBeVisible();
  // Looks at the raw storage, since data left behind there wouldn't show on the page.
  const left = await page.evaluate(() =>
    Object.keys(localStorage).filter((key) => key.startsWith('zumaro:')),
  );
  expect(left).toEqual([]);
});

test('a private link that was opened without a connection opens later, and stays open after a reload', async ({
  page,
  backEnd,
}) => {
  const marcus = await as(backEnd, 'marcus');
  const about = { name: 'Friends only', community_id: LOS_ANGELES, sport_id: PICKLEBALL };
  const club = await marcus.send('POST', '/groups', {
    ...about,
    type: 1,
    visibility: GroupVisibility.Private,
  });
  // Unix time in seconds: seven days of 86,400 seconds from now.
  const inAWeek = Math.floor(Date.now() / 1000) + 7 * 86_400;
  const meet = await marcus.send('POST', '/meets', {
    ...about,
    privacy: MeetPrivacy.Private,
    start_datetime: inAWeek,
    auto_approval: true,
    duration: 7200,
    num_players: 4,
  });
  const cup = await createCompetition(marcus, {
    fields: { name: about.name, privacy: CompetitionPrivacy.Private },
  });
  const { access_uri } = await marcus.send('PUT', `${cup.path}/access_token`);

  await openSignedIn(page, 'omar@demo.test');
  // Each link carries its token in `at`, and the button named next to it appears only once the
  // private page has opened. The competition's link comes as a full address, of which the path and
  // the query are kept, so that it opens on the origin under test.
  for (const [link, join] of [
    [`/m/${meet.reference_code}?at=${meet.access_token}`, 'Join meet'],
    [new URL(access_uri).pathname + new URL(access_uri).search, 'Join competition'],
    [`/clubs/@${club.slug}?at=${club.access_token}`, 'Ask to join'],
  ] as const) {
    // The first opening fails, so the app has to hold on to the token until a later load can use
    // it.
    await page.route('**/api/**', (route) => route.abort());
    await page.goto(link);
    await expect(button(page, 'Try again')).toBeVisible();
    await page.unroute('**/api/**');
    // The first reload opens the link with a connection. By the second the token is gone from the
    // address, so the page has to open without it.
    for (let reloads = 0; reloads < 2; reloads++) {
      await page.reload();
      await expect(button(page, join)).toBeVisible();
      expect(page.url()).not.toContain('at=');
    }
  }
});
