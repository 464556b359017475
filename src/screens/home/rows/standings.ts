/*
 * Reduces a competition and the user's own participant record to one label with a colour, or to
 * null when there is nothing to show. The checks go from the competition as a whole to the user's
 * function and role in it, and last to the participation status.
 */
import { CompetitionParticipantRole, CompetitionParticipantStatus, CompetitionStatus } from 'contract';
import { Colors } from '~/common/colors';
import { type Standing, standing } from '~/components/meets/standing';
import type { Competition } from '~/stores/competitions';

/** The user's status in a competition. The first matching rule wins. */
export function competitionStanding(competition: Competition): Standing | null {
  const { isPast, status, userParticipant: own } = competition;
  // Stands before the participant check, so that a user who takes no part sees the cancellation
  // too.
  if (status === CompetitionStatus.Cancelled) return standing('common:cancelled', Colors.RED);
  if (!own) return null;
  // A user who is both admin and referee is shown as admin.
  if (own.isAdmin) return standing('common:admin', Colors.MEDIUMGREEN);
  if (own.isReferee) return standing('common:referee', Colors.MEDIUMGREEN);
  const { FreeAgent, Spectator } = CompetitionParticipantRole;
  if (own.role === Spectator) return standing('common:spectator', Colors.MEDIUMGREEN);
  if (own.role === FreeAgent) return standing('common:free_agent', Colors.MEDIUMGREEN);
  switch (own.status) {
    case CompetitionParticipantStatus.Approved:
      return standing(isPast ? 'common:joined' : 'common:joining', Colors.GREEN);
    case CompetitionParticipantStatus.Invited:
      return standing('common:invited', Colors.ORANGE);
    case CompetitionParticipantStatus.Requested:
      return standing('meets:requested', Colors.BLUE);
    case CompetitionParticipantStatus.Declined:
      return standing('common:cantGo', Colors.RED);
    default:
      return null;
  }
}
