import { sportsById, SportStatType, type Id, type Uuid } from '../../../contract/index.ts';
import type { Random } from '../../world/random.ts';
import type { Person, World } from '../../world/World.ts';

interface Side {
  /** Entries of the activity. */
  players: readonly (Id | Uuid)[];
  points: number;
}

/** Somebody at the table notes who has scored what the side has, and a few things more. */
export async function noteStats(
  world: World,
  random: Random,
  by: Person,
  about: { sport: Id; set: Uuid },
  sides: readonly Side[],
): Promise<void> {
  const [scored, ...others] = sportsById
    .get(about.sport)!
    .stats.filter(({ type }) => type !== SportStatType.Computed);
  const note = (context_id: Id | Uuid, sport_stat_id: Id, diff: number) =>
    world.as(by).put('/competitions/stats', { score_id: about.set, context_id, sport_stat_id, diff });
  for (const { players, points } of sides) {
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
