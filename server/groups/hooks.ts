import type {
  ClubActivityRecord,
  ClubAttendanceRecord,
  ClubRankingEntry,
  MeetType,
} from '../../contract/index.ts';
import { hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';

/** What a club shows of other domains, which answer these. Closed activities are left out by whoever answers. */

/** Half-open: from the first second up to, but without, the last. */
export interface Period {
  from: number;
  to: number;
}

interface ActivityWish {
  /** Over, the latest end first; else not over yet, the earliest start first. */
  isPast: boolean;
  /** Bounds of the end. */
  min: number | null;
  max: number | null;
  /** Empty for all. */
  meetTypes: readonly MeetType[];
  limit: number;
}

type Activities = [clubId: number, viewer: User, wish: ActivityWish];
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

/** A member's entries in the club's activities, whatever became of them. */
type Attendance = [clubId: number, userId: number];
export const meetAttendance = hook<Attendance, ClubAttendanceRecord[]>(() => []);
export const competitionAttendance = hook<Attendance, ClubAttendanceRecord[]>(() => []);

/** What was played in the club's activities that ended within the period; cancelled ones do not count. */
export interface ClubPlay {
  activities: number;
  /** Of those activities that have a limit. */
  places: number;
  /** How many of these places were taken. */
  taken: number;
  /** In how many activities each person took part. */
  players: ClubRankingEntry[];
}
const NOTHING: ClubPlay = { activities: 0, places: 0, taken: 0, players: [] };
export const playOfClub = hook<[clubId: number, period: Period], ClubPlay>(() => NOTHING);
export const competitionPlayOfClub = hook<[clubId: number, period: Period], ClubPlay>(() => NOTHING);

/** How many kudos of this dimension each person got there. */
export const kudosOfClub = hook<[clubId: number, period: Period, dimensionId: number], ClubRankingEntry[]>(
  () => [],
);

/** The sum of this stat for each person. */
export const statsOfClub = hook<[clubId: number, period: Period, statId: number], ClubRankingEntry[]>(
  () => [],
);
