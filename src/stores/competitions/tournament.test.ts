/*
 * Plays whole competitions on two devices against a real back end started for the tests. Hana
 * organises and enters results, while Kim only loads the competition and watches it change. The
 * first test goes from the draft through pools and playoffs to the awards and compares the tables
 * with figures worked out by hand. The second holds back requests to check how a start treats team
 * confirmations that are still on their way. Both tests share the server and the devices, and make
 * their own competition.
 */
import {
  AwardType,
  CompetitionDrawFormatType,
  CompetitionMatchTeamStatus,
  CompetitionStage,
  CompetitionStatus,
  CompetitionTeamStatus,
} from 'contract';
import { eventually } from '../../../test/app';
import { enterTeams, held, organise } from '../../../test/deviceCompetitions';
import { type Device, openDevice } from '../../../test/devices';
import { type BackEnd, startBackEnd } from '../../../test/server';
import type { Competition, CompetitionMatch } from '.';

let server: BackEnd;
let hana: Device;
let kim: Device;
beforeAll(async () => {
  server = await startBackEnd();
  hana = await openDevice(server);
  kim = await openDevice(server);
});
afterAll(async () => {
  for (const device of [hana, kim]) await device.close();
  await server.stop();
});

const nameOf = (competition: Competition, id: unknown) => competition.getTeam(id as string | null)?.name;
/**
 * Teams are named "1" to "17", so a name doubles as a strength that can be compared. A side
 * without a team gives NaN.
 */
const sidesOf = ({ team1, team2 }: CompetitionMatch) => [Number(team1?.name), Number(team2?.name)] as const;
/**
 * Works in either order of the sides. The assertion holds only for two teams that really meet,
 * which in the pool stage means two of the same pool.
 */
const between = (competition: Competition, one: number, two: number) =>
  competition.matches.find((match) => sidesOf(match).includes(one) && sidesOf(match).includes(two))!;

/** Enters the points as the editor does, and finalises the match. */
async function play(id: string, match: CompetitionMatch, winner: number, lost = 5): Promise<void> {
  const { match: matches, score } = hana.services.competitions;
  // Only the first set is filled in, so one set decides a match here.
  const [set] = match.scores;
  const isFirst = sidesOf(match)[0] === winner;
  // The winner gets 11 points on whichever side the draw has put it. With the default `lost` of 5,
  // the score difference moves by 6 for both teams.
  Object.assign(set!, isFirst ? { team1Score: 11, team2Score: lost } : { team1Score: lost, team2Score: 11 });
  score.updateScore(set!.id, set!);
  expect((await matches.toggleFinalization(id, match.id, true)).status).toBe(204);
}

/**
 * A row reads as pool and place, team, points, wins and losses, score difference: "A2 5: 6 2-1 6"
 * is team 5, second in pool A with 6 points.
 */
const tableOf = (competition: Competition) =>
  competition.results[0]!.data.map(
    ({ group, place, teamId, points, wins, losses, scoreDiff }) =>
      `${group}${place} ${nameOf(competition, teamId)}: ${points} ${wins}-${losses} ${scoreDiff}`,
  );

test('sixteen teams play from draft to awards, and the standings match those computed by hand', async () => {
  const { competition, match, team } = hana.services.competitions;
  const id = await organise(hana, {
    drawFormat: CompetitionDrawFormatType.SinglePoolPlay,
    participantMaxCount: 17,
    numGroups: 4,
    numContinue: 2,
    thirdPlaceMatch: true,
    forfeitWinScore: 11,
    tiebreaker1: 'score_diff',
  });
  await enterTeams(
    hana,
    id,
    Array.from({ length: 17 }, (_, index) => String(index + 1)),
  );
  await kim.services.competitions.competition.loadCompetitionById(id);
  const cup = held(hana, id);
  const teamId = (name: number) => cup.teams.find((other) => other.name === String(name))!.id;
  // The seventeenth team leaves before the start, so that 16 confirmed teams fill four pools of
  // four.
  await team.updateCompetitionTeam(teamId(17), id, undefined, CompetitionTeamStatus.Withdrawn);
  await competition.updateCompetitionStatus(CompetitionStatus.Started, id);
  expect([cup.UIStatus, cup.confirmedTeams.length]).toEqual(['started', 16]);

  // Team 16 forfeits the competition, and team 13 forfeits its match against 9.
  await team.updateCompetitionTeam(teamId(16), id, undefined, CompetitionTeamStatus.Forfeit);
  const late = between(cup, 9, 13);
  const { Forfeit } = CompetitionMatchTeamStatus;
  const isFirst = sidesOf(late)[0] === 13;
  // The arguments are the statuses of side one and side two. When 13 is on the second side,
  // undefined comes first and leaves 9 alone.
  await match.toggleForfeitMatch(id, late.id, ...(isFirst ? [Forfeit] : [undefined, Forfeit]));
  const regular = cup.matches.filter(({ stage }) => stage === CompetitionStage.Regular);
  for (const each of regular) {
    const [one, two] = sidesOf(each);
    if (one === 16 || two === 16 || each.id === late.id) continue;
    // Team 3 beats 7 by 11-4 instead of 11-5. Without that extra point 1 and 3 would both have a
    // difference of 18, and 5 and 7 both 6, leaving the order of the playoff seeds to something
    // other than the score.
    const isClose = Math.min(one, two) === 3 && Math.max(one, two) === 7;
    await play(id, each, Math.min(one, two), isClose ? 4 : 5);
  }
  // One match's score is entered for the wrong side, then corrected.
  const wrong = between(cup, 2, 6);
  // The match is reopened before its score is entered again. Team 6 then leads pool B with three
  // wins, which shows in row 4 because pool A takes rows 0 to 3.
  await match.toggleFinalization(id, wrong.id, false);
  await play(id, wrong, 6, 9);
  await eventually(() => tableOf(cup)[4]?.startsWith('B1 6: 9 3-0'));
  await match.toggleFinalization(id, wrong.id, false);
  await play(id, wrong, 2, 9);

  // A win is worth 3 points and a forfeit counts as 11-0. Team 9 loses twice by 6 and wins once by
  // 11, hence -1; team 16 forfeits three matches, hence -33.
  const byHand = [
    ['A1 1: 9 3-0 18', 'A2 5: 6 2-1 6', 'A3 9: 3 1-2 -1', 'A4 13: 0 0-3 -23'],
    ['B1 2: 9 3-0 14', 'B2 6: 6 2-1 10', 'B3 10: 3 1-2 -6', 'B4 14: 0 0-3 -18'],
    ['C1 3: 9 3-0 19', 'C2 7: 6 2-1 5', 'C3 11: 3 1-2 -6', 'C4 15: 0 0-3 -18'],
    ['D1 4: 9 3-0 23', 'D2 8: 6 2-1 11', 'D3 12: 3 1-2 -1', 'D4 16: 0 0-3 -33'],
  ].flat();
  await eventually(() => tableOf(cup).join() === byHand.join());

  const playoffs = () => cup.matches.filter(({ stage }) => stage === CompetitionStage.Playoff);
  const draw = () => playoffs().map((each) => sidesOf(each).join('-'));
  // The best pool winner meets the weakest runner-up. By difference the winners rank 4, 3, 1, 2
  // and the runners-up 8, 6, 5, 7, which pairs 4 with 7, 3 with 5, 1 with 6 and 2 with 8.
  await eventually(() => draw().slice(0, 4).join(' ') === '4-7 8-2 1-6 5-3');
  const isOpen = (each: CompetitionMatch) => each.team1 && each.team2 && !each.isCompleted;
  // Later rounds get their teams from earlier results, so the next match is looked up afresh after
  // each reload. The lower number wins, which takes 2 and 1 to the final and 4 and 3 to the match
  // for third place.
  for (let next = playoffs().find(isOpen); next; next = playoffs().find(isOpen)) {
    await play(id, next, Math.min(...sidesOf(next)));
    await competition.loadCompetitionById(id);
  }
  expect(draw().slice(4)).toEqual(['4-2', '1-3', '2-1', '4-3']);
  expect(cup.UIStatus).toBe('complete');

  await competition.updateCompetitionStatus(CompetitionStatus.Ended, id);
  const awards = ({ awards: all }: Competition) =>
    all.map(({ type, recipientId }) => `${type} ${nameOf(cup, recipientId)}`).toSorted();
  const { CompetitionFirstPlace, CompetitionSecondPlace, CompetitionThirdPlace } = AwardType;
  expect(awards(cup)).toEqual([
    `${CompetitionFirstPlace} 1`,
    `${CompetitionSecondPlace} 2`,
    `${CompetitionThirdPlace} 3`,
  ]);
  // A spectator sees the same result.
  await eventually(() => held(kim, id).UIStatus === 'ended' && awards(held(kim, id)).length === 3);
  expect(tableOf(held(kim, id))).toEqual(byHand);
  expect(hana.shownMessages).toEqual([]);
});

test('a start waits for the confirmations under way, and for none that failed', async () => {
  const { competition, team } = hana.services.competitions;
  const id = await organise(hana, { drawFormat: CompetitionDrawFormatType.SingleRoundRobin });
  await enterTeams(hana, id, ['1', '2', '3', '4']);
  const { Confirmed, Pending } = CompetitionTeamStatus;
  const setStatus = ({ id: teamId }: { id: string }, status: CompetitionTeamStatus) =>
    team.updateCompetitionTeam(teamId, id, undefined, status);
  const late = held(hana, id).teams.slice(2);
  // Two of the four teams go back to pending, so there is something left to confirm.
  for (const each of late) await setStatus(each, Pending);

  const confirmAndStart = async (isReached: boolean) => {
    let arrive = () => {};
    // The executor runs at once, so `arrive` already releases the requests when the first of them
    // is held.
    const isOver = new Promise<void>((resolve) => (arrive = resolve));
    hana.networkFaults = async (send, { url }) => {
      if (!url.includes('/teams/')) return send();
      await isOver;
      return isReached ? send() : Promise.reject(new TypeError('Network request failed'));
    };
    const confirming = late.map((each) => setStatus(each, Confirmed));
    const start = competition.updateCompetitionStatus(CompetitionStatus.Started, id);
    // While the confirmations are held, the two late teams don't count as confirmed yet, so the
    // start has been asked for too early to include them.
    expect(held(hana, id).confirmedTeams).toHaveLength(2);
    arrive();
    await Promise.all(confirming);
    return (await start).isSuccess;
  };
  hana.shownMessages.length = 0;
  // When the confirmations fail, the start is given up and the competition stays open. The second
  // run shows that those failures don't block a new attempt.
  expect([await confirmAndStart(false), held(hana, id).status]).toEqual([false, CompetitionStatus.Open]);
  expect(hana.shownMessages.at(-1)).toMatch(/the competition hasn't started/);
  expect(await confirmAndStart(true)).toBe(true);
  // Four teams in a single round robin make 4 * 3 / 2 = 6 matches. With just the two teams
  // confirmed earlier there would be one.
  expect(held(hana, id).matches).toHaveLength(6);
});
