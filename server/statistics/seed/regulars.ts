/*
 * Seeds past games with planned outcomes: regular meets for Linh, two small cups, and a basketball
 * game with full benches. The functions take people from the seeded crowd, create the activity and
 * schedule its results for the time it was played. The results go through the API in the order a
 * host would follow, with the score first and the completion after it. Sizes of score are drawn
 * from generators made from a key or name, while the winner follows from a ranking or a team's
 * place.
 */
import {
  CompetitionDrawFormatType,
  CompetitionMatchStatus,
  CompetitionStatus,
  MeetMatchGeneratorScheme,
} from '../../../contract/index.ts';
import { matchesOf as competitionMatchesOf, teams } from '../../competitions/stored.ts';
import { announce, contestOf, enter, sidesOf } from '../../competitions/seed/contest.ts';
import { matchesOf } from '../../meets/index.ts';
import {
  crowdOf,
  DAY,
  HO_CHI_MINH_CITY,
  HOUR,
  LOS_ANGELES,
  meetOf,
  playRounds,
  Sports,
  venueFor,
  weekdayAt,
} from '../../meets/seed/gathering.ts';
import { gather } from '../../meets/seed/played.ts';
import { Random } from '../../world/random.ts';
import type { Person, World } from '../../world/World.ts';
import { noteMeet } from './noting.ts';

// These scripts don't use `world.random`, whose sequence the other scripts rely on.

const { PresetTeams, RotatingPartners, Singles } = MeetMatchGeneratorScheme;
const { badminton, basketball, pickleball } = Sports;
const community = HO_CHI_MINH_CITY;

/** `ranking` has the strongest player first. The side with the better-ranked players wins. */
async function scoreByStrength(world: World, key: string, host: Person, ranking: Person[], goal: number) {
  const random = new Random(key);
  const meet = meetOf(world, key);
  // Compares the user behind an entry, not the entry's id. The strongest has place 0, so a lower
  // sum is better.
  const placeOf = (entryId: number) => {
    const { reference_id } = meet.participants.find(({ id }) => id === entryId)!;
    return ranking.findIndex(({ id }) => id === reference_id);
  };
  for (const { id, team_1, team_2, scores } of matchesOf(meet.id)) {
    // The square root makes the gap between the top places weigh more than that between the lower
    // ones. Places 0 and 3 sum to 1.73 and beat places 1 and 2 with 2.41, whereas plain places
    // would tie at 3.
    const [one, two] = [team_1, team_2].map(({ members }) =>
      members.reduce((sum, member) => sum + Math.sqrt(placeOf(member.meet_participant_id)), 0),
    );
    // For a goal of 21 the loser gets between 7 and 19 points, for 11 between 4 and 9, so the
    // winner leads by two or more.
    const fewer = random.between(Math.ceil(goal / 3), goal - 2);
    const [team1_score, team2_score] = one! <= two! ? [goal, fewer] : [fewer, goal];
    // The score goes in before the match is completed. Only the first set is filled.
    await world.as(host).put(`/competitions/scores/${scores[0]!.id}`, { team1_score, team2_score });
    await world.as(host).put(`/meets/${meet.id}/matches/${id}`, { status: CompetitionMatchStatus.Completed });
  }
}

/**
 * Three weeks with the same three partners in each of her sports, which gives her rivals and easy opponents.
 */
export function linhsRegularGames(world: World): void {
  const linh = world.person('linh');
  for (const [sport, name, weekday, goal] of [
    [badminton, 'Cầu lông sáng Chủ nhật', 7, 21],
    [pickleball, 'Pickleball sáng thứ Bảy', 6, 11],
  ] as const) {
    // Skips the first 17 of the crowd and takes the next three, the same ones for the three weeks
    // of a sport.
    const [host, second, third] = crowdOf(world, community, sport, world.now - 60 * DAY).slice(
      17,
    ) as Person[];
    for (const weeksAgo of [2, 3, 4]) {
      const key = `regulars ${sport} ${weeksAgo}`;
      const start = weekdayAt(world, community, weekday, 6, weeksAgo);
      gather(world, { key, name, start, community, sport, host: host!, players: [linh, second!, third!] });
      world.at(start + HOUR, async () => {
        // The middle week is singles, the others rotate partners, so she meets the same people
        // both with and against her.
        const scheme = weeksAgo === 3 ? Singles : RotatingPartners;
        await playRounds(world, key, host!, { scheme, courts: 1, played: 0 });
        // Two weeks ago Linh ranks first and wins with any partner: even beside the weakest it is
        // 1.73 against 2.41. In the other weeks she is third. In singles she then beats one of
        // three, and in doubles she wins only beside the host.
        const ranking = weeksAgo === 2 ? [linh, host, second, third] : [host, second, linh, third];
        await scoreByStrength(world, key, host!, ranking as Person[], goal);
        // Comes after the scoring, since the stats are derived from the scores. A winning 21 turns
        // into 4 noted points, an 11 into 2.
        if (weeksAgo === 2) await noteMeet(world, key, host!, 0.2);
      });
    }
  }
}

/** Linh comes second in one small cup and third in another. */
export function runnersUp(world: World): void {
  const names = ['Cà Phê Sữa', 'Bánh Mì', 'Gió Chướng', 'Vợt Gỗ'];
  for (const [name, sport, daysAgo, position, goal] of [
    ['Giải pickleball Thảo Điền', pickleball, 24, 2, 11],
    ['Cúp cầu lông Phú Nhuận', badminton, 66, 3, 21],
  ] as const) {
    const begins = world.on(community, -daysAgo, 13);
    // The first of the slice runs the cup and is taken out of the players.
    const [admin, ...players] = crowdOf(world, community, sport, begins - 20 * DAY).slice(8) as [
      Person,
      ...Person[],
    ];
    // Inserts Linh at the first seat of the team meant for that position: index 2 for second place
    // and 4 for third, at two players a team. Those behind her move on by one seat.
    players.splice((position - 1) * 2, 0, world.person('linh'));
    announce(world, {
      key: name,
      by: admin,
      at: begins - 10 * DAY,
      about: {
        name,
        sport_id: sport,
        community_id: community,
        start_datetime: begins,
        duration: 4 * HOUR,
        registration_deadline: begins - HOUR,
        participant_min_size: 2,
        participant_max_size: 2,
        location: venueFor(community, sport, 1),
      },
      format: { draw_format: CompetitionDrawFormatType.SingleRoundRobin },
    });
    // Entries come a day after the announcement and well before the registration deadline, which
    // is an hour before the start.
    enter(world, name, admin, sidesOf(names, players, 2), begins - 9 * DAY);
    world.at(begins, async () => {
      const random = new Random(name);
      const { id } = contestOf(world, name);
      const [api, path] = [world.as(admin), `/competitions/${id}`];
      // The competition is started before its matches are read, and ended after the last one has
      // been finalized.
      await api.put(`${path}/status`, { status: CompetitionStatus.Started });
      for (const match of competitionMatchesOf(id)) {
        // The teams finish in the order in which they entered.
        const isFirst = teams.get(match.team1_id!)!.place < teams.get(match.team2_id!)!.place;
        // The loser gets between 4 and 9 points in the cup to 11, and between 4 and 19 in the one
        // to 21.
        const fewer = random.between(4, goal - 2);
        const [team1_score, team2_score] = isFirst ? [goal, fewer] : [fewer, goal];
        await api.put(`/competitions/scores/${match.scores[0]!.id}`, { team1_score, team2_score });
        await api.put(`${path}/matches/${match.id}/finalization`, { is_finalized: true });
      }
      await api.put(`${path}/status`, { status: CompetitionStatus.Ended });
    });
  }
}

/** Two basketball teams of nine, with their benches. */
export function fullSquads(world: World): void {
  const key = 'full squads';
  const start = weekdayAt(world, LOS_ANGELES, 6, 15, 5);
  // Eighteen people in total: the host plays too, with 17 others.
  const [host, ...players] = crowdOf(world, LOS_ANGELES, basketball, start - 5 * DAY).slice(0, 18) as [
    Person,
    ...Person[],
  ];
  gather(world, {
    key,
    name: 'Eastside vs. Westside',
    start,
    community: LOS_ANGELES,
    sport: basketball,
    host,
    players,
  });
  world.at(start + HOUR, async () => {
    const { id, participants } = meetOf(world, key);
    const sides = ['red_team', 'blue_team'];
    // Deals the participants out in turn, even places to red and odd ones to blue, which makes
    // nine a side when all 18 are in.
    const lineUp = participants.map((entry, turn) => ({ id: entry.id, tid: sides[turn % 2] }));
    // The teams have to be set before the rounds, whose scheme builds its sides from them.
    await world.as(host).put(`/meets/${id}/teams`, { teams: lineUp, blind_teams: 0 });
    await playRounds(world, key, host, { scheme: PresetTeams, courts: 1, teams: sides, played: 0 });
    // The first side wins 58 to 52, whichever colour it is.
    for (const match of matchesOf(id)) {
      await world
        .as(host)
        .put(`/competitions/scores/${match.scores[0]!.id}`, { team1_score: 58, team2_score: 52 });
      await world
        .as(host)
        .put(`/meets/${id}/matches/${match.id}`, { status: CompetitionMatchStatus.Completed });
    }
  });
}
