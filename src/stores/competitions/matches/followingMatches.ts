import { CompetitionStage } from 'contract';
import type { Competition } from '../Competition';
import { CompetitionDrawFormat, drawFormatOf } from '../drawFormats';
import type { CompetitionMatch } from './CompetitionMatch';

/** The bracket matches that depend on this one: one in each later round, and the third-place match. */
export function followingMatches(competition: Competition, match: CompetitionMatch): CompetitionMatch[] {
  const isElimination = drawFormatOf(competition.drawFormat) === CompetitionDrawFormat.Elimination;
  const isInBracket = isElimination || match.stage !== CompetitionStage.Regular;
  if (!isInBracket || match.round === null || match.number === null) return [];

  const later = competition.matches.filter(
    ({ stage, round, number }) =>
      stage === match.stage && round !== null && number !== null && round > match.round!,
  );
  const last = Math.max(...later.map(({ round }) => round!));
  return later.filter(({ round, number }) => {
    const steps = round! - match.round!;
    const isOnTheWay = number === Math.ceil(match.number! / 2 ** steps);
    return isOnTheWay || (round === last && steps === 1 && number === 2);
  });
}
