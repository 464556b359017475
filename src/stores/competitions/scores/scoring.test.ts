/*
 * Drives scoring through the app's services with faked answers and a faked clock. Before each
 * test, a fresh app gets one competition with one match and two sets, at 5:3 and 0:0. Tests enter
 * points, move the clock and compare the requests in `app.sent`, the models and the messages
 * shown. Time passes through `pass`, so the debounce, the retry and the minute in which records
 * may be old can be crossed at an exact moment. Later tests cover adding and deleting sets, meets,
 * and the counting of stats.
 */
import { runInAction } from 'mobx';
import { competition, match, set } from '../../../../test/records/competitions';
import { meet } from '../../../../test/records/meets';
import { type App, openApp } from '../../../../test/openApp';
import { MeetMatch, MeetMatchScore } from '../../meets';
import { CompetitionScore } from '..';

const UNSAVED = "This score isn't saved yet. We'll keep trying.";

let app: App;
beforeEach(() => {
  // Installed before the app opens, so that timers started while opening are faked too. Jest's
  // fake timers also move `Date`, on which the age of a save can depend.
  jest.useFakeTimers();
  app = openApp();
  const sets = [set({ team1_score: 5, team2_score: 3 }), set({ id: 's2', team1_score: 0, team2_score: 0 })];
  app.states.competitions.merge([competition({ status: 3, matches: [match({ scores: sets })] })]);
});
afterEach(() => jest.useRealTimers());

const score = () => app.services.competitions.score;
const game = () => app.states.competitions.getCompetitionById('c1')!.matches[0]!;
/**
 * The async variant also runs promise callbacks between timers. A request that a timer starts can
 * therefore be answered and followed up within the same call.
 */
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
const puts = () => app.sent.filter(({ call }) => call.startsWith('PUT /competitions/scores/'));

/** A fake server with one set. The test can change the set and the response status. */
function serve(points: { team1_score: number; team2_score: number }) {
  const server = { set: set(points), status: 200 };
  app.answers((call, body) => {
    // Answers with 200 whatever `status` is, so a refetch works even while saves are refused.
    if (call === 'GET /competitions/scores/s1') return [200, [server.set]];
    // Merges like the real endpoint, where omitted fields stay unchanged. With any other status
    // the set keeps its points, as if the request had not been applied.
    if (call === 'PUT /competitions/scores/s1' && server.status === 200)
      server.set = { ...server.set, ...body };
    return [server.status, server.set];
  });
  return server;
}

async function open() {
  // Loading first gives the set known server values, against which later changes are compared.
  await score().loadCompetitionScoreById('s1', 'x1', null, 'c1');
  return game().scores[0]!;
}

const enter = (held: CompetitionScore, points: Partial<CompetitionScore>) => {
  runInAction(() => Object.assign(held, points));
  score().updateScore(held.id, held);
};

test('taps are batched per set, and only the changed side is sent, with what it was counted from', async () => {
  serve({ team1_score: 5, team2_score: 3 });
  const held = await open();
  // The taps come at 0, 100 and 200 ms, and each restarts the delay of 500 ms, so this set is due
  // at 700 ms.
  for (const points of [6, 7, 8]) {
    enter(held, { team1Score: points });
    await pass(100);
  }
  // Entered at 300 ms and due at 800 ms, because the sets have separate timers.
  enter(game().scores[1]!, { team1Score: 1 });
  // Stops at 699 ms, one before the first request. The next 101 ms reach 800 ms, when both have
  // been sent.
  await pass(399);
  expect(puts()).toEqual([]);
  await pass(101);
  const order = { run: expect.any(String), number: expect.any(Number) };
  const teams = { team1_id: 't1', team2_id: 't2' };
  // The first set was loaded, so it sends the changed side with the 5 it was counted from. The
  // second was not, so its three fields all count as unsaved and `seen` names nothing but the
  // teams.
  expect(puts().map(({ body }) => body)).toEqual([
    { team1_score: 8, seen: { team1_score: 5, ...teams }, order },
    { team1_score: 1, team2_score: 0, score_type: 1, seen: teams, order },
  ]);
});

test('unsaved points are kept, show one error, and are sent once possible', async () => {
  const server = serve({ team1_score: 5, team2_score: 3 });
  const held = await open();
  server.status = 503;
  enter(held, { team1Score: 11 });
  await pass(500);
  // The three attempts follow each other without a pause. Further failures stay silent while the
  // set is marked as unsaved.
  expect([puts().length, app.shownMessages]).toEqual([3, [UNSAVED]]);
  expect(held.isUnsaved).toBe(true);
  // A reload does not overwrite the points, and the match can't be finalised with a different score.
  game().parseJson({ scores: [server.set] });
  expect(held.team1Score).toBe(11);
  expect(app.states.competitions.getCompetitionById('c1')!.hash).toBe('');
  // Finalizing depends on the points being saved. As that fails, the finalization request must not
  // be sent at all.
  const closing = await app.services.competitions.match.toggleFinalization('c1', 'x1', true);
  expect([closing.isSuccess, app.sent.some(({ call }) => call.endsWith('/finalization'))]).toEqual([
    false,
    false,
  ]);
  server.status = 200;
  // The retry is due 5000 ms after the last failure.
  await pass(5000);
  expect([server.set.team1_score, held.team1Score, held.isUnsaved]).toEqual([11, 11, false]);
  await app.services.competitions.match.toggleFinalization('c1', 'x1', true);
  expect(app.sent.some(({ call }) => call.endsWith('/finalization'))).toBe(true);
});

test('a connection that hangs keeps nobody waiting for more than one request', async () => {
  serve({ team1_score: 5, team2_score: 3 });
  const held = await open();
  // Each answer takes 15 seconds and is a failure.
  app.answers(() => new Promise((resolve) => setTimeout(() => resolve([520]), 15_000)));
  enter(held, { team1Score: 11 });
  await pass(500);
  // The organizer leaves the set and finalizes the match.
  void score().deliver([held]);
  const closed = jest.fn();
  void app.services.competitions.match.toggleFinalization('c1', 'x1', true).then(closed);
  // The request left at 500 ms and fails at 15,500 ms. That exceeds the 5000 ms after which no
  // further attempt follows, and the two queued deliveries give up without sending, so there is
  // one request instead of several hanging in turn.
  await pass(15_000);
  expect(closed).toHaveBeenCalledWith(expect.objectContaining({ isSuccess: false }));
  expect([held.team1Score, puts().length]).toEqual([11, 1]);
  // Now the scheduled retry sends the second request.
  await pass(5000);
  expect(puts()).toHaveLength(2);
});

test("rejected points are replaced by the server's score", async () => {
  const server = serve({ team1_score: 11, team2_score: 9 });
  const held = await open();
  server.status = 409;
  enter(held, { team1Score: 12 });
  await pass(100);
  // Another device has closed the match meanwhile.
  held.parseJson(server.set);
  // The request goes out 400 ms into this wait and is refused. The rest leaves time for the
  // refetch, which is scheduled with a delay of 0 and brings back the 11.
  await pass(501);
  expect([held.team1Score, app.shownMessages]).toEqual([
    11,
    ["The last change to the score wasn't accepted."],
  ]);
});

test('a point that reached the server without a response can still be taken back', async () => {
  const server = serve({ team1_score: 5, team2_score: 3 });
  const held = await open();
  server.status = 504;
  enter(held, { team1Score: 6 });
  await pass(500);
  // The request has taken effect although its response was an error.
  server.set = { ...server.set, team1_score: 6 };
  server.status = 200;
  // The 5 equals the last value the server had confirmed, yet it must be sent: after a failure
  // that value no longer counts as known. The new entry also replaces the 5000 ms retry with the
  // usual delay.
  enter(held, { team1Score: 5 });
  await pass(500);
  expect([server.set.team1_score, held.team1Score]).toEqual([5, 5]);
});

test("stale updates do not undo points, while another user's points still show", async () => {
  const server = serve({ team1_score: 5, team2_score: 3 });
  const held = await open();
  const hear = async (points: object) => {
    held.parseJson(set({ team1_score: 5, team2_score: 3, ...points }));
    // Read before any time passes, so this is the state right after the record. The refetch runs
    // in the `pass(0)` below and can change the set afterwards.
    const shown = [held.team1Score, held.team2Score];
    await pass(0);
    return shown;
  };
  enter(held, { team1Score: 6 });
  // The 5 is held back because the 6 is unsaved, while the untouched side takes the 4.
  expect(await hear({ team2_score: 4 })).toEqual([6, 4]);
  await pass(500);
  // The other side is back to 3 because the refetch after the save brought the server's own set,
  // 6:3. The 5 may predate the save, so the 6 stays.
  expect(await hear({ team1_score: 5 })).toEqual([6, 3]);
  server.set = { ...server.set, team1_score: 7, team2_score: 4 };
  // The 7 is also held back within the minute, but it triggers a refetch, whose answer is trusted
  // and gives 7:4.
  expect(await hear({ team1_score: 7, team2_score: 4 })).toEqual([6, 4]);
  expect([held.team1Score, held.team2Score]).toEqual([7, 4]);
  // A minute later, no incoming record can predate the local save.
  await pass(60_000);
  expect(await hear({ team1_score: 8, team2_score: 4 })).toEqual([8, 4]);
});

test('a point undone while it was being sent stays undone', async () => {
  const held = await open();
  // Holds the resolver of the latest request, so the test decides when it is answered.
  let answer = () => {};
  const sent: number[] = [];
  app.answers((_, body) => {
    sent.push(body.team1_score);
    return new Promise((resolve) => (answer = () => resolve([200, null])));
  });
  enter(held, { team1Score: 6 });
  await pass(500);
  enter(held, { team1Score: 5 });
  // The server reports the 6 that is still being sent. Applying it would bring back the undone
  // point.
  held.parseJson(set({ team1_score: 6, team2_score: 3 }));
  expect(held.team1Score).toBe(5);
  // Confirms the 6. The held 5 now differs from the known value, so the delivery scheduled by the
  // second entry sends it.
  answer();
  await pass(500);
  expect(sent).toEqual([6, 5]);
});

test('a set is added once, whichever source delivers it first, and is restored if its deletion fails', async () => {
  const fresh = new CompetitionScore(app.states, { team1_score: 0, team2_score: 0 });
  app.answers((call, body) => {
    if (call !== 'POST /competitions/scores') return [500];
    // Delivers the new set before the response does, as a live update might. The set must still be
    // listed once.
    score().takeScore(game(), body);
    return [200, body];
  });
  const id = (await score().createScore(fresh, 'x1', null, 'c1')).model!.id;
  expect(game().scores.map((each) => each.id)).toEqual(['s1', 's2', id]);
  // Not awaited, to show that the set disappears at once. After the failed request it returns at
  // the end of the list.
  const deletion = score().deleteScore('s1', null, 'c1', 'x1');
  expect(game().scores.map((each) => each.id)).toEqual(['s2', id]);
  await deletion;
  expect(game().scores.map((each) => each.id)).toEqual(['s2', id, 's1']);
  app.answers(() => [500]);
  expect((await score().createScore(fresh, 'x1', null, 'c1')).model).toBeUndefined();
  expect((await score().createScore(fresh, 'x9', null, 'c1')).model).toBeUndefined();
});

test('meet scores are saved the same way', async () => {
  const [one] = app.states.meets.merge([meet()]);
  one!.matches = [new MeetMatch(app.states, { id: 'm1', meet_id: 5, scores: [] })];
  const local = new MeetMatchScore(app.states, {
    id: 'local',
    team1_score: 2,
    team2_score: null,
    created_at: 1,
  });
  one!.matches[0]!.scores = [local];
  // Echoes the request under another id. The body of a response therefore shows what was sent, and
  // the path of the later PUT shows that the set has taken over the server's id.
  app.answers((_, body) => [200, { ...body, id: 'lasting' }]);
  expect((await score().createScore(local, 'm1', 5)).model?.id).toBe('lasting');
  expect(one!.matches[0]!.scores).toEqual([local]);
  local.team2Score = 1;
  score().updateScore(local.id, local);
  await pass(500);
  expect(puts()[0]).toMatchObject({ call: 'PUT /competitions/scores/lasting', body: { team2_score: 1 } });
  expect((await score().initScore('lasting', local)).body).toMatchObject({ team1_score: 2, team2_score: 1 });
});

test('each tap increments the count, and the taps are sent in one request', async () => {
  const { stat } = app.services.competitions;
  const held = game().scores[0]!;
  const tap = (diff: number, referenceId = 'p1') =>
    stat.saveCompetitionStat({
      competitionId: 'c1',
      matchId: 'x1',
      scoreId: 's1',
      sportStatId: 7,
      referenceId,
      diff,
    });
  const counts = () =>
    held.statsSummary.flatMap(({ participants }) =>
      participants.map(({ referenceId, value }) => [referenceId, value]),
    );
  // One running total serves all players: 10 + 3 = 13 for the first request, then 13 + 1 = 14 for
  // the second. That is why `p2` ends at 14 after a single tap.
  let total = 10;
  app.answers((_, body) => [200, { count: (total += body.diff) }]);
  for (const diff of [1, 1, 1]) tap(diff);
  tap(1, 'p2');
  // No set has this id, so the tap must neither be counted nor sent.
  stat.saveCompetitionStat({
    competitionId: 'c1',
    matchId: 'x1',
    scoreId: 's9',
    sportStatId: 7,
    referenceId: 'p1',
    diff: 1,
  });
  expect(counts()).toEqual([
    ['p1', 3],
    ['p2', 1],
  ]);
  await pass(700);
  expect(app.sent.map(({ body }) => [body.context_type, body.context_id, body.diff])).toEqual([
    [1, 'p1', 3],
    [1, 'p2', 1],
  ]);
  // The server's count replaces the local one, which started from 0.
  expect(counts()).toEqual([
    ['p1', 13],
    ['p2', 14],
  ]);

  // Other users' counts are merged, but don't overwrite unsaved taps.
  tap(1);
  const summary = [
    {
      sport_stat_id: 7,
      participants: [
        { reference_id: 'p1', value: 13 },
        { reference_id: 'p2', value: 20 },
      ],
    },
  ];
  const update = {
    competition_id: 'c1',
    match_id: 'x1',
    score_id: 's1',
    match_stat_summary: summary,
    score_stat_summary: summary,
  };
  stat.takeUpdate(update as never);
  // The unsaved tap is added to the incoming count, 13 + 1 = 14. Without a tap of its own, `p2`
  // simply takes the 20.
  expect(counts()).toEqual([
    ['p1', 14],
    ['p2', 20],
  ]);
  expect(game().statsSummary[0]!.participants[1]!.value).toBe(20);
  await pass(700);
  // With no tap left to save, an empty summary clears the counts.
  stat.takeUpdate({ ...update, match_stat_summary: [], score_stat_summary: [] } as never);
  expect([counts(), game().statsSummary]).toEqual([[], []]);

  app.answers(() => [503]);
  tap(1);
  expect(counts()).toEqual([['p1', 1]]);
  await pass(700);
  // The failed tap is taken back from 1 to 0, and its entry remains.
  expect([counts(), app.shownMessages]).toEqual([
    [['p1', 0]],
    ['A stat may not have been saved. Check the count.'],
  ]);

  app.answers(() => [
    200,
    [...summary, { sport_stat_id: 8, participants: [{ reference_id: 'p1', value: 0 }] }],
  ]);
  // Two stats arrive but one model results: the stat whose only value is 0 is left out.
  expect((await stat.loadStatsSummary({ competitionId: 'c1', matchId: 'x1' })).models).toHaveLength(1);
  app.answers(() => [500]);
  expect((await stat.loadStatsSummary({ competitionId: 'c1' })).models).toBeUndefined();
});
