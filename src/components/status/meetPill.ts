import { MeetParticipantStatus, MeetStatus, MeetType } from 'contract';
import { Colors } from '~/common/colors';
import type { Meet } from '~/stores/meets';
import type { PillLook } from './pillLook';

const { Approved, Declined, Hold, Invited, Maybe, Requested, Waitlist } = MeetParticipantStatus;

const full: PillLook = { i18nKey: 'common:full', color: Colors.PURPLE };

const byAnswer: Partial<Record<MeetParticipantStatus, PillLook>> = {
  [Hold]: { i18nKey: 'common:hold', color: Colors.DARKGRAY },
  [Waitlist]: { i18nKey: 'common:waitlisted', color: Colors.ORANGE },
  [Invited]: { i18nKey: 'common:invited', color: Colors.ORANGE },
  [Requested]: { i18nKey: 'common:requested', color: Colors.BLUE },
  [Maybe]: { i18nKey: 'common:maybe', color: Colors.ORANGE },
  [Declined]: { i18nKey: 'common:cantGo', color: Colors.RED },
};

/** The signed-in user's status for a meet in a schedule. The first matching rule wins. */
export function meetPill(meet: Meet): PillLook | null {
  const { userParticipant: own, isPast } = meet;
  // "Full" is irrelevant once the meet is over.
  const isFull = meet.type === MeetType.Managed && meet.isFull && !isPast;
  if (meet.type === MeetType.Listing)
    return {
      i18nKey: 'meets:listing',
      color: own?.isHost || own?.isCoach ? Colors.MEDIUMGREEN : Colors.DARKGRAY,
    };
  if (meet.status === MeetStatus.Cancelled) return { i18nKey: 'common:cancelled', color: Colors.RED };
  if (!own) return meet.isInClub && isFull ? full : null;
  if (own.isHost)
    return isFull ? full : { i18nKey: isPast ? 'common:hosted' : 'common:hosting', color: Colors.GREEN };
  if (own.isPaymentCollector) return { i18nKey: 'common:payment_collector', color: Colors.MEDIUMGREEN };
  if (own.isCoach) return { i18nKey: 'common:coaching', color: Colors.MEDIUMGREEN };
  if (own.isReferee) return { i18nKey: 'common:referee', color: Colors.MEDIUMGREEN };
  if (own.status === Approved)
    return { i18nKey: isPast ? 'common:joined' : 'common:joining', color: Colors.MEDIUMGREEN };
  if (own.status === Invited && isFull) return full;
  return byAnswer[own.status] ?? null;
}
