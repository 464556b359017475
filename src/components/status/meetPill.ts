import { MeetParticipantStatus, MeetStatus, MeetType } from 'contract';
import { Colors } from '~/common/colors';
import type { Meet } from '~/stores/meets';
import { scheduleAnswers } from './meetAnswers';
import { type PillLook, pillLook } from './pillLook';

const { DARKGRAY, GREEN, MEDIUMGREEN, PURPLE, RED } = Colors;
const full = pillLook('common:full', PURPLE);

/** The signed-in user's status for a meet in a schedule. The first matching rule wins. */
export function meetPill(meet: Meet): PillLook | null {
  const { userParticipant: own, isPast } = meet;
  // "Full" is irrelevant once the meet is over.
  const isFull = meet.type === MeetType.Managed && meet.isFull && !isPast;
  if (meet.type === MeetType.Listing)
    return pillLook('meets:listing', own?.isHost || own?.isCoach ? MEDIUMGREEN : DARKGRAY);
  if (meet.status === MeetStatus.Cancelled) return pillLook('common:cancelled', RED);
  if (meet.isSendingAnswer) return pillLook('common:sending', DARKGRAY);
  if (!own) return meet.isInClub && isFull ? full : null;
  if (own.isHost) return isFull ? full : pillLook(isPast ? 'common:hosted' : 'common:hosting', GREEN);
  if (own.isPaymentCollector) return pillLook('common:payment_collector', MEDIUMGREEN);
  if (own.isCoach) return pillLook('common:coaching', MEDIUMGREEN);
  if (own.isReferee) return pillLook('common:referee', MEDIUMGREEN);
  if (own.status === MeetParticipantStatus.Approved && isPast) return pillLook('common:joined', MEDIUMGREEN);
  if (own.status === MeetParticipantStatus.Invited && isFull) return full;
  return scheduleAnswers[own.status] ?? null;
}
