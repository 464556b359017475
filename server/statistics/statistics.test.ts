/*
 * Runs matches through the HTTP API of a real server and checks what the statistics make of them:
 * histories, pairings, team rankings, ratings of stats and who counts as having played. A second
 * line of checks compares the ledger with one rebuilt from scratch, because results are normally
 * added and taken back step by step. The server and the four main players are shared by the tests,
 * so the tests that need empty totals depend on earlier ones resetting their matches or deleting
 * their competitions.
 */
import { randomUUID } from 'node:crypto';
import {
  CalculatedRankingCriteria,
  CompetitionDrawFormatType,
  CompetitionMatchParticipantStatus,
  CompetitionMatchStatus,
  CompetitionPointCalculationType,
  CompetitionStatus,
  CompetitionTeamContextType,
  CompetitionTeamStatus,
  IndexPlayerActivityContextType,
  meetStandings,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantTeam,
  MeetParticipantType,
  PairingType,
  sportsById,
  UserRelationsType,
  UserStatus,
  type MatchSummaryRecord,
  type MeetMatchRecord,
  type StatsTeamRankingRecord,
  MOST_STAT_COUNT,
} from '../../contract/index.ts';
import { competitionMatches } from '../competitions/index.ts';
import { load, newCompetition } from '../competitions/testing.ts';
import { clock } from '../core/clock.ts';
import { sql, transaction } from '../core/data/db.ts';
import { users } from '../core/data/users.ts';
import { jobs } from '../core/jobs.ts';
import { meetMatches } from '../meets/index.ts';
import { answer, newMeet } from '../meets/testing.ts';
import { startServer, type Client } from '../testing.ts';
import { recountMatch, counted } from './counted.ts';

const [TENNIS, VOLLEYBALL] = [2, 6];
const { MeetCustom } = CompetitionTeamContextType;
const { BlackTeam: Black, WhiteTeam: White } = MeetParticipantTeam;
let server: Awaited<ReturnType<typeof startServer>>;
let host: Client;
let people: [Client, Client, Client, Client];
// One server and one cast for the whole run. The names "Player 1" to "Player 4" matter, as a later
// test compares players by name.
beforeAll(async () => {
  server = await startServer();
  host = server.newPerson('Hanh');
  people = [1, 2, 3, 4].map((n) => server.newPerson(`Player ${n}`)) as typeof people;
});
afterAll(() => server.close());

/**
 * Returns whole rows, so a comparison covers every column and also the order in which the rows
 * come back.
 */
const ledger = () => sql('SELECT * FROM ledger').all();

/** Rebuilds the ledger from all matches. */
function countAll(): void {
  // The entries noted for a match describe rows that have just been deleted. They are emptied too,
  // so that the recount starts from nothing instead of from a state that no longer exists.
  sql('DELETE FROM ledger').run();
  const known = counted.where({}).map(({ id }) => id);
  for (const id of known) counted.patch(id, { entries: [] });
  // Takes the ids already counted together with those of the stored matches, since neither list
  // has to contain the other. The set keeps a match that is in both from being recounted twice.
  const all = [...meetMatches.where({}), ...competitionMatches.where({})].map(({ id }) => id);
  for (const id of new Set([...known, ...all])) recountMatch(id);
}

/** Asserts that a full rebuild gives the same ledger as the incremental updates. */
function isInOrder(): void {
  // The old rows must be read before the rebuild, which replaces them. If the two are equal, the
  // ledger is left as it was.
  const before = ledger();
  transaction(countAll);
  expect(ledger()).toEqual(before);
}

/** A rotating doubles meet in which the first side always wins. */
async function doubles() {
  // Four players on one court for three rounds give three matches, in which everybody partners
  // each of the others once.
  const { id } = await newMeet(host, { num_players: 4, name: 'Evening' });
  const entries = [];
  for (const player of people) entries.push(await answer(player, id, MeetParticipantStatus.Approved));
  const wish = {
    scheme: 'ROTATING_PARTNERS',
    sublocations: [0],
    participant_ids: entries.map((entry) => entry.id),
    team_ids: [],
    limit_rounds: 3,
    ranking_criteria: 'wins',
    persist: true,
  };
  const matches: MeetMatchRecord[] = (await host.post(`/meets/${id}/matches/generate`, wish)).body.matches;
  for (const match of matches) {
    // Enters 6 to 3 before completing the match. Later checks rely on side one being the winner.
    await host.put(`/competitions/scores/${match.scores[0]!.id}`, { team1_score: 6, team2_score: 3 });
    await host.put(`/meets/${id}/matches/${match.id}`, { status: CompetitionMatchStatus.Completed });
  }
  return { id, matches, path: `/meets/${id}/matches` };
}

// Follows three matches from their results through a correction and a postponement to their
// removal, with a check of the ledger after the steps that could leave it out of date.
test("a meet's matches appear in every player's history, until they are reverted", async () => {
  const { id, matches, path } = await doubles();
  const [first] = people;
  // An approved reserve who didn't show up. The activity is still expected to have 4 players with
  // Kim on the list.
  const absent = {
    external_reference: { name: 'Kim' },
    status: MeetParticipantStatus.Approved,
    tags: ['no_show'],
  };
  await host.post(`/meets/${id}/participants`, { ref_type: MeetParticipantType.Reserved, ...absent });
  const history = async (): Promise<MatchSummaryRecord[]> =>
    (await first.get(`/statistics/match-history?user_id=${first.id}`)).body;
  expect(await history()).toHaveLength(3);
  expect((await history())[0]).toMatchObject({ context_id: id, context_name: 'Evening', winner: 1 });
  const [activity] = (await first.get('/statistics/activity-history')).body;
  // Who is drawn into which side isn't known here, so the expected wins are counted from the
  // history: being in team 1 means having won.
  const won = (await history()).filter((match) =>
    match.team1.players.some(({ user_id }) => user_id === first.id),
  ).length;
  expect(activity).toMatchObject({ contextId: id, numMatches: 3, matchesWon: won, numPlayers: 4 });
  expect((await first.get(`/players/${first.id}/sport-profiles`)).body).toMatchObject([
    { sport_id: TENNIS, num_matches: 3 },
  ]);

  // The first player blocks this one, who afterwards gets empty lists and not errors. In the last
  // address the blocked pair is in the second place, so that both positions are covered.
  const apart = server.newPerson('Apart');
  await first.post(`/users/${first.id}/relations`, {
    type: UserRelationsType.Block,
    target_user_id: apart.id,
  });
  for (const address of [
    `match-history?user_id=${first.id}`,
    `activity-history?user_id=${first.id}`,
    `pairing/${first.id}`,
    `h2h-match-history/${people[1].id}/${first.id}`,
  ])
    expect((await apart.get(`/statistics/${address}`)).body).toEqual([]);

  // In three rounds a player has each of the three others once as a partner and twice as an
  // opponent.
  const pairs = async (type: string) =>
    (await first.get(`/statistics/pairing/${first.id}?type=${type}`)).body.map(
      (pair: { num_matches: number }) => pair.num_matches,
    );
  expect([await pairs('teammates'), await pairs('opponents')]).toEqual([
    [1, 1, 1],
    [2, 2, 2],
  ]);
  // The context ids here carry the prefix `meet.`, while the match history above gives the bare id
  // of the meet.
  const met = (await first.get(`/statistics/h2h-match-history/${first.id}/${people[1].id}`)).body;
  expect(met.map(({ context_id }: MatchSummaryRecord) => context_id)).toEqual([`meet.${id}`, `meet.${id}`]);

  // Four players form six different pairs. Each match has one winning and one losing pair, which
  // gives three times 3 points and three times 1.
  const inTown = `community_id=1&sport_id=${TENNIS}`;
  const teams = (await first.get(`/statistics/stats-team-rankings?${inTown}&num_users=2`)).body;
  expect(teams.map((team: { calculated_points: number }) => team.calculated_points)).toEqual([
    3, 3, 3, 1, 1, 1,
  ]);
  const { body: summary } = await first.get(`/statistics/stats-team-summary/${teams[0].stats_team_id}`);
  const [rival] = summary.opponents;
  // Asks with the losing team first. The answer keeps the sides as they were played, so the
  // winning team is still team 1.
  const h2h = `/statistics/stats-team-h2h/${rival.stats_team_id}/${summary.stats_team_id}`;
  expect((await first.get(h2h)).body.matches).toMatchObject([
    { context_id: `meet.${id}`, stats_team1_id: summary.stats_team_id, stats_team2_id: rival.stats_team_id },
  ]);
  isInOrder();

  // Moves the start to an hour from now. The matches still count, but what was noted with the old
  // start has to follow.
  await host.put(`/meets/${id}`, { start_datetime: clock.now() + 3600 });
  isInOrder();
  const [one, two, three] = matches as [MeetMatchRecord, MeetMatchRecord, MeetMatchRecord];
  // Turns 6 to 3 into 6 to 7, so the winner changes on a match that is already complete.
  await host.put(`/competitions/scores/${one.scores[0]!.id}`, { team2_score: 7 });
  expect((await history()).find((match) => match.id === one.id)!.winner).toBe(2);
  isInOrder();
  // One match goes back to pending and another is deleted. Both must leave the history, though
  // only the second is gone for good.
  await host.put(`${path}/${two.id}`, { status: CompetitionMatchStatus.Pending });
  await host.del(`${path}/${three.id}`);
  expect((await history()).map((match) => match.id)).toEqual([one.id]);
  // Summaries can be had by id for the pending match as well. They come in the order asked for,
  // and the unknown id is skipped without an error.
  expect(
    (await first.post('/statistics/match-summaries', { match_ids: [two.id, one.id, 'none'] })).body,
  ).toMatchObject([{ id: two.id }, { id: one.id }]);
  // Resets the last match that counted. The whole table must then be empty, not just this meet's
  // part of it.
  await host.put(`${path}/${one.id}/reset`);
  expect(ledger()).toEqual([]);
});

test('a competition counts like a meet, and deleting it removes its statistics', async () => {
  const format = { draw_format: CompetitionDrawFormatType.SingleElimination };
  const { id } = await newCompetition(host, format);
  const path = `/competitions/${id}`;
  // Each player enters a team of their own, and the host confirms it.
  for (const player of people) {
    const team = (await player.post(`${path}/teams`, { name: String(player.id), members: [] })).body;
    await host.put(`${path}/teams/${team.id}`, { status: CompetitionTeamStatus.Confirmed });
  }
  await host.put(`${path}/status`, { status: CompetitionStatus.Started });
  for (let round = 0; round < 3; round++) {
    // Loads the competition anew for each match, because the final has no teams until both of the
    // earlier matches are decided. Four teams make three matches.
    const next = (await load(host, id)).matches.find(
      ({ team1_id, team2_id, status }) => team1_id && team2_id && status !== CompetitionMatchStatus.Completed,
    )!;
    await host.put(`/competitions/scores/${next.scores[0]!.id}`, { team1_score: 6, team2_score: 3 });
    // Adds a set that gets no score, to see below that it doesn't turn up in the summary.
    await host.post('/competitions/scores', { match_id: next.id });
    await host.put(`${path}/matches/${next.id}/finalization`, { is_finalized: true });
  }
  isInOrder();
  const { body: history } = await host.get('/statistics/match-history?community_id=1');
  expect(history).toHaveLength(3);
  // The other condition leaves out meet matches, which could have the same round number.
  const final = history.find((match: MatchSummaryRecord) => match.competition_id && match.round === 2);
  expect(final).toMatchObject({ competition_id: id, winner: 1, meet_id: null });
  const { body: activities } = await people[0].get('/statistics/activity-history');
  // The page of an activity opens competitions of this type only.
  expect(activities.find(({ contextId }: { contextId: unknown }) => contextId === id)).toMatchObject({
    contextType: IndexPlayerActivityContextType.CompetitionV1,
  });
  // The planned set that was not needed is left out.
  expect(final.scores).toMatchObject([{ team1_score: 6, team2_score: 3 }]);

  // Taking the final out lowers the history to two matches, and putting it back restores the
  // third. The order of the two values matters, as the rest of the test needs the final.
  for (const is_removed of [true, false]) {
    await host.put(`${path}/matches/${final.id}/removal`, { is_removed });
    expect((await host.get('/statistics/match-history?community_id=1')).body).toHaveLength(
      is_removed ? 2 : 3,
    );
  }

  // A later forfeit doesn't undo earlier wins.
  const team = (await load(host, id)).teams.find((each) => each.id === final.team1.id)!;
  await host.put(`${path}/teams/${team.id}`, { status: CompetitionTeamStatus.Forfeit });
  isInOrder();
  // Deleting the competition without resetting its matches must clear their rows too.
  await host.del(path);
  expect(ledger()).toEqual([]);
});

// The columns are the rule being tested, the sport, the number of people in the captain's team,
// and the names expected on that side. The allowed team size is 3 in each case, so the number who
// joined makes the difference.
test.each([
  ['whoever could not go has not played', VOLLEYBALL, 3, ['Player 1', 'Player 3']],
  ['whoever could not go has not played', TENNIS, 3, ['Player 1', 'Player 3']],
  // Somebody who plays alone for a pair would be missing from the ratings of doubles.
  ['a pair without a reserve has played, whatever it answered', TENNIS, 2, ['Player 1', 'Player 4']],
])('in a match without line-ups, %s: sport %i, team of %i', async (_, sport_id, size, played) => {
  const format = { draw_format: CompetitionDrawFormatType.SingleRoundRobin };
  const { id } = await newCompetition(host, format, { sport_id, participant_max_size: 3 });
  const path = `/competitions/${id}`;
  // These are Player 1 to Player 4 in this order, which is how the expected names are to be read.
  const [captain, opponent, reserve, absent] = people;
  for (const each of [captain, opponent]) {
    const { id: team } = (await each.post(`${path}/teams`, { name: 'Team', members: [] })).body;
    await host.put(`${path}/teams/${team}`, { status: CompetitionTeamStatus.Confirmed });
  }
  const [own] = (await load(captain, id)).team_members;
  // The captain invites and the invited person accepts, as the two steps belong to different
  // people. Returns the competition's id for the person, not the user id.
  const join = async (mate: Client) => {
    const members = `${path}/teams/${own!.team_id}/members`;
    const invited = { player_id: mate.id, status: MeetParticipantStatus.Invited };
    await captain.post(members, { members: [invited] });
    const entry = (await load(host, id)).participants.find((each) => each.reference_id === mate.id)!;
    await mate.put(`${members}/${entry.id}`, { status: MeetParticipantStatus.Approved });
    return entry.id;
  };
  // The pair is formed by leaving the reserve out. The one who can't go joins in every case.
  if (size === 3) await join(reserve);
  const competition_participant_id = await join(absent);
  await host.put(`${path}/status`, { status: CompetitionStatus.Started });
  const [match] = (await load(host, id)).matches;
  // The player declares this for the one match, under a new id, as there is no line-up entry yet
  // to change. With three in the team the other two have played, and with two the absent one is
  // kept.
  await absent.put(`${path}/matches/${match!.id}/participants/${randomUUID()}`, {
    competition_participant_id,
    status: CompetitionMatchParticipantStatus.Unavailable,
  });
  await host.put(`/competitions/scores/${match!.scores[0]!.id}`, { team1_score: 3, team2_score: 1 });
  await host.put(`${path}/matches/${match!.id}/finalization`, { is_finalized: true });
  const { body } = await host.post('/statistics/match-summaries', { match_ids: [match!.id] });
  // The draw may put the captain's team on either side, so the side is chosen by team id.
  const side = match!.team1_id === own!.team_id ? body[0].team1 : body[0].team2;
  expect(side.players.map(({ name }: { name: string }) => name)).toEqual(played);
  await host.del(path);
});

// Changes how points are counted after the match is finalized, and expects the stored result to
// follow.
test('a competition that ranks by points counts its matches anew', async () => {
  const { id } = await newCompetition(host, { draw_format: CompetitionDrawFormatType.SingleRoundRobin });
  const path = `/competitions/${id}`;
  for (const player of people.slice(0, 2)) {
    const { id: team } = (await player.post(`${path}/teams`, { name: 'Team', members: [] })).body;
    await host.put(`${path}/teams/${team}`, { status: CompetitionTeamStatus.Confirmed });
  }
  await host.put(`${path}/status`, { status: CompetitionStatus.Started });
  const [match] = (await load(host, id)).matches;
  // Team 1 wins two sets to one, but in total points it loses with 6 to 11. The same scores thus
  // give a different winner under the two ways of counting.
  const scores = [
    [3, 1],
    [3, 1],
    [0, 9],
  ];
  for (const [team1_score, team2_score] of scores)
    await host.post('/competitions/scores', { match_id: match!.id, team1_score, team2_score });
  await host.put(`${path}/matches/${match!.id}/finalization`, { is_finalized: true });
  const winner = async () =>
    (await host.post('/statistics/match-summaries', { match_ids: [match!.id] })).body[0].winner;
  expect(await winner()).toBe(1);
  const point_calculation_type = CompetitionPointCalculationType.TotalScores;
  // No score and no status is touched here, so the recount has to be set off by the change of
  // format itself.
  await host.put(`${path}/matches/format`, { point_calculation_type });
  expect(await winner()).toBe(2);
  isInOrder();
  await host.del(path);
});

/** A meet of two preset teams with two players each, and their first match. */
async function volleyball() {
  const { id } = await newMeet(host, { num_players: 4, sport_id: VOLLEYBALL });
  const entries: number[] = [];
  // Players at index 0 and 2 go to White and those at 1 and 3 to Black. The tests below pick
  // `entries` by this pattern.
  for (const [index, player] of people.entries()) {
    const entry = await answer(player, id, MeetParticipantStatus.Approved);
    await host.put(`/meets/${id}/participants/${entry.id}`, { team_id: index % 2 ? Black : White });
    entries.push(entry.id);
  }
  const wish = { scheme: 'PRESET_TEAMS', sublocations: [0], participant_ids: [], team_ids: [White, Black] };
  const generate = { ...wish, limit_rounds: 1, ranking_criteria: 'wins', persist: true };
  const [match] = (await host.post(`/meets/${id}/matches/generate`, generate)).body.matches;
  return { id, entries, match };
}

/** Matches and wins in the user's history, and the opponents they met. */
async function totalsOf(player: Client, activity: string | number) {
  const { body } = await player.get('/statistics/activity-history');
  const own = body.find(({ contextId }: { contextId: unknown }) => contextId === activity);
  // Opponents are added up over everything the player has played and not just this activity.
  // Leftover matches of an earlier test would show up here.
  const { body: met } = await player.get(`/statistics/pairing/${player.id}?type=${PairingType.Opponents}`);
  // A word instead of zeros tells an activity that is missing from the history apart from one
  // without wins.
  return own
    ? [own.numMatches, own.matchesWon, met.map((pair: { user_id: number }) => pair.user_id)]
    : 'nothing';
}

describe('standings and statistics agree', () => {
  const finish = (path: string) => host.put(path, { status: CompetitionMatchStatus.Completed });
  // Computes the table with the function from the contract, from matches and participants as the
  // API returns them, so it doesn't go through the ledger.
  const standings = async (id: number) => {
    const { body: matches } = await host.get(`/meets/${id}/matches`);
    const ids = (await host.get(`/meets/${id}`)).body.participants.map((entry: { id: number }) => entry.id);
    return meetStandings(matches, ids, CalculatedRankingCriteria.Wins);
  };

  test('on a level result', async () => {
    const [one, two] = people;
    const { id } = await newMeet(host, { num_players: 2 });
    const sides = [];
    for (const player of [one, two]) {
      const entry = await answer(player, id, MeetParticipantStatus.Approved);
      sides.push({ context_type: MeetCustom, members: [{ meet_participant_id: entry.id }] });
    }
    // One set each makes the match a draw, although the points are 39 to 36. Both sources must
    // agree on no win for either player.
    const scores = [
      { team1_score: 21, team2_score: 15 },
      { team1_score: 18, team2_score: 21 },
    ];
    const match = { team_1: sides[0], team_2: sides[1], scores, status: CompetitionMatchStatus.Completed };
    const { matches } = (await host.put(`/meets/${id}/matches/generate`, { matches: [match] })).body;
    expect(await standings(id)).toMatchObject([1, 2].map(() => ({ matches: 1, wins: 0, draws: 1 })));
    expect([await totalsOf(one, id), await totalsOf(two, id)]).toEqual([
      [1, 0, [two.id]],
      [1, 0, [one.id]],
    ]);
    // Cleans up for the tests that follow, as the players are shared.
    await host.put(`/meets/${id}/matches/${matches[0].id}/reset`);
  });

  test('on who of a preset team did not come, also once that is taken back', async () => {
    const { id, entries, match } = await volleyball();
    // White is `player` and `absent`, Black is `other` and `opponent`, by the order in which
    // `volleyball` assigns them.
    const [player, other, absent, opponent] = people;
    // Replaces the tags as a whole, so an empty list takes the mark back. Without a second
    // argument it concerns the third entry, the one called `absent`.
    const mark = (tags: MeetParticipantTag[], entry = entries[2]) =>
      host.put(`/meets/${id}/participants/${entry}`, { tags });
    await host.put(`/competitions/scores/${match.scores[0].id}`, { team1_score: 25, team2_score: 20 });
    await finish(`/meets/${id}/matches/${match.id}`);
    // The mark is set after the match is complete, so the counted result has to be corrected
    // afterwards.
    await mark([MeetParticipantTag.NoShow]);
    const rows = await standings(id);
    expect(rows).toMatchObject([{ matches: 1 }, { matches: 1 }]);
    // Whether White won depends on the side it was drawn for, so the expected number of wins is
    // taken from the standings.
    const { wins } = rows.find((row) => row.id === White)!;
    expect([await totalsOf(player, id), await totalsOf(absent, id)]).toEqual([
      [1, wins, [other.id, opponent.id]],
      'nothing',
    ]);
    const teams = async (size: number) =>
      (
        await host.get(
          `/statistics/stats-team-rankings?community_id=1&sport_id=${VOLLEYBALL}&num_users=${size}`,
        )
      ).body.length;
    // White now counts as a team of one and Black as a team of two.
    expect([await teams(1), await teams(2)]).toEqual([1, 1]);
    // With both of White absent, no team of size 1 is left, and none of size 0 may appear in its
    // place. Black still has its match.
    await mark([MeetParticipantTag.NoShow], entries[0]);
    expect([await teams(0), await teams(1), await teams(2)]).toEqual([0, 0, 1]);
    isInOrder();
    // Both marks are taken back, after which the totals must be those of a match that everybody
    // played: two teams of two and none of one.
    await mark([], entries[0]);
    await mark([]);
    expect(await totalsOf(absent, id)).toEqual([1, wins, [other.id, opponent.id]]);
    expect([await teams(1), await teams(2)]).toEqual([0, 2]);
    await host.put(`/meets/${id}/matches/${match.id}/reset`);
  });

  // Two pairs meet in one match of three sets, with different people in the sets. What counts for
  // a player is the sets they played, not the result of the team.
  test('on sets of a team match that others played', async () => {
    const format = { draw_format: CompetitionDrawFormatType.SingleRoundRobin };
    const { id } = await newCompetition(host, format);
    const path = `/competitions/${id}`;
    const [ann, bea, cleo, dana] = people;
    for (const [captain, mate] of [
      [ann, bea],
      [cleo, dana],
    ] as const) {
      const team = (await captain.post(`${path}/teams`, { name: 'Team', members: [] })).body;
      await host.put(`${path}/teams/${team.id}`, { status: CompetitionTeamStatus.Confirmed });
      const invited = { player_id: mate.id, status: MeetParticipantStatus.Invited };
      await captain.post(`${path}/teams/${team.id}/members`, { members: [invited] });
      const { id: entry } = (await load(host, id)).participants.find(
        (each) => each.reference_id === mate.id,
      )!;
      await mate.put(`${path}/teams/${team.id}/members/${entry}`, { status: MeetParticipantStatus.Approved });
    }
    await host.put(`${path}/status`, { status: CompetitionStatus.Started });
    const { matches, participants, team_members } = await load(host, id);
    const [match] = matches;
    // The number tells which side of the match the player's team is on. It must be right for the
    // line-up, and it isn't known before the draw.
    const lineUpEntry = (player: Client) => {
      const entry = participants.find((each) => each.reference_id === player.id)!.id;
      const { team_id } = team_members.find((each) => each.competition_participant_id === entry)!;
      return { competition_participant_id: entry, team_number: team_id === match!.team1_id ? 1 : 2 };
    };
    const isAnnFirst = lineUpEntry(ann).team_number === 1;
    // Ann wins both her sets, so her team wins. Bea loses hers.
    for (const [one, two, isWon] of [
      [ann, cleo, true],
      [bea, dana, false],
      [ann, cleo, true],
    ] as const) {
      const { body: set } = await host.post('/competitions/scores', { match_id: match!.id });
      await host.put(`/competitions/scores/${set.id}/participants`, {
        participants: [one, two].map(lineUpEntry),
      });
      // Team 1 gets the 6 when Ann's team is first and wins the set, or is second and loses it. If
      // Ann's team is second and wins, the comparison is false and the set is 3 to 6.
      const [team1_score, team2_score] = isWon === isAnnFirst ? [6, 3] : [3, 6];
      await host.put(`/competitions/scores/${set.id}`, { team1_score, team2_score });
    }
    await host.put(`${path}/matches/${match!.id}/finalization`, { is_finalized: true });
    // Ann's two sets still make one match with one win. Bea has lost although her team won, and
    // Dana has won although hers lost. As opponents they have just the person they faced.
    expect(await Promise.all(people.map((player) => totalsOf(player, id)))).toEqual([
      [1, 1, [cleo.id]],
      [1, 0, [dana.id]],
      [1, 0, [ann.id]],
      [1, 1, [bea.id]],
    ]);
    const { community_id, sport_id } = (await host.get(path)).body;
    // Finds the statistics team that consists of this one user. That id differs from the id of the
    // team in the competition.
    const teamOf = async ({ id: user }: Client) => {
      const board = `community_id=${community_id}&sport_id=${sport_id}&num_users=1&user_id=${user}`;
      return (await host.get(`/statistics/stats-team-rankings?${board}`)).body[0].stats_team_id;
    };
    const [loser, winner] = [await teamOf(bea), await teamOf(dana)];
    // Between Bea and Dana there was one set of the three, so the match shown for them must hold
    // that set alone and have Dana as its winner.
    const [met] = (await host.get(`/statistics/stats-team-h2h/${loser}/${winner}`)).body.matches;
    // `winner` is 1 or 2 and completes the name of the field with the winning team's id, so the
    // check works for either order of sides.
    expect([met.scores.length, met[`stats_team${met.winner}_id`]]).toEqual([1, winner]);
    isInOrder();
    await host.del(path);
  });
});

test('set stats are summed by match and activity, and never go below zero', async () => {
  const { id, entries, match } = await volleyball();
  const [set] = match.scores;
  const { stats } = sportsById.get(VOLLEYBALL)!;
  // Stats are looked up by key, since the API expects their ids.
  const stat = (key: string) => stats.find((each) => each.key === key)!.id;
  const add = (by: Client, context_id: number, key: string, diff: number) =>
    by.put('/competitions/stats', { score_id: set.id, context_id, sport_stat_id: stat(key), diff });

  // A player of the meet may not enter stats, a computed stat can't be changed, and 999 is no
  // participant. The first is a matter of permission, the other two of input.
  expect((await add(people[0], entries[0]!, 'kills', 1)).status).toBe(403);
  expect((await add(host, entries[0]!, 'hitting_pct', 1)).status).toBe(400);
  expect((await add(host, 999, 'kills', 1)).status).toBe(400);
  // 1000 is the largest step allowed and is cut off at the highest count. Adding one more leaves
  // it there, and taking 1000 away stops at 0 and not below.
  expect((await add(host, entries[0]!, 'kills', 1000)).body).toEqual({ count: MOST_STAT_COUNT });
  expect((await add(host, entries[0]!, 'kills', 1)).body).toEqual({ count: MOST_STAT_COUNT });
  expect((await add(host, entries[0]!, 'kills', -1000)).body).toEqual({ count: 0 });
  await add(host, entries[0]!, 'kills', 3);
  expect((await add(host, entries[0]!, 'errors', 1)).body).toEqual({ count: 1 });
  await add(host, entries[1]!, 'kills', 5);
  // Read by a player, who may see the stats but wasn't allowed to change them.
  const summary = async (more = '') =>
    (await people[0].get(`/competitions/stats/summary?meet_id=${id}${more}`)).body;
  // Participants come with the highest value first. The computed percentage fits (3 - 1) / (3 + 1)
  // = 0.5 for the first entry, and is 1 for 5 kills without an error.
  expect(await summary()).toEqual([
    {
      sport_stat_id: stat('kills'),
      participants: [
        { reference_id: entries[1], value: 5 },
        { reference_id: entries[0], value: 3 },
      ],
    },
    { sport_stat_id: stat('errors'), participants: [{ reference_id: entries[0], value: 1 }] },
    {
      sport_stat_id: stat('hitting_pct'),
      participants: [
        { reference_id: entries[1], value: 1 },
        { reference_id: entries[0], value: 0.5 },
      ],
    },
  ]);
  // An id that fits no match gives an empty list, not the sums of the whole meet.
  expect(await summary('&match_id=other')).toEqual([]);
  // The meet itself shows the viewer's own counts: 3 kills for this player, not the 8 of both.
  expect((await people[0].get(`/meets/${id}`)).body.stat_line).toContainEqual({
    sport_stat_id: stat('kills'),
    count: 3,
  });
  // Resetting the match takes its stats along.
  await host.put(`/meets/${id}/matches/${match.id}/reset`);
  expect(await summary()).toEqual([]);
});

test('results count only once their meet is near', async () => {
  // A year ahead is far beyond the one day by which a result may precede its meet.
  const start_datetime = clock.now() + 365 * 86400;
  const { id } = await newMeet(host, { start_datetime, host_status: MeetParticipantStatus.Approved });
  // The host is approved from the start and is the first participant. A new person is the
  // opponent, which keeps the shared players out of it.
  const entries = [
    (await host.get(`/meets/${id}`)).body.participants[0],
    await answer(server.newPerson('Eager'), id, 1),
  ];
  const [team_1, team_2] = entries.map((entry) => ({
    context_type: CompetitionTeamContextType.MeetCustom,
    members: [{ meet_participant_id: entry.id }],
  }));
  const scores = [{ team1_score: 6, team2_score: 0 }];
  const match = { team_1, team_2, scores, status: CompetitionMatchStatus.Completed };
  const { matches } = (await host.put(`/meets/${id}/matches/generate`, { matches: [match] })).body;
  const latest = async () =>
    (await host.get('/statistics/match-history?community_id=1')).body.map(
      (each: MatchSummaryRecord) => each.meet_id,
    );
  // The match is complete but held back because of the date alone.
  expect(await latest()).not.toContain(id);
  // Runs what is due up to a day after the start. Nobody edits the match in between, so it must be
  // the scheduled work that makes it count.
  jobs.runDue(start_datetime + 86400);
  expect(await latest()).toContain(id);
  await host.put(`/meets/${id}/matches/${matches[0].id}/reset`);
});

test('a result stays with those who played, whatever becomes of their teams', async () => {
  const { id, entries, match } = await volleyball();
  // The second side stays at 20, so 25 is a win for the first side and 10 a defeat. The set can be
  // passed in because a reset hands out new ones.
  const score = (team1_score: number, set = match.scores[0]) =>
    host.put(`/competitions/scores/${set.id}`, { team1_score, team2_score: 20 });
  const complete = (status: CompetitionMatchStatus) =>
    host.put(`/meets/${id}/matches/${match.id}`, { status });
  await score(25);
  await complete(CompetitionMatchStatus.Completed);
  const [player, other, mate, third] = people;
  // Looks at the first match of the person's history and gives the user ids of both sides. It is
  // asked for different people, since somebody who has left must still find the match.
  const sides = async (of: Client) => {
    const [{ team1, team2 }] = (await player.get(`/statistics/match-history?user_id=${of.id}`)).body;
    return [team1, team2].map(({ players }) => players.map(({ user_id }: { user_id: number }) => user_id));
  };
  const played = await sides(player);
  // Sorted, because either colour can be the first side.
  expect(played.toSorted()).toEqual([
    [player.id, mate.id],
    [other.id, third.id],
  ]);
  // Moves a player to the other team after the match. The result still shows the sides as they
  // were.
  await host.put(`/meets/${id}/participants/${entries[0]}`, { team_id: Black });
  expect(await sides(player)).toEqual(played);

  // One goes home, the teams are drawn anew, and only then somebody corrects the score.
  await host.del(`/meets/${id}/participants/${entries[2]}`);
  await host.put(`/meets/${id}/participants/${entries[1]}`, { team_id: White });
  expect(await sides(mate)).toEqual(played);
  // Going back to pending isn't a reset: the recorded players are kept, and the corrected result
  // belongs to them again.
  await complete(CompetitionMatchStatus.Pending);
  await score(10);
  await complete(CompetitionMatchStatus.Completed);
  expect(await sides(mate)).toEqual(played);
  isInOrder();

  // The reset drops the recorded players, so the next result is taken from the teams as they are
  // now: the first and fourth player in Black, the second alone in White, the third gone.
  const { scores } = (await host.put(`/meets/${id}/matches/${match.id}/reset`)).body;
  await score(25, scores[0]);
  await complete(CompetitionMatchStatus.Completed);
  expect((await sides(other)).toSorted()).toEqual([[player.id, third.id], [other.id]]);
});

test('a ranking, the summary behind it and its opponents agree', async () => {
  // New people, so that their totals contain nothing but the matches played here.
  const [one, two, gone, blocked] = [1, 2, 3, 4].map((n) => server.newPerson(`Single ${n}`)) as typeof people;
  // A singles match that `one` wins 6 to 3, in the given community.
  const play = async (community_id: number, opponent: Client) => {
    const { id } = await newMeet(host, { num_players: 2, community_id });
    const sides = [];
    for (const player of [one, opponent]) {
      const entry = await answer(player, id, MeetParticipantStatus.Approved);
      sides.push({ context_type: MeetCustom, members: [{ meet_participant_id: entry.id }] });
    }
    const scores = [{ team1_score: 6, team2_score: 3 }];
    const match = { team_1: sides[0], team_2: sides[1], scores, status: CompetitionMatchStatus.Completed };
    await host.put(`/meets/${id}/matches/generate`, { matches: [match] });
  };
  // Three wins in community 1 and two more in community 4 against the same opponent. The second
  // group must not show up in a board limited to community 1.
  for (const opponent of [two, gone, blocked]) await play(1, opponent);
  await play(4, two);
  await play(4, two);
  const board = `community_id=1&sport_id=${TENNIS}`;
  const rankings = async () =>
    (await one.get(`/statistics/stats-team-rankings?${board}&num_users=1&limit=50`))
      .body as StatsTeamRankingRecord[];
  // Undefined when the user's team of one isn't on the board as `one` sees it.
  const idOf = async ({ id }: Client) =>
    (await rankings()).find(({ user_ids }) => user_ids[0] === id)?.stats_team_id;
  const team = await idOf(one);
  // Both are on the board at first, which gives the later check its meaning.
  expect([await idOf(gone), await idOf(blocked)]).toEqual([expect.any(Number), expect.any(Number)]);

  // One opponent deletes the account and another blocks the viewer. Both vanish from what `one`
  // can see, although here it was the other person who did the blocking.
  users.patch(gone.id, { status: UserStatus.Deleted });
  await blocked.post(`/users/${blocked.id}/relations`, {
    type: UserRelationsType.Block,
    target_user_id: one.id,
  });
  expect([await idOf(gone), await idOf(blocked)]).toEqual([undefined, undefined]);
  const row = (await rankings()).find(({ stats_team_id }) => stats_team_id === team);
  // The matches against those two still count: 3 wins at 3 points make 9. They are just no longer
  // counted as opponents, which leaves one.
  expect(row).toMatchObject({ num_matches: 3, calculated_points: 9, num_opponents: 1 });
  // With the same filters the summary must repeat the row of the board exactly. It lists one match
  // against the remaining opponent, not three, as the two in the other community stay out.
  const { body: summary } = await one.get(`/statistics/stats-team-summary/${team}?${board}`);
  expect(summary.ranking).toEqual(row);
  expect(summary.opponents).toMatchObject([{ user_ids: [two.id], num_matches: 1 }]);
});
