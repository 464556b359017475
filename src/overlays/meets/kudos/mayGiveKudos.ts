import { MeetParticipantTag, MeetParticipantType } from 'contract';
import { getCurrentTimestamp, getMoment } from '~/common/time';
import type { Meet } from '~/stores/meets';

/** The number of calendar days in which kudos can be given. */
const DAYS = 3;
const WINDOW = DAYS * 86_400;

const { Dropper, Excused, NoShow } = MeetParticipantTag;
const AWAY: readonly MeetParticipantTag[] = [Dropper, Excused, NoShow];

/** True if the user and at least one other player took part. */
function hasPlayersToThank({ participants, states, userParticipant: own }: Meet): boolean {
  if (!own || own.tags.some((tag) => AWAY.includes(tag)) || !(own.isConfirm || own.hasRole)) return false;
  return participants.some(
    (entry) =>
      (entry.isConfirm || entry.isCoach) &&
      entry.referenceType !== MeetParticipantType.PlusOne &&
      entry.referenceId !== null &&
      entry.referenceId !== states.user.userId &&
      !entry.isNoShow,
  );
}

export function mayGiveKudos(meet: Meet): boolean {
  const since = getMoment(meet.community?.timezone).subtract(DAYS, 'day').unix();
  return !meet.hasGivenKudos && meet.endDateTime >= since && hasPlayersToThank(meet);
}

/** How many hours are left to give kudos. */
export const hoursLeft = ({ endDateTime }: Meet): number =>
  Math.floor((endDateTime + WINDOW - getCurrentTimestamp()) / 3600);
