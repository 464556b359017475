import {
  DUPRMatchType,
  PICKLEBALL_SPORT_ID,
  type Id,
  type MatchEligibilityRecord,
} from '../../contract/index.ts';
import { matchesOf } from '../meets/index.ts';
import { crowdOf, LOS_ANGELES } from '../meets/seed/gathering.ts';
import type { Person, World } from '../world/World.ts';
import { accountOf, ratingsOf, userToken } from './service.ts';

const DAY = 86400;
const HOUR = 3600;
const RATED = 30;
/** So many of them have played no singles yet. */
const WITHOUT_SINGLES = 4;

const addressOf = ({ name, id }: Person) => `${name} ${id}@demo.test`;
const hasSingles = (person: Person) => ratingsOf(accountOf(addressOf(person))).singles != null;

/** Pickleball players link their accounts at the rating service, and Marcus hands in results. */
export function peopleAreRated(world: World): void {
  const marcus = world.person('marcus');
  const link = (person: Person) =>
    world.as(person).post('/dupr/login', { token: userToken(addressOf(person)) });

  world.at(world.now - 50 * DAY, async () => {
    const known = ['marcus', 'omar', 'ida', 'linh'].map((key) => world.person(key));
    // All but one of those who come to Marcus's rated games.
    const regulars = crowdOf(world, LOS_ANGELES, PICKLEBALL_SPORT_ID).slice(1, 12);
    const others = world.people.filter(({ key, sports }) => !key && sports.includes(PICKLEBALL_SPORT_ID));
    const players = [...new Set([...regulars, ...others])].filter(
      ({ joined }) => joined < world.now - 51 * DAY,
    );
    const [withSingles, without] = [players.filter(hasSingles), players.filter((each) => !hasSingles(each))];
    const isShort = known.filter((each) => !hasSingles(each)).length;
    const chosen = [
      ...known,
      ...without.slice(0, WITHOUT_SINGLES - isShort),
      ...withSingles.slice(0, RATED - WITHOUT_SINGLES - (known.length - isShort)),
    ];
    for (const person of chosen) await link(person);
  });

  world.at(world.now - 4 * HOUR, async () => {
    const match_ids = matchesOf(world.recall<Id>('meet rated rounds')).map(({ id }) => id);
    const checked = await world.as(marcus).post<MatchEligibilityRecord[]>('/dupr/eligibility', { match_ids });
    const fitting = checked.filter(({ is_eligible }) => is_eligible).map(({ match_id }) => match_id);
    // The others wait until he finds the time.
    const some = fitting.slice(0, Math.ceil(fitting.length / 2));
    await world.as(marcus).post('/dupr/submission', { match_ids: some, match_type: DUPRMatchType.SideOut });
  });
}
