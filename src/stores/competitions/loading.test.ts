/*
 * Checks that the cached competitions keep the newest data whatever the order in which loads,
 * changes and live messages finish, and that chats are opened for the right people. Fake timers
 * drive the tests, so delays pass when a test advances them. Requests are answered either by a
 * scripted app.answers or one at a time through answerByHand, where the index is the order of
 * sending and the test picks the order of the answers. The live tests hand messages to the gateway
 * directly, with the handlers of CompetitionsMQTT registered anew before each one.
 */
import { autorun } from 'mobx';
import { MQTTGateway, MQTTMessage } from '~/common/live';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { timeout } from '~/common/utilities';
import { competition, match, member, participant, set, team } from '../../../test/records/competitions';
import { type App, ME, openApp } from '../../../test/openApp';
import { CompetitionsMQTT } from './CompetitionsMQTT';

let app: App;
beforeEach(() => {
  jest.useFakeTimers();
  app = openApp();
  Storage.locals.put(LocalsStorageKeys.AccessToken, 'T1');
});
afterEach(() => jest.useRealTimers());

const mine = participant({ id: 'me', reference_id: ME });
const held = () => app.states.competitions.getCompetitionById('c1')!;
const load = (scopes?: any) =>
  app.services.competitions.competition.loadCompetitionById('c1', undefined, scopes);
const merge = (own = {}) => app.states.competitions.merge([competition(own)]);
const asked = () => app.sent.filter(({ call }) => call === 'GET /competitions/c1');
/**
 * Advancing by 0 ms runs the timers that are due and the promise callbacks that are waiting.
 */
const settle = () => jest.advanceTimersByTimeAsync(0);

/** Each request waits until the test responds to it, in any order. */
function answerByHand() {
  const waiting: ((reply: object | null, status?: number) => Promise<void>)[] = [];
  app.answers(
    () =>
      new Promise((resolve) =>
        waiting.push(async (reply, status = 200) => {
          resolve([status, reply]);
          await settle();
        }),
      ),
  );
  return waiting;
}

test('out-of-order responses leave the newest data of each part', async () => {
  merge();
  const answers = answerByHand();
  void load();
  void load(['TEAMS', 'MATCHES']);
  const { results: _, team_members: __, ...part } = competition({ name: 'New', hash: 'part' });
  await answers[1]!({ ...part, teams: [team({ name: 'New' })] });
  await answers[0]!(
    competition({
      name: 'Old',
      hash: 'old',
      teams: [team({ name: 'Old' })],
      results: [{ type: 1 } as never],
    }),
  );
  // The newer part was answered first, so the older whole load may not overwrite its name and
  // teams. It still supplies the results, which the newer response lacked.
  expect([held().name, held().teams[0]!.name, held().results.length]).toEqual(['New', 'New', 1]);
  // The cache now mixes several responses, so no hash describes it.
  expect(held().hash).toBe('');
  // With an empty hash no hashes are sent, so this load asks for the record without naming a known
  // version. Once a whole response has been applied, its hash goes along with the next load.
  void load();
  expect(asked().at(-1)!.body.hashes).toBeUndefined();
  await answers[2]!(competition({ hash: 'whole' }));
  void load();
  expect(asked().at(-1)!.body.hashes).toBe('whole');
  await answers[3]!(null, 304);
  expect(held().hash).toBe('whole');
});

test('a load from before a change does not undo it', async () => {
  merge();
  const answers = answerByHand();
  void load();
  // The change is made while the load is under way, so answers[0] belongs to the load, answers[1]
  // to the change and answers[2] to the repeated load.
  void app.services.competitions.team.updateCompetitionTeam('t1', 'c1', 'Mine');
  await answers[0]!(competition({ teams: [team({ name: 'Old' })], hash: 'h2' }));
  expect(held().teams[0]!.name).toBe('Mine');
  await answers[1]!(team({ name: 'Mine' }));
  // The skipped load is requested again.
  expect(asked()).toHaveLength(2);
  await answers[2]!(competition({ teams: [team({ name: 'Mine' })], hash: 'h3' }));
  expect([held().teams[0]!.name, held().hash, app.shownMessages]).toEqual(['Mine', 'h3', []]);
});

test('a deleted competition is unloaded with its chats, and one that became private is no longer shown', async () => {
  merge({ participants: [mine] });
  const pop = jest.spyOn(app.services.navigation, 'popByUrlFragment');
  app.answers(() => [403, { not_authorized: true }]);
  expect((await load()).status).toBe(403);
  // A 403 drops the competition from the cache without closing its page, while the 404 below does
  // both.
  expect([app.states.competitions.competitions, pop.mock.calls]).toEqual([[], []]);
  merge();
  app.answers(() => [404]);
  await load();
  await settle();
  expect(app.states.competitions.competitions).toEqual([]);
  expect(pop).toHaveBeenCalledWith('/overlays/competitions/competition-detail/c1');
});

test("the user's list adds new and drops deleted competitions, and an unlisted cached one is loaded by id", async () => {
  const { competitions: state } = app.states;
  const { competitions: services } = app.services;
  const own = { participants: [mine] };
  // c3 has no hash, so just h1 and h2 are sent. The answer does not mention c1, which stays, and
  // marks c2 as deleted; c3 is then asked for by its id and dropped after the 404.
  state.merge([
    competition({ ...own, id: 'c1', hash: 'h1' }),
    competition({ ...own, id: 'c2', hash: 'h2' }),
    competition({ ...own, id: 'c3', hash: '' }),
  ]);
  app.answers((call) =>
    call === 'GET /competitions'
      ? [200, [{ id: 'c2', deleted_at: 1 }]]
      : call.endsWith('/c3')
        ? [404]
        : [200],
  );
  const first = services.loadUserCompetitions(true);
  expect((await services.loadUserCompetitions()).status).toBe(204);
  await first;
  await settle();
  expect(app.sent[0]!.body).toMatchObject({ user_id: ME, active_only: 1, hashes: 'h1,h2' });
  expect(state.competitions.map(({ id }) => id)).toEqual(['c1']);
  app.answers(() => {
    throw new Error('broken');
  });
  await expect(services.loadUserCompetitions()).rejects.toThrow();
  // The flag has to be cleared after an error too; left set, it would look like a load that is
  // still under way.
  expect(services.loadingUserCompetitions).toBe(false);
});

test('chats are loaded for their members only, and unloaded a week after the end', async () => {
  const { channels } = app.services;
  const kinds = ['General', 'Staff', 'Captain', 'Team'] as const;
  const opened = kinds.map((kind) =>
    jest.spyOn(channels, `loadCompetition${kind}Channel`).mockImplementation(async () => ({}) as never),
  );
  const openedFor = async (own: object, entry: object, membership = {}) => {
    for (const spy of opened) spy.mockClear();
    const members = [member({ competition_participant_id: 'me', ...membership })];
    const participants = [{ ...mine, ...entry }];
    app.answers(() => [200, competition({ participants, team_members: members, hash: '', ...own })]);
    await load();
    return kinds.filter((_, place) => opened[place]!.mock.calls.length);
  };
  expect(await openedFor({}, {})).toEqual(['General', 'Team']);
  expect(await openedFor({}, {}, { is_captain: true })).toEqual(['General', 'Captain', 'Team']);
  // With status 3 in both records, a referee gets the staff and captain chats but neither the
  // general nor the team chat.
  expect(await openedFor({}, { is_referee: true, status: 3 }, { status: 3 })).toEqual(['Staff', 'Captain']);
  expect(await openedFor({ participant_type: 1 }, {}, { is_captain: true })).toEqual(['General']);

  // The newest entry gives the time of the end; the one from time 1 would lie far outside the week
  // if it were used.
  const ended = (seconds: number) => {
    const created_at = Math.floor(Date.now() / 1000) - seconds;
    return {
      status: 4,
      duration: 60,
      status_history: [
        { status: 4, created_at },
        { status: 3, created_at: 1 },
      ],
    };
  };
  // A week is 604,800 s and the duration adds 60, so the limit is 604,860 s after the entry: at
  // 604,859 the chats still open, at 604,861 they do not.
  expect(await openedFor(ended(7 * 86_400 + 59), {})).toEqual(['General', 'Team']);
  expect(await openedFor(ended(7 * 86_400 + 61), {})).toEqual([]);
});

describe('live updates', () => {
  const hear = async (type: string, payload: object) => {
    const gateway = MQTTGateway as unknown as { deliver(message: MQTTMessage): Promise<void> };
    await gateway.deliver(new MQTTMessage('1', type as never, payload as never));
  };
  beforeEach(async () => {
    // The handler map belongs to the gateway class and outlives a test. Without clearing it,
    // messages would also reach the handlers of earlier apps.
    (MQTTGateway as unknown as { handlers: Map<string, unknown> }).handlers.clear();
    await new CompetitionsMQTT(app.states, app.services).init();
    merge({ matches: [match({ scores: [set({ team1_score: 5 })] }), match({ id: 'x2' })] });
    app.answers((call) => (call === 'GET /competitions/c1' ? [200, competition({ hash: '' })] : [200]));
  });
  const changed = (...scopes: string[]) => hear('load_competition', { competition_id: 'c1', scopes });

  // Each change restarts a wait of 1000 ms: the second comes after 900 ms, so nothing is sent
  // until 1900 ms. The scopes are collected meanwhile, without duplicates.
  test('a burst causes one load of all changed scopes, and a continuous stream causes periodic loads', async () => {
    await changed('TEAMS');
    jest.advanceTimersByTime(900);
    await changed('MATCHES', 'TEAMS');
    jest.advanceTimersByTime(999);
    expect(asked()).toEqual([]);
    jest.advanceTimersByTime(1);
    expect(asked().map(({ body }) => body.scopes)).toEqual(['TEAMS,MATCHES']);
    await settle();
    await changed('TEAMS');
    await changed();
    jest.advanceTimersByTime(1000);
    expect(asked()[1]!.body.scopes.split(',')).toHaveLength(4);
    // Twelve changes 900 ms apart leave no quiet 1000 ms between them. Two more loads still go out
    // during these 10.8 s, so a steady stream cannot put loading off for good.
    for (let second = 0; second < 12; second += 1) {
      await changed('TEAMS');
      jest.advanceTimersByTime(900);
    }
    expect(asked()).toHaveLength(4);
  });

  test('a point re-renders only its match, and an older load does not undo it', async () => {
    const drawn: unknown[] = [];
    const stop = autorun(() =>
      drawn.push(
        held()
          .matches.map(({ id }) => id)
          .join(),
      ),
    );
    const [one, two] = held().matches;
    const stops = [one!, two!].map((each) =>
      autorun(() => drawn.push([each.id, each.scores[0]?.team1Score])),
    );
    drawn.length = 0;
    const answers = answerByHand();
    void load();
    await hear('load_score', { competition_id: 'c1', match_id: 'x1', score: set({ team1_score: 6 }) });
    expect(drawn).toEqual([['x1', 6]]);
    // This answer is from before the point and says 5. The match is not taken from it but loaded
    // again on its own, as the next line shows.
    await answers[0]!(competition({ matches: [match({ scores: [set({ team1_score: 5 })] })], hash: 'h2' }));
    expect(app.sent.at(-1)!.call).toBe('GET /competitions/matches/by-id/x1');
    await answers[1]!(match({ scores: [set({ team1_score: 6 })] }));
    expect(held().matches[0]!.scores[0]!.team1Score).toBe(6);
    await hear('load_score', { competition_id: 'c1', match_id: 'x1', score: set({ id: 's2' }) });
    expect(held().matches[0]!.scores.map(({ defaultLabel }) => defaultLabel)).toEqual(['Set 1', 'Set 2']);
    for (const end of [stop, ...stops]) end();
  });

  test('a point that arrives while the set is loaded stays, but one of another set changes nothing', async () => {
    const answers = answerByHand();
    const loadSet = () => app.services.competitions.score.loadCompetitionScoreById('s1', 'x1', null, 'c1');
    const hearPoint = (id: string, points: number) => {
      const score = set({ id, team1_score: points });
      return hear('load_score', { competition_id: 'c1', match_id: 'x1', score });
    };
    // The load is sent first and the point 6 comes in before its answer 5, so 6 has to stay. In
    // the second round the point belongs to s2, so the answer 7 for s1 is taken.
    const first = loadSet();
    await hearPoint('s1', 6);
    await answers[0]!([set({ team1_score: 5 })]);
    expect((await first).model?.team1Score).toBe(6);
    const second = loadSet();
    await hearPoint('s2', 1);
    await answers[1]!([set({ team1_score: 7 })]);
    expect((await second).model?.team1Score).toBe(7);
  });

  test.each([0, 30])(
    'what an update announces is loaded again after a response that was lost for %i seconds',
    async (seconds) => {
      // Makes the first request of each call fail with 503 and lets the repeated one through.
      const failed = new Set<string>();
      app.answers(async (call) => {
        if (!failed.has(call)) {
          failed.add(call);
          await timeout(seconds * 1000);
          return [503];
        }
        return [
          200,
          call.endsWith('/x3') ? match({ id: 'x3' }) : competition({ name: 'Autumn Cup', hash: '' }),
        ];
      });
      // Not awaited yet: the lost response and the retry depend on fake timers, which move in the
      // next line.
      const added = hear('load_match', { competition_id: 'c1', match_id: 'x3' });
      await jest.advanceTimersByTimeAsync((seconds + 1) * 1000);
      await added;
      expect(held().matches.map(({ id }) => id)).toContain('x3');
      await changed();
      // The three extra seconds leave room for the 1000 ms wait that collects changes, and for the
      // retry.
      await jest.advanceTimersByTimeAsync((seconds + 3) * 1000);
      expect(held().name).toBe('Autumn Cup');
    },
  );

  test('matches are added and removed', async () => {
    app.answers((call) => [200, call.endsWith('/x3') ? match({ id: 'x3' }) : {}]);
    await hear('load_match', { competition_id: 'c1', match_id: 'x3' });
    await hear('load_match', { competition_id: 'c9', match_id: 'x4' });
    await hear('unload_match', { competition_id: 'c1', match_id: 'x1' });
    expect(held().matches.map(({ id, reference }) => [id, reference === held()])).toEqual([
      ['x2', true],
      ['x3', true],
    ]);
  });
});
