/*
 * Checks over HTTP who gets an ad campaign and for how long. One campaign, stored directly and
 * running for a day in community 1, serves both tests. They depend on their order, since the
 * second moves the clock past the campaign's end.
 */
import { randomUUID } from 'node:crypto';
import { AdType, Language } from '../../contract/index.ts';
import { network } from '../../test/network.ts';
import { clock } from '../core/clock.ts';
import { startServer, type Client } from '../testing.ts';
import { campaigns } from './stored.ts';

const DAY = 86400;
const LOS_ANGELES = 4;

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let id: string;
beforeAll(async () => {
  server = await startServer();
  ana = server.newPerson('Ana');
  const poster = { icon: 'ico-tennis', ground: '#000', ink: '#fff', lines: ['Cà phê <b>'] };
  const nothing = { order: 0, caption: null, cta_text: null, cta_url: null };
  id = campaigns.add({
    name: 'Coffee',
    vendor: { id: randomUUID(), name: 'Coffee & Court' },
    capture_url: null,
    community_ids: [1],
    starts: clock.now(),
    ends: clock.now() + DAY,
    assets: [{ id: randomUUID(), type: AdType.Banner, locale: Language.English, ...nothing, poster }],
  }).id;
});
afterAll(() => server.close());

const shown = async (who: Client) => (await who.get('/ads')).body.ads;

test('a campaign is shown only in its community, and views are tracked per user', async () => {
  const [campaign] = await shown(ana);
  expect(campaign).toMatchObject({ id, last_seen: null, assets: [{ campaign_id: id }] });
  expect(await shown(server.newPerson('Bo', {}, LOS_ANGELES))).toEqual([]);
  // Fetching a single ad counts as Ana's view. Cy's `last_seen` stays null below.
  expect((await ana.get(`/ads/${id}?context=home_banner`)).body.last_seen).toBe(clock.now());
  expect((await shown(server.newPerson('Cy')))[0].last_seen).toBeNull();
  expect((await ana.get('/ads/gone')).status).toBe(404);

  // The stored asset has only a poster, no picture file, yet its key leads to a JPEG.
  const picture = await network.fetch(`${server.url}/pictures/${campaign.assets[0].key}`);
  expect([picture.status, picture.headers.get('content-type')]).toEqual([200, 'image/jpeg']);
});

test('an ended campaign is sent without assets for a while, so that clients remove it', async () => {
  // Two days on, the campaign of one day is over but still listed, with no assets. After 90 more
  // it is gone from the list.
  clock.set(clock.nowMs() + 2 * DAY * 1000);
  expect(await shown(ana)).toMatchObject([{ id, assets: [] }]);
  clock.set(clock.nowMs() + 90 * DAY * 1000);
  expect(await shown(ana)).toEqual([]);
});
