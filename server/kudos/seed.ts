import { sportsById, type Id } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { users } from '../core/data/users.ts';
import { blockedFor } from '../core/auth/permissions.ts';
import { meets, type Meet } from '../meets/index.ts';
import { Random } from '../world/random.ts';
import { TOWNS } from '../world/towns.ts';
import type { World } from '../world/World.ts';
import { playedMeet } from './activities.ts';
import { giveKudos } from './give.ts';
import { receiversFor } from './rules.ts';

const DAY = 86400;
/** Enough history for leaderboards back to the month before last. */
const DAYS = 125;
/**
 * How many people per town get kudos in each dimension, so that leaderboards vary in length and one is empty.
 */
const KNOWN_FOR = [Infinity, 6, 3, 1, Infinity, 8, 12, 0, 5, 10];

/** Which people in a town receive kudos in each dimension. */
class Reputations {
  private readonly random: Random;
  private readonly known = new Map<string, Set<Id>>();

  constructor(random: Random) {
    this.random = random;
  }

  private knownFor(town: Id, dimension: Id): Set<Id> {
    const key = `${town} ${dimension}`;
    const people = this.known.get(key) ?? new Set();
    this.known.set(key, people);
    return people;
  }

  of(userId: Id, { community_id, sport_id }: Meet): Id {
    const fitting = sportsById.get(sport_id)!.kudo_dimensions.flatMap(({ id, key }, index) => {
      const most = key === 'hosting' ? 0 : (KNOWN_FOR[index] ?? 4);
      const people = this.knownFor(community_id, id);
      return people.has(userId) || people.size < most ? [id] : [];
    });
    const dimension = this.random.pick(fitting);
    this.knownFor(community_id, dimension).add(userId);
    return dimension;
  }
}

/** The day after a meet, two of its players give kudos. */
export function seedKudos(world: World): void {
  const random = new Random('kudos');
  const reputations = new Reputations(random);

  const lookBack = (meet: Meet, stars: ReadonlySet<Id>) => {
    const activity = playedMeet(meet);
    // Demo accounts receive kudos but give none, so that they are still prompted to.
    const crowd = activity.people.filter((id) => !stars.has(id));
    for (const giver of random.some(crowd, 2)) {
      const receivers = receiversFor(giver, activity, blockedFor(giver)).filter(
        (id) => activity.roleOf(id).isPlayer,
      );
      const thanked = receivers.filter((id) => stars.has(id));
      thanked.push(
        ...random.some(
          receivers.filter((id) => !stars.has(id)),
          2,
        ),
      );
      const kudos = thanked.map((id) => ({ user_id: id, kudo_dimension_id: reputations.of(id, meet) }));
      if (kudos.length) giveKudos(users.get(giver)!, activity, kudos);
    }
  };

  const towns = TOWNS.map(({ community }) => community);
  for (let day = 1; day <= DAYS; day++)
    world.at(world.now - day * DAY, () => {
      const stars = new Set(world.people.filter(({ key }) => key != null).map(({ id }) => id));
      const ended = { min: clock.now() - DAY, max: clock.now() - 1 };
      for (const meet of meets.where({ community_id: towns, end_datetime: ended })) lookBack(meet, stars);
    });
}
