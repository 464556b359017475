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

/** The settings that only a schedule has, and not its meets. */
export interface ScheduleOnlySettings {
  meet_type: MeetType;
  context_data: string;
  /** Monday 1 to Sunday 7. */
  frequency_unit: number;
  start_time: number;
  publish_lead_time: number;
  notifications: boolean;
  participants: ScheduleParticipantRecord[];
}

type ScheduleVersion = Omit<ScheduleDocument, 'versions' | 'weeks_done'>;

interface ScheduleDocument extends StoredSettings, ScheduleOnlySettings {
  id: Uuid;
  context: ScheduleContext;
  /** The club. */
  context_id: Id;
  frequency_type: ScheduleFrequencyType;
  status: ScheduleStatus;
  /** Weeks whose meet was deleted, and must not be recreated automatically. */
  weeks_done: string[];
  /**
   * What each coming meet was last given, by week. It tells what has been changed in the meet itself. After an update or a
   * pause, `READ` has what people have read.
   */
  versions: Record<string, ScheduleVersion>;
  created_at: number;
  created_by: number;
}

export const READ = 'read';

export type Schedule = Frozen<ScheduleDocument>;
export type ScheduleDraft = ScheduleDocument;
/** The settings and people of a schedule at some time. */
export type Version = Frozen<ScheduleVersion>;

export const schedules = collection<ScheduleDocument>('schedules', {
  hashed: true,
  indexes: ['context_id'],
});
