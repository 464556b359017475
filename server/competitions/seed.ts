/*
 * Fills the demo world with competitions by passing the same world to one seeding function after
 * another, Ho Chi Minh City last. A new seeding function takes effect only once it is called here,
 * since nothing is discovered automatically.
 */
import type { World } from '../world/World.ts';
import { seedSaigonCompetitions } from './seed/hoChiMinhCity.ts';
import { beachLeague } from './seed/league.ts';
import { charityDoubles, lakesideOpen, singlesChampionship } from './seed/opens.ts';
import { leagues, summerSlam } from './seed/past.ts';
import { drafts, openForEntries } from './seed/registration.ts';
import { signUps } from './seed/signUps.ts';
import { goingOn } from './seed/today.ts';

/** Marcus runs a competition of every kind in Los Angeles. */
export function seedCompetitions(world: World): void {
  leagues(world);
  summerSlam(world);
  drafts(world);
  openForEntries(world);
  signUps(world);
  goingOn(world);
  beachLeague(world);
  lakesideOpen(world);
  singlesChampionship(world);
  charityDoubles(world);
  seedSaigonCompetitions(world);
}
