/*
 * Runs the app against a started back end and checks that scores survive being closed and opened
 * again. The tests share one server and one player, while the device is cleared and the connection
 * restored before each of them. A test signs in once, draws a match, enters points with or without
 * a connection, quits and launches again. It then compares what the new stores show with the
 * entered points, or asks the server what has arrived. An `app` variable is reassigned after a
 * restart, because a launch brings its own services and states.
 */
import { CompetitionDrawFormatType, CompetitionMatchStatus, CompetitionStatus } from 'contract';
import { timeout } from '~/common/utilities';
import type { Stores } from '~/stores';
import { device, eventually, launch, quit } from '../../../../test/app';
import { enterTeams, held, organise } from '../../../../test/deviceCompetitions';
import { network } from '../../../../test/network';
import { type BackEnd, type Player, startBackEnd } from '../../../../test/server';

/** The offline copy is written once a second. */
const COPIED = 1100;

let server: BackEnd;
let ana: Player;

beforeAll(async () => {
  server = await startBackEnd();
  ana = await server.newPlayer();
});
afterAll(async () => {
  network.isOffline = false;
  await quit();
  await server.stop();
});
// A test may end without a connection, as the second one does, so it is restored here. Clearing
// the device also removes the earlier login, which is why the tests begin with `isNew`.
beforeEach(() => {
  device.clear();
  network.isOffline = false;
});

/**
 * Logs in for a new device only. Later launches have to manage with what the device has kept,
 * which also lets them start offline.
 */
async function open({ isNew = false } = {}): Promise<Stores> {
  const app = await launch({ url: server.url });
  await app.services.app.start();
  if (isNew) await app.services.auth.loginWithEmail(ana.email, ana.password);
  return app;
}

/** The system closes the app, which had no connection. It has one when it is opened again. */
async function reopen(): Promise<Stores> {
  // Quits before the connection returns. In the other order, the old app could send the points
  // itself, and the test would no longer show that the stored ones are sent after a restart.
  await quit();
  network.isOffline = false;
  return open();
}

test('points of a cup match that were not sent follow at the next start, and are shown before', async () => {
  let app = await open({ isNew: true });
  const id = await organise(app, { drawFormat: CompetitionDrawFormatType.SingleRoundRobin });
  await enterTeams(app, id, ['Rackets', 'Strings']);
  await app.services.competitions.competition.updateCompetitionStatus(CompetitionStatus.Started, id);
  await app.services.competitions.competition.loadCompetitionById(id);
  // Takes the stores as a parameter and looks the set up anew, since a model from before a restart
  // belongs to the closed app.
  const setIn = ({ states }: Stores) => held({ states }, id).matches[0]!.scores[0]!;
  const { score } = app.services.competitions;
  await score.loadCompetitionScoreById(setIn(app).id, held(app, id).matches[0]!.id, null, id);

  // Offline before the change, so that no request can reach the server before the app is closed.
  network.isOffline = true;
  setIn(app).team1Score = 7;
  score.updateScore(setIn(app).id, setIn(app));
  const { id: setId } = setIn(app);
  await timeout(COPIED);

  await quit();
  // Still offline, so the 7 can come from nowhere but the device.
  app = await open();
  const shown = () => [setIn(app).team1Score, setIn(app).isUnsaved];
  expect(shown()).toEqual([7, true]);
  // This load can't reach the server. It must neither reset the points nor mark them as saved.
  await app.services.competitions.score.loadCompetitionScoreById(
    setId,
    held(app, id).matches[0]!.id,
    null,
    id,
  );
  expect(shown()).toEqual([7, true]);

  app = await reopen();
  await eventually(() => app.states.unsent.isEmpty);
  // Asks through the API instead of reading the model, which would show 7 even if the server had
  // never received it.
  const { body } = await app.services.competitions.score.api.getScore(setId);
  expect(body[0]!.team1_score).toBe(7);
});

/** A meet with one match, which has one set. */
async function drawMeet({ services }: Stores) {
  const { generateUUID } = require('~/common/utilities') as typeof import('~/common/utilities');
  const draft = services.meets.generateNewMeet();
  // In seconds: 48 * 3600 = 172800 puts the start two days ahead.
  draft.startDateTime = Math.floor(Date.now() / 1000) + 48 * 3600;
  const { id: meetId } = (await services.meets.meet.saveMeet(draft)).body;
  // The meet is drawn with `setId` alone. `addedId` is for a test that adds a second set itself.
  const [matchId, setId, addedId] = [generateUUID(), generateUUID(), generateUUID()];
  const match = { id: matchId, meet_id: meetId, scores: [{ id: setId, created_at: 1 }] };
  await services.meets.matches.persistMatches(meetId, [match]);
  return { meetId, matchId, setId, addedId };
}

test('points that were sent are there at a start without a connection', async () => {
  let app = await open({ isNew: true });
  const { meetId, matchId, setId } = await drawMeet(app);
  const id = await organise(app, { drawFormat: CompetitionDrawFormatType.SingleRoundRobin });
  await enterTeams(app, id, ['Rackets', 'Strings']);
  await app.services.competitions.competition.updateCompetitionStatus(CompetitionStatus.Started, id);
  await app.services.competitions.competition.loadCompetitionById(id);
  const { score } = app.services.competitions;
  const cupSet = held(app, id).matches[0]!.scores[0]!;
  await score.loadCompetitionScoreById(cupSet.id, held(app, id).matches[0]!.id, null, id);
  await score.loadCompetitionScoreById(setId, matchId, meetId);
  await timeout(COPIED);

  // The cup's set comes first and the meet's second, so one expectation covers both kinds.
  const sets = ({ states }: Stores) => [
    held({ states }, id).matches[0]!.scores[0]!,
    states.meets.getByMeetId(meetId)!.matches[0]!.scores[0]!,
  ];
  for (const set of sets(app)) {
    set.team1Score = 5;
    score.updateScore(set.id, set);
  }
  // Sends now instead of after the debounce delay of 500 ms.
  await score.deliver(sets(app));
  // With nothing unsent, the points seen after the restart must come from the offline copy and not
  // from the stored changes.
  expect(app.states.unsent.isEmpty).toBe(true);
  // Closed from the app switcher, which may leave it no time in the background.
  await app.services.app.onAppStateChange('inactive');
  network.isOffline = true;
  // Opened and left at once, before it has read its copies.
  app = await launch({ url: server.url });
  // Going to the background must not replace the good copies with the still empty stores of this
  // launch.
  await app.services.app.onAppStateChange('background');
  await quit();
  app = await open();
  expect(sets(app).map(({ team1Score }) => team1Score)).toEqual([5, 5]);
});

test("a meet's matches are there at a start without a connection, with the points that were not sent", async () => {
  let app = await open({ isNew: true });
  const { meetId, matchId, setId } = await drawMeet(app);
  // Optional at every step, so that a meet or match missing after the restart fails the comparison
  // instead of throwing.
  const setIn = ({ states }: Stores) => states.meets.getByMeetId(meetId)?.matches[0]?.scores[0];
  await app.services.competitions.score.loadCompetitionScoreById(setId, matchId, meetId);
  await timeout(COPIED);

  network.isOffline = true;
  setIn(app)!.team2Score = 4;
  app.services.competitions.score.updateScore(setId, setIn(app)!);
  // Quits without waiting for the copy written once a second or for the 500 ms debounce.
  await quit();
  app = await open();
  expect([setIn(app)?.team2Score, setIn(app)?.isUnsaved]).toEqual([4, true]);

  app = await reopen();
  await eventually(() => app.states.unsent.isEmpty);
  const { body } = await app.services.competitions.score.api.getScore(setId);
  expect(body[0]!.team2_score).toBe(4);
});

test("a meet match's result that was not sent follows at the next start, and counts", async () => {
  let app = await open({ isNew: true });
  const { meetId, matchId, setId, addedId } = await drawMeet(app);

  network.isOffline = true;
  const set = { createdAt: 2, isRemoved: false, seen: {} };
  // Not awaited, because there is no connection. The first set gets points for one side only, and
  // the second is new to the server.
  void app.services.meets.matches.scores.save(matchId, {
    meetId,
    place: { sublocationIdx: 3 },
    sets: [
      { ...set, id: setId, points: { team1Score: 11 } },
      { ...set, id: addedId, points: { team1Score: 11, team2Score: 9 } },
    ],
    seenSets: [setId],
    hasResult: true,
  });
  app = await reopen();
  await eventually(() => app.states.unsent.isEmpty);
  const { body } = await app.services.meets.matches.api.getMatches(meetId);
  // Extra fields are ignored, but the arrays must have the same length: one match with two sets,
  // so the added set arrived once. The side without points in the first set is 0.
  expect(body).toMatchObject([
    {
      sublocation_idx: 3,
      status: CompetitionMatchStatus.Completed,
      scores: [
        { id: setId, team1_score: 11, team2_score: 0 },
        { id: addedId, team1_score: 11, team2_score: 9 },
      ],
    },
  ]);
});
