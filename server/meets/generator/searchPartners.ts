import type { Round } from './plan.ts';

/** The cost of a repeated partnership, high enough to outweigh repeated opponents. */
const REPEATED_PARTNERS = 400;
/** More passes barely improve the plan. */
const PASSES = 12;

/**
 * An approximate schedule for player counts that have no exact one. It builds the rounds in order, then
 * improves them by local search, rebuilding each round given all the others.
 */
export function searchPartners(count: number): Round[] {
  const seats = Math.floor(count / 4) * 4;
  const rounds = Math.ceil((count * (count - 1)) / seats);
  const random = seededRandom(count);
  const together = new Uint8Array(count * count);
  const against = new Uint8Array(count * count);

  const note = (seated: readonly number[], by: 1 | -1) => {
    for (let seat = 0; seat < seats; seat++)
      for (let other = seat + 1; other < (seat & ~3) + 4; other++) {
        const [a, b] = [seated[seat]!, seated[other]!];
        const table = seat >> 1 === other >> 1 ? together : against;
        table[a * count + b]! += by;
        table[b * count + a]! += by;
      }
  };

  /** The cost of having this player in this seat. */
  const costAt = (seated: readonly number[], seat: number): number => {
    const row = seated[seat]! * count;
    const [opponent, second] = [seat ^ 2, seat ^ 3];
    return (
      together[row + seated[seat ^ 1]!]! * REPEATED_PARTNERS +
      against[row + seated[opponent]!]! ** 2 +
      against[row + seated[second]!]! ** 2
    );
  };

  const improve = (seated: number[]) => {
    for (let hasImproved = true; hasImproved;) {
      hasImproved = false;
      for (let a = 0; a < seats; a++)
        for (let b = a + 1; b < seats; b++) {
          if (a >> 1 === b >> 1) continue;
          const before = costAt(seated, a) + costAt(seated, b);
          [seated[a], seated[b]] = [seated[b]!, seated[a]!];
          if (costAt(seated, a) + costAt(seated, b) < before) hasImproved = true;
          else [seated[a], seated[b]] = [seated[b]!, seated[a]!];
        }
    }
  };

  const plan = whoPlays(count, seats, rounds, random);
  for (const seated of plan) {
    improve(seated);
    note(seated, 1);
  }
  for (let pass = 0; pass < PASSES; pass++)
    for (const seated of plan) {
      note(seated, -1);
      improve(seated);
      note(seated, 1);
    }
  return plan.map((seated) =>
    Array.from({ length: seats / 4 }, (_, table) => {
      const [a, b, c, d] = seated.slice(table * 4, table * 4 + 4) as [number, number, number, number];
      return [
        [a, b],
        [c, d],
      ];
    }),
  );
}

/** Each round picks the players with the fewest games, then those who have rested longest. */
function whoPlays(count: number, seats: number, rounds: number, random: () => number): number[][] {
  const played = Array<number>(count).fill(0);
  const last = Array<number>(count).fill(-1);
  return Array.from({ length: rounds }, (_, round) => {
    const order = Array.from({ length: count }, (_, player) => ({ player, chance: random() })).toSorted(
      (a, b) =>
        played[a.player]! - played[b.player]! || last[a.player]! - last[b.player]! || a.chance - b.chance,
    );
    const seated = order.slice(0, seats).map(({ player }) => player);
    for (const player of seated) {
      played[player]!++;
      last[player] = round;
    }
    return seated;
  });
}

/**
 * A seeded generator, so that a player count always gives the same plan and its length is known in advance.
 */
function seededRandom(seed: number): () => number {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
}
