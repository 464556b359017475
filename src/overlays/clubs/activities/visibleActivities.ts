import {
  type ClubActivityRecord,
  type ClubMeetActivityRecord,
  GET_ACTIVITIES_BY_GROUP_TYPES,
  MeetParticipantStatus,
  type MeetParticipantRecord,
  MeetPrivacy,
} from 'contract';
import { getCurrentTimestamp } from '~/common/time';
import stores from '~/stores';

const { Approved, Hold, Requested, Waitlist } = MeetParticipantStatus;
const { Competitions, Meets } = GET_ACTIVITIES_BY_GROUP_TYPES;

export const ACTIVITY_KINDS = {
  all: [Meets, Competitions],
  meets: [Meets],
  competitions: [Competitions],
} as const;
export type ActivityFilter = keyof typeof ACTIVITY_KINDS;

const isPublic = ({ privacy }: ClubActivityRecord) => privacy === MeetPrivacy.Public;
const endOf = (meet: ClubMeetActivityRecord) => meet.start_datetime + meet.duration;

/** What the list's record says, or the cached meet, which has changed since if the meet was moved or filled up. */
function current(activity: ClubActivityRecord): ClubActivityRecord {
  const meet = activity.context === 'meet' ? stores.states.meets.getUserMeet(activity.id) : undefined;
  if (activity.context !== 'meet' || !meet) return activity;
  const count = (...wanted: MeetParticipantStatus[]) =>
    meet.participants.filter(({ status }) => wanted.includes(status)).length;
  return {
    ...activity,
    name: meet.name,
    status: meet.status,
    privacy: meet.privacy,
    start_datetime: meet.startDateTime,
    end_datetime: meet.endDateTime,
    duration: meet.duration,
    num_players: meet.numPlayers,
    location: meet.rawValue('location') ?? null,
    user_participant: (meet.userParticipant?.toJSON() ?? null) as MeetParticipantRecord | null,
    // A getter, because only the cards in view count the participants.
    get participants_status_count() {
      return {
        joined: count(Approved),
        waitlisted: count(Waitlist, Hold),
        requested: count(Requested),
        no_show: 0,
      };
    },
  };
}

/** Earliest first. A private meet also shows to somebody outside the club who takes part in it. */
export function upcomingActivities(
  all: readonly ClubActivityRecord[],
  seesPrivate: boolean,
  now = getCurrentTimestamp(),
): ClubActivityRecord[] {
  return all
    .map(current)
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
