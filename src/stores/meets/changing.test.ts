import { UserRelationsType } from 'contract';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { host, meet, participant } from '../../../test/records/meets';
import { type App, ME, openApp, type Sent } from '../../../test/openApp';
import { UserRelation } from '../user';
import { MeetParticipant } from '.';

const FAILED = 'Something went wrong. Please try again.';

let app: App;
beforeEach(() => {
  jest.useFakeTimers();
  app = openApp();
});
afterEach(() => jest.useRealTimers());

const anna = participant({ id: 101, reference_id: 11, status: 4, tags: ['unpaid'] });
const spot = participant({
  id: 102,
  reference_type: 2,
  reference_id: null,
  external_reference: { name: 'Bo' },
});
const hold = (own = {}) => app.states.meets.merge([meet({ participants: [host, anna, spot], ...own })])[0]!;
const people = () => app.services.meets.participant;
const writes = () => app.sent.filter(({ call }) => !call.startsWith('GET'));
const ids = () => app.states.meets.getByMeetId(5)!.participants.map(({ id }) => id);

describe('a host changes the participants', () => {
  test('only changed fields are sent, so that two hosts do not overwrite each other', async () => {
    const entry = hold().participants[1]!;
    app.answers(() => [200, { ...anna, status: 1, tags: ['paid'] }]);
    await people().updateParticipant(5, { id: 101, status: 1, isHost: false, tags: ['unpaid'] });
    expect(writes()).toEqual([
      { call: 'PUT /meets/5/participants/101', body: expect.objectContaining({ status: 1 }) },
    ]);
    expect(JSON.parse(JSON.stringify(writes()[0]!.body))).toEqual({ status: 1, seen: [4] });
    expect([entry.isConfirm, entry.tags]).toEqual([true, ['paid']]);
  });

  test('a change made directly to the cached participant is rolled back too', async () => {
    const entry = hold().participants[1]!;
    entry.tags = ['paid'];
    entry.slot = 25200;
    app.answers(() => [403]);
    await people().updateParticipant(5, entry);
    expect(writes()[0]!.body).toMatchObject({ tags: { added: ['paid'], removed: ['unpaid'] }, slot: 25200 });
    expect([entry.tags, entry.slot, app.shownMessages]).toEqual([['unpaid'], null, [FAILED]]);
  });

  test('who is in and has a role shows once the server has done it, and marks show at once', async () => {
    const entry = hold().participants[1]!;
    const shown = () => [entry.status, entry.isCoach, String(entry.tags), ids()];
    const before = shown();
    let answer = (_response: [number, unknown]) => {};
    app.answers(() => new Promise((resolve) => (answer = resolve)));
    const decisions: [() => Promise<unknown>, unknown, unknown[]][] = [
      [
        () => people().updateParticipant(5, { id: 101, status: 1, isCoach: true }),
        { ...anna, status: 1, is_coach: true },
        [1, true, 'unpaid', [100, 101, 102]],
      ],
      [
        () => people().addParticipant({ meetId: 5, refType: 2, status: 1, externalRef: { name: 'Chi' } }),
        participant({ id: 200, reference_type: 2, reference_id: null }),
        [1, true, 'unpaid', [100, 101, 102, 200]],
      ],
      [() => people().deleteParticipant(5, 102), null, [1, true, 'unpaid', [100, 101, 200]]],
    ];
    let last: unknown[] = before;
    for (const [decide, body, after] of decisions) {
      const done = decide();
      await jest.advanceTimersByTimeAsync(0);
      expect(shown()).toEqual(last);
      answer([200, body]);
      await done;
      expect(shown()).toEqual(after);
      last = after;
    }
    void people().updateParticipant(5, { id: 101, tags: ['paid'] });
    expect(entry.tags).toEqual(['paid']);
  });

  test('adding an existing participant updates them, and a guest is not confused with their inviter', async () => {
    const guest = participant({ id: 103, reference_type: 3, reference_id: 12 });
    hold({ participants: [host, guest, anna] });
    app.answers((_, body) => [200, participant({ id: 104, ...body })]);
    await people().addParticipant({ meetId: 5, refType: 2, refId: 11, status: 1 });
    await people().addParticipant({ meetId: 5, refType: 1, refId: 12, status: 3 });
    await people().addParticipant({ meetId: 5, refType: 3, refId: 11, status: 1 });
    expect((await people().addParticipant({ meetId: 5, refType: 1, status: 1 })).status).toBe(404);
    expect(writes().map(({ call }) => call)).toEqual([
      'PUT /meets/5/participants/101',
      'POST /meets/5/participants',
      'POST /meets/5/participants',
    ]);
  });

  test('a refused removal changes nothing', async () => {
    hold();
    app.answers(() => [409]);
    const removal = people().deleteParticipant(5, 101);
    expect(ids()).toEqual([100, 101, 102]);
    await removal;
    expect([ids(), app.shownMessages]).toEqual([[100, 101, 102], [FAILED]]);
  });

  test.each<[string, () => Promise<unknown>, Sent]>([
    [
      'random teams',
      () => people().assignmentParticipants(5, 'RANDOM', 3),
      { call: 'POST /meets/5/participants/assignments', body: { type: 'RANDOM', num_teams: 3 } },
    ],
    [
      'a tag for many',
      () => people().bulkParticipants(5, 'paid', null, [101]),
      {
        call: 'PUT /meets/5/participants/bulk',
        body: { tag: 'paid', team_id: null, participant_ids: [101] },
      },
    ],
  ])('%s', async (_, act, sent) => {
    const meet = hold();
    const [first] = meet.participants;
    app.answers(() => [500]);
    await act();
    expect([ids(), app.shownMessages]).toEqual([[100, 101, 102], [FAILED]]);
    app.answers(() => [200, { participants: [{ ...host, team_id: 'red_team' }, anna] }]);
    await act();
    expect(app.sent.at(-1)).toEqual(sent);
    expect([ids(), meet.participants[0] === first, first!.teamColor]).toEqual([[100, 101], true, '#E83B05']);
  });

  test('a reserved spot given to the user becomes their own entry', async () => {
    const held = hold();
    app.answers(() => [200, { ...spot, reference_type: 1, reference_id: ME, external_reference: null }]);
    await people().swapParticipant(5, 102, ME);
    expect(held.userParticipant?.id).toBe(102);
  });

  test('payment status is updated optimistically, and viewing the meet changes nothing', async () => {
    const entry = hold().participants[1]!;
    await people().changeParticipantPaymentType(5, 101, 'cash');
    await people().updateParticipantLastSeen(5, 101);
    expect(entry.paymentType).toBe('cash');
    expect(writes().map(({ call }) => call)).toEqual([
      'PUT /meets/5/participants/101/payment',
      'PUT /meets/5/participants/101/last_seen',
    ]);
  });
});

describe('saving a meet', () => {
  /** A copy of the cached meet, as the editor makes. */
  const edit = () => {
    const draft = app.services.meets.generateNewMeet();
    return draft.parseJson(JSON.parse(JSON.stringify(hold({ location_id: 8, location: null }))));
  };

  test('the end time follows the start, and only changed participants are sent', async () => {
    const draft = edit();
    draft.startDateTime += 3600;
    draft.notes = '';
    const rebuilt = (record: object) => new MeetParticipant(app.states, record);
    draft.participants = [
      rebuilt({ status: 1, reference_id: 3, reference_type: 1, is_host: true, is_coach: true, tags: [] }),
      rebuilt({
        status: 4,
        reference_id: 11,
        reference_type: 1,
        is_host: false,
        is_coach: false,
        tags: ['unpaid'],
      }),
      rebuilt({ status: 3, reference_id: 12, reference_type: 1, is_draft: true }),
    ];
    app.answers((call) => [200, call.startsWith('PUT') ? meet({ name: 'As saved', hash: 'h2' }) : null]);
    await app.services.meets.meet.saveMeet(draft, true);

    const { call, body } = writes()[0]!;
    expect(call).toBe('PUT /meets/5');
    expect(body.end_datetime).toBe(draft.startDateTime + draft.duration);
    expect(body).toMatchObject({ silent: true, notes: '', locationId: 8, hash: undefined });
    expect(body.participants).toEqual([
      { id: 100, reference_type: 1, reference_id: 3, is_coach: true },
      expect.objectContaining({ reference_id: 12, status: 3 }),
    ]);
    expect(app.states.meets.getByMeetId(5)!.name).toBe('As saved');
  });

  test('removed participants are deleted after the save', async () => {
    const draft = edit();
    draft.participants = draft.participants.filter(({ id }) => id !== 101);
    app.answers((call) =>
      call.startsWith('PUT') ? [200, meet({ participants: [host, anna, spot] })] : [204],
    );
    await app.services.meets.meet.saveMeet(draft);
    expect(writes().map(({ call }) => call)).toEqual(['PUT /meets/5', 'DELETE /meets/5/participants/101']);
    expect(ids()).toEqual([100, 102]);
  });

  test('a new meet is cached from the response, and a refusal is returned to the caller', async () => {
    const draft = app.services.meets.generateNewMeet();
    expect([draft.sportId, draft.numPlayers, draft.id, draft.isFull]).toEqual([2, 4, 0, false]);
    app.answers(() => [400, { error_code: 'start_datetime_in_past' }]);
    const refused = await app.services.meets.meet.saveMeet(draft, false, { silent: true });
    expect([refused.errorCode, app.shownMessages]).toEqual(['start_datetime_in_past', []]);
    app.answers(() => [200, meet({ id: 77 })]);
    expect((await app.services.meets.meet.saveMeet(draft)).body.id).toBe(77);
    expect([writes()[1]!.call, app.states.meets.getByMeetId(77)?.name]).toEqual(['POST /meets', 'Doubles']);
  });

  test('a refused change to a cached meet reloads it', async () => {
    const held = hold();
    held.notes = 'Ring twice';
    app.answers((call) => (call.startsWith('PUT') ? [500] : [200, { meets: [meet()] }]));
    await app.services.meets.meet.saveMeet(held);
    expect(writes()[0]!.body.participants).toEqual([]);
    await jest.advanceTimersByTimeAsync(300);
    expect([held.notes, held.hash]).toEqual(['', 'h1']);
  });
});

describe('one meet', () => {
  const one = () => app.services.meets.meet;

  test('teams that failed to save are not shown, and the caller gets the failure', async () => {
    const held = hold();
    const teams = [{ id: 101, tid: 'red_team' as const, pid: null }];
    app.answers(() => [500]);
    expect((await one().saveTeams(5, teams, 300)).isSuccess).toBe(false);
    expect([held.participants[1]!.teamId, held.blindTeams, app.shownMessages]).toEqual([null, 0, [FAILED]]);
    app.answers(() => [204]);
    await one().saveTeams(5, teams, 300);
    expect([held.participants[1]!.teamId, held.blindTeams]).toEqual(['red_team', 300]);
  });

  test.each<[string, () => Promise<unknown>, Sent]>([
    [
      'hiding teams',
      () => one().toggleBlindTeams(5, 0),
      { call: 'PUT /meets/5/teams', body: { teams: undefined, blind_teams: 0 } },
    ],
    [
      'scores by players',
      () => one().togglePlayerScoring(5, true),
      { call: 'PUT /meets/5/player_scoring', body: { allow_player_scoring: true } },
    ],
    ['cancelling', () => one().cancelMeet(5), { call: 'PUT /meets/5/cancellation', body: undefined }],
  ])('%s: rolled back when refused, applied when accepted', async (_, act, sent) => {
    const held = hold({ blind_teams: 300 });
    const state = () => [held.blindTeams, held.allowPlayerScoring, held.status];
    app.answers(() => [500]);
    await act();
    expect([app.sent[0], state(), app.shownMessages]).toEqual([sent, [300, false, 1], [FAILED]]);
    app.answers(() => [204]);
    await act();
    expect(state()).not.toEqual([300, false, 1]);
  });

  test('a meet with matches is not deleted, one without is', async () => {
    hold();
    app.answers(() => [405, { error_code: 'existing_matches' }]);
    expect((await one().deleteMeet(5)).status).toBe(405);
    expect(ids()).toHaveLength(3);
    app.answers(() => [204]);
    await one().deleteMeet(5);
    expect(app.states.meets.meets).toEqual([]);
  });

  test('the chat with the hosts includes each once, without those with a block or oneself', async () => {
    const bo = participant({ id: 103, reference_id: 9, is_host: true });
    const nobody = { ...spot, is_host: true };
    const pest = participant({ id: 105, reference_id: 12, is_host: true });
    const relation = { user_id: ME, type: UserRelationsType.Block, target_user_id: 12 };
    app.states.user.relations = [new UserRelation(app.states, relation)];
    hold({
      participants: [host, participant({ id: 104, reference_id: ME, is_host: true }), pest, bo, nobody],
    });
    await one().onChatHosts(5);
    const own = participant({ id: 106, reference_id: ME });
    for (const [id, participants] of [
      [6, [pest]],
      [8, [pest, own]],
    ] as const) {
      hold({ id, participants });
      await one().onChatHosts(id);
    }
    expect(app.shownMessages).toEqual([
      "You can't message the host of this meet.",
      "You can't message the host of this meet. Write in the meet's chat instead.",
    ]);
    expect(app.pages.map(({ uri, data }) => [uri, data])).toEqual([
      ['/overlays/chats/by-participants/7,3,9', { reference_type: 'meet', reference_id: 5 }],
    ]);
  });

  test('kudos are skipped once', () => {
    Storage.locals.remove(LocalsStorageKeys.SkipKudos);
    for (const id of [5, '5', 'b7']) one().skipKudos(id);
    expect(Storage.locals.peek(LocalsStorageKeys.SkipKudos)).toEqual([5, 'b7']);
  });

  test('receipts are loaded with their participants, and images with their origin', async () => {
    const held = hold();
    app.answers((call) => [
      call.startsWith('DELETE') ? 204 : 200,
      call.includes('payments')
        ? [{ id: 't', reference_id: 101, media: [{ id: 'm' }] }]
        : { media: [{ id: 'p', origin: 2 }] },
    ]);
    await one().loadPaymentTransactions(5);
    await app.services.meets.media.loadMeetMedia(5);
    const [receipt] = held.paymentTransactions;
    expect([receipt!.referenceId, receipt!.media!.id]).toEqual([101, 'm']);
    expect([held.media[0]!.origin, held.media[0]!.media!.id]).toEqual([2, 'p']);
    expect((await app.services.meets.media.deleteMeetMedia(5, 'p')).isSuccess).toBe(true);
    expect(held.media).toEqual([]);
  });
});
