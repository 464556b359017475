import { randomUUID } from 'node:crypto';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import {
  AwardRecipientType,
  AwardType,
  CompetitionDrawFormatType,
  CompetitionMatchParticipantStatus,
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionPointCalculationType,
  CompetitionResultType,
  CompetitionStage,
  CompetitionStatus,
  CompetitionTeamStatus as TeamStatus,
  UserNotificationKey,
  type CompetitionMatchRecord,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { sql } from '../../core/data/db.ts';
import { timeText } from '../../core/dates.ts';
import { outbox } from '../../core/live/outbox.ts';
import { startServer, type Client } from '../../testing.ts';
import { pass, told } from '../../toldTable.ts';
import { competitions } from '../stored.ts';
import { load, newCompetition, type Whole } from '../testing.ts';

const { Consolation, Playoff, Regular } = CompetitionStage;
const { Ended, Open, Started } = CompetitionStatus;
const pools = {
  draw_format: CompetitionDrawFormatType.SinglePoolPlay,
  num_groups: 4,
  num_continue: 2,
  third_place_match: true,
  consolation_bracket: true,
  set_configurations: [{ label: 'First' }, { label: '' }],
};

const folder = mkdtempSync(join(tmpdir(), 'tournament-'));
let server: Awaited<ReturnType<typeof startServer>>;
let admin: Client;
let captains: Client[];
beforeAll(async () => {
  server = await startServer({ db: join(folder, 'test.sqlite') });
  admin = server.newPerson('Marcus');
  captains = Array.from({ length: 17 }, (_, n) => server.newPerson(`Captain ${n + 1}`));
});
afterAll(async () => {
  await server.close();
  rmSync(folder, { recursive: true });
});

/** Creates confirmed teams named "1", "2" …, assigned in turn to pools A, B, C, D. */
async function withTeams(count: number, format: object): Promise<Whole> {
  const { id } = await newCompetition(admin, format);
  for (const [index, captain] of captains.slice(0, count).entries()) {
    const team = (await captain.post(`/competitions/${id}/teams`, { name: String(index + 1), members: [] }))
      .body;
    const group = 'num_groups' in format ? { group: 'ABCD'[index % 4] } : {};
    await admin.put(`/competitions/${id}/teams/${team.id}`, { status: TeamStatus.Confirmed, ...group });
  }
  return load(admin, id);
}

const nameOf = ({ teams }: Whole, id: string | null) => teams.find((team) => team.id === id)?.name ?? null;

/** The team with the lower number wins 11 to 3. */
async function play(competition: Whole, match: CompetitionMatchRecord): Promise<void> {
  const [one, two] = [match.team1_id, match.team2_id].map((id) => Number(nameOf(competition, id)));
  const score = one! < two! ? { team1_score: 11, team2_score: 3 } : { team1_score: 3, team2_score: 11 };
  await admin.put(`/competitions/scores/${match.scores[0]!.id}`, score);
  const path = `/competitions/${competition.id}/matches/${match.id}/finalization`;
  expect((await admin.put(path, { is_finalized: true })).status).toBe(204);
}

const isOpen = (match: CompetitionMatchRecord) =>
  match.team1_id != null && match.team2_id != null && match.status !== CompetitionMatchStatus.Completed;

test('sixteen teams play pools, playoffs and the consolation bracket, through to the trophies', async () => {
  let cup = await withTeams(17, pools);
  const path = `/competitions/${cup.id}`;
  const teamId = (name: string) => cup.teams.find((team) => team.name === name)!.id;
  expect(cup.matches.filter(({ stage }) => stage === Regular)).toHaveLength(3 * 6 + 10);
  expect(cup.matches[0]!.scores.map(({ label }) => label)).toEqual(['First', null]);
  await captains[16]!.put(`${path}/teams/${teamId('17')}`, { status: TeamStatus.Withdrawn });
  expect((await admin.put(`${path}/status`, { status: Started })).status).toBe(204);

  cup = await load(admin, cup.id);
  const regular = cup.matches.filter(({ stage }) => stage === Regular);
  expect(regular).toHaveLength(4 * 6);
  // Team 1 forfeits, and so loses every match.
  await captains[0]!.put(`${path}/teams/${teamId('1')}`, { status: TeamStatus.Withdrawn });
  expect((await load(admin, cup.id)).teams.find(({ name }) => name === '1')!.status).toBe(TeamStatus.Forfeit);
  const between = (match: CompetitionMatchRecord) =>
    [match.team1_id, match.team2_id].map((id) => nameOf(cup, id));
  for (const match of regular) if (!between(match).includes('1')) await play(cup, match);

  cup = await load(admin, cup.id);
  const [table] = cup.results;
  expect(table!.type).toBe(CompetitionResultType.Standings);
  expect(
    table!.data!.map(({ group, place, team_id, wins }) => `${group}${place} ${nameOf(cup, team_id)} ${wins}`),
  ).toEqual(
    [
      ['A1 5 3', 'A2 9 2', 'A3 13 1', 'A4 1 0'],
      ['B1 2 3', 'B2 6 2', 'B3 10 1', 'B4 14 0'],
      ['C1 3 3', 'C2 7 2', 'C3 11 1', 'C4 15 0'],
      ['D1 4 3', 'D2 8 2', 'D3 12 1', 'D4 16 0'],
    ].flat(),
  );
  const playoffs = () => cup.matches.filter(({ stage }) => stage === Playoff);
  expect(playoffs()).toHaveLength(8);
  expect(cup.teams.filter(({ seed }) => seed > 0).map(({ name }) => name)).toEqual([
    '2',
    '3',
    '4',
    '5',
    '6',
    '7',
    '8',
    '9',
  ]);

  // Reverting and re-entering a result leads to the same state.
  const wrong = regular.find((match) => between(match).toSorted().join() === '2,6')!;
  await admin.put(`${path}/matches/${wrong.id}/finalization`, { is_finalized: false });
  expect(
    (await load(admin, cup.id)).results[0]!.data!.find(({ team_id }) => team_id === teamId('2'))!.wins,
  ).toBe(2);
  await play(cup, wrong);

  for (;;) {
    cup = await load(admin, cup.id);
    const next = cup.matches.find(isOpen);
    if (!next) break;
    if (between(next).includes('1')) {
      // Matches against the forfeited team are not played.
      const left = cup.matches.filter(isOpen).filter((match) => !between(match).includes('1'));
      if (!left.length) break;
      await play(cup, left[0]!);
    } else await play(cup, next);
  }
  expect((await admin.put(`${path}/matches/${wrong.id}/finalization`, { is_finalized: false })).status).toBe(
    409,
  );
  expect((await admin.put(`${path}/status`, { status: Ended })).status).toBe(204);
  cup = await load(captains[1]!, cup.id);
  const places = cup.results[1]!;
  expect(
    [places.first_team_id, places.second_team_id, places.third_team_id].map((id) => nameOf(cup, id)),
  ).toEqual(['2', '3', '4']);
  expect(cup.end_datetime).toBeLessThanOrEqual(clock.now());
  const trophies = cup.awards.map(({ type, recipient_id }) => [type, nameOf(cup, String(recipient_id))]);
  expect(trophies.toSorted()).toEqual([
    [1, '2'],
    [2, '3'],
    [3, '4'],
  ]);
  expect((await captains[0]!.get(`/players/${captains[1]!.id}/achievements`)).body).toMatchObject([
    { award_type: 1, recipient_name: '2', context_id: cup.id },
  ]);

  expect((await admin.put(`${path}/matches/reset`)).status).toBe(409);
  expect((await admin.del(`${path}/teams/${teamId('2')}`)).status).toBe(409);
  await admin.put(`${path}/status`, { status: Started });
  expect((await load(admin, cup.id)).awards.map(({ recipient_id }) => recipient_id)).toEqual([
    null,
    null,
    null,
  ]);
});

test('regenerating the preview keeps times and courts, and the draw is fixed after the start', async () => {
  const league = await withTeams(4, { draw_format: CompetitionDrawFormatType.SingleRoundRobin });
  const path = `/competitions/${league.id}`;
  const [match] = league.matches as [CompetitionMatchRecord];
  await admin.put(`${path}/matches/${match.id}`, {
    ...match,
    start_datetime: 1_900_000_000,
    sublocation_idx: 0,
    status: CompetitionMatchStatus.Completed,
  });
  const team = (await captains[5]!.post(`${path}/teams`, { name: '6', members: [] })).body;
  await admin.put(`${path}/teams/${team.id}`, { status: TeamStatus.Confirmed });
  const drawn = await load(admin, league.id);
  expect(drawn.matches).toHaveLength(10);
  expect(drawn.matches.find(({ id }) => id === match.id)).toMatchObject({
    start_datetime: 1_900_000_000,
    sublocation_idx: 0,
    status: CompetitionMatchStatus.Pending,
  });

  await admin.put(`${path}/matches/reveal-draw`, { reveal_draw: false });
  expect((await load(captains[0]!, league.id)).matches).toEqual([]);
  await admin.put(`${path}/status`, { status: Started });
  const format = (change: object) => admin.put(`${path}/matches/format`, change);
  expect((await format({ draw_format: CompetitionDrawFormatType.SingleElimination })).status).toBe(409);
  await play(drawn, drawn.matches[0]!);

  // A late entry gets matches against everyone, and existing results are kept.
  const late = (await admin.post(`${path}/teams`, { name: '7', members: [] })).body;
  await admin.put(`${path}/teams/${late.id}`, { status: TeamStatus.Confirmed });
  expect((await load(admin, league.id)).matches).toHaveLength(15);
  await format({ draw_point: 2 });
  const played = async () =>
    (await load(admin, league.id)).matches.find(({ id }) => id === drawn.matches[0]!.id);
  await format({ forfeit_win_score: 5 });
  expect((await played())!.status).toBe(CompetitionMatchStatus.Completed);
  await admin.put(`${path}/lock_registration`, { lock_registration: true });
  const [one, two] = drawn.matches.map(({ id }) => `${path}/matches/${id}`);
  await admin.put(`${one}/removal`, { is_removed: true });
  await admin.put(`${two}/forfeit`, { team1_status: CompetitionMatchTeamStatus.Forfeit });
  await admin.put(`${path}/restart`);
  const again = await load(admin, league.id);
  expect(again).toMatchObject({ status: Open, lock_registration: false });
  const isFresh = ({ is_removed, team1_status }: CompetitionMatchRecord) =>
    !is_removed && team1_status === CompetitionMatchTeamStatus.Confirmed;
  expect(again.matches.every(isFresh)).toBe(true);
});

const statusOf = (competition: Whole, name: string) =>
  `/competitions/${competition.id}/teams/${competition.teams.find((team) => team.name === name)!.id}`;

const aMinutePasses = () => clock.set(clock.nowMs() + 60_000);

/** The match between these teams, as it is now. */
async function between(id: string, one: string, two: string): Promise<CompetitionMatchRecord> {
  const whole = await load(admin, id);
  const names = (match: CompetitionMatchRecord) =>
    [match.team1_id, match.team2_id].map((team) => nameOf(whole, team)).toSorted();
  return whole.matches.find((match) => names(match).join() === [one, two].toSorted().join())!;
}

test('a team that left and comes back has no losses from that time', async () => {
  const league = await withTeams(3, { draw_format: CompetitionDrawFormatType.SingleRoundRobin });
  const path = `/competitions/${league.id}`;
  await admin.put(`${path}/status`, { status: Started });
  await admin.put(statusOf(league, '1'), { status: TeamStatus.Forfeit });
  const match = await between(league.id, '1', '2');
  const absent = nameOf(league, match.team1_id) === '2' ? 'team1' : 'team2';
  // Both would turn the team's absence into a result of the match.
  const refused = [
    await admin.put(`${path}/matches/${match.id}/forfeit`, {
      [`${absent}_status`]: CompetitionMatchTeamStatus.Forfeit,
    }),
    await admin.put(`${path}/matches/${match.id}/finalization`, { is_finalized: true }),
  ];
  expect(refused.map(({ body }) => body.error_code)).toEqual(['forfeited', 'forfeited']);
  const table = async () =>
    (await load(admin, league.id)).results[0]!.data!.map(
      ({ team_id, wins, losses }) => `${nameOf(league, team_id)} ${wins}-${losses}`,
    );
  expect((await table()).toSorted()).toEqual(['1 0-2', '2 1-0', '3 1-0']);
  await admin.put(statusOf(league, '1'), { status: TeamStatus.Confirmed });
  expect(await table()).toEqual([]);
});

test('a team comes back only while nothing has been played since, and closing its account is never refused', async () => {
  const cup = await withTeams(4, { draw_format: CompetitionDrawFormatType.SingleElimination });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  const comeBack = async (by: Client) =>
    (await by.put(statusOf(cup, '1'), { status: TeamStatus.Confirmed })).body?.error_code;
  await captains[0]!.put(statusOf(cup, '1'), { status: TeamStatus.Forfeit });
  await play(cup, await between(cup.id, '2', '3'));
  const final = await between(cup.id, '2', '4');
  await admin.put(`/competitions/scores/${final.scores[0]!.id}`, { team1_score: 5 });
  expect(await comeBack(captains[0]!)).toBe('later_match_begun');
  expect(await comeBack(admin)).toBeUndefined();
  expect((await load(admin, cup.id)).matches.find(({ id }) => id === final.id)).toMatchObject({
    scores: [{ team1_score: null }],
  });

  aMinutePasses();
  await captains[0]!.put(statusOf(cup, '1'), { status: TeamStatus.Forfeit });
  await play(cup, await between(cup.id, '2', '4'));
  expect(await comeBack(admin)).toBe('later_match_completed');
  aMinutePasses();
  await captains[3]!.put(statusOf(cup, '4'), { status: TeamStatus.Forfeit });
  aMinutePasses();
  const leaver = captains[0]!;
  captains[0] = server.newPerson('Captain 1');
  expect((await leaver.del(`/users/${leaver.id}`)).status).toBe(204);
  expect((await between(cup.id, '2', '4')).status).toBe(CompetitionMatchStatus.Completed);
});

test('a team that organizers have emptied comes back with a player only while nothing has been played since', async () => {
  const cup = await withTeams(4, { draw_format: CompetitionDrawFormatType.SingleElimination });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  const { id } = cup.participants.find(({ reference_id }) => reference_id === captains[0]!.id)!;
  const takeOut = () =>
    admin.put(`${path}/participants/${id}`, { role: CompetitionParticipantRole.Spectator });
  const statusAfterReturn = async () => {
    const members = [{ competitionParticipantId: id, status: CompetitionParticipantStatus.Approved }];
    return (await admin.post(`${path}/teams/${cup.teams[0]!.id}/members`, { members })).body.status;
  };
  await takeOut();
  expect(await statusAfterReturn()).toBe(TeamStatus.Confirmed);
  await takeOut();
  await play(cup, await between(cup.id, '2', '3'));
  await play(cup, await between(cup.id, '2', '4'));
  expect(await statusAfterReturn()).toBe(TeamStatus.Forfeit);
});

test('matches to come move with the start, and a reset leaves no awards and manual seeds', async () => {
  const cup = await withTeams(8, pools);
  const path = `/competitions/${cup.id}`;
  const [played, next] = cup.matches as [CompetitionMatchRecord, CompetitionMatchRecord];
  const start = cup.start_datetime;
  for (const match of [played, next])
    await admin.put(`${path}/matches/${match.id}`, { ...match, start_datetime: start + 3600 });
  await admin.put(`${path}/status`, { status: Started });
  await play(cup, played);
  await admin.put(path, { start_datetime: start + 86400 });
  const hours = async () => {
    const { matches } = await load(admin, cup.id);
    return [played, next].map(({ id }) => matches.find((match) => match.id === id)!.start_datetime! - start);
  };
  expect(await hours()).toEqual([3600, 3600 + 86400]);

  const award = (await admin.post('/awards', { competition_id: cup.id, type: AwardType.CompetitionGeneric }))
    .body;
  const to = { recipient_type: AwardRecipientType.CompetitionTeam, recipient_id: cup.teams[0]!.id };
  const seeds = cup.teams.map(({ id }, index) => ({ team_id: id, seed: index + 1 }));
  const restart = () => admin.put(`${path}/restart`);
  const resetAll = () => admin.put(`${path}/matches/reset`);
  for (const reset of [resetAll, restart]) {
    await admin.put(`/awards/${award.id}`, to);
    await admin.put(`${path}/teams/seeds`, seeds);
    await admin.put(`${path}/matches/manual-seeding`, { manual_seeding: true });
    await reset();
    const after = await load(admin, cup.id);
    expect(after).toMatchObject({ manual_seeding: false, awards: [{ recipient_id: null }] });
    expect(after.teams.every(({ seed }) => seed === 0)).toBe(true);
  }
});

test.each([false, true])(
  'a league whose first evening was moved by hand begins on that day, also if its date is corrected (%s)',
  async (isCorrected) => {
    const cup = await withTeams(4, { draw_format: CompetitionDrawFormatType.SingleRoundRobin });
    const path = `/competitions/${cup.id}`;
    const timeOf = ({ round }: CompetitionMatchRecord) =>
      cup.start_datetime + (round === 1 ? 2 : 7 * (round! - 1)) * 86_400;
    for (const match of cup.matches)
      await admin.put(`${path}/matches/${match.id}`, { start_datetime: timeOf(match) });
    const start_datetime = cup.start_datetime + 2 * 86_400;
    if (isCorrected) await admin.put(path, { start_datetime });
    const times = (await load(admin, cup.id)).matches.map((match) => match.start_datetime! - timeOf(match));
    expect(times).toEqual(times.map(() => 0));
    const [news] = await told(() => admin.put(`${path}/status`, { status: Started }), captains[0]!);
    const day = timeText(start_datetime, 'Asia/Ho_Chi_Minh', 'en');
    expect(news!.join()).toContain(`First day: ${day}.`);
  },
);

test('a cup that is delayed and set back finds its matches there, also with a bye', async () => {
  const cup = await withTeams(4, { draw_format: CompetitionDrawFormatType.SingleElimination });
  const path = `/competitions/${cup.id}`;
  const { start_datetime } = cup;
  for (const { id } of cup.matches) await admin.put(`${path}/matches/${id}`, { start_datetime });
  await admin.put(`${path}/teams/${cup.teams[3]!.id}`, { status: TeamStatus.Withdrawn });
  for (const start of [start_datetime + 3600, start_datetime])
    await admin.put(path, { start_datetime: start });
  const { matches } = await load(admin, cup.id);
  expect(matches.map((match) => match.start_datetime)).toEqual(matches.map(() => start_datetime));
});

test('a consolation bracket that is turned on after the first playoff result has all other teams', async () => {
  const cup = await withTeams(8, { ...pools, num_continue: 1, consolation_bracket: false });
  const path = `/competitions/${cup.id}`;
  const pairsIn = async (stage: CompetitionStage) =>
    (await load(admin, cup.id)).matches
      .filter((match) => match.stage === stage && match.round === 1)
      .map(({ team1_id, team2_id }) => `${nameOf(cup, team1_id)} x ${nameOf(cup, team2_id)}`);
  await admin.put(`${path}/status`, { status: Started });
  for (const match of cup.matches.filter(({ stage }) => stage === Regular)) await play(cup, match);
  const playoffs = await pairsIn(Playoff);
  await play(
    cup,
    (await load(admin, cup.id)).matches.find(({ stage }) => stage === Playoff)!,
  );
  await admin.put(`${path}/matches/format`, { consolation_bracket: true });
  expect([await pairsIn(Playoff), await pairsIn(CompetitionStage.Consolation)]).toEqual([
    playoffs,
    ['5 x 8', '7 x 6'],
  ]);
});

test('a match that moves to another time or day asks its players and referees again', async () => {
  const HOUR = 3600;
  const { Available, Unavailable, Unknown } = CompetitionMatchParticipantStatus;
  const league = await withTeams(2, { draw_format: CompetitionDrawFormatType.SingleRoundRobin });
  const path = `/competitions/${league.id}`;
  const start = league.start_datetime;
  const [match] = league.matches as [CompetitionMatchRecord];
  const [player, referee] = league.participants.filter(({ is_admin }) => !is_admin);
  const move = (start_datetime: number | null) =>
    admin.put(`${path}/matches/${match.id}`, { ...match, start_datetime });
  const moveAll = (start_datetime: number) => admin.put(path, { start_datetime });
  const answersAfter = async (change: () => Promise<unknown>) => {
    await admin.post(`${path}/matches/${match.id}/participants`, {
      participants: [
        { competition_participant_id: player!.id, status: Available },
        { competition_participant_id: referee!.id, status: Unavailable, is_referee: true },
      ],
    });
    await change();
    const [{ participants }] = (await load(admin, league.id)).matches as [CompetitionMatchRecord];
    return participants.map(({ status }) => status);
  };
  const kept = [Available, Unavailable];
  expect(await answersAfter(() => move(start))).toEqual(kept);
  expect(await answersAfter(() => move(start + 2 * HOUR))).toEqual(kept);
  expect(await answersAfter(() => move(start + 24 * HOUR))).toEqual([Unknown, Unknown]);
  expect(await answersAfter(() => move(null))).toEqual([Unknown, Unknown]);
  expect(await answersAfter(() => move(start + 5 * HOUR))).toEqual(kept);
  await move(null);
  expect(await answersAfter(() => move(start + 7 * 24 * HOUR))).toEqual([Unknown, Unknown]);
  await move(start);
  expect(await answersAfter(() => moveAll(start + HOUR))).toEqual(kept);
  expect(await answersAfter(() => moveAll(start + 48 * HOUR))).toEqual([Unknown, Unknown]);
  await admin.put(`${path}/status`, { status: Started });
  await play(league, match);
  expect(await answersAfter(() => move(start))).toEqual(kept);
});

test('matches keep their hour when their league moves past the end of daylight saving time', async () => {
  const [LOS_ANGELES, time] = [4, (text: string) => Date.parse(text) / 1000];
  const format = { draw_format: CompetitionDrawFormatType.SingleRoundRobin };
  const about = { community_id: LOS_ANGELES, start_datetime: time('2027-10-31T11:00-07:00') };
  const league = await newCompetition(admin, format, about);
  const path = `/competitions/${league.id}`;
  const { id } = (await admin.post('/competitions/matches', { competition_id: league.id })).body;
  await admin.put(`${path}/matches/${id}`, { start_datetime: time('2027-11-10T19:00-08:00') });
  await admin.put(path, { start_datetime: time('2027-11-07T11:00-08:00') });
  const moved = (await load(admin, league.id)).matches.find((each) => each.id === id)!;
  expect(moved.start_datetime).toBe(time('2027-11-17T19:00-08:00'));
});

test('while a playoff match is being played, the pools take no more matches and the seeds are locked', async () => {
  const cup = await withTeams(8, { ...pools, num_continue: 1, consolation_bracket: false });
  const path = `/competitions/${cup.id}`;
  await admin.put(`/competitions/${cup.id}/status`, { status: Started });
  for (const match of cup.matches.filter(({ stage }) => stage === Regular)) await play(cup, match);
  const add = async () => (await admin.post('/competitions/matches', { competition_id: cup.id })).status;
  const { matches, teams } = await load(admin, cup.id);
  const seeds = teams.filter(({ seed }) => seed).map(({ id, seed }) => ({ team_id: id, seed: 5 - seed }));
  const seed = async () => (await admin.put(`${path}/teams/seeds`, seeds)).status;
  const seedByHand = async (manual_seeding: boolean) =>
    (await admin.put(`${path}/matches/manual-seeding`, { manual_seeding })).status;
  const semiFinal = matches.find(({ stage }) => stage !== Regular)!;
  const score = (team1_score: number, team2_score: number) =>
    admin.put(`/competitions/scores/${semiFinal.scores[0]!.id}`, { team1_score, team2_score });
  expect(await seedByHand(true)).toBe(204);
  await score(4, 2);
  expect([await add(), await seed(), await seedByHand(false)]).toEqual([409, 409, 409]);
  await score(0, 0);
  expect([await add(), await seed(), await seedByHand(false)]).toEqual([200, 204, 204]);
});

test('a team that organizers have replaced in the playoffs stays out when it comes back', async () => {
  const cup = await withTeams(8, { ...pools, num_continue: 1, consolation_bracket: false });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  for (const match of cup.matches.filter(({ stage }) => stage === Regular)) await play(cup, match);
  const saveSeeds = (...names: string[]) =>
    admin.put(
      `${path}/teams/seeds`,
      names.map((name, index) => ({
        team_id: cup.teams.find((team) => team.name === name)!.id,
        seed: index + 1,
      })),
    );
  await saveSeeds('1', '2', '3', '4');
  await admin.put(`${path}/matches/manual-seeding`, { manual_seeding: true });
  await admin.put(statusOf(cup, '2'), { status: TeamStatus.Forfeit });
  await saveSeeds('1', '3', '4', '5');
  await admin.put(statusOf(cup, '2'), { status: TeamStatus.Confirmed });
  const { teams } = await load(admin, cup.id);
  const seeded = teams.filter(({ seed }) => seed).toSorted((a, b) => a.seed - b.seed);
  expect(seeded.map(({ name }) => name)).toEqual(['1', '3', '4', '5']);
});

test('a walkover keeps its worth in the pools when the playoffs get more sets', async () => {
  const cup = await withTeams(8, { ...pools, set_configurations: [{ label: '' }] });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  await captains[0]!.put(statusOf(cup, '1'), { status: TeamStatus.Forfeit });
  const setsOfWinner = async () =>
    (await load(admin, cup.id)).results[0]!.data!.find(({ wins }) => wins)!.sets_won;
  expect(await setsOfWinner()).toBe(1);
  await admin.put(`${path}/matches/format`, { set_configurations: Array(3).fill({ label: '' }) });
  expect(await setsOfWinner()).toBe(1);
  const sets = (await load(admin, cup.id)).matches.map(({ scores }) => scores.length);
  expect(sets.toSorted()).toEqual([1, ...Array(sets.length - 1).fill(3)]);
});

test('where the competition ranks by points, more points win a match and the trophy', async () => {
  const cup = await withTeams(2, {
    draw_format: CompetitionDrawFormatType.SingleElimination,
    point_calculation_type: CompetitionPointCalculationType.TotalScores,
    set_configurations: [{ label: '' }, { label: '' }, { label: '' }],
  });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  const final = await between(cup.id, '1', '2');
  for (const [index, [team1_score, team2_score]] of [
    [11, 9],
    [11, 9],
    [0, 11],
  ].entries())
    await admin.put(`/competitions/scores/${final.scores[index]!.id}`, { team1_score, team2_score });
  await admin.put(`${path}/matches/${final.id}/finalization`, { is_finalized: true });
  await admin.put(`${path}/status`, { status: Ended });
  const { awards } = await load(admin, cup.id);
  expect(awards.find(({ type }) => type === AwardType.CompetitionFirstPlace)!.recipient_id).toBe(
    final.team2_id,
  );
});

test('whoever has left a team is in none of its line-ups', async () => {
  const league = await withTeams(2, { draw_format: CompetitionDrawFormatType.SingleRoundRobin });
  const path = `/competitions/${league.id}`;
  await admin.put(`${path}/status`, { status: Started });
  const [match] = league.matches as [CompetitionMatchRecord];
  const [member, other] = league.team_members;
  const participants = [member!, other!].map(({ competition_participant_id, team_id }) => ({
    competition_participant_id,
    team_number: team_id === match.team1_id ? 1 : 2,
  }));
  await admin.put(`/competitions/scores/${match.scores[0]!.id}/participants`, { participants });
  await admin.put(`${path}/participants/${member!.competition_participant_id}`, {
    role: CompetitionParticipantRole.Spectator,
  });
  expect((await load(admin, league.id)).matches[0]!.scores[0]!.participants).toEqual([participants[1]]);
});

test('scoring checks permissions and returns the saved set', async () => {
  const league = await withTeams(3, { draw_format: CompetitionDrawFormatType.SingleElimination });
  const path = `/competitions/${league.id}`;
  const late = (await admin.post(`${path}/teams`, { name: '4', members: [] })).body;
  await admin.put(`${path}/status`, { status: Started });
  expect((await admin.put(`${path}/teams/${late.id}`, { status: TeamStatus.Confirmed })).status).toBe(409);
  const match = league.matches.find(isOpen)!;
  const set = match.scores[0]!;
  const score = (by: Client, change: object) => by.put(`/competitions/scores/${set.id}`, change);
  expect((await score(captains[1]!, { team1_score: 1 })).status).toBe(403);
  const participantOf = ({ id }: Client) =>
    league.participants.find(({ reference_id }) => reference_id === id)!;
  const sides = [match.team1_id, match.team2_id].map((id) => captains[Number(nameOf(league, id)) - 1]!);
  const lineUp = sides.map((captain, index) => ({
    competition_participant_id: participantOf(captain).id,
    team_number: index + 1,
  }));
  const saved = await sides[0]!.put(`/competitions/scores/${set.id}/participants`, { participants: lineUp });
  expect(saved.body.participants).toEqual([lineUp[0]]);
  const referee = participantOf(captains[0]!);
  const rows = `${path}/matches/${match.id}/participants`;
  const row = { competition_participant_id: referee.id, is_referee: true, status: 0 };
  expect((await captains[0]!.put(`${rows}/${set.id}`, row)).body.is_referee).toBe(false);
  await admin.post(rows, { participants: [row] });
  expect((await score(captains[0]!, { team1_score: 0, score_type: 2 })).body).toMatchObject({
    id: set.id,
    team1_score: 0,
    team2_score: null,
    score_type: 2,
  });
  await score(admin, { team2_score: 0 });
  const end = () => admin.put(`${path}/matches/${match.id}/finalization`, { is_finalized: true });
  expect((await end()).body.error_code).toBe('no_winner');
  await score(admin, { team2_score: 1 });
  await end();
  expect((await score(admin, { team2_score: 2 })).status).toBe(409);
  // A second report of the same result.
  expect((await score(captains[0]!, { team1_score: 0, team2_score: 1 })).status).toBe(200);
});

test('an upgrade keeps the playoffs that were drawn anew because a qualified team had given up', async () => {
  const cup = await withTeams(8, { ...pools, num_continue: 1, consolation_bracket: false });
  const path = `/competitions/${cup.id}`;
  const semiFinals = async () =>
    (await load(admin, cup.id)).matches
      .filter(({ stage, round }) => stage === Playoff && round === 1)
      .map(({ team1_id, team2_id, scores }) => ({
        pair: `${nameOf(cup, team1_id)} x ${nameOf(cup, team2_id)}`,
        set: scores[0]!,
      }));
  await admin.put(`${path}/status`, { status: Started });
  for (const match of cup.matches.filter(({ stage }) => stage === Regular)) await play(cup, match);
  await captains[0]!.put(statusOf(cup, '1'), { status: TeamStatus.Forfeit });
  // Version 19 moved all others up, and put the next of the pool last.
  const seeds = ['2', '3', '4', '5'].map((name, index) => ({
    team_id: cup.teams.find((team) => team.name === name)!.id,
    seed: index + 1,
  }));
  await admin.put(`${path}/teams/seeds`, seeds);
  expect(competitions.get(cup.id)!.manual_seeding).toBe(false);
  sql('PRAGMA user_version = 19').run();
  await server.restart();

  const [, onCourt] = await semiFinals();
  await admin.put(`/competitions/scores/${onCourt!.set.id}`, { team1_score: 7 });
  await captains[7]!.put(statusOf(cup, '8'), { status: TeamStatus.Forfeit });
  expect(await semiFinals()).toMatchObject([{ pair: '2 x 5' }, { pair: '4 x 3', set: { team1_score: 7 } }]);
});

test('teams learn once that other pools replace a match that one of them has answered', async () => {
  const cup = await withTeams(8, pools);
  const path = `/competitions/${cup.id}`;
  const start_datetime = cup.start_datetime + 3600;
  for (const [one, two] of [
    ['1', '5'],
    ['2', '6'],
    ['3', '7'],
  ] as const) {
    const { id } = await between(cup.id, one, two);
    await admin.put(`${path}/matches/${id}`, { start_datetime });
    const member = cup.team_members.find(({ team_id }) => nameOf(cup, team_id) === one)!;
    if (one !== '3')
      await admin.put(`${path}/matches/${id}/participants/${randomUUID()}`, {
        competition_participant_id: member.competition_participant_id,
        status: CompetitionMatchParticipantStatus.Available,
      });
  }
  const deal = (letters: string) => () =>
    admin.put(
      `${path}/teams/groups`,
      Object.fromEntries(cup.teams.map(({ id, name }) => [id, letters[Number(name) - 1]])),
    );
  const hear = (letters: string) => told(deal(letters), ...captains.slice(0, 8));
  pass(60);
  const isRedrawn = ['Spring cup has a new draw: See who plays when.'];
  // 1 and 5 still meet, and nobody has answered the match of 3 and 7.
  expect(await hear('BAADBCCD')).toEqual([[], isRedrawn, [], [], [], isRedrawn, [], []]);
  expect(await between(cup.id, '1', '5')).toMatchObject({ start_datetime, group: 'B' });
  expect((await hear('BACDBACD')).flat()).toEqual([]);
});

test('a team learns that it gets the place of another in the playoffs, and loses it again', async () => {
  // A restart has set the clock back, so earlier tests' changes are still to be reported.
  pass(10 * 60);
  const cup = await withTeams(8, { ...pools, num_continue: 1, consolation_bracket: false });
  await admin.put(`/competitions/${cup.id}/status`, { status: Started });
  const [second, sixth] = [captains[1]!, captains[5]!];
  const hear = (act: () => Promise<unknown>) => told(act, second, sixth);
  const setStatus = (status: TeamStatus) => () => second.put(statusOf(cup, '2'), { status });
  const namesOf = (match: CompetitionMatchRecord) =>
    [match.team1_id, match.team2_id].map((id) => nameOf(cup, id));
  const pool = cup.matches.filter(({ stage }) => stage === Regular);
  const isOwn = (match: CompetitionMatchRecord) => namesOf(match).includes('2');
  for (const match of pool) if (!isOwn(match)) await play(cup, match);
  const plan = (start_datetime: number) => async () => {
    const { matches } = await load(admin, cup.id);
    for (const { id } of matches.filter(({ stage, round }) => stage === Playoff && round === 1))
      await admin.put(`/competitions/${cup.id}/matches/${id}`, { start_datetime });
  };
  // Until the pools are over, nobody counts on a place.
  expect(await hear(plan(clock.now() + 3600))).toEqual([[], []]);
  const { id: semiFinalId } = (await load(admin, cup.id)).matches.find(({ stage }) => stage === Playoff)!;
  const onDuty = { competition_team_id: cup.teams.find(({ name }) => name === '8')!.id, is_referee: true };
  const choose = () =>
    admin.put(`/competitions/${cup.id}/matches/${semiFinalId}/participants/${randomUUID()}`, onDuty);
  expect(await told(choose, captains[7]!)).toEqual([
    [expect.stringMatching(/^You referee To be decided vs To be decided: /)],
  ]);
  const isOn = (team: number) => expect.stringMatching(`^(${team} vs .|. vs ${team})( has a new time)?: `);
  const isOff = expect.stringMatching(/^(6 vs .|. vs 6) is off: /);
  expect(await hear(setStatus(TeamStatus.Forfeit))).toEqual([[], [isOn(6)]]);
  // Its match in the pool is still to be played.
  expect(await hear(setStatus(TeamStatus.Confirmed))).toEqual([[], []]);
  expect(await hear(() => play(cup, pool.find(isOwn)!))).toEqual([[isOn(2)], [isOff]]);

  const giveUpAndMove = () => setStatus(TeamStatus.Forfeit)().then(plan(clock.now() + 2 * 3600));
  expect(await hear(giveUpAndMove)).toEqual([[], [isOn(6)]]);
  expect(await hear(setStatus(TeamStatus.Confirmed))).toEqual([[isOn(2)], [isOff]]);
});

test('a semi-finalist learns of a new time from while the quarter-final was open again, and nobody twice', async () => {
  const cup = await withTeams(8, {
    draw_format: CompetitionDrawFormatType.SingleElimination,
    set_configurations: [{ label: '' }],
  });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  for (const match of cup.matches.filter(isOpen)) await play(cup, match);
  const semiFinals = [await between(cup.id, '1', '4'), await between(cup.id, '2', '3')];
  const moveBoth = (start_datetime: number) => async () => {
    for (const { id } of semiFinals) await admin.put(`${path}/matches/${id}`, { start_datetime });
  };
  await told(moveBoth(clock.now() + 2 * 3600));
  const quarterFinal = await between(cup.id, '1', '8');
  await admin.put(`${path}/matches/${quarterFinal.id}/finalization`, { is_finalized: false });
  const [first, second, eighth] = [captains[0]!, captains[1]!, captains[7]!];
  const isOn = (team: number) => expect.stringMatching(`^(${team} vs .|. vs ${team})( has a new time)?: `);
  expect(await told(moveBoth(clock.now() + 3 * 3600), first, second)).toEqual([[], [isOn(2)]]);
  expect(await told(() => play(cup, quarterFinal), first, second, eighth)).toEqual([[isOn(1)], [], []]);
});

/** Four teams in a running elimination, whose final has a time before anybody has played. */
async function withPlannedFinal() {
  const cup = await withTeams(4, {
    draw_format: CompetitionDrawFormatType.SingleElimination,
    third_place_match: true,
    set_configurations: [{ label: '' }],
  });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  const final = cup.matches.find(({ round, number }) => round === 2 && number === 1)!;
  const moveFinal = (hours: number) => () =>
    admin.put(`${path}/matches/${final.id}`, { start_datetime: clock.now() + hours * 3600 });
  await told(moveFinal(2));
  return { cup, path, moveFinal };
}

test('a team that a corrected result takes out of the next round reads of the match as it knew it', async () => {
  const { cup, path, moveFinal } = await withPlannedFinal();
  const [first, fourth] = [captains[0]!, captains[3]!];
  const semiFinal = await between(cup.id, '1', '4');
  const [[read]] = (await told(() => play(cup, semiFinal), first)) as [[string]];
  expect(read).toMatch(/^1 vs To be decided: /);
  await admin.put(`${path}/matches/${semiFinal.id}/finalization`, { is_finalized: false });
  expect(await told(moveFinal(3), first)).toEqual([[]]);
  const giveUp = {
    [nameOf(cup, semiFinal.team1_id) === '1' ? 'team1_status' : 'team2_status']:
      CompetitionMatchTeamStatus.Forfeit,
  };
  const correct = () => admin.put(`${path}/matches/${semiFinal.id}/forfeit`, giveUp);
  expect(await told(correct, first, fourth)).toEqual([
    [read.replace('decided:', 'decided is off:')],
    [expect.stringMatching(/^4 vs To be decided: /)],
  ]);
  const other = await between(cup.id, '2', '3');
  // They arrange the match for third place by themselves.
  expect(await told(() => play(cup, other), first, fourth)).toEqual([
    ['1 vs 3: Time to be announced. Spring cup'],
    [],
  ]);
});

test('nobody is called to a match whose other team has given up, unless it comes back', async () => {
  const { cup, path } = await withPlannedFinal();
  const forThird = cup.matches.find(({ round, number }) => round === 2 && number === 2)!;
  await told(() => admin.put(`${path}/matches/${forThird.id}`, { start_datetime: clock.now() + 2 * 3600 }));
  const [third, fourth] = [captains[2]!, captains[3]!];
  const setStatus = (status: TeamStatus) => () => fourth.put(statusOf(cup, '4'), { status });
  await play(cup, await between(cup.id, '1', '4'));
  await told(setStatus(TeamStatus.Forfeit));
  const semiFinal = await between(cup.id, '2', '3');
  expect(await told(() => play(cup, semiFinal), third)).toEqual([[]]);
  const [reads] = await told(setStatus(TeamStatus.Confirmed), third);
  expect(reads).toContainEqual(expect.stringMatching(/^(3 vs 4|4 vs 3): /));
});

test.each([
  ['all teams are in the playoffs', { num_continue: 2, consolation_bracket: false }, '2'],
  ['its opponent gets the free place', { num_continue: 1 }, '6'],
])('a team learns that it has no opponent after a withdrawal, where %s', async (_, format, opponent) => {
  const cup = await withTeams(8, { ...pools, ...format });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  for (const match of cup.matches.filter(({ stage }) => stage === Regular)) await play(cup, match);
  const { id } = await between(cup.id, '7', opponent);
  await told(() => admin.put(`${path}/matches/${id}`, { start_datetime: clock.now() + 2 * 3600 }));
  const hear = async (status: TeamStatus) =>
    (await told(() => captains[1]!.put(statusOf(cup, '2'), { status }), captains[6]!))[0];
  expect(await hear(TeamStatus.Forfeit)).toEqual([expect.stringMatching(`^7 vs ${opponent} is off: `)]);
  expect(await hear(TeamStatus.Confirmed)).toContainEqual(expect.stringMatching(`^7 vs ${opponent}: `));
});

test('a team that comes back to its league, and its opponent, learn that their match has moved since', async () => {
  const league = await withTeams(3, { draw_format: CompetitionDrawFormatType.SingleRoundRobin });
  const path = `/competitions/${league.id}`;
  await admin.put(`${path}/status`, { status: Started });
  const { id } = await between(league.id, '1', '2');
  const moveTo = (hours: number) => () =>
    admin.put(`${path}/matches/${id}`, { start_datetime: clock.now() + hours * 3600 });
  const [first, second] = [captains[0]!, captains[1]!];
  const setStatus = (status: TeamStatus) => () => second.put(statusOf(league, '2'), { status });
  await told(moveTo(2));
  await told(setStatus(TeamStatus.Forfeit));
  expect(await told(moveTo(3), first, second)).toEqual([[], []]);
  expect(await told(setStatus(TeamStatus.Confirmed), first, second)).toEqual([
    [expect.stringMatching(/^1 vs 2: /)],
    [expect.stringMatching(/^1 vs 2 has a new time: /)],
  ]);
});

test('teams learn that automatic seeds give them other playoff matches than those set by hand', async () => {
  const cup = await withTeams(8, { ...pools, num_continue: 1, consolation_bracket: false });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  for (const match of cup.matches.filter(({ stage }) => stage === Regular)) await play(cup, match);
  const seeds = ['1', '4', '3', '2'].map((name, index) => ({
    team_id: cup.teams.find((team) => team.name === name)!.id,
    seed: index + 1,
  }));
  await admin.put(`${path}/teams/seeds`, seeds);
  const setByHand = (manual_seeding: boolean) => () =>
    admin.put(`${path}/matches/manual-seeding`, { manual_seeding });
  await told(setByHand(true));
  const { id } = await between(cup.id, '1', '2');
  await told(() => admin.put(`${path}/matches/${id}`, { start_datetime: clock.now() + 2 * 3600 }));
  expect(await told(setByHand(false), captains[1]!, captains[3]!)).toEqual([
    [expect.stringMatching(/^(1 vs 2|2 vs 1) is off: /), '3 vs 2: Time to be announced. Spring cup'],
    [expect.stringMatching(/^(1 vs 4|4 vs 1): .*\d/), '3 vs 4 is off: Spring cup'],
  ]);
});

test('a reset before the first match keeps what finalists are still to be told', async () => {
  const { cup, path } = await withPlannedFinal();
  await told(() => admin.put(`${path}/matches/reset`, {}));
  const semiFinal = await between(cup.id, '1', '4');
  expect(await told(() => play(cup, semiFinal), captains[0]!)).toEqual([
    [expect.stringMatching(/^1 vs To be decided: /)],
  ]);
});

test('a referee reads once of a match that a withdrawal during the pools leaves without an opponent', async () => {
  const cup = await withTeams(8, { ...pools, num_continue: 1, third_place_match: false });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  const referee = captains[0]!;
  const { id: competition_participant_id } = cup.participants.find(
    ({ reference_id }) => reference_id === referee.id,
  )!;
  const row = { competition_participant_id, is_referee: true, status: 0 };
  await told(async () => {
    for (const { id } of cup.matches.filter(({ stage, round }) => stage === Consolation && round === 1)) {
      await admin.put(`${path}/matches/${id}`, { start_datetime: clock.now() + 2 * 3600 });
      await admin.post(`${path}/matches/${id}/participants`, { participants: [row] });
    }
  });
  await play(cup, await between(cup.id, '1', '5'));
  await told(() => captains[7]!.put(statusOf(cup, '8'), { status: TeamStatus.Forfeit }));
  const { id } = await between(cup.id, '2', '6');
  for (const hours of [3, 4, 5]) {
    const move = () => admin.put(`${path}/matches/${id}`, { start_datetime: clock.now() + hours * 3600 });
    expect(await told(move, referee)).toEqual([[]]);
  }
  const finishPools = async () => {
    await play(cup, await between(cup.id, '2', '6'));
    await play(cup, await between(cup.id, '3', '7'));
  };
  expect(await told(finishPools, referee)).toEqual([
    [expect.stringMatching(/^1 vs 4: /), expect.stringMatching(/ is off: /)],
  ]);
});

test('a referee learns that a match is off if its teams meet in another one', async () => {
  const cup = await withTeams(8, { ...pools, num_continue: 1 });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  const referee = captains[0]!;
  const { id: competition_participant_id } = cup.participants.find(
    ({ reference_id }) => reference_id === referee.id,
  )!;
  await play(cup, await between(cup.id, '1', '5'));
  await captains[6]!.put(statusOf(cup, '7'), { status: TeamStatus.Forfeit });
  const { id } = await between(cup.id, '5', '6');
  await told(async () => {
    for (const match of cup.matches.filter(({ stage, round }) => stage === Consolation && round === 1))
      await admin.put(`${path}/matches/${match.id}`, { start_datetime: clock.now() + 2 * 3600 });
    const row = { competition_participant_id, is_referee: true, status: 0 };
    await admin.post(`${path}/matches/${id}/participants`, { participants: [row] });
  });
  const finishPools = async () => {
    await play(cup, await between(cup.id, '4', '8'));
    await play(cup, await between(cup.id, '2', '6'));
  };
  expect(await told(finishPools, referee)).toEqual([
    [expect.stringMatching(/^1 vs 3: /), expect.stringMatching(/^(5 vs 6|6 vs 5) is off: /)],
  ]);
  expect((await between(cup.id, '5', '6')).id).not.toBe(id);
});

test('a corrected semi-final tells who is in the final, also if a pool match is never played', async () => {
  const cup = await withTeams(8, { ...pools, num_continue: 1, consolation_bracket: false });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  for (const match of cup.matches.filter(({ stage }) => stage === Regular)) await play(cup, match);
  const [team1, team2] = cup.teams.slice(-2).map(({ id }) => id);
  await admin.post('/competitions/matches', { competition_id: cup.id, team1, team2 });
  const semiFinal = await between(cup.id, '1', '4');
  for (const match of [semiFinal, await between(cup.id, '2', '3')]) await play(cup, match);
  const { id } = await between(cup.id, '1', '2');
  await told(() => admin.put(`${path}/matches/${id}`, { start_datetime: clock.now() + 2 * 3600 }));
  const isFirst = nameOf(cup, semiFinal.team1_id) === '1';
  const giveUp = { [isFirst ? 'team1_status' : 'team2_status']: CompetitionMatchTeamStatus.Forfeit };
  const act = () => admin.put(`${path}/matches/${semiFinal.id}/forfeit`, giveUp);
  expect(await told(act, captains[0]!, captains[3]!)).toEqual([
    [expect.stringMatching(/^(1 vs 2|2 vs 1) is off: /), '1 vs 3: Time to be announced. Spring cup'],
    [expect.stringMatching(/^(4 vs 2|2 vs 4): /), '4 vs 3 is off: Spring cup'],
  ]);
});

test('semi-finals that change places after a correction are not called off', async () => {
  const cup = await withTeams(8, { ...pools, num_continue: 1, consolation_bracket: false });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  for (const match of cup.matches.filter(({ stage }) => stage === Regular)) await play(cup, match);
  const plan = async (one: string, two: string) => {
    const { id } = await between(cup.id, one, two);
    await admin.put(`${path}/matches/${id}`, { start_datetime: clock.now() + 2 * 3600 });
  };
  // The seeds follow from the points that the losers won.
  const correct = (points: number) => async () => {
    for (const [winner, loser] of [
      ['2', '6'],
      ['4', '8'],
    ] as const) {
      const { id, team1_id, scores } = await between(cup.id, winner, loser);
      const [one, two] = nameOf(cup, team1_id) === winner ? [11, points] : [points, 11];
      await admin.put(`${path}/matches/${id}/finalization`, { is_finalized: false });
      await admin.put(`/competitions/scores/${scores[0]!.id}`, { team1_score: one, team2_score: two });
      await admin.put(`${path}/matches/${id}/finalization`, { is_finalized: true });
    }
  };
  await told(() => plan('1', '4'));
  expect(await told(correct(0), ...captains.slice(0, 2))).toEqual([
    [expect.stringMatching(/^1 vs 4 is postponed: /)],
    [expect.stringMatching(/^2 vs 3: .*\d/)],
  ]);
  await told(() => plan('1', '4'));
  expect(await told(correct(3), ...captains.slice(0, 2))).toEqual([
    [expect.stringMatching(/^1 vs 4 has a new time: /)],
    [expect.stringMatching(/^3 vs 2 has a new time: /)],
  ]);
});

test('corrected pool results clear the points of a semi-final only if another team plays it', async () => {
  const cup = await withTeams(8, { ...pools, num_continue: 1 });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  for (const match of cup.matches.filter(({ stage }) => stage === Regular)) await play(cup, match);
  const semiFinal = await between(cup.id, '1', '4');
  await admin.put(`/competitions/scores/${semiFinal.scores[0]!.id}`, { team1_score: 7, team2_score: 6 });
  const finalize = ({ id }: { id: string }, is_finalized: boolean) =>
    admin.put(`${path}/matches/${id}/finalization`, { is_finalized });
  const pointsNow = async () => (await between(cup.id, '1', '4'))?.scores[0]!.team1_score;

  const [first, second] = [await between(cup.id, '1', '5'), await between(cup.id, '2', '6')];
  for (const match of [first, second]) await finalize(match, false);
  for (const match of [first, second]) await finalize(match, true);
  expect(await pointsNow()).toBe(7);

  await finalize(first, false);
  await admin.put(`${path}/matches/${first.id}/reset`);
  expect(await pointsNow()).toBe(7);
  const { team1_score: team2_score, team2_score: team1_score } = first.scores[0]!;
  await admin.put(`/competitions/scores/${first.scores[0]!.id}`, { team1_score, team2_score });
  expect(await pointsNow()).toBe(7);
  await told(() => finalize(first, true));
  expect(await pointsNow()).toBeUndefined();
});

test('a corrected pool result tells who is out of a planned playoff match, and who is in', async () => {
  const cup = await withTeams(8, { ...pools, num_continue: 1, consolation_bracket: false });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  for (const match of cup.matches.filter(({ stage }) => stage === Regular)) await play(cup, match);
  const { matches } = await load(admin, cup.id);
  const [first, fifth] = ['1', '5'].map((name) => cup.teams.find((team) => team.name === name)!.id);
  const pool = matches.find((match) => [match.team1_id, match.team2_id].includes(fifth!))!;
  const reopen = () => admin.put(`${path}/matches/${pool.id}/finalization`, { is_finalized: false });
  const [winner, loser] = [captains[0]!, captains[4]!];
  const correct = async () => {
    const [one, two] = pool.team1_id === first ? [3, 11] : [11, 3];
    await admin.put(`/competitions/scores/${pool.scores[0]!.id}`, { team1_score: one, team2_score: two });
    await admin.put(`${path}/matches/${pool.id}/finalization`, { is_finalized: true });
  };
  // Nobody has planned to come yet.
  expect(await told(() => reopen().then(correct), winner, loser)).toEqual([
    [],
    ['5 vs 4: Time to be announced. Spring cup'],
  ]);
  await reopen();
  await play(cup, pool);

  const final = matches.find(({ stage, team1_id }) => stage === Playoff && team1_id === first)!;
  // The day runs late.
  await told(() => admin.put(`${path}/matches/${final.id}`, { start_datetime: clock.now() - 45 * 60 }));
  expect(await told(reopen, winner, loser)).toEqual([[], []]);
  expect(await told(correct, winner, loser)).toEqual([
    [expect.stringMatching(/^1 vs . is off: /)],
    [expect.stringMatching(/^5 vs .: /)],
  ]);

  const { Confirmed, Forfeit } = CompetitionMatchTeamStatus;
  const forfeit = (fifthStatus: number) => () =>
    admin.put(`${path}/matches/${pool.id}/forfeit`, {
      [pool.team1_id === fifth ? 'team1_status' : 'team2_status']: fifthStatus,
    });
  expect(await told(forfeit(Forfeit), winner, loser)).toEqual([
    [expect.stringMatching(/^(1 vs .|. vs 1): /)],
    [expect.stringMatching(/^(5 vs .|. vs 5) is off: /)],
  ]);
  await told(forfeit(Confirmed));

  // A second match of the two, which the first team wins.
  const second = (await admin.post('/competitions/matches', { competition_id: cup.id })).body;
  await admin.put(`${path}/matches/${second.id}`, { team1_id: first, team2_id: fifth });
  const moveFinal = () => admin.put(`${path}/matches/${final.id}`, { start_datetime: clock.now() });
  expect(await told(moveFinal, winner, loser)).toEqual([
    [],
    [expect.stringMatching(/^(5 vs .|. vs 5) has a new time: /)],
  ]);
  await admin.put(`/competitions/scores/${second.scores[0].id}`, { team1_score: 11, team2_score: 1 });
  const finalise = () => admin.put(`${path}/matches/${second.id}/finalization`, { is_finalized: true });
  expect(await told(finalise, winner, loser)).toEqual([
    [expect.stringMatching(/^(1 vs .|. vs 1): /)],
    [expect.stringMatching(/^(5 vs .|. vs 5) is off: /)],
  ]);
  expect(await told(() => admin.del(`/competitions/matches/${second.id}`), winner, loser)).toEqual([
    [expect.stringMatching(/^(1 vs .|. vs 1) is off: /)],
    [expect.stringMatching(/^(5 vs .|. vs 5): /)],
  ]);
});

test('whoever waits for an opponent reads that the match is off when that team gives up, and when it is on again', async () => {
  const { cup, path } = await withPlannedFinal();
  const forThird = cup.matches.find(({ round, number }) => round === 2 && number === 2)!;
  await told(() => admin.put(`${path}/matches/${forThird.id}`, { start_datetime: clock.now() + 2 * 3600 }));
  const [second, fourth] = [captains[1]!, captains[3]!];
  const setStatus = (status: TeamStatus) => () => second.put(statusOf(cup, '2'), { status });
  const isOn = expect.stringMatching(/^4 vs To be decided: /);
  const isOff = expect.stringMatching(/^4 vs To be decided is off: /);
  expect(await told(async () => play(cup, await between(cup.id, '1', '4')), fourth)).toEqual([[isOn]]);
  expect(await told(setStatus(TeamStatus.Forfeit), fourth)).toEqual([[isOff]]);
  expect(await told(setStatus(TeamStatus.Confirmed), fourth)).toEqual([[isOn]]);
});

test('an opponent who has turned off news of competitions still gets a push that a team withdrew', async () => {
  const { cup } = await withPlannedFinal();
  const [first, fourth] = [captains[0]!, captains[3]!];
  await told(async () => play(cup, await between(cup.id, '1', '4')));
  await told(async () => play(cup, await between(cup.id, '2', '3')));
  await first.put(`/users/${first.id}/devices`, { device_id: 'phone', notification_token: 'token' });
  const setting = `/users/${first.id}/notifications/${UserNotificationKey.Competitions}`;
  await first.del(setting);
  const before = outbox.count();
  await told(() => captains[1]!.put(statusOf(cup, '2'), { status: TeamStatus.Forfeit }), fourth);
  const sent = outbox.where({}, { offset: before }).map(({ to, title }) => [to, title]);
  expect(sent).toEqual([[first.id, '2 withdrew']]);
  await first.post(setting);
});

test('finalists read their time, also if the final was planned before seeds were set by hand', async () => {
  const cup = await withTeams(8, { ...pools, num_continue: 1, consolation_bracket: false });
  const path = `/competitions/${cup.id}`;
  await admin.put(`${path}/status`, { status: Started });
  for (const match of cup.matches.filter(({ stage }) => stage === Regular)) await play(cup, match);
  const { matches } = await load(admin, cup.id);
  const final = matches.find(({ stage, round, number }) => stage === Playoff && round === 2 && number === 1)!;
  await told(() => admin.put(`${path}/matches/${final.id}`, { start_datetime: clock.now() + 2 * 3600 }));
  const seeds = ['1', '4', '3', '2'].map((name, index) => ({
    team_id: cup.teams.find((team) => team.name === name)!.id,
    seed: index + 1,
  }));
  await told(() => admin.put(`${path}/teams/seeds`, seeds));
  const semiFinal = await between(cup.id, '1', '2');
  expect(await told(() => play(cup, semiFinal), captains[0]!)).toEqual([
    [expect.stringMatching(/^(1 vs To be decided|To be decided vs 1): .*\d/)],
  ]);
});

test('a referee who has left hears nothing more of their match', async () => {
  const { cup, path } = await withPlannedFinal();
  const referee = server.newPerson('Referee');
  const { body } = await referee.post(`${path}/participants`, { role: 3 });
  await admin.put(`${path}/participants/${body.id}`, { status: 1, is_referee: true });
  const final = cup.matches.find(({ round, number }) => round === 2 && number === 1)!;
  const row = { competition_participant_id: body.id, is_referee: true };
  const choose = () => admin.put(`${path}/matches/${final.id}/participants/${randomUUID()}`, row);
  expect(await told(choose, referee)).toEqual([[expect.stringMatching(/^You referee To be decided vs /)]]);
  const leaveAndPlay = async () => {
    expect((await referee.del(`${path}/participants/${body.id}`)).status).toBe(204);
    pass(60);
    await play(cup, await between(cup.id, '1', '4'));
    await play(cup, await between(cup.id, '2', '3'));
  };
  expect(await told(leaveAndPlay, referee)).toEqual([[]]);
});

test('after an upgrade, nobody is told what they know, and everybody of the first change', async () => {
  const { cup, path, moveFinal } = await withPlannedFinal();
  await told(async () => play(cup, await between(cup.id, '1', '4')));
  // Version 20 stored only what was still to be told.
  sql('DROP TABLE told_matches').run();
  sql('CREATE TABLE undecided_matches (id TEXT PRIMARY KEY, doc TEXT NOT NULL, rev INTEGER NOT NULL)').run();
  sql('PRAGMA user_version = 20').run();
  await server.restart();
  const teams = captains.slice(0, 4);
  expect(await told(async () => void (await admin.get(path)), ...teams)).toEqual([[], [], [], []]);
  const { id } = await between(cup.id, '2', '3');
  const moveBoth = async () => {
    await admin.put(`${path}/matches/${id}`, { start_datetime: clock.now() + 3600 });
    await moveFinal(5)();
  };
  const isOn = expect.stringMatching(/^(2 vs 3|3 vs 2): /);
  expect(await told(moveBoth, ...teams)).toEqual([
    [expect.stringMatching(/^1 vs To be decided has a new time: /)],
    [isOn],
    [isOn],
    [],
  ]);
});

test('an organizer who plays reads once of an opponent who withdrew, and nothing of their own changes', async () => {
  const league = await withTeams(3, { draw_format: CompetitionDrawFormatType.SingleRoundRobin });
  const path = `/competitions/${league.id}`;
  const [second, third] = [captains[1]!, captains[2]!];
  const entry = league.participants.find(({ reference_id }) => reference_id === third.id)!;
  await admin.put(`${path}/participants/${entry.competition_participant_id}`, { is_admin: true });
  await told(() => admin.put(`${path}/status`, { status: Started }));
  const { id } = await between(league.id, '2', '3');
  const move = () => third.put(`${path}/matches/${id}`, { start_datetime: clock.now() + 2 * 3600 });
  expect(await told(move, second, third)).toEqual([[expect.stringMatching(/^(2 vs 3|3 vs 2): /)], []]);
  const giveUp = () => second.put(statusOf(league, '2'), { status: TeamStatus.Forfeit });
  expect(await told(giveUp, third)).toEqual([['2 withdrew: Spring cup']]);

  await told(() => second.put(statusOf(league, '2'), { status: TeamStatus.Confirmed }));
  const takeOff = async () => {
    await admin.put(statusOf(league, '2'), { status: TeamStatus.Forfeit });
    // Somebody else changes the competition in the same minute.
    await captains[0]!.put(statusOf(league, '1'), { status: TeamStatus.Forfeit });
  };
  expect(await told(takeOff, third)).toEqual([['1 withdrew: Spring cup', '2 withdrew: Spring cup']]);
});

test('players read once that a running competition moves, with all of its matches', async () => {
  const league = await withTeams(2, { draw_format: CompetitionDrawFormatType.SingleRoundRobin });
  const path = `/competitions/${league.id}`;
  await admin.put(`${path}/status`, { status: Started });
  const { id } = await between(league.id, '1', '2');
  const [first] = captains as [Client];
  const moveMatch = (start_datetime: number) => () => admin.put(`${path}/matches/${id}`, { start_datetime });
  await told(moveMatch(league.start_datetime + 3600));
  const start_datetime = league.start_datetime + 24 * 3600;
  const watching = captains[2]!;
  await watching.post(`${path}/participants`, { role: CompetitionParticipantRole.Spectator });
  expect(await told(() => admin.put(path, { start_datetime }), first, watching)).toEqual([
    [expect.stringMatching(/^Spring cup has a new time: .* See when you play\.$/)],
    [expect.stringMatching(/^Spring cup has a new time: .* [AP]M\.$/)],
  ]);
  expect(await told(moveMatch(start_datetime + 3600), first)).toEqual([[]]);
  expect(await told(moveMatch(start_datetime), first)).toEqual([
    [expect.stringMatching(/^(1 vs 2|2 vs 1) has a new time: /)],
  ]);
});

test('a team learns that it gets the place of a player who has closed their account', async () => {
  const cup = await withTeams(8, { ...pools, num_continue: 1, consolation_bracket: false });
  await admin.put(`/competitions/${cup.id}/status`, { status: Started });
  const [second, sixth] = [captains[1]!, captains[5]!];
  for (const match of cup.matches.filter(({ stage }) => stage === Regular)) await play(cup, match);
  const { matches } = await load(admin, cup.id);
  for (const { id } of matches.filter(({ stage, round }) => stage === Playoff && round === 1))
    await told(() =>
      admin.put(`/competitions/${cup.id}/matches/${id}`, { start_datetime: clock.now() + 3600 }),
    );
  const [reads] = await told(() => second.del(`/users/${second.id}`), sixth);
  expect(reads).toContainEqual(expect.stringMatching(/^(6 vs .|. vs 6): /));
});
