/** What a browser downloads before the first screen, and how the server sends it. */
import { globSync, readFileSync } from 'node:fs';
import { expect, test } from './browser';

const scriptsIn = (html: string) => Array.from(html.matchAll(/<script src="([^"]+)"/g), ([, path]) => path!);

test('hashed files are compressed and cached forever; the page is always revalidated', async ({
  request,
}) => {
  const headers = { 'accept-encoding': 'br, gzip' };
  for (const path of ['/', '/m/ABCDEF', '/screens/inbox'])
    expect((await request.get(path, { headers })).headers()['cache-control']).toBe('no-cache');

  const entry = scriptsIn(await (await request.get('/')).text()).at(-1)!;
  expect((await request.get(entry, { headers })).headers()).toMatchObject({
    'cache-control': expect.stringContaining('immutable'),
    'content-encoding': 'br',
    'content-type': expect.stringContaining('javascript'),
  });
});

test('the entry holds no texts, and none of the large libraries that only some pages need', async ({
  request,
}) => {
  let entry = '';
  for (const path of scriptsIn(await (await request.get('/')).text()))
    entry += await (await request.get(path)).text();
  const markers = {
    texts: 'No internet connection',
    autolinker: 'stripTrailingSlash',
    htmlparser2: 'onopentagname',
    reanimated: '[Reanimated]',
    mqtt: 'connackTimer',
  };
  expect(Object.entries(markers).filter(([, marker]) => entry.includes(marker))).toEqual([]);
});

test('no script has a lookbehind, for which Safari before 16.4 refuses the whole file', () => {
  const scripts = globSync('dist/web/**/*.js');
  expect(scripts).not.toEqual([]);
  expect(scripts.filter((file) => /\(\?<[!=]/.test(readFileSync(file, 'utf8')))).toEqual([]);
});

test.describe(() => {
  test.use({ locale: 'vi-VN' });

  test('only the active language is fetched, again if the first attempt fails', async ({ page }) => {
    const fetched: string[] = [];
    await page.route('**/texts-*.js', (route) =>
      fetched.push(/texts-(\w+)/.exec(route.request().url())![1]!) === 1 ? route.abort() : route.continue(),
    );
    await page.goto('/');
    await expect(page.getByRole('link', { name: 'Đăng nhập' })).toBeVisible();
    expect(fetched).toEqual(['vi', 'vi']);
  });
});
