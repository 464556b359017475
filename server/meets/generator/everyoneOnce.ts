import type { Round } from './plan.ts';

/**
 * Round robin by the circle method: one player is fixed and the others rotate. With an odd number, one player
 * sits out each round.
 */
export function everyoneOnce(count: number): Round[] {
  const places = count + (count % 2);
  const turning = places - 1;
  return Array.from({ length: turning }, (_, round) => {
    const at = (place: number) => (place === 0 ? turning : (place - 1 + round) % turning);
    return Array.from({ length: places / 2 }, (_, pair): [number, number] => [
      at(pair),
      at(places - 1 - pair),
    ])
      .filter((pair) => pair.every((player) => player < count))
      .map(([a, b]) => [[a], [b]]);
  });
}
