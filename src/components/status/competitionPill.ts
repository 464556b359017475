import { CompetitionParticipantRole, CompetitionParticipantStatus, CompetitionStatus } from 'contract';
import { Colors } from '~/common/colors';
import { type PillLook, pillLook } from './pillLook';
import type { Competition } from '~/stores/competitions';

/** The user's status in a competition. The first matching rule wins. */
export function competitionPill(competition: Competition): PillLook | null {
  const { isPast, status, userParticipant: own } = competition;
  if (status === CompetitionStatus.Cancelled) return pillLook('common:cancelled', Colors.RED);
  if (!own) return null;
  if (own.isAdmin) return pillLook('common:admin', Colors.MEDIUMGREEN);
  if (own.isReferee) return pillLook('common:referee', Colors.MEDIUMGREEN);
  const { FreeAgent, Spectator } = CompetitionParticipantRole;
  if (own.role === Spectator) return pillLook('common:spectator', Colors.MEDIUMGREEN);
  if (own.role === FreeAgent) return pillLook('common:free_agent', Colors.MEDIUMGREEN);
  switch (own.status) {
    case CompetitionParticipantStatus.Approved:
      return pillLook(isPast ? 'common:joined' : 'common:joining', Colors.GREEN);
    case CompetitionParticipantStatus.Invited:
      return pillLook('common:invited', Colors.ORANGE);
    case CompetitionParticipantStatus.Requested:
      return pillLook('meets:requested', Colors.BLUE);
    case CompetitionParticipantStatus.Declined:
      return pillLook('common:cantGo', Colors.RED);
    default:
      return null;
  }
}
