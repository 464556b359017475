import { CompetitionMatchParticipantStatus, CompetitionMatchStatus } from 'contract';
import { Colors } from '~/common/colors';
import { type Standing, standing } from '~/components/meets/standing';
import { type CompetitionMatch, CompetitionMatchResultUIStatus } from '~/stores/competitions';

/** The user's result in a match, or their availability for it. */
export function matchStanding(match: CompetitionMatch): Standing | null {
  const { competition, status, team1Id, team2Id, UIResult, userParticipant } = match;
  const { Draw, Team1Winner, Team2Winner } = CompetitionMatchResultUIStatus;
  const teamId = competition?.userTeam?.id;
  const winnerId = UIResult === Team1Winner ? team1Id : UIResult === Team2Winner ? team2Id : null;
  if (winnerId && teamId && (teamId === team1Id || teamId === team2Id))
    return teamId === winnerId
      ? standing('matches:winner', Colors.MEDIUMGREEN)
      : standing('matches:losses', Colors.RED);
  if (UIResult === Draw) return standing('matches:draw', Colors.MEDIUMGRAY);
  if (status === CompetitionMatchStatus.Completed) return standing('matches:finalized', Colors.BLUE);
  if (status === CompetitionMatchStatus.Cancelled) return standing('common:cancelled', Colors.BLUE);
  switch (userParticipant?.status) {
    case CompetitionMatchParticipantStatus.Available:
      return standing('common:going', Colors.MEDIUMGREEN);
    case CompetitionMatchParticipantStatus.Maybe:
      return standing('common:maybe', Colors.ORANGE);
    case CompetitionMatchParticipantStatus.Unavailable:
      return standing('common:cant_go', Colors.RED);
    default:
      return null;
  }
}
