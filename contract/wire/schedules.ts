import type {
  ScheduleContext,
  ScheduleFrequencyType,
  ScheduleParticipantStatus,
  ScheduleParticipantType,
  ScheduleStatus,
  ScheduleType,
} from '../schedules.ts';
import type { ScheduleErrorCode } from '../service.ts';
import type { ClubMeetActivityRecord } from './activities.ts';
import type { MeetRecord, MeetSettings, RefusedMeetRecord } from './meets.ts';
import type { Duration, Id, TimeOfDay, Uuid } from './units.ts';

/** A golf schedule starts at its earliest slot and has four players per slot. */
export interface ScheduleRecord extends MeetSettings {
  id: Uuid;
  meet_type: ScheduleType;
  context: ScheduleContext;
  context_id: Id;
  /** Comma-separated club tag ids, or an empty string for all members. */
  context_data: string;
  frequency_type: ScheduleFrequencyType;
  /** Monday 1 to Sunday 7. */
  frequency_unit: number;
  start_time: TimeOfDay;
  publish_lead_time: Duration;
  status: ScheduleStatus;
  notifications: boolean;
  participants: ScheduleParticipantRecord[];
  /** The upcoming meets. Only in responses. */
  meet_ids: Id[];
  hash: string;
}

export interface ScheduleParticipantRecord {
  reference_type: ScheduleParticipantType;
  reference_id: Id;
  status: ScheduleParticipantStatus;
  is_host: boolean;
  is_coach: boolean;
  is_payment_collector: boolean;
  /** Comma-separated. */
  tags: string;
}

export interface ScheduleListRecord {
  schedules: ScheduleRecord[];
  /** Left out of `schedules` because the sent hash is current. */
  cached: Uuid[];
}

export interface SavedScheduleRecord {
  schedule: ScheduleRecord;
  errors: { code: ScheduleErrorCode; data: { meet_id: Id } }[];
}

/** A meet as its schedule lists it. */
export type ScheduleMeetRecord = MeetRecord &
  Pick<ClubMeetActivityRecord, 'user_participant' | 'participants_status_count'>;

/** One that the viewer may not open, such as a meet for a tag that they don't have. */
export type RefusedScheduleMeetRecord = RefusedMeetRecord & Pick<MeetRecord, 'status' | 'schedule_week'>;

export type AnyScheduleMeetRecord = ScheduleMeetRecord | RefusedScheduleMeetRecord;
