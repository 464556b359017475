import {
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
  CompetitionTeamMemberStatus,
  CompetitionTeamStatus,
} from 'contract';
import { Colors } from '~/common/colors';
import type { Competition } from '~/stores/competitions';
import { compactMemberships, compactTeams } from './competitionStatuses';
import { type PillLook, pillLook } from './pillLook';

/** The signed-in user's status on a compact competition card. The first matching rule wins. */
export function compactCompetitionPill(competition: Competition): PillLook | null {
  const { status, takesTeams, userParticipant: own, userTeam: team } = competition;
  if (status === CompetitionStatus.Cancelled) return pillLook('common:cancelled', Colors.RED);
  if (status === CompetitionStatus.Draft) return pillLook('competitions:draft', Colors.MEDIUMGRAY);
  if (own?.isReferee) return pillLook('common:referee', Colors.MEDIUMGREEN);
  if (team?.status === CompetitionTeamStatus.Pending && !takesTeams)
    return pillLook('competitions:left_out', Colors.RED);
  if (team && compactTeams[team.status]) return compactTeams[team.status];
  if (!team && own) {
    const { Invited, Requested } = CompetitionParticipantStatus;
    const { FreeAgent, Spectator } = CompetitionParticipantRole;
    if (own.status === Invited) return pillLook('common:invited', Colors.ORANGE);
    if (own.role === Spectator && own.status === Requested) return pillLook('common:requested', Colors.BLUE);
    if (own.role === FreeAgent) return pillLook('common:free_agent', Colors.MEDIUMGREEN);
  }
  return membershipPill(competition);
}

/** For a pending team invitation or join request. */
function membershipPill({ teamMembers, userParticipant: own }: Competition): PillLook | null {
  if (!own) return null;
  const { Requested, Invited, Declined } = CompetitionTeamMemberStatus;
  const answers = teamMembers
    .filter(({ competitionParticipantId }) => competitionParticipantId === own.id)
    .map(({ status }) => status);
  const first = [Requested, Invited, Declined].find((status) => answers.includes(status));
  return first === undefined ? null : compactMemberships[first];
}
