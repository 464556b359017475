/*
 * Runs the announcement services in an app whose server answers are set by each test, and which
 * records the requests sent and the pages opened. One test follows kudos through loading and
 * dismissal, the other follows URIs through the delayed opening.
 */
import { openApp } from '../../../test/openApp';

const kudos = (id: string) => ({
  id,
  user_id: 7,
  timestamp: 1,
  type: 'kudos_received',
  reference_id: '1',
  reference2_id: 5,
  data: {
    sport_id: 2,
    context_name: 'Doubles',
    source_user_ids: [3, 4],
    kudos: [{ kudo_dimension_id: 2201, count: 2 }],
  },
});
const route = (id: string, data?: object) => ({ id, user_id: 7, timestamp: 1, type: 'open_uri', data });

let app: ReturnType<typeof openApp>;
beforeEach(() => {
  // Set before the app opens, so that the wait before a page passes only when a test advances the
  // clock.
  jest.useFakeTimers();
  app = openApp();
});
afterEach(() => jest.useRealTimers());
const held = () => app.states.announcements.announcements.map(({ id }) => id);

test('kudos stay until they are dismissed, and also if the dismissal fails', async () => {
  const { announcements } = app.services;
  // The null entry must be dropped without losing its neighbours.
  app.answers(() => [200, [kudos('a'), null, kudos('b'), kudos('c')]]);
  await announcements.check();
  const [first] = app.states.announcements.announcements;
  expect(first).toMatchObject({ reference2Id: '5', data: { contextName: 'Doubles' } });
  expect([first!.data!.sport!.key, first!.data!.kudos[0]!.count]).toEqual(['tennis', 2]);
  expect(app.pages).toEqual([]);
  app.answers(() => [500]);
  await announcements.deleteAnnouncements(['a']);
  expect(held()).toEqual(['a', 'b', 'c']);
  app.answers(() => [204]);
  await announcements.deleteAnnouncements(['a']);
  expect(held()).toEqual(['b', 'c']);
  // Without ids, the request must name the two that are left.
  await announcements.deleteAnnouncements();
  expect([held(), app.sent.at(-1)!.body]).toEqual([[], { ids: ['b', 'c'] }]);
});

test('a page opens once, unless it or an equivalent page is open', async () => {
  // With this page open, route 2 is skipped for its own URI and route 3 for its equivalent one.
  app.states.navigation.overlays = [{ route: { uri: '/overlays/b' } } as never];
  const records = [
    route('1', { uri: '/overlays/a' }),
    route('2', { uri: '/overlays/b' }),
    route('3', { uri: '/overlays/c', existing_uris_check: ['/overlays/b'] }),
    route('4'),
  ];
  app.answers((call) => (call.startsWith('GET') ? [200, records] : [204]));
  await app.services.announcements.loadAnnouncements();
  // Routes never enter the state, and no page opens before the 500 ms are over.
  expect([held(), app.pages]).toEqual([[], []]);
  await jest.advanceTimersByTimeAsync(500);
  expect(app.pages.map(({ uri }) => uri)).toEqual(['/overlays/a']);
  expect(app.sent.at(-1)).toEqual({ call: 'DELETE /announcements', body: { ids: ['1', '2', '3', '4'] } });
});
