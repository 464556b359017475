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
import type { MeetRecord, MeetSettings } from './meets.ts';
import type { Duration, Id, TimeOfDay, Uuid } from './units.ts';

/** A golf schedule starts at its earliest slot and has four players a slot. */
export interface ScheduleRecord extends MeetSettings {
  id: Uuid;
  meet_type: ScheduleType;
  context: ScheduleContext;
  context_id: Id;
  /** Ids of the club's tags joined with ",", or the empty text for every member. */
  context_data: string;
  frequency_type: ScheduleFrequencyType;
  /** Monday 1 to Sunday 7. */
  frequency_unit: number;
  start_time: TimeOfDay;
  publish_lead_time: Duration;
  status: ScheduleStatus;
  notifications: boolean;
  participants: ScheduleParticipantRecord[];
  /** Of the coming meets; only in replies. */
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
  /** Joined with ",". */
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
