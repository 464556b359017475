import { CompetitionMatchParticipantStatus, CompetitionMatchStatus, CompetitionStatus } from 'contract';
import { useState } from 'react';
import stores from '~/stores';
import type { CompetitionMatch } from '~/stores/competitions';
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

/**
 * For the buttons that set whether a participant can play, by default the user. `sending` is the answer that the server
 * hasn't confirmed yet.
 */
export function useAvailability(match: CompetitionMatch, participant = match.competition?.userParticipant) {
  const [sending, setSending] = useState<CompetitionMatchParticipantStatus>();
  const answer = async (status: CompetitionMatchParticipantStatus): Promise<boolean> => {
    if (!participant || sending !== undefined) return false;
    setSending(status);
    const entryId = matchEntryOf(match, participant.id)?.id;
    const { isSuccess } = await stores.services.competitions.match.participant
      .onUpsertCompetitionMatchParticipant(participant.competitionId, match.id, entryId, {
        competitionParticipantId: participant.id,
        status,
      })
      .finally(() => setSending(undefined));
    return isSuccess;
  };
  return { sending, answer };
}
