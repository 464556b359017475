import { isKudosTimeOver, KUDOS_TIME, MeetParticipantType, wasAbsent } from 'contract';
import { getCurrentTimestamp } from '~/common/time';
import type { Meet } from '~/stores/meets';

/** True if the user and at least one other player took part. */
function hasPlayersToThank({ participants, states, userParticipant: own }: Meet): boolean {
  if (!own || wasAbsent(own.tags) || !own.isIn) return false;
  return participants.some(
    (entry) =>
      entry.isIn &&
      (entry.isConfirm || entry.isCoach) &&
      entry.referenceType !== MeetParticipantType.PlusOne &&
      entry.referenceId !== null &&
      entry.referenceId !== states.user.userId &&
      !entry.isNoShow,
  );
}

export const mayGiveKudos = (meet: Meet): boolean =>
  !meet.hasGivenKudos && !isKudosTimeOver(meet.endDateTime, getCurrentTimestamp()) && hasPlayersToThank(meet);

/** How many hours are left to give kudos. */
export const hoursLeft = ({ endDateTime }: Meet): number =>
  Math.max(1, Math.floor((endDateTime + KUDOS_TIME - getCurrentTimestamp()) / 3600));
