/*
 * Fills the world with meets by letting each seeder schedule its own on the shared `world`.
 * `idasWeek` also signs people up for the meet that `seedMarcusMeets` registers as `rated`.
 */
import type { World } from '../world/World.ts';
import { clubNight } from './seed/clubNight.ts';
import { idasWeek } from './seed/idasWeek.ts';
import { aWeekWithLinh, seedMarcusMeets } from './seed/occasions.ts';
import { lately, longAgo } from './seed/played.ts';
import { upcomingMatches } from './seed/upcomingMatches.ts';
import { theWeekAhead } from './seed/week.ts';
import { aYearOfPlaying } from './seed/year.ts';

export function seedMeets(world: World): void {
  longAgo(world);
  aYearOfPlaying(world);
  lately(world);
  theWeekAhead(world);
  aWeekWithLinh(world);
  seedMarcusMeets(world);
  clubNight(world);
  upcomingMatches(world);
  idasWeek(world);
}
