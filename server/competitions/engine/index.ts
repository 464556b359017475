export { cleared } from './advance.ts';
export { draw } from './draw.ts';
export { drawSize, familyOf, playingTeams, poolsOf } from './format.ts';
export { progress, withoutTeam } from './progress.ts';
export { results } from './results.ts';
export { hasOverturned, isSettled } from './rules.ts';
export {
  isSeedable,
  numbered,
  seedsFromPools,
  seedsInOrderOfEntry,
  withConsolationSeeds,
  withSeeds,
} from './seeds.ts';
export { byId, type DrawPosition, type Tournament } from './types.ts';
