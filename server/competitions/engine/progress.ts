import {
  areSeedsLocked,
  CompetitionStage,
  hasBracketBegun,
  isGenerated,
  isInBracket,
  type Uuid,
} from '../../../contract/index.ts';
import { advance, withSides, sidesOf, type Entrant, type NewMatch } from './advance.ts';
import { doubleElimination, singleElimination, type Slot } from './bracket.ts';
import { drawPlayoffs } from './draw.ts';
import { familyOf, timesOf } from './format.ts';
import { isSettled } from './rules.ts';
import { seedsFromPools, withSeeds } from './seeds.ts';
import { byId, type Match, type Tournament } from './types.ts';

const { Consolation, Playoff, Regular } = CompetitionStage;

/** Reconstructs this stage's bracket from its generated matches. */
function slotsOf({ matches, format }: Tournament, stage: CompetitionStage): Slot[] {
  const generated = matches.filter((match) => match.stage === stage && isGenerated(match));
  const opening = generated.filter(({ round }) => round === 1).length;
  if (!opening) return [];
  const rounds = Math.log2(opening) + 1;
  if (familyOf(format) === 'elimination' && timesOf(format) === 2) return doubleElimination(rounds);
  const hasThirdPlace = generated.some(({ round, number }) => round === rounds && number === 2);
  return singleElimination(stage, rounds, rounds > 1 && hasThirdPlace);
}

/**
 * Updates a running competition after a result is entered or reverted: playoff seeds and later rounds.
 * Idempotent, since it uses only the current state.
 */
export function progress<M extends Match>(tournament: Tournament<M>, newMatch: NewMatch<M>): Tournament<M> {
  const { format, matches, teams } = tournament;
  const byHand = matches.filter((match) => !isGenerated(match));
  const generated = matches.filter(isGenerated);
  const teamsById = byId(teams);
  const advanced = (stage: CompetitionStage) =>
    advance(slotsOf(tournament, stage), generated, teamsById, format, newMatch);
  switch (familyOf(format)) {
    case 'elimination':
      return { ...tournament, matches: [...advanced(Regular), ...byHand] };
    case 'pool play': {
      const pools = generated.filter(({ stage }) => stage === Regular);
      // The playoffs begin once the pools are over. A corrected result often leaves the same teams in them, so their points
      // stay until it is entered.
      const isOpen = (match: M) => !isInBracket(match, format) && !isSettled(match, teamsById);
      const isCorrecting = areSeedsLocked(matches, format) && matches.some(isOpen);
      if (hasBracketBegun(matches, format) || isCorrecting)
        return {
          ...tournament,
          matches: [...pools, ...advanced(Playoff), ...advanced(Consolation), ...byHand],
        };
      const seeded = tournament.manual_seeding
        ? tournament
        : { ...tournament, teams: withSeeds(teams, seedsFromPools(tournament)) };
      return { ...seeded, matches: [...pools, ...drawPlayoffs(seeded, generated, newMatch), ...byHand] };
    }
    default:
      return tournament;
  }
}

/** Removes a deleted team: its bracket opponents get a bye, and its other matches are deleted. */
export function withoutTeam<M extends Match>({ matches, format }: Tournament<M>, id: Uuid): M[] {
  return matches.flatMap((match) => {
    if (match.team1_id !== id && match.team2_id !== id) return [match];
    if (!isGenerated(match) || !isInBracket(match, format)) return [];
    const [one, two] = sidesOf(match).map((side): Entrant => (side === id ? 'nobody' : side));
    return [withSides(match, [one!, two!])];
  });
}
