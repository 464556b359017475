import { MeetParticipantStatus } from 'contract';
import type { Meet } from '~/stores/meets';

const { Approved, Requested, Waitlist } = MeetParticipantStatus;

/** Users who are waitlisted or awaiting approval already have chat access. */
export function isOutsideChat({ userParticipant: own }: Meet): boolean {
  if (!own) return true;
  const isInLine = own.status === Approved || own.status === Waitlist || own.status === Requested;
  return !isInLine && !own.hasRole && !own.isPaymentCollector;
}
