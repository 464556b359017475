import type { Round } from './plan.ts';

/**
 * Round robin by the circle method: one player is fixed and the others rotate. With an odd number, one player
 * sits out each round.
 */
export function everyoneOnce(count: number): Round[] {
  const positions = count + (count % 2);
  const turning = positions - 1;
  return Array.from({ length: turning }, (_, round) => {
    const at = (position: number) => (position === 0 ? turning : (position - 1 + round) % turning);
    return Array.from({ length: positions / 2 }, (_, pair): [number, number] => [
      at(pair),
      at(positions - 1 - pair),
    ])
      .filter((pair) => pair.every((player) => player < count))
      .map(([a, b]) => [[a], [b]]);
  });
}
