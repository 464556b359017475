import { CompetitionStage } from '../../../contract/index.ts';
import type { DrawPosition } from './types.ts';

/** The source of a side: an earlier match's winner or loser, or its same side (for a rematch). */
interface Feed {
  from: DrawPosition;
  takes: 'winner' | 'loser' | 'side';
}

/** A match position in a bracket. First-round slots have no feeds: they are filled by seed. */
export interface Slot extends DrawPosition {
  feeds: readonly [Feed, Feed] | null;
  /** Played only if the lower bracket's winner wins the grand final, as both teams then have one loss. */
  isRematch?: true;
}

/** For 8: 1 plays 8, 5 plays 4, 3 plays 6 and 7 plays 2, so that the best meet last. */
export function seedOrder(size: number): number[] {
  let order = [1, 2];
  while (order.length < size) {
    const sum = order.length * 2 + 1;
    order = order.flatMap((seed, position) => (position % 2 ? [sum - seed, seed] : [seed, sum - seed]));
  }
  return order;
}

export const roundsFor = (teams: number) => Math.max(1, Math.ceil(Math.log2(teams)));

const { Consolation, Regular } = CompetitionStage;
const at = (stage: CompetitionStage, round: number, number: number): DrawPosition => ({
  stage,
  round,
  number,
  group: null,
});
const winnerOf = (from: DrawPosition): Feed => ({ from, takes: 'winner' });
const loserOf = (from: DrawPosition): Feed => ({ from, takes: 'loser' });

/** Each slot is listed before the slots that it feeds. */
export function singleElimination(stage: CompetitionStage, rounds: number, hasThirdPlace: boolean): Slot[] {
  const slots = Array.from({ length: rounds }, (_, index) => index + 1).flatMap((round) =>
    Array.from({ length: 2 ** (rounds - round) }, (_, index): Slot => {
      const feeds = [2 * index + 1, 2 * index + 2].map((number) => winnerOf(at(stage, round - 1, number)));
      return { ...at(stage, round, index + 1), feeds: round === 1 ? null : (feeds as [Feed, Feed]) };
    }),
  );
  if (!hasThirdPlace || rounds < 2) return slots;
  const semiFinals = [loserOf(at(stage, rounds - 1, 1)), loserOf(at(stage, rounds - 1, 2))] as const;
  return [...slots, { ...at(stage, rounds, 2), feeds: semiFinals }];
}

/** The order in which this upper round's losers enter the lower bracket, chosen to avoid early rematches. */
function dropOrder(round: number, count: number): number[] {
  const inOrder = Array.from({ length: count }, (_, index) => index + 1);
  return round % 2 ? [...inOrder.slice(count / 2), ...inOrder.slice(0, count / 2)] : inOrder.toReversed();
}

/**
 * Upper bracket losers drop to the lower bracket, where a second loss eliminates them. Its first round pairs
 * the first losers. After that, rounds alternate between facing new upper bracket losers and facing each
 * other.
 */
export function doubleElimination(upperRounds: number): Slot[] {
  const upper = singleElimination(Regular, upperRounds, false);
  const lower: Slot[] = [];
  for (let round = 1; round <= 2 * (upperRounds - 1); round++) {
    const count = 2 ** (upperRounds - 1 - Math.ceil(round / 2));
    const upperRound = round / 2 + 1;
    const newcomers = Number.isInteger(upperRound) ? dropOrder(upperRound, count) : null;
    for (let number = 1; number <= count; number++) {
      const pair = [2 * number - 1, 2 * number] as const;
      const feeds: [Feed, Feed] = newcomers
        ? [
            winnerOf(at(Consolation, round - 1, number)),
            loserOf(at(Regular, upperRound, newcomers[number - 1]!)),
          ]
        : round === 1
          ? [loserOf(at(Regular, 1, pair[0])), loserOf(at(Regular, 1, pair[1]))]
          : [winnerOf(at(Consolation, round - 1, pair[0])), winnerOf(at(Consolation, round - 1, pair[1]))];
      lower.push({ ...at(Consolation, round, number), feeds });
    }
  }
  const last = lower.at(-1);
  const grandFinal = at(Regular, upperRounds + 1, 1);
  const fromBelow = last ? winnerOf(last) : loserOf(at(Regular, 1, 1));
  return [
    ...upper,
    ...lower,
    { ...grandFinal, feeds: [winnerOf(at(Regular, upperRounds, 1)), fromBelow] },
    {
      ...at(Regular, upperRounds + 2, 1),
      feeds: [
        { from: grandFinal, takes: 'side' },
        { from: grandFinal, takes: 'side' },
      ],
      isRematch: true,
    },
  ];
}
