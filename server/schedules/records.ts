import { MeetPrivacy, type AnyScheduleMeetRecord, type ScheduleRecord } from '../../contract/index.ts';
import { withHash } from '../core/http/hash.ts';
import type { User } from '../core/data/users.ts';
import { isClubAdmin, isIn, clubAccessOrNull, membershipOf } from '../groups/index.ts';
import { without } from '../core/objects.ts';
import { locationRecord } from '../core/locations.ts';
import {
  maySeeMeet,
  meetRecord,
  ownEntryRecord,
  publicFields,
  statusCounts,
  type Meet,
} from '../meets/index.ts';
import { clubOf, comingMeetsOf, plannedFor } from './publish.ts';
import type { Schedule, ScheduleDraft } from './stored.ts';

export const isScheduleAdmin = (viewer: User, schedule: Schedule) => isClubAdmin(viewer, clubOf(schedule));

/** The viewer's participant record in the schedule. */
export const ownPart = (schedule: Schedule, viewer: User) =>
  schedule.participants.find(({ reference_id }) => reference_id === viewer.id);

/** A private schedule is visible to club members, and a public one to anyone who may view the club. */
export function maySeeSchedule(viewer: User, schedule: Schedule, clubToken: string | null = null): boolean {
  const club = clubOf(schedule);
  if (ownPart(schedule, viewer) || isClubAdmin(viewer, club)) return true;
  const isOpen = clubAccessOrNull(viewer, club, clubToken)?.isInside ?? false;
  return isOpen && (schedule.privacy === MeetPrivacy.Public || isIn(membershipOf(club.id, viewer.id)));
}

export function scheduleRecord(schedule: Schedule, viewer: User): ScheduleRecord {
  const record = {
    ...without(schedule as ScheduleDraft, ['weeks_done', 'versions', 'created_by', 'created_at']),
    // Nobody reads that they play every week while a block keeps them out.
    participants: plannedFor(schedule) as ScheduleDraft['participants'],
    location: locationRecord(schedule.location_id),
    meet_ids: comingMeetsOf(schedule).map(({ id }) => id),
  };
  return withHash('schedules', schedule.id, viewer, [], record);
}

/** A meet as listed on its schedule's pages. A week shows that it has its meet even to those who may not open it. */
export const scheduledMeetRecord = (meet: Meet, viewer: User): AnyScheduleMeetRecord =>
  maySeeMeet(viewer, meet)
    ? {
        ...meetRecord(meet, viewer),
        user_participant: ownEntryRecord(meet, viewer),
        participants_status_count: statusCounts(meet),
      }
    : { ...publicFields(meet), status: meet.status, schedule_week: meet.schedule_week };
