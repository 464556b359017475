/** Every kind of notification and of shared link leads its reader to a real page with its data. */
import { globSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import type { Stores } from '~/stores';
import { LINK_FORMS } from '../src/stores/app/sharedLink';
import { as, type BackEnd, expect, PASSWORD, storeSession, test } from './browser';
import competitions from './destinations/competitions';
import links from './destinations/links';
import meets from './destinations/meets';
import type { NotificationRow } from './destinations/NotificationRow';
import { awards, chats, clubs, praise } from './destinations/people';
import { type Destination, Scene } from './destinations/Scene';
import { SweptApp } from './SweptApp';

declare const stores: Stores;

const SERVER = join(__dirname, '..', 'server');
const NOTIFICATIONS: Record<string, NotificationRow[]> = {
  meets,
  competitions,
  clubs,
  praise,
  awards,
  chats,
};

const serverFiles = () =>
  globSync('*/**/*.ts', { cwd: SERVER })
    .filter((file) => !file.endsWith('.test.ts') && !file.startsWith('core/live'))
    .map((file) => ({ file, code: readFileSync(join(SERVER, file), 'utf8') }));

/** In a file that calls `notice`, a kind is a constant, such as `newHostNotice`, or a table entry made by a call. */
const notificationKinds = () =>
  serverFiles()
    .filter(({ code }) => /\bnotice[<(]/.test(code))
    .flatMap(({ code }) => [...code.matchAll(/^(?:(?:export )?const (\w+) =| {2}\[(\w+)\]:) \w+[<(]/gm)])
    .map((match) => (match[1] ?? match[2]!).replace(/Notice$/, ''));

test.use({ contextOptions: { reducedMotion: 'reduce' }, deviceScaleFactor: 1 });

// The checks of the tables need no back end, which `baseURL` would start.
test.describe(() => {
  test.use({ baseURL: 'http://localhost' });

  test('every kind of notification has a row', () => {
    const kinds = Object.values(NOTIFICATIONS).flatMap((rows) => rows.map(({ kind }) => kind));
    expect(new Set(kinds)).toEqual(new Set([...notificationKinds(), 'chat']));
    const pushing = serverFiles().filter(({ code }) => /\bpush\b.*live\/push\.ts/.test(code));
    expect(
      pushing.map(({ file }) => file),
      'files that push without a kind',
    ).toEqual(['channels/notices.ts']);
  });

  test('every form of link has a row', () =>
    expect(new Set(links.map(({ form }) => form))).toEqual(new Set(Object.keys(LINK_FORMS))));
});

/** Signs the reader in. `visit` runs one row in a scene of its own, and reports its faults without ending the test. */
async function start(page: Page, backEnd: BackEnd, who: string) {
  const [reader, other] = [await as(backEnd, who), await as(backEnd, 'marcus')];
  const app = new SweptApp(page);
  await app.installHook();
  await storeSession(page, `${who}@demo.test`);
  await app.load();
  await app.waitForSignIn();

  let count = 10;
  const newcomer = async () => {
    const account = `newcomer${count}`;
    await other.send('POST', '/users', {
      name: 'Kim Lee',
      email: `${account}@demo.test`,
      password: PASSWORD,
    });
    return as(backEnd, account);
  };
  const visit = (step: string, { route, text, tab }: Destination, open: (scene: Scene) => Promise<unknown>) =>
    test.step(step, async () => {
      const scene = new Scene(`Example ${count++}`, reader, other, newcomer);
      const faults = await open(scene)
        .then(() => app.examine({ route, text: text ?? scene.name }))
        .catch(async (error: Error) => {
          const path = test.info().outputPath(`${scene.name}.png`);
          await page.screenshot({ path });
          return [`${error.message.split('Call log')[0]}Screenshot: ${path}`];
        });
      expect.soft([...app.takePageErrors(), ...faults], step).toEqual([]);
      if (tab) expect.soft(await app.selectedTabs(), step).toContainEqual(expect.stringMatching(tab));
    });
  return { reader, visit };
}

for (const [area, rows] of Object.entries(NOTIFICATIONS))
  test(`${area}: notifications open their pages`, async ({ page, backEnd }) => {
    test.slow();
    const { reader, visit } = await start(page, backEnd, area === 'awards' ? 'linh' : 'omar');
    await reader.send('PUT', `/users/${reader.id}/devices`, {
      device_id: 'phone',
      notification_token: 'token',
    });

    for (const row of rows)
      await visit([row.kind, row.state].filter(Boolean).join(', '), row, async (scene) => {
        await page.evaluate(() => stores.services.navigation.popAll());
        await backEnd.dev('DELETE', 'outbox');
        await row.cause?.(scene);
        const received: { title: string; body: string; uri: string }[] = row.cause
          ? (await reader.send('GET', '/dev/outbox?kind=push'))
              .filter(({ to }: { to: number }) => to === reader.id)
              .map(({ title, body, data }: any) => ({ title, body, uri: data.uri }))
          : await reader.send('GET', '/notifications');
        const found = received.findLast(({ title, body }) => row.title.test(`${title}: ${body}`));
        expect(found, `one of ${JSON.stringify(received)}`).toBeDefined();
        await page.evaluate((uri) => stores.services.notifications.onNotificationTapped({ uri }), found!.uri);
      });
  });

test('shared links open their pages', async ({ page, backEnd }) => {
  const { visit } = await start(page, backEnd, 'omar');
  for (const row of links) await visit(row.form, row, async (scene) => page.goto(await row.link(scene)));
});
