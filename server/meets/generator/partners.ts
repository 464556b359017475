import type { Game, Round } from './plan.ts';
import { searchPartners } from './searchPartners.ts';

/**
 * Whist schedules: each player partners every other once and opposes every other twice. Only the first round
 * is listed. Each later round adds 1 to every number, modulo n − 1 if one player (*) is fixed, else modulo n.
 * "a b c d" means a and b against c and d.
 */
const FIRST_ROUNDS: Record<number, string> = {
  4: '* 0 1 2',
  5: '1 4 2 3',
  8: '* 0 6 2, 1 3 4 5',
  12: '* 0 7 1, 2 5 3 10, 4 6 8 9',
  13: '1 6 4 7, 2 9 10 11, 3 5 8 12',
  16: '* 0 8 14, 1 4 3 13, 2 6 10 11, 5 12 7 9',
  17: '1 7 5 8, 2 6 11 16, 3 12 4 14, 9 10 13 15',
  20: '* 0 9 16, 1 4 2 6, 3 11 14 15, 5 18 10 12, 7 17 8 13',
  21: '1 8 9 11, 2 3 14 18, 4 12 7 10, 5 17 13 19, 6 16 15 20',
  24: '* 0 13 22, 1 11 9 17, 2 19 16 21, 3 5 8 12, 4 20 14 15, 6 18 7 10',
  25: '1 21 22 24, 2 15 10 14, 3 19 5 13, 4 11 17 20, 6 16 9 23, 7 8 12 18',
  28: '* 0 13 19, 1 24 25 26, 2 11 6 18, 3 23 9 14, 4 15 7 21, 5 22 10 12, 8 16 17 20',
  29: '1 17 10 11, 2 24 7 13, 3 15 6 16, 4 12 14 19, 5 20 8 28, 9 27 23 25, 18 21 22 26',
  32: '* 0 30 24, 25 26 14 17, 7 5 20 3, 12 16 9 28, 1 27 22 2, 11 18 8 29, 21 13 4 19, 6 15 23 10',
};

/** For nine players, each has a two-digit number whose digits rotate modulo 3. */
const NINE = [
  [0o1, 0o2, 0o10, 0o20],
  [0o11, 0o22, 0o12, 0o21],
];

const plans = new Map<number, Round[]>();

/** Other player counts have no exact schedule, so a good one is found by search. */
export function rotatingPartners(count: number): Round[] {
  let plan = plans.get(count);
  if (!plan) {
    const first = FIRST_ROUNDS[count];
    plan = count === 9 ? turnNine() : first ? turn(count, first) : searchPartners(count);
    plans.set(count, plan);
  }
  return plan;
}

const game = ([a, b, c, d]: number[]): Game => [
  [a!, b!],
  [c!, d!],
];

function turn(count: number, first: string): Round[] {
  const turning = first.startsWith('*') ? count - 1 : count;
  const games = first.split(', ').map((four) => four.split(' '));
  const at = (player: string, round: number) =>
    player === '*' ? turning : (Number(player) + round) % turning;
  return Array.from({ length: turning }, (_, round) =>
    games.map((four) => game(four.map((player) => at(player, round)))),
  );
}

function turnNine(): Round[] {
  const moved = (player: number, round: number) =>
    (((player >> 3) + Math.floor(round / 3)) % 3) * 3 + (((player & 7) + round) % 3);
  return Array.from({ length: 9 }, (_, round) =>
    NINE.map((four) => game(four.map((player) => moved(player, round)))),
  );
}
