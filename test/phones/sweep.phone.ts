/** Opens every row of the page sweep on a phone. One area: `npm run test:phones -- -t "chat:"`. */
import { as } from '../apiUser';
import { type BackEnd, startBackEnd } from '../server';
import { tables } from '../sweep';
import { findVisit } from '../sweep/Row';
import { PhoneApp } from './PhoneApp';

const app = new PhoneApp();
let backEnd: BackEnd;

// The first run of a fresh clone compiles the whole app.
beforeAll(async () => {
  backEnd = await startBackEnd();
  await app.start(backEnd.url);
}, 600_000);

afterAll(() => app.signOut().finally(() => backEnd.stop()));

// As in the browser, the rows of one area and user share a sign-in and a demo world.
for (const [area, rows] of Object.entries(tables))
  for (const user of new Set(rows.map((row) => row.user)))
    describe(`${area}: ${user ?? 'signed out'}`, () => {
      beforeAll(async () => {
        await app.signOut();
        await backEnd.dev('POST', 'reset', { world: 'full' });
        if (user) await app.signIn(`${user}@demo.test`, 'let-us-play');
      });

      for (const row of rows.filter((each) => each.user === user))
        test([row.route, row.state].filter(Boolean).join(', '), async () => {
          const visit = await findVisit(row, (who) => as(backEnd, who));
          await app.open(row, visit).catch(async (error) => {
            await app.mount();
            throw error;
          });
        });
    });
