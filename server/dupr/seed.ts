import {
  DUPRMatchType,
  PICKLEBALL_SPORT_ID,
  type Id,
  type MatchEligibilityRecord,
} from '../../contract/index.ts';
import { matchesOf } from '../meets/index.ts';
import { crowdOf, LOS_ANGELES } from '../meets/seed/gathering.ts';
import { ratedMorningStart } from '../meets/seed/played.ts';
import type { Person, World } from '../world/World.ts';
import { accountOf, ratingsOf, userToken } from './service.ts';

const DAY = 86400;
const HOUR = 3600;
const RATED = 30;
/** The number of players without a singles rating. */
const WITHOUT_SINGLES = 4;

/** The simulated service derives ratings from the address, so search for one that fits the player's level. */
function addressOf({ id, levels }: Person, hasSingles: boolean): string {
  const level = 1.5 + (levels[PICKLEBALL_SPORT_ID] ?? 3) / 2;
  for (let attempt = 0; ; attempt++) {
    const address = `player${id}.${attempt}@demo.test`;
    const { singles, doubles } = ratingsOf(accountOf(address));
    const fits = singles == null ? !hasSingles : hasSingles && Math.abs(singles - doubles!) < 0.4;
    if (fits && doubles! >= level && doubles! < level + 0.4) return address;
  }
}

/** Pickleball players link their DUPR accounts, and Marcus submits results. */
export function seedRatings(world: World): void {
  const marcus = world.person('marcus');

  world.at(world.now - 50 * DAY, async () => {
    const known = ['marcus', 'omar', 'ida', 'linh'].map((key) => world.person(key));
    // All but one of those who come to Marcus's rated games.
    const regulars = crowdOf(world, LOS_ANGELES, PICKLEBALL_SPORT_ID).slice(1, 12);
    const others = world.people.filter(({ key, sports }) => !key && sports.includes(PICKLEBALL_SPORT_ID));
    const players = [...new Set([...regulars, ...others])].filter(
      ({ joined }) => joined < world.now - 51 * DAY,
    );
    for (const [index, person] of [...known, ...players].slice(0, RATED).entries()) {
      const token = userToken(addressOf(person, index < RATED - WITHOUT_SINGLES));
      await world.as(person).post('/dupr/login', { token });
    }
  });

  world.at(ratedMorningStart(world) + 2.5 * HOUR, async () => {
    const match_ids = matchesOf(world.recall<Id>('meet rated rounds')).map(({ id }) => id);
    const checked = await world.as(marcus).post<MatchEligibilityRecord[]>('/dupr/eligibility', { match_ids });
    const fitting = checked.filter(({ is_eligible }) => is_eligible).map(({ match_id }) => match_id);
    // Leave the other half unsubmitted.
    const some = fitting.slice(0, Math.ceil(fitting.length / 2));
    await world.as(marcus).post('/dupr/submission', { match_ids: some, match_type: DUPRMatchType.SideOut });
  });
}
