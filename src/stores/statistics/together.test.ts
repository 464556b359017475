/*
 * Tests the statistics services against a running test back end, with two devices. The setup plays
 * one singles match that Ana wins, and the first two tests read it back through histories,
 * summaries, pairings, rankings and head-to-head results. The last test makes the server fail and
 * checks that no models appear. The tests share the server, the devices and the meet.
 */
import {
  CompetitionMatchStatus,
  MeetMatchGeneratorScheme,
  PairingType,
  TeamRankingTimeframe,
} from 'contract';
import { type Device, openDevice } from '../../../test/devices';
import { type BackEnd, startBackEnd } from '../../../test/server';

const TENNIS = 2;
const LOS_ANGELES = 4;
/**
 * In seconds, as are the meet's start and the server's clock.
 */
const HOUR = 3600;

let server: BackEnd;
let ana: Device;
let bo: Device;
let meetId: number;

beforeAll(async () => {
  server = await startBackEnd();
  ana = await openDevice(server);
  bo = await openDevice(server);
  meetId = await playOnce();
});
afterAll(async () => {
  await Promise.all([ana.close(), bo.close()]);
  await server.stop();
});

/** Ana beats Bo by 11 to 7. */
async function playOnce(): Promise<number> {
  const draft = ana.services.meets.generateNewMeet();
  const start = Math.floor(Date.now() / 1000) + HOUR;
  const settings = { name: 'Morning singles', startDateTime: start, autoApproval: true, numPlayers: 2 };
  Object.assign(draft, { ...settings, hostStatus: 1 });
  const { id } = (await ana.services.meets.meet.saveMeet(draft)).body;
  await bo.services.meets.loadMeetById(id);
  await bo.services.meets.participant.status.onJoin({ id }, null, { force: true });
  // The meet starts an hour ahead, so the server's clock is moved to a minute after its start
  // before matches are generated. It isn't set back afterwards.
  await server.dev('PUT', 'clock', { at: start + 60 });

  const meet = (await ana.services.meets.loadMeetById(id)).model!;
  const [match] = (
    await ana.services.meets.matches.generateMatches(
      id,
      {
        scheme: MeetMatchGeneratorScheme.Singles,
        participantIds: meet.participants.map((entry) => entry.id),
        teamIds: [],
        sublocations: [0],
        limitRounds: 1,
        rankingCriteria: null,
        prioritizeLeastMatches: false,
      } as never,
      true,
    )
  ).models!;
  const [set] = match!.scores;
  const [first] = match!.toJSON().team_1.members;
  const isAnaFirst = first.meet_participant_id === meet.userParticipant!.id;
  // Ana may be on either side, so the score follows her: 11 to 7 if she is in team 1, 7 to 11 if
  // not.
  const [team1_score, team2_score] = isAnaFirst ? [11, 7] : [7, 11];
  const { gateway } = ana.services.statistics.api;
  await gateway.sendWithToken('PUT', `/competitions/scores/${set!.id}`, { team1_score, team2_score });
  await ana.services.meets.matches.updateMatch(id, match!.id, 1, 0, CompetitionMatchStatus.Completed);
  return id;
}

test("a finished match appears in both players' histories", async () => {
  const [activity] = (await bo.services.statistics.getActivityHistory(bo.userId)).models!;
  expect(activity).toMatchObject({
    contextId: meetId,
    contextName: 'Morning singles',
    numMatches: 1,
    matchesWon: 0,
  });
  const { models } = await ana.services.statistics.getMatchSummaries(activity!.matchIds);
  const [match] = models!;
  const sides = [match!.team1!, match!.team2!].map(({ players }) => players[0]!.userId);
  // winner is 1 or 2 and sides starts at 0, hence the minus 1: a winner of 2 picks sides[1].
  expect([match!.sport!.key, match!.community!.id, sides[match!.winner! - 1]]).toEqual([
    'tennis',
    LOS_ANGELES,
    ana.userId,
  ]);
  // Without a comparator, sort compares as text, and '11' comes before '7', so both 11 to 7 and 7
  // to 11 end up as [11, 7].
  expect([match!.scores[0]!.team1Score, match!.scores[0]!.team2Score].sort()).toEqual([11, 7]);
  const history = (filter: object) => bo.services.statistics.getMatchHistory(filter);
  // The sport ids are alternatives: 2 or 36 finds the tennis match, 36 alone finds nothing.
  expect((await history({ userId: bo.userId, sportIds: [TENNIS, 36] })).models).toHaveLength(1);
  expect((await history({ userId: bo.userId, sportIds: [36] })).models).toEqual([]);
  expect((await bo.services.statistics.getH2HMatchHistory(bo.userId, ana.userId)).models).toHaveLength(1);
});

test('opponents and teams have their win percentages', async () => {
  const { statistics } = ana.services;
  const [pairing] = (await statistics.getPairing(ana.userId, TENNIS, PairingType.Opponents)).models!;
  // A pairing gives the share as a fraction, so one win in one match is 1; the rankings below show
  // the same result as 100.
  expect(pairing).toMatchObject({ userId: bo.userId, winPct: 1, numMatches: 1 });
  expect(pairing!.player).toBe(ana.states.players.getByUserId(bo.userId));

  const board = [LOS_ANGELES, TENNIS, TeamRankingTimeframe.AllTime] as const;
  expect((await statistics.getTeamSizes(...board)).models).toEqual([1]);
  const [communityId, sportId, timeframe] = board;
  const rankings = (await statistics.getTeamRankings({ communityId, sportId, timeframe, teamSize: 1 }))
    .models!;
  expect(rankings.map(({ userIds, winPct, sport }) => [userIds, winPct, sport!.key])).toEqual([
    [[ana.userId], 100, 'tennis'],
    [[bo.userId], 0, 'tennis'],
  ]);
  const [first, second] = rankings.map(({ statsTeamId }) => statsTeamId) as [number, number];
  expect((await statistics.getUserStatTeamIds(communityId, sportId)).models).toEqual([first]);
  const summary = (await statistics.getStatsTeamSummary(first)).model!;
  expect([summary.ranking!.numWins, summary.opponents[0]!.statsTeamId]).toEqual([1, second]);
  // Bo's team is asked for first, so it has to come back as team1, whichever side it played on.
  // The match itself may have the teams either way round, so their ids are sorted below.
  const duel = (await statistics.getStatsTeamH2H(sportId, second, first)).model!;
  expect(duel.team1Players.map(({ userId }) => userId)).toEqual([bo.userId]);
  expect([duel.matches[0]!.statsTeam1Id, duel.matches[0]!.statsTeam2Id].sort()).toEqual(
    [first, second].sort(),
  );
});

test('a failed request has no models and no ranking', async () => {
  const { statistics } = ana.services;
  // The fault covers three GET requests, so the first three calls fail and the fourth gets
  // through. The same ranking call thus gives undefined on failure, then 0 for a player without a
  // rank.
  await server.dev('PUT', 'faults', [{ method: 'GET', path: '/statistics/*', status: 500, times: 3 }]);
  expect(await statistics.getActivityHistory(ana.userId)).not.toHaveProperty('models');
  expect((await statistics.getTeamSizes(4, 2, TeamRankingTimeframe.AllTime)).models).toBeUndefined();
  const filter = { communityId: LOS_ANGELES, sortBy: 'duprDoubles' } as const;
  expect((await statistics.getUserDuprRanking(filter, ana.userId)).model).toBeUndefined();
  expect((await statistics.getUserDuprRanking(filter, ana.userId)).model).toBe(0);
});
