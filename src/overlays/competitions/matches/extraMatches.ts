import { CompetitionMatchSourceType, CompetitionMatchTeamStatus, CompetitionStage } from 'contract';
import { type Competition, CompetitionDrawFormat, type CompetitionMatch } from '~/stores/competitions';

export const isUserMade = (match: CompetitionMatch) => match.sourceType === CompetitionMatchSourceType.User;

export const hasBye = ({ team1Status, team2Status }: CompetitionMatch) =>
  team1Status === CompetitionMatchTeamStatus.Bye || team2Status === CompetitionMatchTeamStatus.Bye;

/**
 * Pool results seed the brackets, so another pool match would lock a bracket match that is being played, and wipe its
 * points if that changed who plays.
 */
export function acceptsExtraMatches(competition: Competition, stage: CompetitionStage): boolean {
  const format = competition.drawFormatData.value;
  if (stage !== CompetitionStage.Regular || format === CompetitionDrawFormat.RoundRobin) return true;
  if (format === CompetitionDrawFormat.Elimination) return false;
  return !competition.areSeedsLocked;
}
