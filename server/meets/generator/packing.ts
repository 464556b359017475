import { playersOf, type Game, type Round } from './plan.ts';

/** Nobody gets further ahead of anybody else than by so many games. */
const WIDEST_GAP = 3;
/** How many games are tried in a round to fill all courts; more find hardly better rounds. */
const TRIES = 100;

interface Waiting {
  game: Game;
  players: number[];
  /** How much its players have played already. */
  load: number;
}

/**
 * The same games on fewer courts. Each round takes from what is left the games whose players are free and have played
 * least, the first ones first, so that nobody waits long and no court stands empty without need.
 */
export function packed(plan: readonly Round[], courts: number): Round[] {
  if (plan.every((round) => round.length <= courts)) return [...plan];
  let left: Waiting[] = plan.flat().map((game) => ({ game, players: playersOf(game), load: 0 }));
  const played = new Map(left.flatMap(({ players }) => players).map((player) => [player, 0]));
  const rounds: Round[] = [];
  while (left.length) {
    const round = fullest(leastPlayedFirst(left, played), courts);
    for (const player of round.flatMap(({ players }) => players)) played.set(player, played.get(player)! + 1);
    rounds.push(round.map(({ game }) => game));
    const taken = new Set(round);
    left = left.filter((waiting) => !taken.has(waiting));
  }
  return rounds;
}

function leastPlayedFirst(games: readonly Waiting[], played: ReadonlyMap<number, number>): Waiting[] {
  let fewest = Infinity;
  for (const waiting of games) {
    waiting.load = 0;
    for (const player of waiting.players) {
      const count = played.get(player)!;
      waiting.load += count;
      if (count < fewest) fewest = count;
    }
  }
  return games
    .filter(({ players }) => players.every((player) => played.get(player)! - fewest < WIDEST_GAP))
    .toSorted((a, b) => a.load - b.load);
}

/** The first games of the list that can be played together; later ones where those would leave a court empty. */
function fullest(games: readonly Waiting[], courts: number): Waiting[] {
  const busy = new Set<number>();
  const chosen: Waiting[] = [];
  let best: Waiting[] = [];
  let tries = TRIES;

  const fill = (from: number): boolean => {
    if (chosen.length > best.length) best = [...chosen];
    if (best.length === courts) return true;
    for (let place = from; place < games.length && tries > 0; place++) {
      const waiting = games[place]!;
      if (waiting.players.some((player) => busy.has(player))) continue;
      tries--;
      for (const player of waiting.players) busy.add(player);
      chosen.push(waiting);
      if (fill(place + 1)) return true;
      chosen.pop();
      for (const player of waiting.players) busy.delete(player);
    }
    return false;
  };
  fill(0);
  return best;
}
