import { CompetitionMatchParticipantStatus, CompetitionMatchStatus } from 'contract';
import { Colors } from '~/common/colors';
import { type PillLook, pillLook } from './pillLook';
import { type CompetitionMatch, CompetitionMatchResultUIStatus } from '~/stores/competitions';

const { Available, Maybe, Unavailable, Unknown } = CompetitionMatchParticipantStatus;
const availability: Readonly<Record<CompetitionMatchParticipantStatus, PillLook | null>> = {
  [Available]: pillLook('common:going', Colors.MEDIUMGREEN),
  [Maybe]: pillLook('common:maybe', Colors.ORANGE),
  [Unavailable]: pillLook('common:cant_go', Colors.RED),
  [Unknown]: null,
};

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
  return (userParticipant && availability[userParticipant.status]) ?? null;
}
