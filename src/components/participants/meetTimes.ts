import { areTeamsBlind, isTooLateToCancel, MeetParticipantType, MeetStatus } from 'contract';
import type { Meet } from '~/stores/meets';

// Time windows around a meet. Instants are Unix seconds, so a difference is the same in every time zone.

const DROP_IN_MINUTES = 30;
const DAY_MINUTES = 1440;

type Start = Pick<Meet, 'startDateTime'>;

/** Truncated toward zero; negative when `to` is the earlier one. */
const minutesBetween = (from: number, to: number): number => Math.trunc((to - from) / 60);

/** A spot reserved at this time is a drop-in. */
export const isDropInTime = ({ startDateTime }: Start, at: number): boolean =>
  minutesBetween(startDateTime, at) > -DROP_IN_MINUTES;

/** A drop-in showed up without signing up: their spot was reserved around the start time. */
export const isDroppin = (meet: Start, spot: { referenceType: unknown; createdAt?: number }): boolean =>
  spot.referenceType === MeetParticipantType.Reserved && isDropInTime(meet, spot.createdAt ?? 0);

export const isWithinDayOfStart = ({ startDateTime }: Start, now: number): boolean =>
  minutesBetween(startDateTime, now) <= DAY_MINUTES;

export const isPastAfter24Hours = ({ endDateTime }: Meet, now: number): boolean =>
  minutesBetween(endDateTime, now) > DAY_MINUTES;

/** The meet has not started, but it is too late to cancel. */
export const isCancellationFrozen = ({ startDateTime, cancellationThreshold }: Meet, now: number): boolean =>
  now < startDateTime && isTooLateToCancel(startDateTime, cancellationThreshold, now);

/** The time in which hosts mark no-shows: from the start until a day after it. */
export function noShowPhase(meet: Meet, now: number): 'started' | 'ended' | null {
  if (meet.status === MeetStatus.Cancelled || minutesBetween(meet.startDateTime, now) < 0) return null;
  if (now <= meet.endDateTime) return 'started';
  return isWithinDayOfStart(meet, now) ? 'ended' : null;
}

/** Blind teams stay hidden from players until the reveal. */
export const areTeamsHidden = (meet: Meet, now: number): boolean =>
  areTeamsBlind(meet.startDateTime, meet.blindTeams, now) && !meet.userParticipant?.canManageMatches;
