import { CompetitionStage, type Uuid } from '../../../contract/index.ts';
import type { Place } from './types.ts';

export type Pair = readonly [Uuid, Uuid];

/**
 * Each meets each once, in rounds in which nobody plays twice: the first team stands still, the others turn by one
 * seat a round. With an odd number, whoever meets the free seat rests.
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

export interface Pairing extends Place {
  sides: Pair;
}

/** So many times all over again, each second time with the sides swapped. */
export const everyoneMeets = (teams: readonly Uuid[], times: number, group: string | null): Pairing[] =>
  Array.from({ length: times }, (_, pass) =>
    circle(teams)
      .flat()
      .map(([one, two], index): Pairing => {
        const sides: Pair = pass % 2 ? [two, one] : [one, two];
        return { stage: CompetitionStage.Regular, round: pass + 1, number: index + 1, group, sides };
      }),
  ).flat();
