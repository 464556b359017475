import {
  isLetIn,
  isTooLateToCancel,
  MeetParticipantRequirementStatus,
  MeetParticipantStatus,
  MeetParticipantType,
} from 'contract';
import type { Meet } from '../Meet';
import type { MeetParticipant } from './MeetParticipant';

const { Approved, Hold, Invited, Requested, Waitlist } = MeetParticipantStatus;

const isReserved = (own: MeetParticipant | undefined) => own?.referenceType === MeetParticipantType.Reserved;

/** Whether the join requirements apply. */
export const mustMeetRequirements = (own: MeetParticipant | undefined): boolean =>
  !own || !(own.hasRole || isLetIn(own.status, own.referenceType));

/** The status to request. The server decides the final status, and never grants a better one. */
export function statusToAskFor(meet: Meet, gates: MeetParticipantRequirementStatus): MeetParticipantStatus {
  const own = meet.userParticipant;
  if (own?.isConfirm) return Approved;
  const isInLine = own && (own.isWaitlist || own.isHold);
  if (isInLine && (isReserved(own) || !meet.autoApproval)) return own.status;
  const isWelcome = meet.autoApproval || own?.status === Invited || own?.isHost || isReserved(own);
  if (!isWelcome) return Requested;
  if (meet.isFull && meet.isGolfTeeTime) return Hold;
  const mustAsk = mustMeetRequirements(own) && gates !== MeetParticipantRequirementStatus.Approved;
  return mustAsk ? Requested : meet.isFull ? Waitlist : Approved;
}

/** What prevents leaving, or requires a warning first. */
export const LeaveObstacle = {
  None: 'none',
  /** Somebody else has to host the meet first. */
  IsOnlyHost: 'is_only_host',
  HasStarted: 'has_started',
  /** This close to the start, only a host can remove a player. */
  IsFrozen: 'is_frozen',
  /** The user's guests would be removed too. */
  HasGuests: 'has_guests',
} as const;
export type LeaveObstacle = (typeof LeaveObstacle)[keyof typeof LeaveObstacle];

/** False for the only host, who has nobody to write to. */
export const hasOtherHosts = ({ participants, states }: Meet): boolean =>
  participants.some(({ isHost, isIn, referenceId }) => isHost && isIn && referenceId !== states.user.userId);

/** Hosts decide who leaves late, so they may leave late themselves. */
export function obstacleToLeaving(meet: Meet, now: number): LeaveObstacle {
  const { cancellationThreshold, startDateTime, userParticipant: own } = meet;
  if (own?.isHost && !hasOtherHosts(meet)) return LeaveObstacle.IsOnlyHost;
  if (!own?.isHost && now >= startDateTime) return LeaveObstacle.HasStarted;
  const isFrozen = own?.isConfirm && isTooLateToCancel(startDateTime, cancellationThreshold, now);
  if (isFrozen && !own.isHost) return LeaveObstacle.IsFrozen;
  const isOwnGuest = ({ isDeclined, referenceType, referenceId }: MeetParticipant) =>
    referenceType === MeetParticipantType.PlusOne && referenceId === own?.referenceId && !isDeclined;
  return own && meet.participants.some(isOwnGuest) ? LeaveObstacle.HasGuests : LeaveObstacle.None;
}
