import {
  ChannelType,
  type MeetParticipantRecord,
  MeetParticipantStatus as Status,
  MeetParticipantType as Type,
  MeetPrivacy,
  type MeetRecord,
} from 'contract';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { host, meet, participant } from '../../../../test/records/meets';
import { type App, ME, openApp } from '../../../../test/openApp';

const { Approved, Declined, Hold, Invited, Maybe, Requested, Spectator, Waitlist } = Status;
const HOUR = 3600;
const JOINED = "You're in. See you there!";

let app: App;
/** Requests wait here until the test responds to them. */
let waiting: { call: string; body: any; answer: (status: number, body?: unknown) => Promise<void> }[];

beforeEach(() => {
  jest.useFakeTimers();
  app = openApp();
  waiting = [];
  app.answers((call, body) => {
    if (call.startsWith('GET /players')) return [200, { players: [] }];
    return new Promise((resolve) => {
      const answer = async (status: number, reply?: unknown) => {
        resolve([status, reply]);
        await jest.advanceTimersByTimeAsync(0);
      };
      waiting.push({ call, body, answer });
    });
  });
});
afterEach(() => jest.useRealTimers());

const mine = (own: Partial<MeetParticipantRecord> = {}) => participant({ id: 101, reference_id: ME, ...own });
function hold(own: Partial<MeetParticipantRecord> | null, record: Partial<MeetRecord> = {}) {
  const participants = own ? [host, mine(own)] : [host];
  return app.states.meets.merge([meet({ participants, ...record })])[0]!;
}
const flows = () => app.services.meets.participant.status;
const settle = () => jest.advanceTimersByTimeAsync(0);
const next = () => waiting.shift()!;
const soon = () => Math.floor(Date.now() / 1000);

test.each<
  [
    flow: keyof ReturnType<typeof flows>,
    who: string,
    own: Partial<MeetParticipantRecord> | null,
    call: string,
    body: object | undefined,
    record?: Partial<MeetRecord>,
  ]
>([
  ['onDecline', 'nobody yet', null, 'POST /meets/5/participants', { status: Declined, ref_id: ME }],
  ['onDecline', 'a player', {}, 'PUT /meets/5/participants/101', { status: Declined }],
  [
    'onDecline',
    'a coach with a tee time',
    { is_coach: true, slot: 25200 },
    'PUT /meets/5/participants/101',
    { status: Declined, is_coach: false, slot: null },
  ],
  ['onDecline', 'a request', { status: Requested }, 'DELETE /meets/5/participants/101', undefined],
  ['onDecline', 'a maybe', { status: Maybe }, 'DELETE /meets/5/participants/101', undefined],
  [
    'onDecline',
    'a maybe in a private meet',
    { status: Maybe },
    'PUT /meets/5/participants/101',
    { status: Declined },
    { privacy: MeetPrivacy.Private },
  ],
  ['onMaybe', 'nobody yet', null, 'POST /meets/5/participants', { status: Maybe, ref_id: ME }],
  [
    'onMaybe',
    'a referee',
    { is_referee: true },
    'PUT /meets/5/participants/101',
    { status: Maybe, is_referee: false },
  ],
  ['onSpectator', 'nobody yet', null, 'POST /meets/5/participants', { status: Spectator, ref_id: ME }],
  ['onSpectator', 'a host', { is_host: true }, 'PUT /meets/5/participants/101', { status: Spectator }],
])(
  '%s of %s: rolled back when refused, applied when accepted',
  async (...[flow, , own, call, body, record]) => {
    const held = hold(own, record);
    const before = JSON.stringify(held.participants);
    const refresh = jest.fn();
    app.states.app.bus.on('home.activities.refresh', refresh);
    for (const status of [500, 200]) {
      const done = (flows()[flow] as (id: number) => Promise<void>)(5);
      await settle();
      const sent = next();
      expect(sent.call).toBe(call);
      if (body) expect(sent.body).toMatchObject(body);
      expect(JSON.stringify(held.participants)).not.toBe(before);
      await sent.answer(status, status === 200 && body ? mine({ ...own, status: sent.body.status }) : null);
      await done;
      if (status === 500) {
        expect(JSON.stringify(held.participants)).toBe(before);
        expect(held.hash).toBe('');
        expect(app.shownMessages).toEqual(['Doubles: Something went wrong. Please try again.']);
      }
    }
    expect(held.userParticipant?.status).toBe(call.startsWith('DELETE') ? undefined : (body as any).status);
    expect(refresh).toHaveBeenCalledTimes(2);
    expect(app.shownMessages).toHaveLength(1);
  },
);

test('a meet has one payment collector', async () => {
  const held = hold({}, { participants: [{ ...host, is_payment_collector: true }, mine()] });
  void app.services.meets.participant.updateParticipant(5, { id: 101, isPaymentCollector: true });
  await settle();
  await next().answer(200, mine({ is_payment_collector: true }));
  expect(held.participants.map(({ isPaymentCollector }) => isPaymentCollector)).toEqual([false, true]);
});

test('a user blocked by a host cannot respond with maybe', async () => {
  hold(null);
  Object.assign(app.states.user, { relations: [{ type: -1, userId: host.reference_id, targetUserId: ME }] });
  await flows().onMaybe(5);
  expect([waiting, app.shownMessages]).toEqual([[], ["You can't join this meet."]]);
});

describe('withdrawing a request', () => {
  test.each<[string, Partial<MeetParticipantRecord>, string, string, Status | undefined]>([
    ['a request', { status: Requested }, 'Cancel your request to join?', 'DELETE', undefined],
    [
      'the waitlist',
      { status: Waitlist },
      "Leave the waitlist? You'll lose your place in line.",
      'PUT',
      Declined,
    ],
    ['a host', { is_host: true }, 'Leave this meet? Your spot may go to someone else.', 'PUT', Spectator],
    [
      'a golfer on hold',
      { status: Hold },
      "Leave this meet? You'll lose your place in line.",
      'PUT',
      Declined,
    ],
  ])('%s', async (_, own, question, method, status) => {
    hold(own);
    await flows().onCancel(5);
    app.press('cancel');
    await settle();
    expect([app.shownMessages, waiting]).toEqual([[question], []]);
    app.press('confirm');
    await settle();
    expect(waiting[0]!.call).toBe(`${method} /meets/5/participants/101`);
    expect(waiting[0]!.body?.status).toBe(status);
  });

  test('a user who got a place while the dialog was open is prompted by the rules for leaving', async () => {
    const held = hold({ status: Waitlist });
    await flows().onCancel(5);
    held.parseJson(meet({ participants: [host, mine()], hash: 'h2' }));
    app.press('confirm');
    await settle();
    expect([app.shownMessages.at(-1), waiting]).toEqual([
      'Leave this meet? Your spot may go to someone else.',
      [],
    ]);
  });
});

describe('leaving', () => {
  const guest = participant({ id: 102, reference_type: Type.PlusOne, reference_id: ME });
  const frozen = { start_datetime: soon() + HOUR / 2, cancellation_threshold: 2 * HOUR };

  test.each<[string, Partial<MeetParticipantRecord>, Partial<MeetRecord>, RegExp, 'confirm' | 'contact']>([
    ['a meet that has started', {}, { start_datetime: soon() }, /has started/, 'contact'],
    ['shortly before the start', {}, frozen, /^Spots are locked 2 hours before/, 'contact'],
    [
      'the waitlist shortly before the start',
      { status: Waitlist },
      frozen,
      /^Leave the waitlist\?/,
      'confirm',
    ],
    ['with a guest', {}, { participants: [host, mine(), guest] }, /Your guests will lose/, 'confirm'],
    [
      "with a guest who has paid but can't come",
      {},
      { participants: [host, mine(), { ...guest, status: Declined }] },
      /^Leave this meet\? Your spot/,
      'confirm',
    ],
    [
      "with somebody else's guest",
      {},
      { participants: [host, mine(), { ...guest, reference_id: host.reference_id }] },
      /^Leave this meet\? Your spot/,
      'confirm',
    ],
    ['a host, however late', { is_host: true }, frozen, /You'll give up your role/, 'confirm'],
    [
      'a coach without a spot',
      { is_coach: true, status: Spectator },
      {},
      /You'll give up your role/,
      'confirm',
    ],
    ['any other', {}, {}, /^Leave this meet\? Your spot/, 'confirm'],
  ])('%s', async (_, own, record, question, button) => {
    jest.setSystemTime(soon() * 1000);
    hold(own, record);
    await flows().onCantGo(5);
    expect(app.shownMessages).toEqual([expect.stringMatching(question)]);
    app.press(button);
    await settle();
    if (button === 'contact') expect(app.pages[0]!.uri).toBe('/overlays/chats/by-participants/7,3');
    else expect(waiting[0]!.body).toMatchObject({ status: Declined });
    expect(waiting).toHaveLength(button === 'contact' ? 0 : 1);
  });

  test('the only host is told what to do first', async () => {
    hold({}, { participants: [mine({ is_host: true })] });
    await flows().onCantGo(5);
    expect([app.shownMessages, waiting]).toEqual([[expect.stringMatching(/^You're the only host/)], []]);
  });

  test('the meet starts while the dialog is open', async () => {
    hold({});
    await flows().onCantGo(5);
    jest.setSystemTime(Date.now() + 49 * HOUR * 1000);
    app.press('confirm');
    await settle();
    expect([app.shownMessages.at(-1), waiting]).toEqual([expect.stringMatching(/has started/), []]);
  });

  test('guests leave with the user', async () => {
    const held = hold(null, { participants: [host, mine(), guest], auto_approval: false });
    const done = flows().onDecline(5);
    await settle();
    await next().answer(200, mine({ status: Declined }));
    await done;
    expect(held.participants.map(({ id }) => id)).toEqual([100, 101]);
  });
});

describe('concurrent taps and responses', () => {
  test('a second tap joins once', async () => {
    const held = hold(null);
    const taps = [flows().onJoin({ id: 5 }), flows().onJoin({ referenceCode: 'bcd234' })];
    await settle();
    expect(waiting).toHaveLength(1);
    await next().answer(200, mine());
    await jest.advanceTimersByTimeAsync(1000);
    await Promise.all(taps);
    expect([waiting.length, held.participants.length, app.shownMessages.length]).toEqual([0, 2, 1]);
  });

  test.each([
    ['is taken', 200, 'PUT /meets/5/participants/101'],
    ['is refused', 409, 'POST /meets/5/participants'],
  ])('a second RSVP waits until the first one %s', async (_, status, call) => {
    const held = hold(null);
    void flows().onJoin({ id: 5 });
    void flows().onDecline(5);
    await settle();
    expect(waiting).toHaveLength(1);
    await next().answer(status, status === 200 ? mine() : null);
    expect(waiting[0]).toMatchObject({ call, body: { status: Declined } });
    await next().answer(200, mine({ status: Declined }));
    expect(held.participants).toHaveLength(2);
    expect(held.userParticipant!.isDeclined).toBe(true);
  });

  test('a load sent before the tap does not undo it, and the meet is reloaded', async () => {
    const held = hold(null);
    void app.services.meets.loadMeetById(5);
    await settle();
    const load = next();
    void flows().onJoin({ id: 5 }, null, { silent: true });
    await settle();
    const join = next();
    const stale = meet({ name: 'Renamed', hash: 'h2' });

    void app.services.meets.loadMeetById(5);
    await settle();
    await next().answer(200, stale);
    expect([held.name, held.userParticipant?.isConfirm]).toEqual(['Doubles', true]);
    await join.answer(200, mine());
    await load.answer(200, stale);
    expect([held.name, held.userParticipant?.isConfirm]).toEqual(['Doubles', true]);

    await jest.advanceTimersByTimeAsync(300);
    expect(waiting.map(({ call }) => call)).toEqual(['GET /meets/by-ids']);
    const truth = meet({ name: 'Renamed', hash: 'h3', participants: [host, mine()] });
    await next().answer(200, { meets: [truth] });
    expect([held.name, held.userParticipant?.isConfirm]).toEqual(['Renamed', true]);
  });

  test('of two loads the one sent last wins, whichever arrives first', async () => {
    const held = hold(null);
    void app.services.meets.loadMeetById(5);
    void app.services.meets.loadMeetById(5);
    await settle();
    const [first, second] = [next(), next()];
    await second.answer(200, meet({ name: 'New', hash: 'h3' }));
    await first.answer(200, meet({ name: 'Old', hash: 'h2' }));
    expect([held.name, held.hash]).toEqual(['New', 'h3']);
  });

  test('a response in flight does not restore a deleted meet', async () => {
    hold(null);
    void app.services.meets.loadMeetById(5);
    await settle();
    app.states.meets.remove(5);
    await next().answer(200, meet());
    expect(app.states.meets.getByMeetId(5)).toBeUndefined();
  });
});

test('a join that was still unconfirmed when the app closed is not restored after a restart', async () => {
  Storage.locals.put(LocalsStorageKeys.AccessToken, 'T1');
  hold(null);
  void flows().onJoin({ id: 5 });
  await settle();
  void app.states.meets.offlineSave();
  Storage.locals.flush();
  const { states } = openApp();
  await states.meets.offlineLoad();
  const copy = states.meets.getByMeetId(5)!;
  expect([copy.userParticipant, copy.participants.length, copy.hash]).toEqual([undefined, 1, '']);
});

describe('an answer without a response', () => {
  const NO_REPLY = 520;
  const isUnsent = () => app.states.unsent.get('meetAnswer', 5) !== undefined;
  const nextAttempt = () => jest.advanceTimersByTimeAsync(5000);
  beforeEach(() => void Object.assign(app.states.auth, { token: 'T1' }));

  test('stays shown, and is sent until the server confirms it', async () => {
    const held = hold(null);
    void flows().onJoin({ id: 5 });
    await settle();
    const first = next();
    await first.answer(NO_REPLY);
    expect([held.userParticipant?.isConfirm, isUnsent(), app.shownMessages]).toEqual([true, true, []]);
    await nextAttempt();
    const second = next();
    expect([second.call, second.body]).toEqual([first.call, first.body]);
    await second.answer(200, mine());
    expect([held.userParticipant?.id, isUnsent(), app.shownMessages]).toEqual([101, false, [JOINED]]);
  });

  test('gives way to another answer, although the server may have got it', async () => {
    hold({});
    void flows().onDecline(5);
    await settle();
    await next().answer(NO_REPLY);
    void flows().onJoin({ id: 5 });
    await settle();
    const { call, body, answer } = next();
    expect(call).toBe('PUT /meets/5/participants/101');
    expect(body).toMatchObject({ status: Approved, seen: [Approved, Declined] });
    await answer(200, mine());
    await nextAttempt();
    expect([waiting.filter((sent) => !sent.call.startsWith('GET')), isUnsent()]).toEqual([[], false]);
  });

  test('lets messages to the chat go first for a while, but only if the user leaves', async () => {
    hold({});
    const [chat] = app.states.channels.merge([{ id: 'c5', type: ChannelType.Meet, reference_id: '5' }]);
    const { messaging } = app.services.channels;
    const message = messaging.generateDraftMessage(chat!);
    message.content = 'The balls are in locker 12';
    void messaging.postChannelMessage(chat!, message);
    await settle();
    const answers = () => waiting.filter(({ call }) => call.startsWith('PUT /meets/5/participants'));
    void flows().onDecline(5);
    await nextAttempt();
    expect(answers()).toEqual([]);
    void flows().onJoin({ id: 5 });
    await settle();
    expect(answers()).toMatchObject([{ body: { status: Approved } }]);
    await answers()[0]!.answer(200, mine());
    void flows().onDecline(5);
    await jest.advanceTimersByTimeAsync(30_000);
    expect(answers()).toMatchObject([{}, { body: { status: Declined } }]);
  });

  const begun = (record?: Partial<MeetRecord>) => meet({ start_datetime: soon() - HOUR, ...record });
  test.each<[string, () => [number, object?], RegExp[]]>([
    ['names a meet that is gone', () => [404], [/^Doubles: It may have/]],
    ['names a meet that has begun', () => [200, begun()], [/^Doubles: It started/]],
    ['may have arrived before the meet', () => [200, begun({ participants: [host, mine()] })], []],
  ])('%s, at the next start', async (_, reply, messages) => {
    const answer = { answer: { status: Approved }, seen: [null], requestId: 'r1', name: 'Doubles' };
    app.states.unsent.keep('meetAnswer', 5, answer);
    flows().sendUnsent();
    await settle();
    await next().answer(...reply());
    const shown = messages.map((text) => expect.stringMatching(text));
    expect([isUnsent(), app.shownMessages]).toEqual([false, shown]);
  });

  test('of somebody who comes late is sent until the meet is over', async () => {
    const held = hold(null, begun());
    void flows().onJoin({ id: 5 });
    await settle();
    await next().answer(NO_REPLY);
    await nextAttempt();
    expect(app.shownMessages).toEqual([]);
    await next().answer(200, mine());
    expect([held.userParticipant?.isConfirm, isUnsent(), app.shownMessages]).toEqual([true, false, [JOINED]]);
  });

  test('is sent at the next start if the meet has been moved', async () => {
    const held = hold(null, begun());
    const answer = { answer: { status: Approved }, seen: [null], requestId: 'r1', name: 'Doubles' };
    app.states.unsent.keep('meetAnswer', 5, answer);
    flows().sendUnsent();
    await settle();
    await next().answer(200, meet({ hash: 'h2' }));
    await next().answer(200, mine());
    expect([held.userParticipant?.isConfirm, isUnsent(), app.shownMessages]).toEqual([true, false, []]);
  });

  test.each([
    ['is not sent once the meet has begun', () => jest.setSystemTime(Date.now() + 49 * HOUR * 1000), 1],
    ['is not sent as the next user', () => app.states.reset(), 0],
  ])('%s', async (_, happen, messages) => {
    const held = hold(null);
    void flows().onJoin({ id: 5 });
    await settle();
    await next().answer(NO_REPLY);
    await happen();
    await nextAttempt();
    expect([waiting.filter(({ call }) => call.startsWith('POST')), isUnsent()]).toEqual([[], false]);
    expect(app.shownMessages).toEqual(Array(messages).fill(expect.stringMatching(/^Doubles: It started/)));
    if (messages) expect(held.userParticipant).toBeUndefined();
  });
});

test('every RSVP stops if the meet is deleted', async () => {
  const done = Promise.all([
    flows().onJoin({ id: 6 }),
    flows().onDecline(6),
    flows().onCancel(6),
    flows().onCantGo(6),
  ]);
  await settle();
  for (const load of waiting.splice(0)) await load.answer(404);
  await done;
  expect([waiting, app.shownMessages]).toEqual([[], []]);
});

test('accepting an invitation to an uncached meet loads it first', async () => {
  void flows().onJoin({ referenceCode: 'BCD234' });
  await settle();
  expect(waiting[0]!.call).toBe('GET /meets/by-ref/BCD234');
  await next().answer(200, meet({ auto_approval: false, participants: [host, mine({ status: Invited })] }));
  expect(waiting[0]).toMatchObject({ call: 'PUT /meets/5/participants/101', body: { status: Approved } });
});
