/*
 * Opens the page of each table row in a browser and reports what is wrong with it, or saves a
 * screenshot instead. Cheap tests first compare the tables with the route files. Then each group
 * of rows becomes one test, which signs in and loads the app once and visits its rows in turn
 * through `SweptApp`. Faults are collected and thrown together at the end, so one broken page
 * doesn't hide the others.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { as, expect, type Language, storeSession, test } from './browser';
import { tables } from './sweep/index';
import { findVisit, type Row } from './sweep/Row';
import { SweptApp } from './SweptApp';

const ROUTES = join(__dirname, '..', 'src', 'navigation', 'routes');
/** Rows share a sign-in and a demo world. Larger groups are split, so that workers can share them. */
const GROUP_SIZE = 12;
/** With this set, rows are saved as screenshots in that language instead of being checked (sweep/README.md). */
const SCREENSHOTS = process.env.SWEEP_SCREENSHOTS as Language | undefined;

/** Read as text, because importing a route file would load React Native. */
function routesOf(area: string) {
  // Splits just after the opening quote of each indented call whose first argument starts with a
  // slash. The text before the first such call is dropped, and cutting each piece at its next
  // quote leaves the bare route.
  const [, ...entries] = readFileSync(join(ROUTES, `${area}.ts`), 'utf8').split(/^ +\w+\(\s*'(?=\/)/m);
  return entries.map((entry) => entry.split("'")[0]!);
}

function groupsOf(rows: Row[]) {
  return [...new Set(rows.map(({ user }) => user))].flatMap((user) => {
    const own = rows.filter((row) => row.user === user);
    // Thirty rows of one user give ceil(30 / 12) = 3 groups, of 12, 12 and 6 rows.
    return Array.from({ length: Math.ceil(own.length / GROUP_SIZE) }, (_, index) => ({
      title: `${user ?? 'signed out'}, group ${index + 1}`,
      user,
      group: own.slice(index * GROUP_SIZE, (index + 1) * GROUP_SIZE),
    }));
  });
}

function screenshotPath(area: string, row: Row) {
  // Counts within the whole table and not the group, so the number doesn't depend on `GROUP_SIZE`.
  const number = String(tables[area]!.indexOf(row) + 1).padStart(2, '0');
  // Drops the first segment, the optional parts and the parameters:
  // `/overlays/clubs/:groupId/settings/dupr` with the state `linked` ends up as `clubs settings
  // dupr linked` once the next line has turned slashes into spaces.
  const name = [row.route.replaceAll(/^\/\w+\/|\(.*?\)|\/:\w+/g, ''), row.state].filter(Boolean).join(' ');
  const file = `${area} ${number} ${name.replaceAll(/[^\w -]+/g, ' ').trim()}.png`;
  return join(__dirname, '..', 'dist', 'screenshots', SCREENSHOTS!, file);
}

test.use({ contextOptions: { reducedMotion: 'reduce' } });
// The longer texts on the smallest phone.
if (SCREENSHOTS === 'vi') test.use({ viewport: { width: 320, height: 640 } });

// The checks of the tables need no back end, which `baseURL` would start.
test.describe(() => {
  test.use({ baseURL: 'http://localhost' });

  test('every route file has a table', () => {
    const areas = readdirSync(ROUTES)
      .filter((file) => /^\w+\.ts$/.test(file))
      .map((file) => file.replace('.ts', ''))
      .filter((area) => routesOf(area).length);
    expect(Object.keys(tables).toSorted()).toEqual(areas.toSorted());
  });

  for (const [area, rows] of Object.entries(tables))
    test(`${area}: every route has a row`, () => {
      // Fails both for a route without a row and for a row whose route is gone.
      expect([...new Set(rows.map(({ route }) => route))].toSorted()).toEqual(routesOf(area).toSorted());
    });
});

for (const [area, rows] of Object.entries(tables))
  for (const { title, user, group } of groupsOf(rows))
    test(`${area}: pages open without faults (${title})`, async ({ page, backEnd }, info) => {
      const app = new SweptApp(page);
      await app.installHook();
      if (user) await storeSession(page, `${user}@demo.test`);
      await app.load();
      if (user) await app.waitForSignIn();

      const faults: string[] = [];
      for (const [index, row] of group.entries()) {
        const name = [row.route, row.state].filter(Boolean).join(', ');
        await test.step(name, async () => {
          const found = await findVisit(row, (who) => as(backEnd, who))
            .then(async (visit) => {
              if (!SCREENSHOTS) return app.inspect(row, visit);
              await app.saveScreenshot(row, visit, SCREENSHOTS, screenshotPath(area, row));
              return [];
            })
            .catch(async (error: Error) => {
              const path = info.outputPath(`row-${index + 1}.png`);
              await page.screenshot({ path });
              // Reloads only after the screenshot, which has to show the failed page; the next row
              // then starts from a fresh app.
              await app.load();
              return [`${error.message.split('Call log')[0]}Screenshot: ${path}`];
            });
          faults.push(...[...app.takePageErrors(), ...found].map((fault) => `${name}\n  ${fault}`));
        });
      }
      if (faults.length) throw new Error(faults.join('\n'));
    });
