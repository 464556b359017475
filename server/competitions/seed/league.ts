/*
 * Plans a weekly volleyball league in which some rounds are played and the others lie ahead.
 * `beachLeague` works out the nights and registers the steps in the order of their dates:
 * announce, enter the teams, prepare them, start and schedule, play three nights, then plan the
 * next match. The steps share no variables for the competition; they find it, its teams and its
 * matches again through `KEY` and the team names. Each one relies on what the earlier ones stored,
 * so moving a date can break a later step.
 */
import { randomUUID } from 'node:crypto';
import {
  CompetitionDrawFormatType as Draw,
  CompetitionFeeType,
  CompetitionMatchParticipantStatus as Availability,
  CompetitionMatchTeamStatus,
  CompetitionMediaType,
  CompetitionPointCalculationType,
  CompetitionStatus,
  CompetitionTeamIsPaid,
  CompetitionTeamStatus,
  CompetitionTiebreaker,
  sportsById,
} from '../../../contract/index.ts';
import { emblem } from '../../groups/seed/pictures.ts';
import { crowdOf, DAY, HOUR, LOS_ANGELES, Sports, venueFor, weekdayAt } from '../../meets/seed/gathering.ts';
import { Random } from '../../world/random.ts';
import type { Person, World } from '../../world/World.ts';
import { playersOf } from '../matches/sides.ts';
import { matchesOf, teams, teamsOf, type Match } from '../stored.ts';
import {
  addPicture,
  addStaff,
  announce,
  contestOf,
  enter,
  entryOf,
  pathOf,
  reserveSpot,
  sidesOf,
  teamOf,
} from './contest.ts';
import { playMatch } from './playing.ts';

const { volleyball } = Sports;
const KEY = 'beach league';
const THURSDAY = 4;
/**
 * Eight teams enter and one withdraws before the start. Seven teams that each meet once need seven
 * rounds of three matches, 21 in all, with one team resting per round. A change to the number of
 * teams also changes `ROUNDS` and `NETS`.
 */
const ROUNDS = 7;
const PLAYED = 3;
const NETS = 3;
const SIDE = 4;
const IDAS_TEAM = 'Sandpipers';
const RIVALS = ['Block Party', 'Setting Ducks', 'Dig Deep', 'Pass the Salsa', 'High Tide', 'Sunburnt'];
/**
 * The forfeiting team must also be listed in `RIVALS`. The withdrawn one must not be, because it
 * is added to the entrants separately.
 */
const [FORFEITED, WITHDRAWN] = ['Sunburnt', 'Net Gains'];

/**
 * Rounds count from 1, so round 2 is the slice from 3 to 6. This relies on the matches being
 * stored round by round, and on a removed match keeping its place; otherwise the later rounds
 * would shift.
 */
const roundOf = (world: World, round: number) =>
  matchesOf(contestOf(world, KEY).id).slice((round - 1) * NETS, round * NETS);

function hasTeam(world: World, match: Match, name: string): boolean {
  return [match.team1_id, match.team2_id].includes(teamOf(world, KEY, name).id);
}

/** Omar's weekly volleyball league, three rounds into seven. Ida captains a team. */
export function beachLeague(world: World): void {
  const [omar, ida] = [world.person('omar'), world.person('ida')];
  // A night counts as over at 21:00, three hours after it begins, which is also when `planAhead`
  // is due. If this week's is over, round 3 falls 0 weeks ago and round 7 four weeks ahead. If
  // not, round 3 was a week ago and round 4 is this week's. Either way exactly three nights are
  // past.
  const isTonightOver = weekdayAt(world, LOS_ANGELES, THURSDAY, 21, 0) < world.now;
  const nightOf = (round: number) =>
    weekdayAt(world, LOS_ANGELES, THURSDAY, 18, PLAYED + 1 - round - Number(isTonightOver));
  const begins = nightOf(1);
  const [referee, ...crowd] = crowdOf(world, LOS_ANGELES, volleyball, begins - 20 * DAY) as [
    Person,
    ...Person[],
  ];

  announce(world, {
    key: KEY,
    by: omar,
    at: begins - 16 * DAY,
    about: {
      name: 'Thursday beach league',
      notes: 'Coed fours, seven Thursdays, three nets. Tell your captain by Tuesday whether you can play.',
      sport_id: volleyball,
      community_id: LOS_ANGELES,
      start_datetime: begins,
      duration: nightOf(ROUNDS) + 3 * HOUR - begins,
      registration_deadline: begins - DAY,
      participant_min_size: SIDE,
      participant_max_size: 7,
      fee_type: CompetitionFeeType.PerParticipant,
      fee_amount: 35,
      location: venueFor(LOS_ANGELES, volleyball, 0),
    },
    format: {
      draw_format: Draw.SingleRoundRobin,
      point_calculation_type: CompetitionPointCalculationType.SetsWon,
      tiebreaker_1: CompetitionTiebreaker.H2HWINS,
      tiebreaker_2: CompetitionTiebreaker.SCOREDIFF,
      set_configurations: [{ label: 'Set 1' }, { label: 'Set 2' }, { label: 'Decider' }],
      rules: 'Two sets to 25, and a decider to 15 if needed. Every set that you win counts in the table.',
    },
    courts: ['North net', 'Middle net', 'South net'],
  });
  // Ida's team starts with five players, herself and four of the crowd, and the other seven teams
  // have four each. Together with the referee that takes 33 people from the crowd.
  const entrants = [
    { name: IDAS_TEAM, players: [ida, ...crowd.slice(0, SIDE)] },
    ...sidesOf([...RIVALS, WITHDRAWN], crowd.slice(SIDE), SIDE),
  ];
  enter(world, KEY, omar, entrants, begins - 15 * DAY);
  world.at(begins - 5 * DAY, () => prepare(world, omar, ida, referee));
  // The withdrawal is already recorded by now, and the status changes before the matches are read.
  // The three matches of a night begin at 18:00, 18:30 and 19:00, each on its own net.
  world.at(begins - HOUR, async () => {
    const path = pathOf(world, KEY);
    await world.as(omar).put(`${path}/status`, { status: CompetitionStatus.Started });
    for (let round = 1; round <= ROUNDS; round++)
      for (const [court, { id }] of roundOf(world, round).entries()) {
        const start_datetime = nightOf(round) + court * (HOUR / 2);
        await world.as(omar).put(`${path}/matches/${id}`, { start_datetime, sublocation_idx: court });
      }
  });
  // Results come in at 20:30, after the last match has begun and half an hour before `planAhead`,
  // which must find three finished rounds.
  for (let round = 1; round <= PLAYED; round++)
    world.at(nightOf(round) + 2.5 * HOUR, () => playNight(world, omar, round));
  world.at(nightOf(PLAYED) + 3 * HOUR, () => planAhead(world, omar, referee));
}

async function prepare(world: World, omar: Person, ida: Person, referee: Person): Promise<void> {
  const path = pathOf(world, KEY);
  const { positions } = sportsById.get(volleyball)!;
  await addPicture(world, KEY, omar, CompetitionMediaType.PrimaryCover);
  await addStaff(world, KEY, omar, referee, { is_referee: true });
  // This makes Ida's team six strong, which the rotation over three sets needs to field four
  // players each time.
  await reserveSpot(world, KEY, omar, { name: 'Freja Larsen', gender: 'F' }, IDAS_TEAM);
  for (const [index, team] of teamsOf(contestOf(world, KEY).id).entries()) {
    const { Paid, Unpaid } = CompetitionTeamIsPaid;
    // The withdrawn team gets its new status instead of a payment mark. Of the others, those at
    // index 2 and 5 stay unpaid.
    const change =
      team.name === WITHDRAWN
        ? { status: CompetitionTeamStatus.Withdrawn }
        : { is_paid: index % 3 === 2 ? Unpaid : Paid };
    await world.as(omar).put(`${path}/teams/${team.id}`, change);
    // Only the first three teams get an emblem and playing positions, so teams without them exist
    // too.
    if (index > 2) continue;
    const image_id = randomUUID();
    emblem(image_id, `${volleyball} ${team.name}`);
    teams.patch(team.id, { image_id });
    for (const [turn, { id }] of playersOf(team).entries()) {
      const position_id = positions[turn % positions.length]!.id;
      await world.as(omar).put(`${path}/teams/${team.id}/members/${id}`, { position_id });
    }
  }
  await world
    .as(ida)
    .put(`${path}/teams/${teamOf(world, KEY, IDAS_TEAM).id}`, { description: 'Short legs, long rallies.' });
}

/** Line-ups of four per set. Larger teams rotate their players. */
async function nameLineUps(world: World, by: Person, match: Match, sets: number): Promise<void> {
  for (const [turn, set] of match.scores.slice(0, sets).entries()) {
    const participants = ([1, 2] as const).flatMap((team_number) => {
      const players = playersOf(teams.get(match[`team${team_number}_id`]!)!);
      // The first player stays in while the other three places move on by one per set. A team of
      // six fields players 1, 2, 3, 4, then 1, 3, 4, 5, then 1, 4, 5, 6. A team of four has nobody
      // to swap and keeps the same line-up.
      const resting = players.length > SIDE ? turn : 0;
      return [players[0]!, ...players.slice(1 + resting, SIDE + resting)].map(({ id }) => ({
        competition_participant_id: id,
        team_number,
      }));
    });
    await world.as(by).put(`/competitions/scores/${set.id}/participants`, { participants });
  }
}

/** In the second week one match is removed, and in the third a team does not show up. */
async function playNight(world: World, omar: Person, round: number): Promise<void> {
  // Seeded with the league and the round, and shared by the matches of the night. They are played
  // one after the other, so changing their order would also change their results.
  const random = new Random(`${KEY} ${round}`);
  const all = roundOf(world, round);
  // Ida's team plays at most one of the three matches, so there is one without it to remove or
  // forfeit, and her own matches are played as usual.
  const other = all.findLast((match) => !hasTeam(world, match, IDAS_TEAM));
  for (const match of all) {
    const path = `${pathOf(world, KEY)}/matches/${match.id}`;
    if (match === other && round === 2) {
      await world.as(omar).put(path, { notes: 'The lights at this net failed. It will not be replayed.' });
      await world.as(omar).put(`${path}/removal`, { is_removed: true });
    } else if (match === other && round === 3) {
      await world.as(omar).put(`${path}/forfeit`, { team2_status: CompetitionMatchTeamStatus.Forfeit });
      await world.as(omar).put(`${path}/finalization`, { is_finalized: true });
    } else {
      const isIdas = hasTeam(world, match, IDAS_TEAM);
      // Line-ups are named for all three sets, including the decider, before the match is played.
      if (isIdas) await nameLineUps(world, omar, match, 3);
      await playMatch(world, random, match, { by: omar, isClose: isIdas || undefined });
    }
  }
}

/** One team forfeits. Ida's next match gets a referee, a line-up and everyone's availability but hers. */
async function planAhead(world: World, omar: Person, referee: Person): Promise<void> {
  const path = pathOf(world, KEY);
  const leaving = teamOf(world, KEY, FORFEITED);
  await world.as(omar).put(`${path}/teams/${leaving.id}`, { status: CompetitionTeamStatus.Forfeit });
  // Skips the nine matches of the played rounds. Ida's team rests at most once in the remaining
  // four rounds and meets the forfeiting team at most once, so a suitable match is left.
  const next = matchesOf(contestOf(world, KEY).id)
    .slice(PLAYED * NETS)
    .find((match) => hasTeam(world, match, IDAS_TEAM) && !hasTeam(world, match, FORFEITED))!;
  const { Available, Maybe, Unavailable } = Availability;
  const replies = [Available, Available, Maybe, Available, Unavailable];
  const players = [next.team1_id!, next.team2_id!].flatMap((id) => playersOf(teams.get(id)!));
  // Leaves out Ida and the reserved guest, who was added without a `reference_id`. Four of her
  // team and four opponents remain, and the five replies repeat over them: the sixth person gets
  // the first reply again. With the referee, the match has nine participants.
  const answers = players
    .filter(({ reference_id }) => reference_id != null && reference_id !== world.person('ida').id)
    .map(({ id }, turn) => ({ competition_participant_id: id, status: replies[turn % replies.length] }));
  // The referee has an entry to look up only because `prepare` added them as staff.
  const official = { competition_participant_id: entryOf(world, KEY, referee), is_referee: true };
  await world.as(omar).post(`${path}/matches/${next.id}/participants`, {
    participants: [...answers, { ...official, status: Available }],
  });
  await world.as(omar).put(`${path}/matches/${next.id}`, { notes: 'Warm-up starts 20 minutes before.' });
  await nameLineUps(world, omar, next, 1);
}
