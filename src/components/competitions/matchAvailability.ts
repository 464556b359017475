import { CompetitionMatchParticipantStatus, CompetitionMatchStatus, CompetitionStatus } from 'contract';
import stores from '~/stores';
import type { Competition, CompetitionMatch, CompetitionParticipant } from '~/stores/competitions';
import { matchEntryOf } from './matchRoles';

/** The match is still to be played, so it matters who can come. Nobody has to come after a forfeit. */
export function isUpcoming(match: CompetitionMatch): boolean {
  const { competition, isRemoved, startDateTime, status } = match;
  const { Open, Started } = CompetitionStatus;
  return (
    (competition?.status === Open || competition?.status === Started) &&
    status === CompetitionMatchStatus.Pending &&
    !match.hasForfeit &&
    !isRemoved &&
    (!startDateTime || !competition.states.app.isPast(startDateTime))
  );
}

/** The user has not said yet whether they can play, and it still matters. */
export function isAnswerWanted(match: CompetitionMatch): boolean {
  const { Unknown } = CompetitionMatchParticipantStatus;
  return isUpcoming(match) && (match.userParticipant?.status ?? Unknown) === Unknown;
}

/** Optimistic. The participant stays a referee if they are one. */
export function saveAvailability(
  { competition, match }: { competition: Competition; match: CompetitionMatch },
  participant: CompetitionParticipant | undefined,
  status: CompetitionMatchParticipantStatus,
): void {
  if (!participant) return;
  const entry = matchEntryOf(match, participant.id);
  const service = stores.services.competitions.match.participant;
  void service.onUpsertCompetitionMatchParticipant(competition.id, match.id, entry?.id, {
    competitionParticipantId: participant.id,
    isReferee: entry?.isReferee ?? false,
    status,
  });
}
