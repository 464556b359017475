/** @jest-environment node */
import { setTimeout } from 'node:timers/promises';
import {
  CompetitionDrawFormatType as Format,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionParticipantType,
  CompetitionStatus,
  CompetitionTeamStatus,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { startServer, type Client } from '../testing.ts';
import { load, newCompetition, type Whole } from './testing.ts';

const { Approved, Invited } = CompetitionParticipantStatus;
const FOR_TEAMS = { participant_type: CompetitionParticipantType.Team, participant_max_size: 4 };

let server: Awaited<ReturnType<typeof startServer>>;
let admin: Client;
beforeAll(async () => {
  server = await startServer();
  admin = server.newPerson('Admin');
});
afterAll(() => server.close());

async function confirmedTeam(id: string, creator: Client, members: object[] = []) {
  const team = (await creator.post(`/competitions/${id}/teams`, { name: 'Team', members })).body;
  const { status } = await admin.put(`/competitions/${id}/teams/${team.id}`, {
    status: CompetitionTeamStatus.Confirmed,
  });
  expect(status).toBe(200);
  return team;
}

test('a hidden roster conceals the players of other teams until the start', async () => {
  const [ana, bo, visitor] = ['Ana', 'Bo', 'Visitor'].map((name) => server.newPerson(name)) as [
    Client,
    Client,
    Client,
  ];
  const { id } = await newCompetition(admin, { draw_format: Format.SingleRoundRobin }, FOR_TEAMS);
  const anasTeam = await confirmedTeam(id, ana);
  clock.set(clock.nowMs() + 60_000);
  await confirmedTeam(id, bo);
  const seenBy = async (viewer: Client) =>
    (await load(viewer, id)).participants.map((each) => each.reference_id);
  expect(await seenBy(visitor)).toEqual([admin.id, ana.id, bo.id]);

  await admin.put(`/competitions/${id}/hide-roster`, { hide_roster: true });
  await admin.put(`/competitions/${id}/matches/reveal-draw`, { reveal_draw: true });
  expect(await seenBy(admin)).toEqual([admin.id, ana.id, bo.id]);
  expect(await seenBy(ana)).toEqual([admin.id, ana.id, null]);
  expect(await seenBy(visitor)).toEqual([admin.id, null, null]);
  // The general chat tells who joined when, so hidden players carry no time of their own.
  const times = ({ teams, team_members, participants }: Whole) => [
    ...teams.flatMap((team) => [team.created_at, team.last_status_at]),
    ...[...team_members, ...participants.slice(1)].map(({ created_at }) => created_at),
  ];
  expect([
    new Set(times(await load(admin, id))).size > 1,
    new Set(times(await load(visitor, id))).size,
  ]).toEqual([true, 1]);
  const match_ids = (await load(visitor, id)).matches.map((match) => match.id);
  expect((await visitor.post('/statistics/match-summaries', { match_ids })).body).toEqual([]);
  const asked = await visitor.post(`/competitions/${id}/teams/${anasTeam.id}/members`, {
    members: [{ player_id: visitor.id }],
  });
  expect(asked.body.participants.map((each: any) => each.reference_id)).toEqual(
    expect.arrayContaining([null, visitor.id]),
  );

  const spot = {
    reference_type: CompetitionParticipantReferenceType.Reserved,
    status: Approved,
    external_reference: { name: 'A friend' },
  };
  const { body: friend } = await admin.post(`/competitions/${id}/participants`, spot);
  const members = [{ competitionParticipantId: friend.id, status: Approved }];
  await admin.post(`/competitions/${id}/teams/${anasTeam.id}/members`, { members });
  const entry = `/competitions/${id}/participants/${anasTeam.participants[0].id}`;
  expect((await ana.put(entry, { notes: 'A friend comes, too' })).body.notes).toContain('A friend');
  await confirmedTeam(id, admin, [{ player_id: admin.id, status: Approved }]);
  const seen = await load(bo, id);
  expect(JSON.stringify(seen)).not.toContain('A friend');
  // Without the visitor's request, which would tell whom Ana's team is about to get.
  expect(seen.team_members.map(({ status }) => status)).toEqual(Array(4).fill(Approved));
  // Players can always reach the staff.
  expect(seen.participants).toContainEqual(expect.objectContaining({ reference_id: admin.id }));

  await admin.put(`/competitions/${id}/status`, { status: CompetitionStatus.Started });
  expect(await seenBy(ana)).toEqual([admin.id, ana.id, bo.id, visitor.id, null]);
});

test('neither an invitation, a match nor a live message tells who a hidden player is', async () => {
  const [ana, bo, referee] = ['Ana', 'Bo', 'Referee'].map((name) => server.newPerson(name)) as [
    Client,
    Client,
    Client,
  ];
  const { id } = await newCompetition(admin, { draw_format: Format.SingleRoundRobin }, FOR_TEAMS);
  const path = `/competitions/${id}`;
  const anasTeam = await confirmedTeam(id, ana);
  const bosTeam = await confirmedTeam(id, bo);
  await referee.post(`${path}/participants`, { role: CompetitionParticipantRole.Spectator });
  const entryOf = ({ participants }: Whole, user: Client) =>
    participants.find((each) => each.reference_id === user.id)!;
  const bosId = entryOf(await load(admin, id), bo).id;
  const whistle = { status: Approved, is_referee: true };
  await admin.put(`${path}/participants/${entryOf(await load(admin, id), referee).id}`, whistle);
  await admin.put(`${path}/hide-roster`, { hide_roster: true });
  await admin.put(`${path}/matches/reveal-draw`, { reveal_draw: true });
  const [match] = (await load(bo, id)).matches;
  const [set] = match!.scores;
  const phone = await server.heardBy(ana);
  const side = match!.team1_id === bosTeam.id ? 1 : 2;
  const lineUp = (participant: string) => ({
    participants: [{ competition_participant_id: participant, team_number: side }],
  });
  const row = { competition_participant_id: bosId, status: 1 };
  const answers = [
    await bo.put(`/competitions/scores/${set!.id}/participants`, lineUp(bosId)),
    await bo.put(`${path}/matches/${match!.id}/participants/${crypto.randomUUID()}`, row),
  ];
  expect(answers.map(({ status }) => status)).toEqual([200, 200]);

  const invited = await ana.post(`${path}/teams/${anasTeam.id}/members`, { members: [{ player_id: bo.id }] });
  expect(invited.body.participants).toContainEqual(
    expect.objectContaining({ id: bosId, reference_id: bo.id }),
  );
  const lineUpFor = async (viewer: Client) =>
    (await load(viewer, id)).matches[0]!.scores[0]!.participants[0]!.competition_participant_id;
  expect(await lineUpFor(bo)).toBe(bosId);
  const seen = await load(ana, id);
  const hidden = seen.participants.find(({ reference_id }) => reference_id == null)!.id;
  const inMatch = seen.matches[0]!;
  expect([
    seen.team_members.find(({ team_id }) => team_id === bosTeam.id)!.competition_participant_id,
    inMatch.participants[0]!.competition_participant_id,
    inMatch.scores[0]!.participants[0]!.competition_participant_id,
  ]).toEqual([hidden, hidden, hidden]);
  const elsewhere = [
    seen.matches,
    await ana.get(`${path}/matches`),
    await ana.get(`/competitions/matches/by-id/${match!.id}`),
    await ana.get(`/competitions/scores/${set!.id}`),
    await ana.get(`/competitions/teams/${bosTeam.id}/members`),
    phone,
  ];
  while (!phone.some(({ type }) => type === 'load_match')) await setTimeout(20);
  for (const each of elsewhere) expect(JSON.stringify(each)).not.toContain(bosId);

  // A referee assigns hidden players by the ids that they see.
  await referee.put(`/competitions/scores/${set!.id}/participants`, lineUp(hidden));
  const stored = (await load(admin, id)).matches[0]!.scores[0]!.participants;
  expect(stored).toEqual([{ competition_participant_id: bosId, team_number: side }]);
});

test('a stranger is invited into a team, and their matches count once they are on it', async () => {
  const [ana, stranger] = [server.newPerson('Ana'), server.newPerson('Stranger')];
  const { id } = await newCompetition(admin, { draw_format: Format.SingleRoundRobin }, FOR_TEAMS);
  await confirmedTeam(id, ana);
  const team = await confirmedTeam(id, admin, [{ player_id: stranger.id, status: Approved }]);
  expect(team.team_members).toMatchObject([{ status: Invited }]);
  const entry = team.participants[0].id;
  await admin.put(`/competitions/${id}/teams/${team.id}/members/${entry}`, { status: Approved });
  await admin.put(`/competitions/${id}/status`, { status: CompetitionStatus.Started });

  const { matches, team_members } = await load(admin, id);
  expect(team_members.map(({ status }) => status)).toEqual([Approved, Approved]);
  await admin.put(`/competitions/scores/${matches[0]!.scores[0]!.id}`, { team1_score: 6, team2_score: 0 });
  await admin.put(`/competitions/${id}/matches/${matches[0]!.id}/finalization`, { is_finalized: true });
  const history = async (user: Client) =>
    (await admin.get(`/statistics/match-history?user_id=${user.id}`)).body.length;
  expect([await history(ana), await history(stranger)]).toEqual([1, 1]);
});

test('the size of a draw is limited, and lists include its matches only on request', async () => {
  const { id } = await newCompetition(admin, { draw_format: Format.SingleElimination }, FOR_TEAMS);
  for (let count = 0; count < 27; count++) await confirmedTeam(id, admin);
  const refused = await admin.put(`/competitions/${id}/matches/format`, {
    draw_format: Format.TripleRoundRobin,
  });
  expect(refused).toEqual({ status: 409, body: { error_code: 'draw_too_large' } });
  expect((await load(admin, id)).draw_format).toBe(Format.SingleElimination);

  const listed = async (query: string) =>
    (await admin.get(`/competitions?community_id=1${query}`)).body.find((each: any) => each.id === id);
  expect(await listed('')).not.toHaveProperty('matches');
  expect((await listed('&scopes=MATCHES')).matches).toHaveLength(31);
});
