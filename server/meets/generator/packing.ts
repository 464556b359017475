import { playersOf, type Game, type Round } from './plan.ts';

/** No player gets more than this many games ahead of another. */
const WIDEST_GAP = 3;
/** The search budget per round for filling all courts. More tries barely improve the result. */
const TRIES = 100;

interface Waiting {
  game: Game;
  players: number[];
  /** How many games its players have played so far. */
  load: number;
  /** When its players last played. Lower means that they have waited longer. */
  last: number;
}
type Order = (a: Waiting, b: Waiting) => number;

/** Neither order is best for every number of players, so both are tried. */
const ORDERS: readonly Order[] = [(a, b) => a.load - b.load, (a, b) => a.load - b.load || a.last - b.last];

/**
 * Reschedules the games onto fewer courts. Each round greedily takes the games whose players are free and
 * have played least, to keep waits short and courts in use.
 */
export function packed(plan: readonly Round[], courts: number): Round[] {
  if (plan.every((round) => round.length <= courts)) return [...plan];
  const ways = ORDERS.map((order) => packedBy(order, plan, courts));
  return ways.toSorted((a, b) => a.length - b.length || longestWait(a) - longestWait(b))[0]!;
}

function packedBy(order: Order, plan: readonly Round[], courts: number): Round[] {
  let left: Waiting[] = plan.flat().map((game) => ({ game, players: playersOf(game), load: 0, last: 0 }));
  const played = new Map(left.flatMap(({ players }) => players).map((player) => [player, 0]));
  const last = new Map(played);
  const rounds: Round[] = [];
  while (left.length) {
    weigh(left, played, last);
    const round = fullest(whoseTurnItIs(left, played).toSorted(order), courts);
    rounds.push(round.map(({ game }) => game));
    for (const player of round.flatMap(({ players }) => players)) {
      played.set(player, played.get(player)! + 1);
      last.set(player, rounds.length);
    }
    const taken = new Set(round);
    left = left.filter((waiting) => !taken.has(waiting));
  }
  return rounds;
}

type Tally = ReadonlyMap<number, number>;

function weigh(games: readonly Waiting[], played: Tally, last: Tally): void {
  for (const waiting of games) {
    waiting.load = 0;
    waiting.last = 0;
    for (const player of waiting.players) {
      waiting.load += played.get(player)!;
      waiting.last += last.get(player)!;
    }
  }
}

/** Excludes the games of players who are far ahead, unless there are no others. */
function whoseTurnItIs(games: readonly Waiting[], played: Tally): readonly Waiting[] {
  let fewest = Infinity;
  for (const { players } of games)
    for (const player of players) fewest = Math.min(fewest, played.get(player)!);
  const fair = games.filter(({ players }) =>
    players.every((player) => played.get(player)! - fewest < WIDEST_GAP),
  );
  return fair.length ? fair : games;
}

/** The most consecutive rounds that any player sits out. */
function longestWait(rounds: readonly Round[]): number {
  const last = new Map<number, number>();
  let longest = 0;
  for (const [round, games] of rounds.entries())
    for (const player of games.flatMap(playersOf)) {
      longest = Math.max(longest, round - (last.get(player) ?? -1) - 1);
      last.set(player, round);
    }
  return longest;
}

/** Picks games with no player in common, preferring earlier ones and backtracking to fill all courts. */
function fullest(games: readonly Waiting[], courts: number): Waiting[] {
  const busy = new Set<number>();
  const chosen: Waiting[] = [];
  let best: Waiting[] = [];
  let tries = TRIES;

  const fill = (from: number): boolean => {
    if (chosen.length > best.length) best = [...chosen];
    if (best.length === courts) return true;
    for (let index = from; index < games.length && tries > 0; index++) {
      const waiting = games[index]!;
      if (waiting.players.some((player) => busy.has(player))) continue;
      tries--;
      for (const player of waiting.players) busy.add(player);
      chosen.push(waiting);
      if (fill(index + 1)) return true;
      chosen.pop();
      for (const player of waiting.players) busy.delete(player);
    }
    return false;
  };
  fill(0);
  return best;
}
