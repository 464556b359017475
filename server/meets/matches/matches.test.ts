import { randomUUID } from 'node:crypto';
import { CompetitionDrawFormatType, type MeetMatchRecord, type MeetRecord } from '../../../contract/index.ts';
import { newCompetition } from '../../competitions/testing.ts';
import { openSession } from '../../core/auth/sessions.ts';
import { matchChanged } from '../hooks.ts';
import { startServer, type Client } from '../../testing.ts';
import { answer, newMeet } from '../testing.ts';

const COMPLETED = 3;
let server: Awaited<ReturnType<typeof startServer>>;
let host: Client;
let players: Client[];
let meet: MeetRecord;
const changed = jest.fn();
matchChanged.on(changed);

beforeAll(async () => {
  server = await startServer();
  host = server.newPerson('Hanh');
  players = Array.from({ length: 8 }, (_, n) => server.newPerson(`Player ${n}`));
  const { id } = await newMeet(host, { num_players: 8 });
  for (const player of players) await answer(player, id, 1);
  meet = (await host.get(`/meets/${id}`)).body;
});
afterAll(() => server.close());

const path = (rest = '') => `/meets/${meet.id}/matches${rest}`;
const ids = () => meet.participants.filter(({ status }) => status === 1).map(({ id }) => id);
const wish = (more: object = {}) => ({
  scheme: 'ROTATING_PARTNERS',
  sublocations: [0, 1],
  participant_ids: ids(),
  team_ids: [],
  limit_rounds: null,
  ranking_criteria: 'wins',
  prioritize_least_matches: false,
  ...more,
});
const held = async (): Promise<MeetMatchRecord[]> => (await players[0]!.get(path())).body;
const config = async () => (await host.get(`/meets/${meet.id}`)).body.match_config;

test('a preview stores nothing until it is saved; then its settings apply to the next round', async () => {
  const preview = (await host.post(path('/generate'), wish({ limit_rounds: 2 }))).body.matches;
  expect(preview.map(({ round }: MeetMatchRecord) => round)).toEqual([1, 1, 2, 2]);
  expect([await held(), await config()]).toEqual([[], null]);
  const kept = await host.put(path('/generate'), { matches: preview, reset: true });
  expect(kept.body.matches).toEqual(preview);
  expect([await held(), (await config()).limitRounds]).toEqual([preview, 2]);

  const more = (await host.post(path('/generate'), wish({ limit_rounds: 1, persist: true }))).body.matches;
  expect(more.map(({ round }: MeetMatchRecord) => round)).toEqual([1, 1, 2, 2, 3, 3]);
  const ladder = wish({
    scheme: 'LADDER_RUN',
    participant_ids: [],
    prioritize_least_matches: true,
    persist: true,
  });
  expect((await host.post(path('/generate'), ladder)).body.matches).toHaveLength(8);
  expect((await players[0]!.post(path('/generate'), wish({ persist: true }))).status).toBe(403);
  expect((await host.post(path('/generate'), wish({ participant_ids: ids().slice(0, 3) }))).status).toBe(400);
  expect(
    (await host.get('/meets/generator/stats?scheme=SINGLES&num_sublocations=2&num_participants=5')).body,
  ).toEqual({
    total_rounds: 5,
  });
});

test('players enter results only for their own matches, and only while that is allowed', async () => {
  const [match] = (await held()) as [MeetMatchRecord];
  const [set] = match.scores as [MeetMatchRecord['scores'][number]];
  const inside = match.team_1.members[0]!.meet_participant_id;
  const person = meet.participants.find(({ id }) => id === inside)!.reference_id;
  const player = players.find(({ id }) => id === person)!;
  const outside = (await held())[1]!;
  const score = (of: Client, id: string) =>
    of.put(`/competitions/scores/${id}`, { team1_score: 11, team2_score: 0 });

  expect((await score(player, set.id)).status).toBe(403);
  await host.put(`/meets/${meet.id}/player_scoring`, { allow_player_scoring: true });
  expect((await score(player, set.id)).body).toMatchObject({
    id: set.id,
    match_id: match.id,
    team2_score: 0,
  });
  expect((await score(player, outside.scores[0]!.id)).status).toBe(403);

  const added = { id: randomUUID(), match_id: match.id, created_at: 5, team1_score: null, team2_score: 3 };
  expect((await player.post('/competitions/scores', added)).body).toMatchObject(added);
  await player.post('/competitions/scores', added);
  expect((await player.get(`/competitions/scores/${added.id}`)).body).toMatchObject([added]);
  changed.mockReset();
  await player.put(path(`/${match.id}`), { round: 7, sublocation_idx: 1, status: COMPLETED });
  expect(changed).toHaveBeenCalledWith(match.id, meet.id);
  expect((await held())[0]).toMatchObject({
    round: 1,
    status: COMPLETED,
    scores: [{ team1_score: 11 }, { id: added.id, team1_score: null }],
  });
  await host.del(`/competitions/scores/${added.id}`);
  expect((await player.get(`/competitions/scores/${added.id}`)).status).toBe(404);
  expect((await held())[0]!.scores).toHaveLength(1);
});

test('new rounds go after the results, also those of earlier versions of the app, and when sent twice', async () => {
  const [played] = await held();
  const matches: MeetMatchRecord[] = (await host.post(path('/generate'), wish({ limit_rounds: 1 }))).body
    .matches;
  const send = async () => (await host.put(path('/generate'), { matches, reset: true })).body.matches;
  expect(await send()).toEqual([played, ...matches.map((match) => ({ ...match, round: 2 }))]);
  expect(await send()).toHaveLength(3);
  await host.put(`/competitions/scores/${matches[0]!.scores[0]!.id}`, { team1_score: 0 });
  expect((await send())[1]).toMatchObject({ id: matches[0]!.id, round: 2, scores: [{ team1_score: 0 }] });
});

test('a guest who has played stays in the results when the host removes them', async () => {
  const { id } = await newMeet(host, { num_players: 4 });
  const guest = await answer(host, id, 1, { ref_type: 3, external_ref: { name: 'Pete' } });
  const late = await answer(host, id, 1, { ref_type: 3, external_ref: { name: 'Late' } });
  const own = (await host.get(`/meets/${id}`)).body.participants[0];
  const side = (entry: { id: number }) => ({
    id: randomUUID(),
    context_type: 3,
    members: [{ meet_participant_id: entry.id }],
  });
  const match = { id: randomUUID(), meet_id: id, team_1: side(own), team_2: side(guest), scores: [] };
  await host.put(`/meets/${id}/matches/generate`, { matches: [match], reset: false });
  const set = { id: randomUUID(), match_id: match.id, created_at: 5, team1_score: 5, team2_score: 11 };
  await host.post('/competitions/scores', set);
  for (const entry of [guest, late]) await host.del(`/meets/${id}/participants/${entry.id}`);
  const { participants } = (await host.get(`/meets/${id}`)).body as MeetRecord;
  expect(participants.flatMap((entry) => entry.external_reference?.name ?? [])).toEqual(['Pete']);
});

test('a manual match is added to the others; a meet with matches cannot be deleted', async () => {
  const before = (await held()).length;
  const id = randomUUID();
  const members = ids()
    .slice(0, 2)
    .map((meet_participant_id) => ({ meet_participant_id }));
  const match = { id, meet_id: meet.id, team_1: { id: randomUUID(), context_type: 3, members }, scores: [] };
  const { body } = await host.put(path('/generate'), { matches: [match], reset: false });
  expect(body.matches).toMatchObject([
    { id, round: null, team_1: { members }, team_2: { context_type: null } },
  ]);
  expect(await held()).toHaveLength(before + 1);
  expect((await host.del(`/meets/${meet.id}`)).body.error_code).toBe('existing_matches');
  await host.del(path(`/${id}`));
  expect((await host.del(path())).status).toBe(204);
  expect(await held()).toEqual([]);
  expect((await host.del(`/meets/${meet.id}`)).status).toBe(204);
});

describe('points that somebody else has counted on', () => {
  let phone: Client;
  let laptop: Client;
  /** Creates a match of a meet or of a competition, and resolves to its set. */
  const sets = {
    async 'a meet'() {
      const { id } = await newMeet(phone);
      const { body } = await phone.put(`/meets/${id}/matches/generate`, { matches: [{ scores: [{}] }] });
      return body.matches[0].scores[0].id as string;
    },
    async 'a competition'() {
      const { id: competition_id } = await newCompetition(phone, {
        draw_format: CompetitionDrawFormatType.SingleRoundRobin,
      });
      return (await phone.post('/competitions/matches', { competition_id })).body.scores[0].id as string;
    },
  };
  beforeAll(() => {
    phone = server.newPerson('Ana');
    laptop = server.clientWith({ ...phone, token: openSession(phone.id, 'laptop') });
  });

  test.each(Object.entries(sets))('stay, in %s', async (_, create) => {
    const path = `/competitions/scores/${await create()}`;
    const score = async (device: Client, team1_score: number, seen?: number | null, order?: object) => {
      const counted = seen === undefined ? {} : { seen: { team1_score: seen }, order };
      const body = { team1_score, team2_score: 3, ...counted };
      const { status } = await device.put(path, body);
      return [status, (await phone.get(path)).body[0].team1_score];
    };
    expect(await score(phone, 8, null)).toEqual([200, 8]);
    // The response was lost, so the phone goes on from what it had seen before.
    expect(await score(phone, 9, null)).toEqual([200, 9]);
    expect(await score(laptop, 20, 9)).toEqual([200, 20]);
    expect(await score(phone, 12, 9)).toEqual([409, 20]);
    expect(await score(phone, 0, null)).toEqual([409, 20]);
    expect(await score(phone, 20, 9)).toEqual([200, 20]);
    // A request that hung arrives after a later one of the same device.
    expect(await score(phone, 22, 20, { run: 'one', number: 2 })).toEqual([200, 22]);
    expect(await score(phone, 21, 20, { run: 'one', number: 1 })).toEqual([409, 22]);
    // Earlier versions of the app don't say what they have seen.
    expect(await score(laptop, 19)).toEqual([200, 19]);
  });

  test('a set that was added meanwhile is not doubled, and a result completes its match', async () => {
    const { id } = await newMeet(phone);
    const all = async () => (await phone.get(`/meets/${id}/matches`)).body;
    await phone.put(`/meets/${id}/matches/generate`, { matches: [{ scores: [{}] }] });
    const [{ id: match_id, scores }] = await all();
    const seen = [scores[0].id];
    const added = { match_id, team1_score: 11, team2_score: 5, seen };
    expect((await laptop.post('/competitions/scores', added)).status).toBe(200);
    expect((await phone.post('/competitions/scores', { ...added, team2_score: 6 })).status).toBe(409);
    expect((await laptop.post('/competitions/scores', added)).status).toBe(200);
    expect((await all())[0].status).toBe(1);
    await phone.put(`/competitions/scores/${seen[0]}`, { team1_score: 11, status: COMPLETED });
    expect((await all())[0]).toMatchObject({ status: COMPLETED, scores: [{ team2_score: 0 }, {}, {}] });
  });
});

test("another meet's matches and sets cannot be overwritten by id", async () => {
  const stranger = server.newPerson('Eve');
  const [own, theirs] = [await newMeet(stranger), await newMeet(host)];
  const keepIn = (owner: Client, { id }: MeetRecord, match: object) =>
    owner.put(`/meets/${id}/matches/generate`, { matches: [match] });
  const { id: competition_id } = await newCompetition(host, {
    draw_format: CompetitionDrawFormatType.SingleRoundRobin,
  });
  const games: { id: string; scores: { id: string }[] }[] = [
    (await host.post('/competitions/matches', { competition_id })).body,
    (await keepIn(host, theirs, { scores: [{}] })).body.matches[0],
  ];
  for (const { id, scores } of games) {
    expect((await keepIn(stranger, own, { id })).status).toBe(400);
    expect((await keepIn(stranger, own, { scores: [{ id: scores[0]!.id }] })).status).toBe(400);
    expect((await host.put(`/competitions/scores/${scores[0]!.id}`, { team1_score: 3 })).status).toBe(200);
  }
});
