import {
  type ClubActivityRecord,
  type ClubMeetActivityRecord,
  GET_ACTIVITIES_BY_GROUP_TYPES,
  MeetPrivacy,
} from 'contract';
import { getCurrentTimestamp } from '~/common/time';

const { Competitions, Meets } = GET_ACTIVITIES_BY_GROUP_TYPES;

export const ACTIVITY_KINDS = {
  all: [Meets, Competitions],
  meets: [Meets],
  competitions: [Competitions],
} as const;
export type ActivityFilter = keyof typeof ACTIVITY_KINDS;

const isPublic = ({ privacy }: ClubActivityRecord) => privacy === MeetPrivacy.Public;
const endOf = (meet: ClubMeetActivityRecord) => meet.start_datetime + meet.duration;

/** Earliest first. A private meet also shows to somebody outside the club who takes part in it. */
export function upcomingActivities(
  all: readonly ClubActivityRecord[],
  seesPrivate: boolean,
  now = getCurrentTimestamp(),
): ClubActivityRecord[] {
  return all
    .filter((item) =>
      item.context === 'meet'
        ? endOf(item) > now && (isPublic(item) || seesPrivate || Boolean(item.user_participant))
        : isPublic(item) || seesPrivate,
    )
    .toSorted((a, b) => a.start_datetime - b.start_datetime);
}

/** Latest first. */
export function pastActivities(
  all: readonly ClubActivityRecord[],
  seesPrivate: boolean,
  now = getCurrentTimestamp(),
): ClubActivityRecord[] {
  return all
    .filter((item) => (isPublic(item) || seesPrivate) && (item.context !== 'meet' || endOf(item) < now))
    .toSorted((a, b) => b.end_datetime - a.end_datetime);
}
