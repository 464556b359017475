import type {
  ClubActivityRecord,
  ClubAttendanceRecord,
  ClubRankingEntry,
  MeetType,
  Uuid,
} from '../../contract/index.ts';
import { hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';

/** Hooks for data that other domains add to a club. Implementations must omit inaccessible activities. */

/** A half-open interval: [from, to). */
export interface Period {
  from: number;
  to: number;
}

interface ActivityQuery {
  /** If true, ended activities, latest end first. Otherwise the rest, earliest start first. */
  isPast: boolean;
  /** Bounds on the end time. */
  min: number | null;
  max: number | null;
  /** Empty for all. */
  meetTypes: readonly MeetType[];
  limit: number;
}

type Activities = [clubId: number, viewer: User, wish: ActivityQuery];
export const meetsOfClub = hook<Activities, ClubActivityRecord[]>(() => []);
export const competitionsOfClub = hook<Activities, ClubActivityRecord[]>(() => []);

interface ActivityCounts {
  active: number;
  past: number;
}
const NONE: ActivityCounts = { active: 0, past: 0 };
export const meetCountsOfClub = hook<[clubId: number, viewer: User], ActivityCounts>(() => NONE);
export const competitionCountsOfClub = hook<[clubId: number, viewer: User], ActivityCounts>(() => NONE);

/** ISO weekdays of the active schedules that the viewer may see. */
export const scheduleDaysOfClub = hook<[clubId: number, viewer: User], number[]>(() => []);

interface NextActivity {
  name: string | null;
  start_datetime: number;
}
export const nextMeetOfClub = hook<[clubId: number, viewer: User], NextActivity | null>(() => null);
export const nextCompetitionOfClub = hook<[clubId: number, viewer: User], NextActivity | null>(() => null);

/** A member's entries in the club's activities, in any status. */
type Attendance = [clubId: number, userId: number];
export const meetAttendance = hook<Attendance, ClubAttendanceRecord[]>(() => []);
export const competitionAttendance = hook<Attendance, ClubAttendanceRecord[]>(() => []);

/** Totals for the club's activities that ended within the period, excluding cancelled ones. */
export interface ClubPlay {
  activities: number;
  /** The total capacity of the activities that have a limit. */
  spots: number;
  /** How much of that capacity was filled. */
  taken: number;
  /** The number of activities per user. */
  players: ClubRankingEntry[];
}
const NOTHING: ClubPlay = { activities: 0, spots: 0, taken: 0, players: [] };
export const playOfClub = hook<[clubId: number, period: Period], ClubPlay>(() => NOTHING);
export const competitionPlayOfClub = hook<[clubId: number, period: Period], ClubPlay>(() => NOTHING);

/** The competitions of the club that ended within the period. */
export const competitionsPlayedInClub = hook<[clubId: number, period: Period], Uuid[]>(() => []);

/** The number of kudos of this dimension that each user received in the club. */
export const kudosOfClub = hook<[clubId: number, period: Period, dimensionId: number], ClubRankingEntry[]>(
  () => [],
);

/** The sum of this stat for each person. */
export const statsOfClub = hook<[clubId: number, period: Period, statId: number], ClubRankingEntry[]>(
  () => [],
);
