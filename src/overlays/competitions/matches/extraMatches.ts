import { CompetitionMatchSourceType, CompetitionMatchTeamStatus, CompetitionStage } from 'contract';
import { type Competition, CompetitionDrawFormat, type CompetitionMatch } from '~/stores/competitions';

export const isUserMade = (match: CompetitionMatch) => match.sourceType === CompetitionMatchSourceType.User;

export const hasBye = ({ team1Status, team2Status }: CompetitionMatch) =>
  team1Status === CompetitionMatchTeamStatus.Bye || team2Status === CompetitionMatchTeamStatus.Bye;

/** Opening a match to score it sets 0:0, when nobody has played yet. */
const hasPoints = ({ scores }: CompetitionMatch) =>
  scores.some(({ team1Score, team2Score }) => Boolean(team1Score || team2Score));

/**
 * Pool results seed the brackets, so another pool match would lock a bracket match that is being played, and wipe its
 * points if that changed who plays.
 */
export function acceptsExtraMatches(competition: Competition, stage: CompetitionStage): boolean {
  const format = competition.drawFormatData.value;
  if (stage !== CompetitionStage.Regular || format === CompetitionDrawFormat.RoundRobin) return true;
  if (format === CompetitionDrawFormat.Elimination) return false;
  const isBracketMatch = (match: CompetitionMatch) => !isUserMade(match) && match.stage !== stage;
  return !competition.hasBracketBegun && !competition.matches.filter(isBracketMatch).some(hasPoints);
}
