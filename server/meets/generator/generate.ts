import {
  GENERATOR_SIZES,
  MeetMatchGeneratorScheme,
  type Id,
  type MeetParticipantTeam,
} from '../../../contract/index.ts';
import { everyoneOnce } from './everyoneOnce.ts';
import { ladderRound, type LadderOptions, type PlayedMatch } from './ladder.ts';
import { packed } from './packing.ts';
import { rotatingPartners } from './partners.ts';
import type { Round } from './plan.ts';

const { LadderRun, RotatingPartners } = MeetMatchGeneratorScheme;

/** A random integer in [0, below). */
type Random = (below: number) => number;

export interface GeneratedMatch<Player> {
  /** Starts at 1. */
  round: number;
  court: number;
  sides: [Player[], Player[]];
}

export const canGenerate = (scheme: MeetMatchGeneratorScheme, count: number) =>
  count >= GENERATOR_SIZES[scheme].least && count <= GENERATOR_SIZES[scheme].most;

const plans = new Map<string, Round[]>();

/** The rounds, by player index. Deterministic, so that the number of rounds can be shown in advance. */
function planFor(scheme: MeetMatchGeneratorScheme, count: number, courts: number): Round[] {
  const atOnce = Math.min(courts, Math.floor(count / (scheme === RotatingPartners ? 4 : 2)));
  const key = `${scheme === RotatingPartners ? 'partners' : 'singles'} ${count} ${atOnce}`;
  let plan = plans.get(key);
  if (!plan) {
    plan = packed(scheme === RotatingPartners ? rotatingPartners(count) : everyoneOnce(count), atOnce);
    plans.set(key, plan);
  }
  return plan;
}

/** How many rounds it takes until everybody has played with everybody. */
export function totalRounds(scheme: MeetMatchGeneratorScheme, count: number, courts: number): number {
  if (!canGenerate(scheme, count)) return 0;
  return scheme === LadderRun ? 1 : planFor(scheme, count, courts).length;
}

/** Generates a full rotation of players or preset teams, assigned to the plan's positions at random. */
export function generate<Player extends Id | MeetParticipantTeam>(
  scheme: Exclude<MeetMatchGeneratorScheme, typeof LadderRun>,
  who: readonly Player[],
  courts: readonly number[],
  random: Random,
): GeneratedMatch<Player>[] {
  const shuffledPlayers = shuffled(who, random);
  return planFor(scheme, who.length, courts.length).flatMap((games, round) =>
    games.map(([side1, side2], court) => ({
      round: round + 1,
      court: courts[court]!,
      sides: [
        side1.map((position) => shuffledPlayers[position]!),
        side2.map((position) => shuffledPlayers[position]!),
      ],
    })),
  );
}

export function generateLadder(
  who: readonly Id[],
  courts: readonly number[],
  history: readonly PlayedMatch[],
  wishes: LadderOptions,
): GeneratedMatch<Id>[] {
  return ladderRound(who, courts.length, history, wishes).map((sides, court) => ({
    round: 1,
    court: courts[court]!,
    sides,
  }));
}

function shuffled<T>(list: readonly T[], random: Random): T[] {
  const all = [...list];
  for (let last = all.length - 1; last > 0; last--) {
    const other = random(last + 1);
    [all[last], all[other]] = [all[other]!, all[last]!];
  }
  return all;
}
