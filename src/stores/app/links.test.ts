/*
 * Checks which page a shared link leads to, by running the launched app against a replaced
 * `fetch`. The setup signs in, opens a home page and adds routes; the tests then call `getRoute`,
 * `open` and `onOpenURL` of the URL service. They share one app, its current page and the list of
 * requested addresses, so order matters: the last test expects the page that an earlier one
 * opened.
 */
import type { Stores } from '~/stores';
import { launch, quit } from '../../../test/app';
import { Route } from '../navigation';

let app: Stores;
const slugs = { 'Tennis-Club': { group_id: 7 }, 'Vợt-Xanh': { group_id: 8 }, 'a/../b?c': { user_id: 9 } };
const asked: string[] = [];

beforeAll(async () => {
  app = await launch({ url: 'https://zumaro.example' });
  app.states.auth.token = 'T1';
  globalThis.fetch = (async (url: string) => {
    asked.push(url);
    // The answer is itself a link, so `findNamed` passes it through `getRoute` again to reach the
    // page of AB9.
    if (url.endsWith('/schedules/tuesdays/next')) return new Response('{"link":"/m/AB9"}');
    // Compared in encoded form: `Vợt-Xanh` matches only if the service decodes the slug from the
    // link and then encodes it exactly once.
    const found = Object.entries(slugs).find(([slug]) => url.endsWith(`/slugs/${encodeURIComponent(slug)}`));
    return new Response(JSON.stringify(found?.[1] ?? {}), { status: found ? 200 : 404 });
  }) as typeof fetch;
  await app.services.app.initAPIGateway();
  await app.services.navigation.post('/screens/home');
});
afterAll(quit);

// Jest awaits the setup above before this one, so `app` is set here.
beforeAll(() => {
  const row = (pattern: string, addressable: boolean) => new Route(pattern, jest.fn(), { addressable });
  app.services.navigation.setRoutes([
    row('/overlays/clubs/:groupId/detail/:pane', true),
    row('/overlays/account/profile', true),
    row('/overlays/settings/change-locale', true),
    row('/overlays/settings/developer', false),
    ...app.services.navigation.router.routes,
  ]);
});

// `getRoute` appends `?` even when no query is left. Of the parameters only `at` is carried over:
// `?a=1&at=k%26#top` becomes `?at=k%26`.
test.each([
  ['https://x.example/M/AB1', '/overlays/meet-detail/by-ref/AB1?'],
  ['https://x.example/m/AB1/?a=1&at=k%26#top', '/overlays/meet-detail/by-ref/AB1?at=k%26'],
  ['https://x.example/m/AB1?title=Pay?at=k', '/overlays/meet-detail/by-ref/AB1?at=k'],
  ['https://x.example/c/1f-2', '/overlays/competitions/competition-detail/1f-2?'],
  ['https://x.example/content/7?content=x', '/overlays/content-detail/7?'],
  ['https://x.example/clubs/@Tennis-Club?at=k', '/overlays/clubs/7?at=k'],
  [`https://x.example/clubs/@${encodeURIComponent('Vợt-Xanh')}`, '/overlays/clubs/8?'],
  ['https://x.example/s/tuesdays/next', '/overlays/meet-detail/by-ref/AB9?'],
  ['https://x.example/s/deleted/next', null],
  ['https://x.example/players/@a/../b?c', null],
  ['https://x.example/clubs/@nobody', null],
  ['https://zumaro.example/overlays/clubs/7/detail/chat', '/overlays/clubs/7/detail/chat?'],
  ['https://x.example/overlays/clubs/7', null],
  ['https://zumaro.example/overlays/account/delete-account/', null],
  ['https://zumaro.example/overlays/account/profile', '/overlays/account/profile?'],
  ['https://zumaro.example/overlays/settings/change-locale', '/overlays/settings/change-locale?'],
  ['https://zumaro.example/overlays/settings/developer', null],
  ['https://zumaro.example/', null],
])('%s leads to %s', async (link, route) => expect(await app.services.app.url.getRoute(link)).toBe(route));

test('the developer log contains no access tokens', async () => {
  await app.services.app.url.open('https://x.example/m/AB1?at=Secret1');
  const log = app.states.app.debug.logs.join();
  expect(log).toContain('https://x.example/m/AB1');
  expect(log).not.toContain('Secret1');
});

test('a typed slug stays one segment of the request', async () => {
  // Drops the requests of earlier tests, because the assertion compares the whole list.
  asked.length = 0;
  await app.services.app.url.getRoute('https://x.example/players/@a/../b');
  // With plain slashes, `a/../b` would resolve to `b` and ask for another slug.
  expect(asked).toEqual(['https://zumaro.example/api/slugs/a%2F..%2Fb']);
});

test('a chat link opens the chat, a wrapped link its target, and an unknown link nothing', async () => {
  const { url } = app.services.app;
  const chat = jest.spyOn(app.services.channels, 'navigate').mockResolvedValue();
  expect(await url.open('https://x.example/channels/@42')).toBe(true);
  expect(chat).toHaveBeenCalledWith('42');

  const wrapped = encodeURIComponent(JSON.stringify({ target_url: 'https://x.example/m/AB2' }));
  expect(await url.open(`fb1://x?al_applink_data=${wrapped}&x=1`)).toBe(true);
  expect(app.states.navigation.activeUri).toBe('/overlays/meet-detail/by-ref/AB2?');
  // The wrapped data is broken JSON, which must end in false and not in a rejected promise.
  expect(await url.open('https://x.example/about?al_applink_data={')).toBe(false);
  expect([url.isOwn('https://ZUMARO.example/c/x'), url.isOwn('https://video.example/c/x')]).toEqual([
    true,
    false,
  ]);
});

test('the link of a club that is gone says so', async () => {
  // Only the next `post` is replaced, so the shared-link page does not really open and AB2 stays
  // the active page for the last test.
  const post = jest.spyOn(app.services.navigation, 'post').mockResolvedValueOnce();
  // True although the slug gets a 404, since `open` counts the page that explains the problem as
  // opened.
  expect(await app.services.app.url.open('https://x.example/clubs/@nobody?at=k')).toBe(true);
  expect(post).toHaveBeenLastCalledWith('/overlays/shared-link/club/nobody', { query: 'at=k' });
});

test('nothing opens while nobody is signed in', async () => {
  app.states.auth.token = null;
  expect(await app.services.app.url.onOpenURL({ url: 'https://x.example/m/AB3' })).toBe(false);
  expect(app.states.navigation.activeUri).toBe('/overlays/meet-detail/by-ref/AB2?');
});
