export { cleared, isGenerated } from './advance.ts';
export { draw } from './draw.ts';
export { drawSize, familyOf, isInBracket, playingTeams, poolsOf } from './format.ts';
export { progress, withoutTeam } from './progress.ts';
export { forfeitedSides, advancingSide } from './outcome.ts';
export { results } from './results.ts';
export { hasOverturned, isResultLocked } from './rules.ts';
export { hasBracketBegun, numbered, seedsFromPools, seedsInOrderOfEntry, withSeeds } from './seeds.ts';
export { byId, type DrawPosition, type Tournament } from './types.ts';
