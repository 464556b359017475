import { MeetMatchGeneratorScheme } from '../../contract/index.ts';
import { DAY, HOUR, playRounds } from '../meets/seed/gathering.ts';
import { teamGameStart } from '../meets/seed/played.ts';
import type { World } from '../world/World.ts';
import { noteMeet } from './seed/noting.ts';
import { fullSquads, linhsRegularGames, runnersUp } from './seed/regulars.ts';

/** Data for the stats tab. The first basketball meet and the one two days ago have per-player stats. */
export function seedStatistics(world: World): void {
  const [marcus, omar] = [world.person('marcus'), world.person('omar')];
  world.at(world.beginning + 8 * DAY + HOUR, async () => {
    const { Singles } = MeetMatchGeneratorScheme;
    await playRounds(world, 'long ago', marcus, { scheme: Singles, courts: 1 });
    await noteMeet(world, 'long ago', marcus);
  });
  world.at(teamGameStart(world) + 2 * HOUR, () => noteMeet(world, 'teams', omar));
  linhsRegularGames(world);
  runnersUp(world);
  fullSquads(world);
}
