import { as } from '../api/user';
import { type BackEnd, startBackEnd } from '../server';
import { tables } from '../sweep';
import { findVisit } from '../sweep/Row';
import { PhoneApp } from './PhoneApp';

/** The number of test files that share the rows, since jest gives each file one core. */
const PARTS = 3;

// As in the browser, the rows of one area and user share a sign-in and a demo world.
const groups = Object.entries(tables).flatMap(([area, rows]) =>
  [...new Set(rows.map((row) => row.user))].map((user) => ({
    title: `${area}: ${user ?? 'signed out'}`,
    user,
    rows: rows.filter((row) => row.user === user),
  })),
);

/** Opens a part of the page sweep on a phone. One area: `npm run test:phones -- -t "chats:"`. */
export function sweepPart(part: 1 | 2 | 3): void {
  const own = groups.filter((_, index) => index % PARTS === part - 1);
  const app = new PhoneApp();
  let backEnd: BackEnd;

  beforeAll(async () => {
    backEnd = await startBackEnd();
    await app.start(backEnd.url, new Set(own.flatMap(({ rows }) => rows.map(({ route }) => route))));
  });

  afterAll(() => app.signOut().finally(() => backEnd.stop()));

  describe.each(own)('$title', ({ user, rows }) => {
    beforeAll(async () => {
      await app.signOut();
      await backEnd.dev('POST', 'reset', { world: 'full' });
      if (user) await app.signIn(`${user}@demo.test`, 'let-us-play');
    });

    for (const row of rows)
      test([row.route, row.state].filter(Boolean).join(', '), async () => {
        const visit = await findVisit(row, (who) => as(backEnd, who));
        await app.open(row, visit).catch(async (error) => {
          await app.mount();
          throw error;
        });
      });
  });
}
