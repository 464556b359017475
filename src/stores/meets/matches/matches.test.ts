import { eventually } from '../../../../test/app';
import { meet } from '../../../../test/records/meets';
import { type App, openApp } from '../../../../test/openApp';
import { MeetMatch } from '.';

let app: App;
beforeEach(() => {
  app = openApp();
  app.states.meets.merge([meet()]);
});

const set = (team1_score: number | null, team2_score: number | null, created_at = 1) => ({
  id: `s${created_at}`,
  created_at,
  team1_score,
  team2_score,
});
const match = (id: string, own = {}) => ({
  id,
  match_id: id,
  meet_id: 5,
  status: 1,
  scores: [],
  integrations: [],
  ...own,
});
const held = () => app.states.meets.getByMeetId(5)!;
const ids = () => held().matches.map(({ id }) => id);
const matches = () => app.services.meets.matches;

test.each([
  ['a set each', [set(11, 5), set(5, 11)], null, false, [16, 16, 0]],
  ['a set and a level one', [set(11, 5), set(7, 7)], 'a', false, [18, 12, 6]],
  ['a level set', [set(7, 7)], null, true, [7, 7, 0]],
  ['a set each and a level one', [set(11, 9), set(9, 11), set(8, 8)], null, true, [28, 28, 0]],
  ['one side entered', [set(null, 5)], 'b', false, [0, 5, 5]],
  ['nothing entered', [set(null, null)], null, false, [0, 0, 0]],
])('%s', (_, scores, winner, isDraw, points) => {
  const one = new MeetMatch(app.states, match('1', { scores, team_1: { id: 'a' }, team_2: { id: 'b' } }));
  expect([one.winnerTeam?.id ?? null, one.isDraw]).toEqual([winner, isDraw]);
  expect([one.team1TotalPoints, one.team2TotalPoints, one.scoreDiffAbs]).toEqual(points);
  expect(one.losingTeam?.id).toBe(winner ? (winner === 'a' ? 'b' : 'a') : undefined);
});

test('a reload keeps the open score sheet, and the points that are not sent yet', async () => {
  app.answers(() => [200, [match('1', { round: 2, scores: [set(1, 0, 2), set(11, 3, 1)] })]]);
  const [one] = (await matches().loadMeetMatches(5)).models!;
  const [, last] = one!.scores;
  expect(last!.team1Score).toBe(1);
  last!.team1Score = 2;
  jest.useFakeTimers();
  app.services.competitions.score.updateScore(last!.id, last!);
  jest.useRealTimers();
  const side = one!.team1!.id;
  app.answers(() => [200, [match('1', { scores: [set(11, 3, 1), set(1, 4, 2)] }), match('2')]]);
  await matches().loadMeetMatches(5);
  expect([held().matches[0] === one, one!.scores[1] === last, one!.round]).toEqual([true, true, null]);
  expect([last!.team1Score, last!.team2Score]).toEqual([2, 0]);
  expect(one!.team1!.id).not.toBe(side);
  app.answers(() => [500]);
  const failed = await matches().loadMeetMatches(5);
  expect([failed.status, failed.models, held().matches.length]).toEqual([500, undefined, 2]);
  expect((await matches().loadMeetMatches(6)).status).toBe(404);
});

test('a refused change is rolled back', async () => {
  matches().mergeMatches(held(), [match('1'), match('2')]);
  app.answers(() => [409]);
  await matches().deleteMatch(5, '1');
  expect(ids()).toEqual(['2', '1']);
  await matches().deleteMatches(5);
  await matches().updateMatch(5, '2', 3, 0, 3);
  expect([ids(), held().matches[0]!.round]).toEqual([['2', '1'], null]);
  app.answers(() => [204]);
  await matches().updateMatch(5, '2', 3, 0, 3);
  expect(held().matches[0]).toMatchObject({ round: 3, sublocationIdx: 0, status: 3 });
  await matches().deleteMatch(5, '1');
  await matches().deleteMatch(5, '9');
  expect([ids(), app.sent.filter(({ call }) => call.endsWith('/9'))]).toEqual([['2'], []]);
});

test('lost or late responses do not restore old matches', async () => {
  const arrivals: ((answer: [number, unknown?]) => void)[] = [];
  app.answers(() => new Promise((resolve) => arrivals.push(resolve)));
  const loads = [matches().loadMeetMatches(5), matches().loadMeetMatches(5)];
  arrivals[1]!([200, [match('1'), match('2')]]);
  await loads[1];
  const removal = matches().deleteMatch(5, '1');
  arrivals[0]!([200, [match('1')]]);
  await loads[0];
  expect(ids()).toEqual(['2']);

  app.answers(() => [200, [match('2'), match('3')]]);
  arrivals[2]!([204]);
  await removal;
  await eventually(() => ids().length === 2);

  let failures = 1;
  app.answers(() => (failures-- > 0 ? [502] : [200, []]));
  expect((await matches().loadMeetMatches(5)).models).toEqual([]);
});

test('results that are sent again at the same time all stay shown', async () => {
  const records = ['1', '2'].map((id) => ({ ...match(id), scores: [{ ...set(null, null), id: `s${id}` }] }));
  app.states.auth.token = 'T1';
  matches().mergeMatches(held(), records);
  for (const { id } of records) {
    const points = { team1Score: 10 + Number(id) };
    app.states.unsent.keep('matchResult', id, {
      meetId: 5,
      place: {},
      sets: [{ id: `s${id}`, createdAt: 1, isRemoved: false, points, seen: {} }],
      seenSets: [`s${id}`],
      hasResult: true,
    });
  }
  let lists = 0;
  app.answers(async (call, body) => {
    const saved = records.find(({ id }) => call === `PUT /competitions/scores/s${id}`);
    if (saved) {
      saved.status = body.status;
      Object.assign(saved.scores[0]!, { team1_score: body.team1_score, team2_score: 0 });
      return [200, saved.scores[0]];
    }
    if (!call.startsWith('GET /meets/5/matches')) return [200, [meet()]];
    const list = structuredClone(records);
    // The second list was read before the first result was saved, and arrives after it.
    if ((lists += 1) === 2) await eventually(() => records.some(({ status }) => status === 3));
    return [200, list];
  });
  matches().scores.sendUnsent();
  await eventually(() => held().matches.every(({ status }) => status === 3));
  expect(held().matches.map(({ scores }) => scores[0]!.team1Score)).toEqual([11, 12]);
});

test('matches that are to be drawn wait only briefly for a result that hangs', async () => {
  app.states.auth.token = 'T1';
  app.states.unsent.keep('matchResult', '1', {
    meetId: 5,
    place: {},
    sets: [],
    seenSets: [],
    hasResult: true,
  });
  app.answers(() => new Promise(() => {}));
  jest.useFakeTimers();
  const ended = jest.fn();
  void matches().scores.sendNow(5).then(ended);
  await jest.advanceTimersByTimeAsync(15_000);
  jest.useRealTimers();
  expect(ended).toHaveBeenCalledWith(expect.objectContaining({ isSuccess: false }));
});

test('a preview changes nothing until it is stored', async () => {
  const config = {
    scheme: 'LADDER_RUN',
    participantIds: [100],
    teamIds: [],
    sublocations: [0],
    rankingCriteria: 'wins',
    prioritizeLeastMatches: false,
    limitRounds: 1,
  } as const;
  matches().mergeMatches(held(), [match('1')]);
  app.answers((_, body) => [
    200,
    { matches: body.matches?.map((one: MeetMatch) => one.toJSON()) ?? [match('2')] },
  ]);
  const preview = (await matches().generateMatches(5, { ...config, participantIds: [100] } as never)).models;
  expect([preview!.length, ids()]).toEqual([1, ['1']]);
  expect(app.sent[0]!.body).toMatchObject({ scheme: 'LADDER_RUN', participant_ids: [100], persist: false });
  await matches().persistMatches(5, preview!);
  expect(ids()).toEqual(['1', '2']);
  await matches().persistMatches(5, preview!, []);
  expect(ids()).toEqual(['2']);
  app.answers(() => [400]);
  expect((await matches().generateMatches(5, config as never, true)).models).toBeUndefined();
  expect((await matches().persistMatches(5, preview!)).models).toBeUndefined();
  expect((await matches().getGeneratorStats('SINGLES', 5, 2)).model).toBeUndefined();
});
