import { CompetitionStage, type Uuid } from '../../../contract/index.ts';
import type { DrawPosition } from './types.ts';

export type Pair = readonly [Uuid, Uuid];

/**
 * Round robin by the circle method: the first team is fixed and the others rotate by one each round. With an
 * odd number of teams, one has a bye each round.
 */
export function circle(teams: readonly Uuid[]): Pair[][] {
  const [still, ...turning] = teams.length % 2 ? [...teams, null] : teams;
  return turning.map((_, round) => {
    const seats = [still, ...turning.slice(round), ...turning.slice(0, round)];
    return Array.from({ length: seats.length / 2 }, (__, pair) => [
      seats[pair],
      seats[seats.length - 1 - pair],
    ])
      .filter((pair): pair is [Uuid, Uuid] => pair.every((team) => team != null))
      .map(([one, two]) => (round % 2 ? [two, one] : [one, two]));
  });
}

export interface Pairing extends DrawPosition {
  sides: Pair;
}

/** Repeats the round robin `times` times, swapping the sides on every second pass. */
export const repeatedRoundRobin = (teams: readonly Uuid[], times: number, group: string | null): Pairing[] =>
  Array.from({ length: times }, (_, pass) =>
    circle(teams)
      .flat()
      .map(([one, two], index): Pairing => {
        const sides: Pair = pass % 2 ? [two, one] : [one, two];
        return { stage: CompetitionStage.Regular, round: pass + 1, number: index + 1, group, sides };
      }),
  ).flat();
