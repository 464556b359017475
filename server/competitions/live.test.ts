/** @jest-environment node */
import {
  CompetitionDrawFormatType,
  CompetitionPrivacy,
  CompetitionStatus,
  CompetitionTeamStatus,
  sportsById,
} from '../../contract/index.ts';
import { startServer } from '../testing.ts';
import { load, newCompetition } from './testing.ts';

const VOLLEYBALL = 6;
let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
afterAll(() => server.close());

test("scores and stats are published in full to the competition's audience only", async () => {
  const admin = server.newPerson('Marcus');
  const captains = [server.newPerson('Ida'), server.newPerson('Bo')];
  const [reader, neighbour] = [server.newPerson('Reader'), server.newPerson('Neighbour')];
  const format = { draw_format: CompetitionDrawFormatType.SingleElimination };
  const { id } = await newCompetition(admin, format, { sport_id: VOLLEYBALL });
  const path = `/competitions/${id}`;
  for (const captain of captains) {
    const team = (await captain.post(`${path}/teams`, { name: String(captain.id), members: [] })).body;
    await admin.put(`${path}/teams/${team.id}`, { status: CompetitionTeamStatus.Confirmed });
  }
  await admin.put(`${path}/status`, { status: CompetitionStatus.Started });
  const { matches, participants } = await load(admin, id);
  const [match] = matches;
  await reader.get(`/competitions/matches/by-id/${match!.id}`);
  const [set] = match!.scores;
  const phones = [
    await server.heardBy(captains[0]!),
    await server.heardBy(reader),
    await server.heardBy(neighbour),
  ];
  /** The updates that each client has received since the last call. */
  const heard = () => server.takeHeard(...phones);
  await heard();

  const { body: score } = await admin.put(`/competitions/scores/${set!.id}`, {
    team1_score: 1,
    team2_score: 0,
  });
  const point = { type: 'load_score', payload: { match_id: match!.id, competition_id: id, score } };
  expect(await heard()).toEqual([[expect.objectContaining(point)], [expect.objectContaining(point)], []]);

  const stat = sportsById.get(VOLLEYBALL)!.stats[0]!.id;
  const player = participants.find(({ reference_id }) => reference_id === captains[1]!.id)!;
  const kill = { score_id: set!.id, context_id: player.id, sport_stat_id: stat, diff: 1 };
  await admin.put('/competitions/stats', kill);
  await admin.put('/competitions/stats', kill);
  const [told, seen, none] = await heard();
  expect([told!.length, seen!.length, none!.length]).toEqual([2, 2, 0]);
  const done = (value: number) => ({
    sport_stat_id: stat,
    participants: [{ reference_id: player.id, value }],
  });
  expect(told!.map(({ payload }) => payload)).toMatchObject([
    { competition_id: id, source_user_id: admin.id, match_stat_summary: [done(1), {}] },
    { competition_id: id, score_stat_summary: [done(2), {}], match_stat_summary: [done(2), {}] },
  ]);

  // A viewer who may no longer see the competition hears that it changed, but not its scores.
  await admin.put(path, { privacy: CompetitionPrivacy.Private });
  await heard();
  await admin.put(`/competitions/scores/${set!.id}`, { team1_score: 2, team2_score: 0 });
  expect((await heard()).map((messages) => messages.length)).toEqual([1, 0, 0]);

  await admin.put(`${path}/matches/${match!.id}/finalization`, { is_finalized: true });
  const [followed, , elsewhere] = await heard();
  expect(followed!.map(({ type }) => type).toSorted()).toEqual(['load_competition', 'load_match']);
  expect(elsewhere).toEqual([]);
});
