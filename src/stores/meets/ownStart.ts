import type { ZonedTime } from '~/common/time';
import type { MeetParticipant } from './participants/MeetParticipant';

interface Started {
  startDateTime: number;
  startDateTimeLocalMoment: ZonedTime;
  userParticipant?: Pick<MeetParticipant, 'slot'> | null;
}

/** When the signed-in user starts: a golfer at their tee time. */
export function ownStartOf(meet: Started): number {
  const slot = meet.userParticipant?.slot ?? null;
  if (slot === null) return meet.startDateTime;
  return meet.startDateTimeLocalMoment.atTimeOfDay(slot).unix();
}
