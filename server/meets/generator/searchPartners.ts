import type { Round } from './plan.ts';

/** A repeated partnership is worse than any number of repeated opponents that a plan holds. */
const REPEATED_PARTNERS = 400;
/** More of them hardly make a plan better. */
const PASSES = 12;

/**
 * A plan in which nearly everybody partners everybody once, for numbers of players that allow no exact one: rounds are
 * seated one after the other, then each is taken out and seated again, knowing all the others.
 */
export function searchPartners(count: number): Round[] {
  const seats = Math.floor(count / 4) * 4;
  const rounds = Math.ceil((count * (count - 1)) / seats);
  const random = repeatable(count);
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

  /** What it costs that this player sits there. */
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

/** Each round seats those with the fewest games, of them those who have rested longest. */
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

/** The same number of players always gets the same plan, so that its length can be told before it is made. */
function repeatable(seed: number): () => number {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
}
