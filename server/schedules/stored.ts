import type {
  Id,
  MeetType,
  ScheduleContext,
  ScheduleFrequencyType,
  ScheduleParticipantRecord,
  ScheduleStatus,
  Uuid,
} from '../../contract/index.ts';
import { collection, type Frozen } from '../core/data/db.ts';
import type { StoredSettings } from '../meets/index.ts';

interface ScheduleDocument extends StoredSettings {
  id: Uuid;
  meet_type: MeetType;
  context: ScheduleContext;
  /** The club. */
  context_id: Id;
  context_data: string;
  frequency_type: ScheduleFrequencyType;
  /** Monday 1 to Sunday 7. */
  frequency_unit: number;
  start_time: number;
  publish_lead_time: number;
  status: ScheduleStatus;
  notifications: boolean;
  participants: ScheduleParticipantRecord[];
  /** Weeks whose meet was deleted, and must not be recreated automatically. */
  weeks_done: string[];
  created_at: number;
  created_by: number;
}

export type Schedule = Frozen<ScheduleDocument>;
export type ScheduleDraft = ScheduleDocument;

export const schedules = collection<ScheduleDocument>('schedules', {
  hashed: true,
  indexes: ['context_id'],
});
