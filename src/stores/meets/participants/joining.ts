import { MeetParticipantRequirementStatus, MeetParticipantStatus, MeetParticipantType } from 'contract';
import type { Meet } from '../Meet';
import type { MeetParticipant } from './MeetParticipant';

const { Approved, Hold, Invited, Requested, Waitlist } = MeetParticipantStatus;

const isReserved = (own: MeetParticipant | undefined) => own?.referenceType === MeetParticipantType.Reserved;

/** The gates are for whoever answers afresh: not for the invited, those who have a place or wait for one, and staff. */
export function answersAfresh(own: MeetParticipant | undefined): boolean {
  if (!own) return true;
  const isInLine = own.isConfirm || own.isWaitlist || own.isHold;
  return !isInLine && !own.hasRole && !isReserved(own) && own.status !== Invited;
}

/** The status to ask for. The server has the last word, and never gives a better one. */
export function statusToAskFor(meet: Meet, gates: MeetParticipantRequirementStatus): MeetParticipantStatus {
  const own = meet.userParticipant;
  if (own?.isConfirm) return Approved;
  const isInLine = own && (own.isWaitlist || own.isHold);
  if (isInLine && (isReserved(own) || !meet.autoApproval)) return own.status;
  const isWelcome = meet.autoApproval || own?.status === Invited || own?.isHost || isReserved(own);
  if (!isWelcome) return Requested;
  if (meet.isFull && meet.isGolfTeeTime) return Hold;
  const mustAsk = answersAfresh(own) && gates !== MeetParticipantRequirementStatus.Approved;
  return mustAsk ? Requested : meet.isFull ? Waitlist : Approved;
}

/** What stands in the way of leaving, or has to be said before. */
export const LeaveObstacle = {
  None: 'none',
  HasStarted: 'has_started',
  /** So close to the start only the hosts can let somebody go. */
  IsFrozen: 'is_frozen',
  /** The guests would go, too. */
  HasGuests: 'has_guests',
} as const;
export type LeaveObstacle = (typeof LeaveObstacle)[keyof typeof LeaveObstacle];

export function obstacleToLeaving(meet: Meet, now: number): LeaveObstacle {
  const { cancellationThreshold, startDateTime, userParticipant: own } = meet;
  const untilStart = startDateTime - now;
  if (untilStart <= 0) return LeaveObstacle.HasStarted;
  if (cancellationThreshold && own?.isConfirm && untilStart < cancellationThreshold)
    return LeaveObstacle.IsFrozen;
  const isOwnGuest = ({ referenceType, referenceId }: MeetParticipant) =>
    referenceType === MeetParticipantType.PlusOne && referenceId === own?.referenceId;
  return own && meet.participants.some(isOwnGuest) ? LeaveObstacle.HasGuests : LeaveObstacle.None;
}
