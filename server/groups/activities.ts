import {
  GET_ACTIVITIES_BY_GROUP_TYPES as Types,
  MeetType,
  type ClubActivityRecord,
  type ClubAttendanceRecord,
} from '../../contract/index.ts';
import type { Input } from '../core/http/input.ts';
import type { User } from '../core/data/users.ts';
import { competitionAttendance, competitionsOfClub, meetAttendance, meetsOfClub } from './hooks.ts';

const MOST_UPCOMING = 1000;

/**
 * A page of the club's activities. Despite their names, both bounds apply to the end time. An upper bound
 * alone requests past activities; anything else requests current and upcoming ones.
 */
export function activitiesIn(clubId: number, viewer: User, input: Input): ClubActivityRecord[] {
  const [min, max] = [input.integer('min_start_datetime'), input.integer('max_start_datetime')];
  const isPast = min == null && max != null;
  // Only the past has pages.
  const { offset, limit } = isPast ? input.page(20) : input.page(MOST_UPCOMING, MOST_UPCOMING);
  const types = input.texts('types');
  const meetTypes = input
    .integers('meet_types')
    .filter((type) => type === MeetType.Managed || type === MeetType.Listing);
  const wish = { isPast, min, max, meetTypes, limit: offset + limit };
  const has = (type: string) => !types.length || types.includes(type);
  const found = [
    ...(has(Types.Meets) ? meetsOfClub(clubId, viewer, wish) : []),
    ...(has(Types.Competitions) ? competitionsOfClub(clubId, viewer, wish) : []),
  ];
  const inOrder = (a: ClubActivityRecord, b: ClubActivityRecord) =>
    isPast ? b.end_datetime - a.end_datetime : a.start_datetime - b.start_datetime;
  return found.toSorted(inOrder).slice(offset, offset + limit);
}

/** The latest first. */
export const attendanceOf = (clubId: number, userId: number): ClubAttendanceRecord[] =>
  [...meetAttendance(clubId, userId), ...competitionAttendance(clubId, userId)].toSorted(
    (a, b) => b.start_datetime - a.start_datetime,
  );
