/*
 * Checks how changes made through the competition services reach the cache, the requests and the
 * messages shown to the user. A test puts a record into the cache with hold, scripts the server
 * with app.answers, calls a service and then reads held, app.sent or app.shownMessages. Several
 * service calls are left unawaited at first, so that the state between the change and the server's
 * answer can be seen as well. The dialog tests press confirm and then wait with pause, since the
 * press itself is not awaited.
 */
import { CompetitionMatchStatus, CompetitionTeamStatus } from 'contract';
import { competition, match, member, participant, set, team } from '../../../test/records/competitions';
import { type App, ME, openApp } from '../../../test/openApp';

const FAILED = 'Something went wrong. Please try again.';

let app: App;
beforeEach(() => {
  app = openApp();
  jest.spyOn(app.services.players, 'getPlayersByUserIds').mockImplementation(() => {});
});

const services = () => app.services.competitions;
const held = () => app.states.competitions.getCompetitionById('c1')!;
const hold = (own = {}) => app.states.competitions.merge([competition(own)]);
const calls = () => app.sent.map(({ call }) => call);
/**
 * setImmediate fires after the promise callbacks that are already queued, so this lets work finish
 * that a test does not await, such as what follows a button press.
 */
const pause = () => new Promise(setImmediate);
const ids = (list: readonly { id: string }[]) => list.map(({ id }) => id).join();

/** Refuses every write. Loads return the given record. */
const refuse = (status: number, record = competition()) =>
  app.answers((call) => (call === 'GET /competitions/c1' ? [200, record] : [status]));

// Four changes are refused in turn: a team's fields, the groups, a participant and a setting. The
// load of c1 still answers, so the old values can come back from the server.
test("a refused change is reverted to the server's state and shows an error", async () => {
  hold({ teams: [team(), team({ id: 't2', group: 'B' })] });
  refuse(409, competition({ teams: [team(), team({ id: 't2', group: 'B' })], hash: 'h2' }));
  const { Forfeit } = CompetitionTeamStatus;
  // Left unawaited to look at the cache before the refusal arrives: name and group already show,
  // while the status is still 1 although Forfeit was passed.
  const change = services().team.updateCompetitionTeam('t1', 'c1', 'New', Forfeit, undefined, undefined, 'A');
  // Who is in shows only once the server has agreed.
  expect(held().teams[0]).toMatchObject({ name: 'New', status: 1, group: 'A' });
  expect([(await change).isSuccess, held().teams[0]!.name]).toEqual([false, 'Rackets']);
  const deal = services().team.saveGroups('c1', { t2: 'A' });
  expect(held().teams.map(({ group }) => group)).toEqual([null, 'A']);
  await deal;
  expect(held().teams.map(({ group }) => group)).toEqual([null, 'B']);

  const [entry] = held().participants;
  // The entry is edited in place before the service is called, so the old values are no longer in
  // it when the refusal comes.
  Object.assign(entry!, { isPaid: true, notes: 'Late' });
  await services().participant.onUpdateParticipant('c1', entry);
  await services().competition.updateCompetitionHideRoster('c1', true);
  await pause();
  expect([entry!.isPaid, entry!.notes, held().hideRoster]).toEqual([false, null, false]);
  expect(app.shownMessages).toEqual([FAILED, FAILED, FAILED, FAILED]);
});

test('refused seeds are rolled back, even when the reload fails too', async () => {
  hold({ teams: [team({ seed: 1 }), team({ id: 't2', seed: 2 })] });
  // With every call failing, no server record can restore the seeds; they have to come from the
  // values held before the swap. The failed reload adds no second message.
  app.answers(() => [500]);
  const seeds = () => held().teams.map(({ seed }) => seed);
  const swap = services().team.updateCompetitionTeamSeeds('c1', [
    { team_id: 't2', seed: 1 },
    { team_id: 't1', seed: 2 },
  ]);
  expect(seeds()).toEqual([2, 1]);
  await swap;
  expect([seeds(), app.shownMessages]).toEqual([[1, 2], [FAILED]]);
});

test('an update sends only the changed fields', async () => {
  hold();
  app.answers((_, body) => [200, team(body)]);
  // The arguments are positional, and undefined means unchanged while null clears a value: the 1
  // in the fifth place becomes is_paid, and the null in the seventh place of the next call becomes
  // group.
  await services().team.updateCompetitionTeam('t1', 'c1', undefined, undefined, 1);
  await services().team.updateCompetitionTeam('t1', 'c1', undefined, undefined, undefined, undefined, null);
  expect(app.sent.map(({ body }) => JSON.stringify(body))).toEqual(['{"is_paid":1}', '{"group":null}']);
  expect((await services().team.updateCompetitionTeam('t9', 'c1', 'X')).model).toBeUndefined();
  expect((await services().team.getAutoSeeds('c1')).models).toMatchObject({ id: 't1' });
});

test('deleting a team removes its players and matches, but not staff', async () => {
  // All three are members of the deleted team, but they differ in what happens to them: a is a
  // plain player and goes, b is a referee and stays, and c stays because of a membership with
  // status 3.
  const people = ['a', 'b', 'c'].map((id, place) => participant({ id, reference_id: place + 10 }));
  people[1]!.is_referee = true;
  hold({
    participants: people,
    team_members: people.map(({ id }, place) =>
      member({ id: `m${id}`, competition_participant_id: id, status: place === 2 ? 3 : 1 }),
    ),
    matches: [
      match(),
      match({ id: 'x2', team1_id: 't3' }),
      match({ id: 'x3', team1_id: 't2', team2_id: 't1' }),
    ],
  });
  // The answer carries no body, so the client has to work out by itself what goes with the team.
  // Match x3 has t1 on its second side and goes too, while x2, with t3 on its first side, stays.
  app.answers(() => [202]);
  await services().team.deleteCompetitionTeam('c1', 't1');
  expect([ids(held().participants), ids(held().teams), held().teamMembers, ids(held().matches)]).toEqual([
    'b,c',
    't2',
    [],
    'x2',
  ]);
});

test('adding an existing participant reuses their entry, without duplicates', async () => {
  hold();
  const reply = {
    ...team({ name: 'Reply' }),
    participants: [participant(), participant({ id: 'p2', reference_id: 4 })],
    team_members: [member({ status: 3 }), member({ id: 'm2', competition_participant_id: 'p2' })],
  };
  app.answers(() => [200, reply]);
  const [first] = held().teamMembers;
  await services().teamMember.addTeamMembers('c1', 't1', [
    { player_id: 3, status: 1 },
    { player_id: 4, status: 3 },
  ]);
  expect(app.sent[0]!.body.members).toEqual([
    // The server may have deleted the entry since.
    { player_id: 3, competition_participant_id: 'p1', status: 1 },
    { player_id: 4, status: 3 },
  ]);
  // The cached membership is updated in place, so a reference taken before the call, like first,
  // sees the new status.
  expect([held().teamMembers[0] === first, first!.status, held().getParticipantOfUser(4)?.id]).toEqual([
    true,
    3,
    'p2',
  ]);
  expect(held().teamMembers[1]!.participant?.id).toBe('p2');

  app.answers((call, body) => [200, participant({ id: call.startsWith('PUT') ? 'p2' : 'p3', ...body })]);
  const { participant: people } = services();
  // User 4 got the entry p2 above, so this becomes a PUT to p2. The next call has no user id and
  // becomes a POST.
  await people.addParticipant('c1', 1, 4, 1, 3, null, 'Hello');
  await people.addParticipant('c1', 2, null, 1, 1, { name: 'An' }, '');
  expect(calls().slice(1)).toEqual([
    'PUT /competitions/c1/participants/p2',
    'POST /competitions/c1/participants',
  ]);
  expect(app.sent[2]!.body).toMatchObject({
    external_reference: '{"name":"An"}',
    notes: null,
    reference_id: null,
  });
  expect(held().participants).toHaveLength(3);
  // Neither a user nor an external reference is given. The scripted server answers 200, so this
  // 404 is made by the client.
  expect((await people.addParticipant('c1', 1, null, 1, 1)).status).toBe(404);
  app.answers(() => [200, participant({ id: 'p3', reference_id: 9 })]);
  await people.swapParticipant('c1', 'p3', 9);
  expect(held().getParticipantOfUser(9)?.id).toBe('p3');
});

test("removing a member ends that one membership and leaves the person's role to the server", async () => {
  // p2 belongs to two teams and loses just the membership in t1. The single request shows that no
  // second one is sent to change the person's role.
  const other = member({ id: 'm2', competition_participant_id: 'p2', team_id: 't2' });
  hold({
    participants: [participant({ id: 'me', reference_id: ME }), participant({ id: 'p2', reference_id: 4 })],
    team_members: [member({ competition_participant_id: 'p2' }), other],
  });
  app.answers(() => [204]);
  await services().teamMember.deleteTeamMember('c1', 't1', 'p2');
  expect(held().teamMembers.map(({ id }) => id)).toEqual(['m2']);
  expect(app.sent).toHaveLength(1);
});

test('reopening a match clears only the matches that depend on it', async () => {
  const scored = (id: string, stage: number, round: number, number: number, points: number | null = 0) =>
    match({ id, stage, round, number, scores: [set({ id: `s${id}`, team1_score: points })] } as never);
  const { Completed, Pending } = CompetitionMatchStatus;
  // Within a stage, match n of a round leads to match n / 2, rounded up, of the next round:
  // quarter is number 3, so it leads to semi, number 2, and from there to final and third. The
  // consolation match has the same round and number as semi but another stage, so it is left
  // alone.
  hold({
    status: 3,
    draw_format: 6,
    matches: [
      { ...scored('quarter', 2, 1, 3), status: Completed },
      scored('other semi', 2, 2, 1),
      scored('semi', 2, 2, 2),
      scored('final', 2, 3, 1),
      scored('third', 2, 3, 2),
      scored('consolation', 3, 2, 2),
      { ...scored('pool', 1, 1, 1), status: Completed },
    ],
  });
  app.answers((call) => (call.startsWith('GET') ? [304] : [204]));
  // The server keeps the scores of the playoffs if their teams stay the same.
  await services().match.toggleFinalization('c1', 'pool', false);
  await services().match.toggleFinalization('c1', 'quarter', false);
  const resets = () => calls().filter((call) => call.endsWith('/reset'));
  expect(resets().map((call) => call.split('/')[4])).toEqual(['semi', 'final', 'third']);
  expect(held().matches[0]!.status).toBe(Pending);
  await services().match.toggleFinalization('c1', 'semi', false);
  expect(resets().map((call) => call.split('/')[4])).toEqual(['semi', 'final', 'third', 'final', 'third']);
});

test('availability shows once it is saved, in a single entry', async () => {
  hold();
  const entry = { competitionParticipantId: 'p1', status: 2, isReferee: false } as const;
  app.answers((_, body) => [200, body]);
  const { participant: rows } = services().match;
  const first = rows.onUpsertCompetitionMatchParticipant('c1', 'x1', undefined, entry);
  // Unlike the team changes above, this one waits for the server: nothing is shown until the
  // answer arrives.
  expect(held().matches[0]!.participants).toEqual([]);
  await first;
  const [row] = held().matches[0]!.participants;
  expect(row).toMatchObject({ status: 2, competitionParticipantId: 'p1' });
  await rows.onUpsertCompetitionMatchParticipant('c1', 'x1', row!.id, { ...entry, status: -1 });
  // row was read before the second save and yet shows -1: the entry was updated in place and not
  // replaced.
  expect([held().matches[0]!.participants.length, row!.status]).toEqual([1, -1]);
  expect((await rows.onUpsertCompetitionMatchParticipant('c1', 'x9', null, entry)).status).toBe(404);
});

test("a new competition is cached once, under the server's id", async () => {
  const draft = services().generateNewCompetition();
  draft.name = 'Autumn cup';
  app.answers((_, body) => {
    // Caches the competition before the save is answered, as a live update could do. The finished
    // save may not lead to a second entry.
    hold({ id: 'new', name: body.name });
    return [200, competition({ id: 'new', name: body.name })];
  });
  const refresh = jest.fn();
  app.states.app.bus.on('home.activities.refresh', refresh);
  await services().competition.saveCompetition(draft);
  expect([draft.id, ids(app.states.competitions.competitions), refresh.mock.calls.length]).toEqual([
    'new',
    'new',
    1,
  ]);
  expect(app.sent[0]!.body).toMatchObject({ name: 'Autumn cup', sport_id: 2, participant_max_count: 8 });
  expect(app.sent[0]!.body.participants).toBeUndefined();
});

describe('prompts', () => {
  const ui = () => services().ui;

  test('a success message is shown only after a success', async () => {
    hold({ participants: [participant({ id: 'me', reference_id: ME })] });
    const events: unknown[] = [];
    app.states.app.bus.on('competitions/c1', (event) => events.push(event));
    const steps = [
      () => ui().onLeaveCompetition('c1'),
      () => ui().onDeleteCompetition('c1'),
      () => ui().onEndCompetition('c1'),
    ];
    refuse(500, competition({ participants: [participant({ id: 'me', reference_id: ME })] }));
    for (const step of steps) {
      await step();
      // Takes the question off the list, so that what is left after the press is the outcome
      // alone. splice(0) then empties the list for the next step.
      const question = app.shownMessages.pop();
      app.press('confirm');
      await pause();
      expect([question?.endsWith('?'), app.shownMessages.splice(0)]).toEqual([expect.any(Boolean), [FAILED]]);
    }
    await ui().onReopenRegistration('c1');
    expect([app.shownMessages, events]).toEqual([[FAILED], []]);
  });

  test('a user who was removed while the dialog was open counts as having left', async () => {
    hold({ participants: [participant({ id: 'me', reference_id: ME })] });
    await ui().onLeaveCompetition('c1');
    // Empties the participants behind the open dialog. Confirming then finds no entry to remove,
    // sends nothing and reports success.
    held().participants = [];
    app.press('confirm');
    await pause();
    expect([app.sent, app.shownMessages.at(-1)]).toEqual([[], 'You left the competition']);
  });

  test.each([
    ['one team', { teams: [team()], draw_format: 6 }, 'at least 2'],
    ['a team without a pool', { teams: [team({ group: 'A' }), team({ id: 't2' })], draw_format: 6 }, 'pool'],
    ['two teams', {}, undefined],
  ])('starting with %s', async (_, own, obstacle) => {
    hold(own);
    const events: unknown[] = [];
    app.states.app.bus.on('competitions/c1', (event) => events.push(event));
    await ui().onStartCompetition('c1');
    if (!obstacle)
      return expect(app.pages[0]!.uri).toBe('/overlays/competitions/confirm-start-competition/c1');
    expect(app.shownMessages[0]).toContain(obstacle);
    app.press('confirm');
    expect(events).toEqual([{ key: 'navigate', tab: 'participants', subtab: 'teams_confirmed' }]);
  });
});
