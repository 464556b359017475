import type { MeetParticipantRecord, MeetRecord } from 'contract';
import { MeetParticipantStatus as Status, MeetParticipantType as Type } from 'contract';
import { host, meet, participant } from '../../../../test/records/meets';
import { type App, ME, openApp } from '../../../../test/openApp';
import { Group } from '../../groups';

const { Approved, Declined, Hold, Invited, Maybe, Requested, Spectator, Waitlist } = Status;

const JOINED = "You're in. See you there!";
const REQUESTED = 'Request sent';
const WAITS = /^This meet is full. You're on the waitlist and we'll tell you/;
const HOST_DECIDES = /the host will let you know\.$/;
const HOLDS = /^This meet is full. You're on hold/;
const FAILED = 'Doubles: Something went wrong. Please try again.';

const full: Partial<MeetRecord> = { num_players: 1 };
const asks: Partial<MeetRecord> = { auto_approval: false };
const golf: Partial<MeetRecord> = { sport_id: 43, sport_format_id: 43501, slots: [25200, 25800] };
const level = (sport_level_gate_type: 1 | 2 | 3): Partial<MeetRecord> => ({
  min_sport_level_value: 5,
  sport_level_gate_type,
});
const rated = (dupr_account: 1 | 2 | 3): Partial<MeetRecord> => ({
  sport_id: 36,
  sport_format_id: 36501,
  sport_config: { dupr_submit: true, dupr_account },
});

let app: App;
beforeEach(() => {
  jest.useFakeTimers();
  app = openApp();
});
afterEach(() => jest.useRealTimers());

/** A fake server that accepts every write and responds with the entry. */
function obey(call: string, body: any): [number, unknown] {
  const [method, path] = call.split(' ') as [string, string];
  if (method !== 'POST' && method !== 'PUT') return [method === 'DELETE' ? 204 : 304, null];
  const held = app.states.meets.getByMeetId(5)!.participants.find(({ id }) => path.endsWith(`/${id}`));
  const { ref_type = held!.referenceType, ref_id = held!.referenceId, ...values } = body;
  const names = { reference_type: ref_type, reference_id: ref_id, id: held?.id ?? 200 };
  return [200, { ...participant(), ...held?.toJSON(), ...values, ...names }];
}

function hold(record: Partial<MeetRecord> = {}, own?: Partial<MeetParticipantRecord>) {
  const entries = own ? [host, participant({ id: 101, reference_id: ME, ...own })] : [host];
  app.answers(obey);
  return app.states.meets.merge([meet({ participants: entries, ...record })])[0]!;
}
const { onJoin } = {
  onJoin: async (...others: any[]) => {
    const done = app.services.meets.participant.status.onJoin({ id: 5 }, ...others);
    await jest.advanceTimersByTimeAsync(1000);
    await done;
  },
};
const writes = () => app.sent.filter(({ call }) => !call.startsWith('GET'));
const ownStatus = () => app.states.meets.getByMeetId(5)?.userParticipant?.status;

describe('the status that a player requests', () => {
  test.each<
    [string, Partial<MeetRecord>, Partial<MeetParticipantRecord> | undefined, Status, string | RegExp]
  >([
    ['a free place', {}, undefined, Approved, JOINED],
    ['a full meet', full, undefined, Waitlist, WAITS],
    ['a host who decides', asks, undefined, Requested, REQUESTED],
    ['an invitation', asks, { status: Invited }, Approved, JOINED],
    ['an invitation to a full meet', { ...asks, ...full }, { status: Invited }, Waitlist, HOST_DECIDES],
    ['a maybe', {}, { status: Maybe }, Approved, JOINED],
    ['another mind', {}, { status: Declined }, Approved, JOINED],
    ['a spot that was kept', asks, { reference_type: Type.Reserved }, Approved, JOINED],
    ['a kept spot in the line', {}, { reference_type: Type.Reserved, status: Waitlist }, Waitlist, WAITS],
    ['the own meet', asks, { status: Spectator, is_host: true }, Approved, JOINED],
    ['a level that lets in', level(2), undefined, Requested, REQUESTED],
    ['a level that lets in, after a maybe', level(2), { status: Maybe }, Requested, REQUESTED],
    ['a level for guidance', level(1), undefined, Approved, JOINED],
    ['a strict level, but invited', level(3), { status: Invited }, Approved, JOINED],
  ])('%s', async (_, record, own, status, text) => {
    hold(record, own);
    await onJoin();
    expect(writes()).toHaveLength(1);
    expect(ownStatus()).toBe(status);
    expect(app.states.meets.getByMeetId(5)!.userParticipant!.referenceType).toBe(Type.User);
    expect(app.shownMessages).toEqual([typeof text === 'string' ? text : expect.stringMatching(text)]);
  });

  test.each([
    ['a player with a place keeps it, also when the meet is full', full, { status: Approved }],
    ['a player in the line stays there', asks, { status: Waitlist }],
  ])('%s', async (_, record, own) => {
    hold(record, own);
    await onJoin();
    expect(writes()).toEqual([]);
    expect(ownStatus()).toBe(own.status);
  });
});

test('whoever is invited to a role accepts it without a spot, a level or a tee time', async () => {
  hold({ ...golf, ...level(3), ...full }, { status: Invited, is_coach: true });
  await onJoin();
  expect([ownStatus(), writes().length, app.pages, app.shownMessages]).toEqual([Spectator, 1, [], []]);
});

describe('what prevents a player from joining', () => {
  test.each([
    [
      'a strict level',
      level(3),
      undefined,
      "Your level is outside this meet's range. Message the host if you think you'd be a good fit.",
    ],
    [
      'a strict level, after a maybe',
      level(3),
      { status: Maybe },
      expect.stringContaining("outside this meet's range"),
    ],
    ['a host who blocks', {}, undefined, "You can't join this meet."],
  ])('%s', async (name, record, own, text) => {
    const relations = [{ type: -1, userId: host.reference_id, targetUserId: ME }];
    if (name.includes('blocks')) Object.assign(app.states.user, { relations });
    hold(record, own);
    await onJoin();
    expect([writes(), app.shownMessages]).toEqual([[], [text]]);
  });
});

describe('prompts before joining', () => {
  test.each([
    ['the sport', { sport_id: 3, sport_format_id: 3501 }, {}],
    ['the gender', { gender: 'M' as const }, { gender: null }],
    ['the age', { age_group: 'A' as const }, { ageGroup: null }],
    ['a tee time', golf, { sportsLevelsIds: [43103] }],
  ])('%s', async (_, record, user) => {
    Object.assign(app.states.user, user);
    hold(record);
    await onJoin();
    expect(app.pages.map(({ uri }) => uri)).toEqual(['/overlays/join/meet/5']);
    expect(writes()).toEqual([]);
  });

  test('confirming a prompt uses the latest state of the meet', async () => {
    const held = hold();
    await onJoin(null, { alwaysShowRequirements: true });
    held.parseJson(meet({ ...full, hash: 'h2' }));
    void app.pages[0]!.data.onSuccess();
    await jest.advanceTimersByTimeAsync(1000);
    expect([app.pages.length, ownStatus()]).toEqual([1, Waitlist]);
  });

  test('a tee time that was removed meanwhile is prompted for again', async () => {
    Object.assign(app.states.user, { sportsLevelsIds: [43103] });
    const held = hold({ ...golf, ...full });
    await onJoin();
    held.parseJson(meet({ ...golf, ...full, slots: [25800], hash: 'h2' }));
    await app.pages[0]!.data.onSuccess({ slot: 25200, jersey: '12' });
    expect([app.pages.length, writes().length]).toEqual([2, 0]);
    void app.pages[1]!.data.onSuccess({ slot: 25800, jersey: '12' });
    await jest.advanceTimersByTimeAsync(1000);
    expect(writes()[0]!.body).toMatchObject({ status: Hold, slot: 25800, jersey: '12' });
    expect(app.shownMessages).toEqual([expect.stringMatching(HOLDS)]);
  });

  test('a meet that was deleted meanwhile is not joined', async () => {
    hold();
    await onJoin(null, { alwaysShowRequirements: true });
    app.states.meets.remove(5);
    app.answers(() => [404]);
    await app.pages[0]!.data.onSuccess();
    expect(writes()).toEqual([]);
  });
});

describe('a meet whose results are submitted to the external rating service', () => {
  beforeEach(() => Object.assign(app.states.user, { sportsLevelsIds: [36103] }));

  test.each([
    ['needs an account, and there is none', 3 as const, false, undefined],
    ['needs an account, and it was just linked', 3 as const, true, Approved],
    ['does without, but then the host decides', 1 as const, false, Requested],
  ])('%s', async (_, gate, isLinked, status) => {
    hold(rated(gate));
    await onJoin();
    expect(app.pages.map(({ uri }) => uri)).toEqual(['/overlays/dupr/submit-notice']);
    app.pages[0]!.callback(isLinked);
    await jest.advanceTimersByTimeAsync(1000);
    expect(ownStatus()).toBe(status);
    expect(app.pages).toHaveLength(1);
  });

  test('no option carries over to the next meet', async () => {
    const options = {};
    hold(rated(1));
    await onJoin(null, options);
    app.pages[0]!.callback(true);
    await jest.advanceTimersByTimeAsync(1000);
    expect(options).toEqual({});
  });

  test('a user without the required rating can link an account before the level is checked', async () => {
    hold({ ...rated(1), ...level(3), sport_level_basis: 3 });
    await onJoin();
    expect([app.shownMessages, app.pages.length]).toEqual([[], 1]);
    app.pages[0]!.callback(false);
    await jest.advanceTimersByTimeAsync(1000);
    expect(app.shownMessages).toEqual([expect.stringContaining("outside this meet's range")]);
    expect(writes()).toEqual([]);
  });

  test('a user who skips the notice still needs an account', async () => {
    hold(rated(3));
    await onJoin(null, { force: true });
    expect(writes()).toEqual([]);
    expect(app.shownMessages).toEqual(['Only players with a connected DUPR account can join.']);
  });
});

test('the server decides the final status', async () => {
  hold();
  app.answers((call, body) => [200, { ...(obey(call, body)[1] as object), status: Waitlist }]);
  await onJoin();
  expect([ownStatus(), app.shownMessages]).toEqual([Waitlist, [expect.stringMatching(WAITS)]]);
});

test('a new player is offered the public club of the meet', async () => {
  const afterJoin = jest.fn();
  const refresh = jest.fn();
  app.states.app.bus.on('home.activities.refresh', refresh);
  app.states.groups.groups = [new Group(app.states, { id: 9, visibility: 1 })];
  hold({ groups: [{ groupId: 9, groupTagIds: [] }] });
  await onJoin(null, { silent: true }, afterJoin);
  expect(app.pages.map(({ uri }) => uri)).toEqual(['/overlays/quick-join-club/9']);
  expect([app.shownMessages, refresh.mock.calls.length, afterJoin.mock.calls.length]).toEqual([[], 1, 1]);
});

test.each([
  ['a newcomer', undefined],
  ['an invited player', { status: Invited }],
])('a refused join of %s is rolled back, and shows an error even in silent mode', async (_, own) => {
  app.states.groups.groups = [new Group(app.states, { id: 9, visibility: 1 })];
  const held = hold({ groups: [{ groupId: 9, groupTagIds: [] }] }, own);
  const before = JSON.stringify(held.participants);
  const afterJoin = jest.fn();
  app.answers(() => [500]);
  await onJoin(null, { silent: true }, afterJoin);
  expect(JSON.stringify(held.participants)).toBe(before);
  expect([app.shownMessages, app.pages, afterJoin.mock.calls]).toEqual([[FAILED], [], []]);
  // The server's state is now unknown, so the meet is reloaded without a hash.
  expect(app.sent.at(-1)).toEqual({
    call: 'GET /meets/by-ids',
    body: { ids: '5', denormalized: true, hashes: undefined },
  });
});
