/*
 * Tests the order of requests and responses in the meets model. The service is replaced by one
 * whose promises stay open until a test responds, so responses can arrive late, fail or overtake
 * each other. The clock is fixed at a morning in the community's time zone, which makes the
 * windows and the day titles predictable. The tests then read the requested times, the state and
 * the rows.
 */
import { configure } from 'mobx';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { DiscoverMeetsModel } from './DiscoverMeetsModel';

const SAIGON = 1;
const HOUR = 3600;

/** Each request waits until the test responds with meets (id and start), or with null for a failure. */
let requests: { from: number; to: number; respond(meets: [number, number][] | null): Promise<void> }[];
let model: DiscoverMeetsModel;

/**
 * Day headings are dropped, which leaves the ids in their listed order.
 */
const ids = () => model.rows.flatMap((row) => (row.type === 'meet' ? [row.meet.id] : []));

beforeEach(() => {
  // The tests write to the stores outside actions, which MobX would otherwise warn about.
  configure({ enforceActions: 'never' });
  i18n.init('en');
  jest.useFakeTimers({ now: Date.parse('2026-06-10T09:15+07:00') });
  Object.assign(stores.states.filters, { activeCommunityId: SAIGON, filterSportIds: [1] });
  requests = [];
  // The model sends its request synchronously when no position is needed, so a test can read it
  // right after the call, without waiting.
  jest.spyOn(stores.services.meets, 'getFilteredMeetSummaries').mockImplementation(
    (from, to) =>
      new Promise((resolve) => {
        requests.push({
          from: from!,
          to: to!,
          async respond(meets) {
            // For null this stays undefined, which the model takes as a failure. An empty array is
            // a success without meets.
            const models = meets?.map(([id, start]) => ({
              id,
              communityId: SAIGON,
              sportId: 1,
              startDateTime: start,
              endDateTime: start + HOUR,
            }));
            resolve({ models } as never);
            // Advancing by 0 ms lets the promise callbacks run, so the model has applied the
            // response when respond returns.
            await jest.advanceTimersByTimeAsync(0);
          },
        });
      }),
  );
  // Created last, so that it starts with the mocked service, the fixed time and the filters.
  model = new DiscoverMeetsModel();
});

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/**
 * Two hours after the window's start is one hour from now, so the meet is neither over nor outside
 * the window.
 */
const respondWithMeet = (index: number, id: number) =>
  requests[index]!.respond([[id, requests[index]!.from + 2 * HOUR]]);

test('a response for an earlier filter is dropped, also when the newer request fails', async () => {
  void model.load();
  void model.load();
  // The newer request is answered first, and then the older one with a meet that must not appear.
  await requests[1]!.respond(null);
  await respondWithMeet(0, 1);
  expect([model.state, ids()]).toEqual(['failed', []]);

  // After a failure, coming back is a full load, which sends the third request.
  void model.onActive();
  await respondWithMeet(2, 2);
  expect([model.state, ids()]).toEqual(['ready', [2]]);
});

test('a failed page is requested again, and no day of the community is skipped', async () => {
  void model.load();
  expect(requests[0]!.to).toBe(Date.parse('2026-06-13T00:00+07:00') / 1000);
  await respondWithMeet(0, 1);
  void model.onLoadMore();
  // The second call finds the page already loading and sends nothing, hence two requests in all.
  void model.onLoadMore();
  await requests[1]!.respond(null);
  expect([model.more, requests.length]).toEqual(['failed', 2]);

  void model.loadNextPage();
  // The failed page has not moved the end of the loaded window, so the retry begins where the
  // first window ended.
  expect(requests[2]!.from).toBe(requests[0]!.to);
  await respondWithMeet(2, 2);
  expect([model.more, ids()]).toEqual(['waiting', [1, 2]]);
});

test('coming back reloads every listed day, and days later starts from the new today', async () => {
  void model.load();
  await respondWithMeet(0, 1);
  void model.onLoadMore();
  await respondWithMeet(1, 2);
  void model.onActive();
  // The loaded days reach further than a first window would, so the reload spans both pages in one
  // request.
  expect(requests[2]).toMatchObject({ from: requests[0]!.from, to: requests[1]!.to });
  // A failed reload leaves the old meets listed.
  await requests[2]!.respond(null);
  expect(ids()).toEqual([1, 2]);

  // Ten days later the loaded window ends before the new first window does, so it is given up for
  // three days from 20 June.
  jest.setSystemTime(Date.parse('2026-06-20T09:15+07:00'));
  void model.onActive();
  await respondWithMeet(3, 3);
  expect(model.rows.map((row) => (row.type === 'day' ? row.title : row.meet.id))).toEqual([
    'Today',
    3,
    'Sunday, 21 June',
    'Monday, 22 June',
  ]);
});

test.each([
  ['nothing is planned', null, ['Today', 'Thursday, 11 June', 'Friday, 12 June']],
  ['a meet is planned in a week', '2026-06-17T18:00+07:00', 'Wednesday, 17 June'],
])('after two days without a meet, the dates end: %s', async (_, next, expected) => {
  const days = () => model.rows.flatMap((row) => (row.type === 'day' ? [row.title] : []));
  void model.load();
  await requests[0]!.respond([]);
  void model.onLoadMore();
  await requests[1]!.respond([]);
  // The empty page is followed at once by a request from the same start up to a year ahead,
  // without another scroll.
  expect(requests[2]).toMatchObject({
    from: requests[0]!.to,
    to: Date.parse('2027-06-13T00:00+07:00') / 1000,
  });
  // The dates end with the last meet found. Without one, they end with the first window's days,
  // and in both cases no further page is offered.
  await requests[2]!.respond(next ? [[1, Date.parse(next) / 1000]] : []);
  expect([model.more, next ? days().at(-1) : days()]).toEqual(['none', expected]);

  // Somebody plans another one meanwhile.
  void model.onActive();
  // The reload covers the long window again, so a meet planned meanwhile is found with one
  // request, and the dates extend to its day.
  await requests[3]!.respond([[2, Date.parse('2026-06-20T18:00+07:00') / 1000]]);
  expect([model.more, days().at(-1), requests.length]).toEqual(['none', 'Saturday, 20 June', 4]);
});
