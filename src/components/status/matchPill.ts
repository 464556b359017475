import { CompetitionMatchParticipantStatus, CompetitionMatchStatus } from 'contract';
import { Colors } from '~/common/colors';
import { type PillLook, pillLook } from './pillLook';
import { type CompetitionMatch, CompetitionMatchResultUIStatus } from '~/stores/competitions';

/** The user's result in a match, or their availability for it. */
export function matchPill(match: CompetitionMatch): PillLook | null {
  const { competition, status, team1Id, team2Id, UIResult, userParticipant } = match;
  const { Draw, Team1Winner, Team2Winner } = CompetitionMatchResultUIStatus;
  const teamId = competition?.userTeam?.id;
  const winnerId = UIResult === Team1Winner ? team1Id : UIResult === Team2Winner ? team2Id : null;
  if (winnerId && teamId && (teamId === team1Id || teamId === team2Id))
    return teamId === winnerId
      ? pillLook('matches:winner', Colors.MEDIUMGREEN)
      : pillLook('matches:losses', Colors.RED);
  if (UIResult === Draw) return pillLook('matches:draw', Colors.MEDIUMGRAY);
  if (status === CompetitionMatchStatus.Completed) return pillLook('matches:finalized', Colors.BLUE);
  if (status === CompetitionMatchStatus.Cancelled) return pillLook('common:cancelled', Colors.BLUE);
  switch (userParticipant?.status) {
    case CompetitionMatchParticipantStatus.Available:
      return pillLook('common:going', Colors.MEDIUMGREEN);
    case CompetitionMatchParticipantStatus.Maybe:
      return pillLook('common:maybe', Colors.ORANGE);
    case CompetitionMatchParticipantStatus.Unavailable:
      return pillLook('common:cant_go', Colors.RED);
    default:
      return null;
  }
}
