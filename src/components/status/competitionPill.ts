import {
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
  CompetitionTeamStatus,
} from 'contract';
import { Colors } from '~/common/colors';
import type { Competition } from '~/stores/competitions';
import { compactTeams, scheduleEntries } from './competitionStatuses';
import { type PillLook, pillLook } from './pillLook';

/** The user's status for a competition in a schedule. The first matching rule wins. */
export function competitionPill(competition: Competition): PillLook | null {
  const { isPast, status, userParticipant: own, userTeam: team } = competition;
  if (status === CompetitionStatus.Cancelled) return pillLook('common:cancelled', Colors.RED);
  if (!own) return null;
  if (own.isAdmin) return pillLook('common:admin', Colors.MEDIUMGREEN);
  if (own.isReferee) return pillLook('common:referee', Colors.MEDIUMGREEN);
  const { FreeAgent, Spectator } = CompetitionParticipantRole;
  if (own.role === Spectator) return pillLook('common:spectator', Colors.MEDIUMGREEN);
  if (own.role === FreeAgent) return pillLook('common:free_agent', Colors.MEDIUMGREEN);
  if (team?.status === CompetitionTeamStatus.Withdrawn) return compactTeams[team.status];
  // A team that was never confirmed did not play.
  if (team?.status === CompetitionTeamStatus.Pending && isPast) return null;
  if (own.status === CompetitionParticipantStatus.Approved && isPast)
    return pillLook('common:joined', Colors.GREEN);
  return scheduleEntries[own.status] ?? null;
}
