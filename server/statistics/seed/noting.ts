/*
 * Fills in per-player stats for seeded matches, through the same API call that a person would use.
 * `noteMeet` walks through the sets of a meet and works out who was on each side, and `noteStats`
 * spreads the points of a set among those players. Scores must be there before, because the number
 * of points is taken from them.
 */
import {
  MeetParticipantStatus,
  sportsById,
  SportStatType,
  type Id,
  type Uuid,
} from '../../../contract/index.ts';
import { matchesOf } from '../../meets/index.ts';
import { meetOf } from '../../meets/seed/gathering.ts';
import { Random } from '../../world/random.ts';
import type { Person, World } from '../../world/World.ts';

interface Side {
  /** Participant ids. */
  players: readonly (Id | Uuid)[];
  points: number;
}

/** Distributes the side's points among its players as stats, and adds a few other stats. */
export async function noteStats(
  world: World,
  random: Random,
  by: Person,
  about: { sport: Id; set: Uuid },
  sides: readonly Side[],
): Promise<void> {
  // The sport's first stat that isn't computed is taken as the scoring one, so the order in the
  // catalogue matters. Computed stats would be refused by the call.
  const [scored, ...others] = sportsById
    .get(about.sport)!
    .stats.filter(({ type }) => type !== SportStatType.Computed);
  const note = (context_id: Id | Uuid, sport_stat_id: Id, diff: number) =>
    world.as(by).put('/competitions/stats', { score_id: about.set, context_id, sport_stat_id, diff });
  for (const { players, points } of sides) {
    // Adds up the points first, so a scorer of 7 takes one request with a diff of 7 instead of
    // seven requests.
    const sums = new Map<Id | Uuid, number>();
    for (let point = 0; point < points; point++) {
      const scorer = random.pick(players);
      sums.set(scorer, (sums.get(scorer) ?? 0) + 1);
    }
    for (const [player, sum] of sums) await note(player, scored!.id, sum);
    for (const player of random.some(players, 2))
      await note(player, random.pick(others).id, random.between(1, 3));
  }
}

/**
 * Records stats for every match of a meet. `share` is the fraction of points that go to the sport's first
 * stat.
 */
export async function noteMeet(world: World, key: string, by: Person, share = 1): Promise<void> {
  // A generator of its own, made from the meet's key, leaves the sequence of `world.random`
  // untouched.
  const random = new Random(key);
  const meet = meetOf(world, key);
  const playersOf = ({ context_id, members }: ReturnType<typeof matchesOf>[number]['team_1']) => {
    const ids = members.map((member) => member.meet_participant_id);
    return meet.participants
      .filter(({ id, team_id, status }) =>
        context_id ? team_id === context_id && status === MeetParticipantStatus.Approved : ids.includes(id),
      )
      .map(({ id }) => id);
  };
  // A missing score counts as 0 points. With a share of 0.2, 11 points become Math.round(2.2) = 2
  // noted ones.
  for (const { team_1, team_2, scores } of matchesOf(meet.id))
    for (const { id, team1_score, team2_score } of scores)
      await noteStats(world, random, by, { sport: meet.sport_id, set: id }, [
        { players: playersOf(team_1), points: Math.round((team1_score ?? 0) * share) },
        { players: playersOf(team_2), points: Math.round((team2_score ?? 0) * share) },
      ]);
}
