import {
  CompetitionDrawFormatType,
  CompetitionMatchTeamStatus,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
  CompetitionTeamContextType,
  CompetitionTeamStatus,
  DUPRMatchEligibilityErrorCode,
  MeetParticipantStatus,
  MeetPrivacy,
  PICKLEBALL_SPORT_ID,
  UserPermissions,
  type CompetitionMatchRecord,
  type MeetMatchRecord,
} from '../../contract/index.ts';
import { network } from '../../test/network.ts';
import { load, newCompetition } from '../competitions/testing.ts';
import { clock } from '../core/clock.ts';
import { answer, newMeet } from '../meets/testing.ts';
import { startServer, type Client } from '../testing.ts';
import { eligibility } from './eligibility.ts';
import { accountOf, userToken } from './service.ts';

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
beforeAll(async () => {
  server = await startServer();
  [ana, bo] = [
    server.newPerson('Ana', { permissions: [UserPermissions.DUPRSubmit] }),
    server.newPerson('Bo'),
  ];
});
afterAll(() => server.close());

const link = (who: Client, address: string) => who.post('/dupr/login', { token: userToken(address) });
const rated = async (who: Client) =>
  (await who.get(`/players/${who.id}/sport-profiles`)).body.find(
    ({ sport_id }: { sport_id: number }) => sport_id === PICKLEBALL_SPORT_ID,
  )?.ratings.dupr;

test("an account links to one user, and requires the login page's token", async () => {
  expect((await link(ana, 'Ana@example.com')).status).toBe(204);
  expect(await rated(ana)).toMatchObject({
    dupr_id: accountOf('ana@example.com'),
    doubles: expect.any(Number),
  });
  expect((await link(bo, 'ana@example.com')).status).toBe(409);
  const forged = userToken('x@example.com').replace(/^\w+/, accountOf('bo@example.com'));
  expect((await bo.post('/dupr/login', { token: forged })).status).toBe(400);

  const staff = server.newPerson('Cy', { permissions: [UserPermissions.DUPRSync] });
  const sync = (who: Client, dupr_id?: string) => who.put(`/dupr/${bo.id}/sync`, { dupr_id });
  expect([(await sync(bo)).status, (await sync(bo, 'ABC234')).status, (await sync(ana)).status]).toEqual([
    409, 403, 403,
  ]);
  expect([(await sync(staff, 'abc234')).status, (await rated(bo)).dupr_id]).toEqual([204, 'ABC234']);
  expect((await ana.get(`/dupr/ratings?user_ids=${ana.id},${bo.id},${staff.id}`)).body).toHaveLength(2);
  await staff.del(`/dupr/${bo.id}`);
  expect(await rated(bo)).toBeUndefined();
});

test.each([
  ['an eligible match', [[1], [2]], true, []],
  ['nothing entered', [[1], [2]], false, ['no_scores']],
  ['two against one', [[1, 2], [3]], true, ['uneven_teams']],
  [
    'three a side',
    [
      [1, 2, 3],
      [4, 5, 6],
    ],
    true,
    ['not_singles_doubles'],
  ],
  ['nobody', [[], []], true, ['not_singles_doubles']],
  ['a guest, and somebody without an account there', [[0], [9]], true, ['no_account', 'not_connected']],
])('%s', (_, [one, other], hasScores, codes) => {
  const side = (ids: number[] = []) => ids.map((id) => ({ participant_id: id, user_id: id || null }));
  const { is_eligible, errors } = eligibility(
    { id: 'm', sides: [side(one), side(other)], hasScores },
    (id) => id < 9,
  );
  expect([is_eligible, errors.map(({ code }) => code)]).toEqual([!codes.length, codes]);
});

test('results are submitted once, by permitted users, after the start', async () => {
  const status = MeetParticipantStatus.Approved;
  const meet = await newMeet(ana, { sport_id: PICKLEBALL_SPORT_ID, host_status: status });
  await answer(bo, meet.id, status);
  await link(bo, 'bo@example.com');
  const { participants } = (await ana.get(`/meets/${meet.id}`)).body;
  const wish = {
    scheme: 'SINGLES',
    sublocations: [0],
    participant_ids: participants.map(({ id }: { id: number }) => id),
    persist: true,
  };
  const { matches } = (await ana.post(`/meets/${meet.id}/matches/generate`, wish)).body;
  const [{ id, scores }] = matches as [MeetMatchRecord];
  const score = (team1_score: number) =>
    ana.put(`/competitions/scores/${scores[0]!.id}`, { team1_score, team2_score: 7 });
  await score(11);
  const checked = async (who: Client) => (await who.post('/dupr/eligibility', { match_ids: [id] })).body;
  const eligible = [{ match_id: id, is_eligible: true, errors: [] }];
  expect([await checked(ana), await checked(bo)]).toEqual([eligible, eligible]);

  const submit = (who: Client) => who.post('/dupr/submission', { match_ids: [id], match_type: 'RALLY' });
  expect([(await submit(ana)).status, (await submit(bo)).status]).toEqual([409, 403]);
  clock.set((meet.start_datetime + 60) * 1000);
  expect((await submit(ana)).body).toEqual([{ match_id: id, status: 1 }]);
  const integrations = async () => (await bo.get(`/meets/${meet.id}/matches`)).body[0].integrations;
  const first = await integrations();
  expect(first).toMatchObject([{ type: 1, status: 1, data: { match_type: 'RALLY' } }]);
  await submit(ana);
  expect([await integrations(), (await score(3)).status]).toEqual([first, 409]);
});

test("a competition's match has a score to submit once it is final, unless it is removed or forfeited", async () => {
  const { id } = await newCompetition(
    ana,
    { draw_format: CompetitionDrawFormatType.SingleRoundRobin },
    { sport_id: PICKLEBALL_SPORT_ID },
  );
  const path = `/competitions/${id}`;
  for (const captain of [ana, bo]) {
    const team = (await captain.post(`${path}/teams`, { name: `Team ${captain.id}`, members: [] })).body;
    await ana.put(`${path}/teams/${team.id}`, { status: CompetitionTeamStatus.Confirmed });
  }
  await ana.put(`${path}/status`, { status: CompetitionStatus.Started });
  const [match] = (await load(ana, id)).matches as [CompetitionMatchRecord];
  const lacksScore = async () => {
    const [{ errors }] = (await ana.post('/dupr/eligibility', { match_ids: [match.id] })).body;
    return errors.some(({ code }: { code: string }) => code === DUPRMatchEligibilityErrorCode.NoScores);
  };
  await ana.put(`/competitions/scores/${match.scores[0]!.id}`, { team1_score: 4, team2_score: 2 });
  expect(await lacksScore()).toBe(true);
  await ana.put(`${path}/matches/${match.id}/finalization`, { is_finalized: true });
  expect(await lacksScore()).toBe(false);
  await ana.put(`${path}/matches/${match.id}/removal`, { is_removed: true });
  expect(await lacksScore()).toBe(true);
  await ana.put(`${path}/matches/${match.id}/removal`, { is_removed: false });
  expect(await lacksScore()).toBe(false);
  await ana.put(`${path}/matches/${match.id}/forfeit`, { team1_status: CompetitionMatchTeamStatus.Forfeit });
  expect(await lacksScore()).toBe(true);
});

test('a result is submitted for those who played, and once more after a reset', async () => {
  const cup = await newCompetition(
    ana,
    { draw_format: CompetitionDrawFormatType.SingleRoundRobin },
    { sport_id: PICKLEBALL_SPORT_ID },
  );
  const path = `/competitions/${cup.id}`;
  const teams = [];
  for (const captain of [ana, bo]) {
    const members = [{ player_id: captain.id, status: CompetitionParticipantStatus.Approved }];
    const team = (await captain.post(`${path}/teams`, { name: `Team ${captain.id}`, members })).body;
    await ana.put(`${path}/teams/${team.id}`, { status: CompetitionTeamStatus.Confirmed });
    teams.push(team.id);
  }
  clock.set((cup.start_datetime + 60) * 1000);
  await ana.put(`${path}/status`, { status: CompetitionStatus.Started });
  const [match] = (await load(ana, cup.id)).matches as [CompetitionMatchRecord];
  await ana.put(`/competitions/scores/${match.scores[0]!.id}`, { team1_score: 11, team2_score: 2 });
  await ana.put(`${path}/matches/${match.id}/finalization`, { is_finalized: true });
  const reserve = server.newPerson('Cy');
  await reserve.post(`${path}/participants`, { role: CompetitionParticipantRole.Spectator });
  const members = [{ player_id: reserve.id, status: CompetitionParticipantStatus.Approved }];
  await ana.post(`${path}/teams/${teams[1]}/members`, { members });

  const sent = await ana.post('/dupr/submission', { match_ids: [match.id], match_type: 'RALLY' });
  expect(sent.body).toEqual([{ match_id: match.id, status: 1 }]);
  await ana.put(`${path}/matches/reset`);
  expect((await load(ana, cup.id)).matches).toMatchObject([{ integrations: [] }]);
});

test('eligibility is told to those who may see the match and its teams', async () => {
  const { Approved } = MeetParticipantStatus;
  const privacy = MeetPrivacy.Private;
  const meet = await newMeet(ana, { sport_id: PICKLEBALL_SPORT_ID, privacy, blind_teams: 3600 });
  const player = server.newPerson('Di');
  await ana.post(`/meets/${meet.id}/participants`, { ref_id: player.id, status: Approved });
  await answer(player, meet.id, Approved);
  const team = { context_type: CompetitionTeamContextType.MeetTeam, context_id: 'red_team' };
  const { matches } = (
    await ana.put(`/meets/${meet.id}/matches/generate`, { matches: [{ team_1: team, scores: [{}] }] })
  ).body;
  const match_ids = matches.map(({ id }: MeetMatchRecord) => id);
  const told = async () =>
    Promise.all(
      [ana, player, bo].map(async (who) => (await who.post('/dupr/eligibility', { match_ids })).body.length),
    );
  expect(await told()).toEqual([1, 0, 0]);
  clock.set((meet.start_datetime - 3600) * 1000);
  expect(await told()).toEqual([1, 1, 0]);
});

test('the login page issues a token that links the account', async () => {
  const reply = await network.fetch(`${server.url}/dupr/login`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ account: 'cy@example.com' }),
  });
  const { userToken: token } = await reply.json();
  const cy = server.newPerson('Cy');
  await cy.post('/dupr/login', { token });
  expect((await rated(cy)).dupr_id).toBe(accountOf('cy@example.com'));
});
