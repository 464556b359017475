import { autorun, runInAction } from 'mobx';
import { noReply } from '~/common/http';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { timeout } from '~/common/utilities';
import { host, meet, participant } from '../../../test/records/meets';
import { type App, ME, openApp } from '../../../test/openApp';
import { Group } from '../groups';
import { MeetsMQTT } from './MeetsMQTT';
import { MeetUserStatus } from './userStatus';

const DAY = 86400;
const now = () => Math.floor(Date.now() / 1000);

let app: App;
beforeEach(() => {
  jest.useFakeTimers();
  app = openApp();
  Storage.locals.put(LocalsStorageKeys.AccessToken, 'T1');
});
afterEach(() => jest.useRealTimers());

const held = () => app.states.meets.meets.map(({ id, name }) => `${id} ${name}`);
const merge = (...others: [any[], boolean?, boolean?]) => app.states.meets.merge(...others);
const calls = () => app.sent.map(({ call }) => call);
const soon = () => jest.advanceTimersByTimeAsync(300);

test('a ping notifies the observers of a meet only once it has ended', async () => {
  const [running] = merge([{ ...meet(), start_datetime: now() - 3600, duration: 3660 }]);
  const seen: unknown[] = [];
  const stop = autorun(() => seen.push([running!.isPast, running!.userStatus]));
  for (let ping = 0; ping < 4; ping++) {
    await jest.advanceTimersByTimeAsync(30_000);
    app.services.user.ping();
  }
  stop();
  expect(seen).toEqual([
    [false, MeetUserStatus.Guest],
    [true, MeetUserStatus.Ended],
  ]);
});

test('a cached meet keeps its identity, and is updated when its hash has changed', () => {
  const [first] = merge([meet({ name: 'A' })]);
  const [entry] = first!.participants;
  const names: string[] = [];
  const stop = autorun(() => names.push(app.states.meets.getByMeetId('5')!.name));

  merge([meet({ name: 'B' })]);
  merge([{ ...meet({ name: 'B' }), hash: undefined }]);
  merge([meet({ name: 'C' })], true);
  merge([meet({ name: 'D', hash: 'h2', participants: [participant({ id: 9 }), host] })]);
  stop();

  expect(names).toEqual(['A', 'C', 'D']);
  expect(merge([meet({ hash: 'h2' })])).toEqual([first]);
  expect(first!.participants[1]).toBe(entry);
});

test('deleted meets are removed, and a full list drops missing ones unless it is empty', () => {
  merge([meet({ id: 1, name: 'A' }), meet({ id: 2, name: 'B' }), meet({ id: 3, name: 'C' })]);
  expect(merge([{ id: 2, deleted_at: 1 }])).toEqual([]);
  expect(held()).toEqual(['1 A', '3 C']);
  merge([], false, true);
  merge([meet({ id: 3, name: 'C' })], false, true);
  expect(held()).toEqual(['3 C']);
});

test('a restart fully restores every meet that is not over', async () => {
  const golfer = participant({
    id: 101,
    reference_id: ME,
    slot: 25200,
    jersey: '12',
    tags: ['paid', 'late'],
  });
  const config = { scheme: 'LADDER_RUN', participantIds: [1], teamIds: [], sublocations: [0] };
  const record = meet({
    participants: [host, golfer],
    match_config: config as never,
    location_id: 8,
    location: { name: 'Tao Đàn', place_id: null, address: null, latitude: 10.7, longitude: 106.6 },
    payment_transactions: [{ id: 't', reference_id: 101, media: [{ id: 'm', status: 2 }] } as never],
    media: [{ origin: 1, media: { id: 'p', status: 2 } } as never],
  });
  const [before] = merge([record, meet({ id: 6, start_datetime: now() - DAY })]);
  before!.calendarEventId = 'event';
  const drawn = { id: 'm1', match_id: 'm1', meet_id: 5, round: 2, scores: [{ id: 's1', team1_score: 11 }] };
  app.services.meets.matches.mergeMatches(before, [drawn]);
  const everything = (of: typeof before) => [
    of!.participants.map(({ slot, jersey, tags, lastStatusUpdatedAt }) => [
      slot,
      jersey,
      tags,
      lastStatusUpdatedAt,
    ]),
    [of!.matchConfig, of!.locationId, of!.location?.name, of!.hash, of!.calendarEventId],
    [of!.paymentTransactions[0]!.media!.id, of!.media[0]!.media!.id],
    of!.matches.map(({ id, round, scores }) => [id, round, scores[0]!.team1Score]),
  ];
  const wanted = everything(before);
  Storage.locals.flush();

  const restarted = openApp();
  await restarted.states.meets.offlineLoad();
  expect(restarted.states.meets.meets.map(({ id }) => id)).toEqual([5]);
  expect(everything(restarted.states.meets.getByMeetId(5))).toEqual(wanted);
});

test('a damaged copy is dropped', async () => {
  Storage.locals.put(LocalsStorageKeys.MeetsState, { meets: [null] });
  jest.spyOn(console, 'warn').mockImplementationOnce(() => {});
  await app.states.meets.offlineLoad();
  expect([held(), Storage.locals.peek(LocalsStorageKeys.MeetsState)]).toEqual([[], null]);
});

describe('the lists of the user', () => {
  beforeEach(() => {
    const tags = [{ id: 'x', users: [{ user_id: ME }] }];
    app.states.groups.groups = [new Group(app.states, { id: 9, user: { user_id: ME, status: 2 }, tags })];
  });
  const ofClub = (...groupTagIds: string[]) => ({ groups: [{ groupId: 9, groupTagIds }] });
  const mine = (own = {}) => ({ participants: [host, participant({ id: 101, reference_id: ME, ...own })] });

  test.each([
    ['of nobody one knows', {}, false, true],
    ['with an own entry', { ...mine(), privacy: 2 as const }, true, true],
    ['with a guest only', mine({ reference_type: 3 }), false, true],
    ['of a club', ofClub('y'), true, true],
    ['of a club, private', { ...ofClub(), privacy: 2 as const }, true, true],
    ['for a tag one holds', { ...ofClub('y', 'x'), privacy: 2 as const }, true, true],
    ['for a tag of others', { ...ofClub('y'), privacy: 2 as const }, false, false],
  ])('a meet %s', (_, record, isListed, hasAccess) => {
    const [one] = merge([meet(record)]);
    expect([app.states.meets.userMeets.length === 1, one!.hasAccess]).toEqual([isListed, hasAccess]);
  });

  test('upcoming meets are sorted soonest first, and past meets include only those the user took part in', () => {
    const at = (id: number, days: number, others: object) =>
      meet({ id, start_datetime: now() + days * DAY, ...others });
    merge([
      at(1, 3, mine()),
      at(2, 1, ofClub()),
      at(3, -3, mine()),
      at(4, -1, mine()),
      at(6, -1, mine({ status: 5 })),
    ]);
    const { currentMeets, pastMeets } = app.states.meets;
    expect([currentMeets, pastMeets].map((all) => all.map(({ id }) => id))).toEqual([
      [2, 1],
      [4, 3],
    ]);
  });
});

test("the user's meets are loaded one request at a time, with the hashes of the next fifty", async () => {
  merge(
    Array.from({ length: 60 }, (_, i) =>
      meet({ id: i + 1, hash: `h${i}`, start_datetime: now() + (60 - i) * DAY }),
    ),
  );
  app.answers(() => [200, { meets: [meet({ id: 99 }), { id: 60, deleted_at: 1 }] }]);
  const loads = [app.services.meets.loadUserMeets(), app.services.meets.loadUserMeets()];
  expect((await loads[1]!).status).toBe(204);
  await loads[0];
  const [{ body }] = app.sent as [(typeof app.sent)[0]];
  expect(body).toMatchObject({ filter: 'related', scope: 'DENORMALIZED', min_end_datetime: now() });
  expect(body.hashes.split(',')).toHaveLength(50);
  expect(body.hashes).toMatch(/^h59,h58,/);
  expect([held().length, app.states.meets.lastUserRetrieved]).toEqual([60, now()]);
});

test('a meet deleted during a pending change is still removed', async () => {
  merge([meet({ hash: '' }), { ...meet({ id: 6, hash: '' }), not_authorized: true }, meet({ id: 7 })]);
  app.answers((call) => (call === 'GET /meets/5' ? [404] : [200, { meets: [] }]));
  await app.services.meets.loadUserMeets();
  await soon();
  expect(app.states.meets.meets.map(({ id }) => id)).toEqual([6, 7]);
  expect(app.sent.map(({ call }) => call)).toEqual(['GET /meets', 'GET /meets/5']);
});

test('a meet whose hash the server does not know is loaded by id, and removed if it is gone', async () => {
  merge([meet({ hash: 'old' }), meet({ id: 6 })]);
  app.answers((call) =>
    call === 'GET /meets/5' ? [404] : [200, { meets: [{ hash: 'old', deleted_at: 1 }] }],
  );
  await app.services.meets.loadUserMeets();
  await soon();
  expect(app.states.meets.meets.map(({ id }) => id)).toEqual([6]);
});

test('ids requested together are batched, at most fifty per request', async () => {
  app.answers(() => [500]);
  merge([meet()]);
  void app.services.meets.loadMeetsByIds([5, '6']);
  void app.services.meets.loadMeetsByIds([6, 7]);
  await soon();
  expect(app.sent).toEqual([
    { call: 'GET /meets/by-ids', body: { ids: '5,6,7', denormalized: true, hashes: 'h1' } },
  ]);
  app.answers((call, { ids }) =>
    call.startsWith('GET /players')
      ? [200, { players: [] }]
      : [200, { meets: ids.split(',').map((id: string) => meet({ id: Number(id) })) }],
  );
  void app.services.meets.loadMeetsByIds(Array.from({ length: 60 }, (_, i) => 100 + i));
  await soon();
  await soon();
  expect(held()).toHaveLength(63);
});

test('a batch that failed is loaded again, but a failing server is soon left alone', async () => {
  merge([meet()]);
  app.answers(() => [503]);
  void app.services.meets.loadMeetsByIds([5]);
  await soon();
  app.answers(() => [200, { meets: [meet({ name: 'B', hash: 'h2' })] }]);
  await jest.advanceTimersByTimeAsync(1000);
  expect(held()).toEqual(['5 B']);

  app.answers(() => [503]);
  app.sent.length = 0;
  void app.services.meets.loadMeetsByIds([5]);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(calls().filter((call) => call === 'GET /meets/by-ids')).toHaveLength(4);
});

test('failed loads are retried when the connection is restored', async () => {
  const { app: state, auth, meets } = app.states;
  Object.assign(auth, { token: 'secret' });
  await app.services.meets.init();
  merge([meet()]);
  app.answers(() => [503]);
  Object.assign(state, { mqttStatus: 'reconnecting' });
  void app.services.meets.loadMeetById(5);
  await jest.advanceTimersByTimeAsync(5000);
  const tries = app.sent.length;
  app.answers((call) => [
    200,
    call === 'GET /meets/by-ids' ? { meets: [meet({ name: 'B', hash: 'h2' })] } : {},
  ]);
  await jest.advanceTimersByTimeAsync(5000);
  expect(app.sent).toHaveLength(tries);
  Object.assign(state, { mqttStatus: 'connected' });
  await soon();
  expect(meets.getByMeetId(5)!.name).toBe('B');
});

describe('one meet', () => {
  test.each([
    ['current', 304, undefined, 'Doubles', 1],
    ['gone', 404, undefined, undefined, 1],
    ['refused without a word', 400, undefined, 'Doubles', 1],
    ['a server that fails', 503, undefined, 'Doubles', 4],
  ])('%s', async (_, status, body, name, attempts) => {
    merge([meet()]);
    app.answers(() => [status, body]);
    const load = app.services.meets.loadMeetById(5);
    await jest.advanceTimersByTimeAsync(2000);
    expect([(await load).status, app.states.meets.getByMeetId(5)?.name, app.sent.length]).toEqual([
      status,
      name,
      attempts,
    ]);
    expect(app.sent[0]!.body).toEqual({ access_token: undefined, hash: 'h1' });
  });

  test('a request that timed out is not repeated while somebody waits', async () => {
    const { api } = app.services.meets;
    const send = jest.spyOn(api, 'getMeetById').mockImplementation(async () => {
      await timeout(30_000);
      return noReply();
    });
    const load = app.services.meets.loadMeetById(5);
    await jest.advanceTimersByTimeAsync(31_000);
    expect([(await load).isSuccess, send.mock.calls.length]).toEqual([false, 1]);
  });

  test('a meet that the user has lost access to keeps only its public fields', async () => {
    const [one] = merge([
      meet({ notes: 'Ring twice', num_players: 8, groups: [{ groupId: 9, groupTagIds: [] }] }),
    ]);
    one!.calendarEventId = 'event';
    expect([one!.participants.length, one!.groups.length]).toEqual([1, 1]);
    const refused = { id: 5, name: 'Doubles', privacy: 2, not_authorized: true };
    app.answers(() => [403, refused]);
    expect((await app.services.meets.loadMeetById(5)).model).toBe(one);
    expect(one!.toJSON()).toEqual({ ...refused, calendar_event_id: 'event' });
    expect([one!.participants, one!.groups]).toEqual([[], []]);
  });

  test('no request is sent for a cached meet unless forced, nor for one without an id', async () => {
    merge([meet()]);
    expect((await app.services.meets.loadMeetById(5, false)).model?.id).toBe(5);
    expect((await app.services.meets.loadMeetById(Number.NaN)).model).toBeUndefined();
    expect(app.sent).toEqual([]);
  });
});

test('loading a meet also loads its players, its club and its chat, if that is open', async () => {
  const { channels, groups, players } = app.services;
  const people = jest.spyOn(players, 'getPlayersByUserIds');
  const clubs = jest.spyOn(groups, 'loadGroupsByIds');
  const chats = jest.spyOn(channels, 'loadChannelByMeetIds');
  const unloaded = jest.spyOn(channels, 'unloadChannelsByIds');
  jest
    .spyOn(app.states.channels, 'findChannelByReference')
    .mockImplementation((_, id) => ({ id: `c${id}` }) as never);
  const of = (id: number, daysAgo: number, own: object = {}) =>
    meet({
      id,
      start_datetime: now() - daysAgo * DAY,
      duration: 3600,
      groups: [{ groupId: 9, groupTagIds: [] }],
      participants: [host, participant({ id: 101, reference_id: ME, ...own })],
    });
  const meets = merge([
    of(1, 14),
    of(2, 16),
    of(3, -1, { status: 4 }),
    of(4, -1, { status: -1 }),
    meet({ id: 6 }),
  ]);
  await app.services.meets.onMeetsLoaded(meets);
  expect(people).toHaveBeenCalledWith([host.reference_id, ME]);
  expect(clubs).toHaveBeenCalledWith([9, 9, 9, 9]);
  expect(chats).toHaveBeenCalledWith([1, 3], false);
  expect(unloaded).toHaveBeenCalledWith(['c2', 'c4']);
});

test('summaries use the filters, and are not cached', async () => {
  app.states.user.communityIds = [4];
  Object.assign(app.states.filters, {
    activeCommunityId: 4,
    maxDistance: 10,
    notFull: true,
    filterSportIds: [2, 36],
  });
  app.answers(() => [
    200,
    { meets: [{ id: 5, end_datetime: now() + 3600, group_id: null, counts: { confirmed: 2 } }] },
  ]);
  await app.services.meets.getFilteredMeetSummaries(1, 2);
  // A limit is sent only with a position.
  expect(app.sent[0]!.body).toMatchObject({ max_distance: 0 });
  app.states.app.ui.coords = { latitude: 34, longitude: -118 };
  const [summary] = (await app.services.meets.getFilteredMeetSummaries(1, 2)).models!;
  expect(app.sent[1]!.body).toMatchObject({
    community_ids: '4',
    sport_ids: '2,36',
    min_start_datetime: 1,
    max_start_datetime: 2,
    max_distance: 16,
    not_full: 1,
    scope: 'SUMMARY',
  });
  expect([summary!.userStatus, summary!.counts.confirmed, held()]).toEqual(['guest', 2, []]);
  expect((await app.services.meets.getMeetSummaryByRef('BCD234')).model?.id).toBe(5);
  app.answers(() => [500]);
  expect((await app.services.meets.getFilteredMeetSummaries()).models).toBeUndefined();
  expect((await app.services.meets.getMeetSummaryById(5)).model).toBeUndefined();
});

test('a list that is too long for one response goes on where it ended', async () => {
  const rows = Array.from({ length: 5 }, (_, id) => ({ id, start_datetime: 10 }));
  app.answers((_call, { skip = 0 }) => {
    const next = skip + 3;
    return [200, { meets: rows.slice(skip, next) }, next < rows.length ? next : undefined];
  });
  const { models } = await app.services.meets.getFilteredMeetSummaries(1, 20);
  expect(models!.map(({ id }) => id)).toEqual([0, 1, 2, 3, 4]);
  await app.services.meets.loadUserMeets();
  expect(app.states.meets.meets.map(({ id }) => id)).toEqual([0, 1, 2, 3, 4]);
});

describe('live updates', () => {
  const handlerOf = async (type: string) => {
    const handlers = new Map<string, (message: object) => Promise<void>>();
    const gateway = { register: (name: string, handler: never) => handlers.set(name, handler) };
    await new MeetsMQTT(app.states, app.services, gateway as never).init();
    return handlers.get(type)!;
  };
  const deliver = async (type: string, payload: object) => (await handlerOf(type))({ payload });

  test.each([
    ['load_meet', 'GET /meets/5', true],
    ['load_meet_matches', 'GET /meets/5/matches', true],
    ['load_meet_media', 'GET /meets/5/media', true],
    ['delete_meet', undefined, false],
    ['meet_ended', undefined, false],
  ])('%s', async (type, call, stays) => {
    merge([meet()]);
    app.answers(() => [304]);
    await deliver(type, {});
    expect(calls()).toEqual([]);
    await deliver(type, { meet_id: 5 });
    expect([calls()[0], app.states.meets.getByMeetId(5) !== undefined]).toEqual([call, stays]);
  });

  test('each meet is loaded once for all its missed updates, and says whether it is private by now', async () => {
    merge([meet(), meet({ id: 6 })]);
    const refused = { id: 6, name: 'Doubles', not_authorized: true };
    app.answers((call) => (call === 'GET /meets/6' ? [403, refused] : [304]));
    const handle = await handlerOf('load_meet');
    await Promise.all([5, 6, 5, 6, 5].map((meet_id) => handle({ payload: { meet_id } })));
    expect(calls()).toEqual(['GET /meets/5', 'GET /meets/6']);
    expect(app.states.meets.getByMeetId(6)?.notAuthorized).toBe(true);
  });

  test('a change whose response was lost for half a minute is loaded again', async () => {
    merge([meet()]);
    app.answers(async (call) => {
      if (call === 'GET /meets/by-ids') return [200, { meets: [meet({ name: 'B', hash: 'h2' })] }];
      await timeout(30_000);
      return [503];
    });
    void deliver('load_meet', { meet_id: 5 });
    await jest.advanceTimersByTimeAsync(31_000);
    expect(held()).toEqual(['5 B']);
  });

  test('matches drawn during an outage are loaded when the connection is restored', async () => {
    const connection = (status: string) => runInAction(() => (app.states.app.mqttStatus = status));
    Object.assign(app.states.auth, { token: 'secret' });
    await app.services.meets.init();
    const [one] = merge([meet()]);
    app.answers(() => [503]);
    void deliver('load_meet_matches', { meet_id: 5 });
    connection('connection_lost');
    await jest.advanceTimersByTimeAsync(60_000);
    const attempts = calls().length;
    await jest.advanceTimersByTimeAsync(60_000);
    expect(calls()).toHaveLength(attempts);
    app.answers(() => [200, [{ id: '1', scores: [] }]]);
    connection('connected');
    await soon();
    expect(one!.matches).toHaveLength(1);
  });

  test('an ended meet that the user took part in stays cached as a past meet', async () => {
    const [one] = merge([meet({ start_datetime: now(), participants: [participant({ reference_id: ME })] })]);
    expect(one!.userStatus).toBe('confirmed');
    const seen: unknown[] = [];
    const stop = autorun(() => seen.push(one!.userStatus));
    jest.setSystemTime(Date.now() + DAY * 1000);
    app.answers(() => [304]);
    await deliver('meet_ended', { meet_id: 5 });
    stop();
    expect([one!.isPast, seen]).toEqual([true, ['confirmed', 'ended']]);
  });
});
