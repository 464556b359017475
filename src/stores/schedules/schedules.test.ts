/*
 * Runs the schedule services against a simulated app whose server answers are set by each test
 * through `app.answers`, and whose requests are collected in `app.sent`. The tests follow
 * schedules through the cache: restored from storage, loaded in batches, listed for a club,
 * created, edited, refused and dropped by live messages. Timers are fake, so queued loads go out
 * when a test advances the clock.
 */
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { meet } from '../../../test/records/meets';
import { type App, ME, openApp } from '../../../test/openApp';
import { Group } from '../groups';
import { Schedule, SchedulesMQTT } from '.';

let app: App;
beforeEach(() => {
  jest.useFakeTimers();
  app = openApp();
  // `generateNewSchedule` returns null for a club that is not cached, so club 9 is put there
  // first.
  app.states.groups.groups = [new Group(app.states, { id: 9, sport_id: 2, community_id: 1 })];
});
afterEach(() => jest.useRealTimers());

/**
 * A record as the server sends it. Its hash follows from the id, so merging the same id again
 * counts as unchanged unless `own` overrides the hash.
 */
const schedule = (id: string, own = {}) => ({
  id,
  context: 'group',
  context_id: 9,
  context_data: 'x,y',
  name: id,
  status: 1,
  notifications: false,
  participants: [{ reference_type: 1, reference_id: ME, status: 1, tags: 'paid' }],
  meet_ids: [5],
  location_id: 8,
  sport_config: null,
  hash: `h-${id}`,
  ...own,
});
const state = () => app.states.schedules;
const services = () => app.services.schedules;
const held = () => state().schedules.map(({ id }) => id);
/**
 * As long as the window in which `SchedulesServices` collects ids for a batch.
 */
const soon = () => jest.advanceTimersByTimeAsync(100);
const bodies = () => app.sent.map(({ body }) => body);

test('a restart restores every schedule with its meets and its location', async () => {
  Storage.locals.put(LocalsStorageKeys.AccessToken, 'T1');
  state().merge([schedule('a')]);
  // Writes out the pending copy, so that the second app finds it in storage.
  Storage.locals.flush();
  const restarted = openApp();
  await restarted.states.schedules.offlineLoad();
  const copy = restarted.states.schedules.getByScheduleId('a')!;
  expect(copy).toMatchObject({
    meetIds: [5],
    locationId: 8,
    hash: 'h-a',
    contextData: ['x', 'y'],
    notifications: false,
  });
  expect([copy.userParticipant!.tags, copy.sportConfig.duprSubmit]).toEqual([['paid'], false]);
});

test('ids are loaded in batches of ten, a failed batch is retried, and deleted schedules are dropped', async () => {
  state().merge([schedule('a'), schedule('b')]);
  app.answers(() => [500]);
  void services().loadSchedulesByIds(['a']);
  // The repeated 'a' is requested once: both calls end up in one batch with two ids.
  void services().loadSchedulesByIds(['a', 'b']);
  await soon();
  expect(bodies()).toEqual([
    expect.objectContaining({ ids: ['a', 'b'], hashes: ['h-a', 'h-b'], denormalized: true }),
  ]);
  // The server confirms each id but 'b'. The new ids are confirmed too, but no record comes with
  // them, so nothing is cached for them.
  app.answers((_, { ids }) => [200, { schedules: [], cached: ids.filter((id: string) => id !== 'b') }]);
  // The two ids of the failed batch are still waiting. With these ten they make twelve, sent as 10
  // and 2.
  void services().loadSchedulesByIds(Array.from({ length: 10 }, (_, i) => `n${i}`));
  await soon();
  // One batch goes out per window, so the remaining two ids need a second one.
  await soon();
  expect(
    bodies()
      .slice(1)
      .map(({ ids }) => ids.length),
  ).toEqual([10, 2]);
  expect(held()).toEqual(['a']);
});

test('a club has the schedules that the server lists', async () => {
  // 'c' belongs to club 8 and must survive a load of club 9, although the response does not
  // mention it.
  state().merge([schedule('a'), schedule('b'), schedule('c', { context_id: 8 })]);
  app.answers(() => [500]);
  await services().loadSchedules('group', 9);
  expect(held()).toEqual(['a', 'b', 'c']);
  // 'a' is confirmed by its id alone, 'd' is new, and 'b' is in neither list and is dropped.
  app.answers(() => [200, { schedules: [schedule('d')], cached: ['a'] }]);
  await services().loadSchedules('group', 9);
  expect(held()).toEqual(['a', 'c', 'd']);
});

test('a new schedule has the default settings of its club', () => {
  // A Sunday, which is 7 as an ISO weekday but 0 for `getDay`. It tells the two ways of counting
  // apart.
  jest.setSystemTime(new Date(2027, 2, 7, 12));
  const fresh = services().generateNewSchedule(9)!;
  expect(fresh).toMatchObject({
    sportFormatId: 2501,
    duration: 5400,
    numPlayers: 4,
    frequencyUnit: 7,
    notifications: false,
  });
  expect([fresh.community?.id, fresh.isGolfTeeTime, held()]).toEqual([1, false, []]);
  expect(services().generateNewSchedule(1)).toBeNull();
});

test('creating and saving keep one schedule for each id', async () => {
  const fresh = new Schedule(app.states, schedule('a', { meet_ids: [] }));
  app.answers(() => [200, schedule('a')]);
  await services().schedule.createSchedule(fresh);
  // A second object with the same id: the cached `fresh` is updated and this one is not added.
  await services().schedule.createSchedule(new Schedule(app.states, schedule('a')));
  expect([state().schedules, fresh.meetIds]).toEqual([[fresh], [5]]);

  // The round trip through JSON gives an independent copy, so the edits below leave the cached
  // schedule alone until it is saved.
  const edited = new Schedule(app.states, JSON.parse(JSON.stringify(fresh)));
  edited.updateExistingMeets = true;
  edited.contextData = [];
  const errors = [{ code: 'meet_becomes_past', data: { meet_id: 5 } }];
  app.answers((call) => [
    200,
    call.startsWith('PUT') ? { schedule: schedule('a', { name: 'B' }), errors } : { meets: [] },
  ]);
  expect((await services().schedule.saveSchedule(edited)).body.errors).toEqual(errors);
  // The update is still the last request here, since the reload of the meets waits for its own
  // batch. An emptied list is sent as an empty string.
  expect(bodies().at(-1)).toMatchObject({ update_existing_meets: true, context_data: '', locationId: 8 });
  await jest.advanceTimersByTimeAsync(300);
  expect([fresh.name, app.sent.at(-1)!.call]).toEqual(['B', 'GET /meets/by-ids']);
});

test('a refused change has no effect and shows an error', async () => {
  const { schedule: one } = services();
  const [a] = state().merge([schedule('a')]);
  app.states.meets.merge([meet({ schedule_id: 'a' })]);
  // Runs the four writes and reports what they left behind. Status, meets and participants are
  // read before the deletion, which takes the schedule out of the cache.
  const all = async () => {
    await one.changeScheduleStatus('a', 2);
    await one.createScheduledMeet('a', 1);
    await one.deleteScheduleParticipant('a', 1, ME);
    const now = [a!.status, a!.meetIds, a!.participants.length];
    await one.deleteSchedule('a');
    return [...now, held().length, app.states.meets.getByMeetId(5)!.scheduleId];
  };
  app.answers(() => [500]);
  expect(await all()).toEqual([1, [5], 1, 1, 'a']);
  // One message for each of the four refused writes.
  expect(app.shownMessages).toHaveLength(4);
  app.answers(() => [200, { meet: meet({ id: 6 }) }]);
  expect(await all()).toEqual([2, [5, 6], 0, 0, null]);
  expect(app.states.meets.getByMeetId(6)).toBeDefined();
  // The server would still answer 200, so these 404s come from the check of the cache.
  expect([await one.deleteSchedule('a'), await one.deleteScheduleParticipant('a', 1, ME)]).toMatchObject([
    { status: 404 },
    { status: 404 },
  ]);
});

test('live updates load a schedule, or drop it and its pages', async () => {
  // Stands in for the gateway by keeping the registered handlers, so that the test can deliver
  // messages itself.
  const handlers = new Map<string, (message: object) => Promise<void>>();
  const gateway = { register: (name: string, handler: never) => handlers.set(name, handler) };
  const closed = jest.spyOn(app.services.navigation, 'popByUrlFragment').mockResolvedValue();
  await new SchedulesMQTT(app.states, app.services, gateway as never).init();
  state().merge([schedule('a')]);
  app.answers(() => [200, { schedules: [], cached: ['a'] }]);
  await handlers.get('load_schedule')!({ payload: { schedule_id: 'a' } });
  await handlers.get('load_schedule')!({ payload: {} });
  // The handler returns once the id is queued, so the requests are counted after the batch has
  // gone out.
  await soon();
  expect(bodies()).toHaveLength(1);
  await handlers.get('delete_schedule')!({ payload: { schedule_id: 'a' } });
  await handlers.get('delete_schedule')!({ payload: {} });
  expect([closed.mock.calls, held()]).toEqual([[['a']], []]);
});
