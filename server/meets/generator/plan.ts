/** Two sides, as player indexes. */
export type Game = readonly [side1: readonly number[], side2: readonly number[]];
/** Games that can be played at the same time. */
export type Round = readonly Game[];

export const playersOf = (game: Game) => [...game[0], ...game[1]];
