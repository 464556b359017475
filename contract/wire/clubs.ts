import type {
  DenormalizedGroupScope,
  GroupCreateMeetPermission,
  GroupGateType,
  GroupIntegrationStatus,
  GroupIntegrationType,
  GroupStatisticsDimensions,
  GroupTagVisibility,
  GroupType,
  GroupUserStatus,
  GroupVisibility,
} from '../clubs.ts';
import type { ActivityContext } from '../service.ts';
import type { AttendanceStatus } from '../meets.ts';
import type { MediaItemRecord } from './people.ts';
import type { Id, Seconds, Uuid } from './units.ts';

/** The optional keys come by scope. */
export interface ClubRecord {
  id: Id;
  name: string;
  type: GroupType;
  ref_code: string;
  slug: string;
  description: string | null;
  image_url: string | null;
  community_id: Id;
  sport_id: Id;
  /** Null: all levels. */
  sport_level_id: Id | null;
  visibility: GroupVisibility;
  gate_type: GroupGateType;
  create_meet_permission: GroupCreateMeetPermission;
  /** These three read as true when absent, so a reply never leaves them out. */
  enable_forum: boolean;
  enable_chat: boolean;
  enable_auto_approval: boolean;
  payment_info: string | null;
  created_at: Seconds;
  updated_at: Seconds;
  access_token?: string;
  hash: string;
  hashes?: Partial<Record<DenormalizedGroupScope, string>>;
  /** The viewer's own membership; null drops the one that the app holds. */
  user?: ClubMembershipRecord | null;
  /** Replaces the held list. */
  users?: ClubMembershipRecord[];
  /** Adds to the held list. */
  admins?: ClubMembershipRecord[];
  tags?: ClubTagRecord[];
  media?: ClubMediaRecord[];
  cover_media?: ClubMediaRecord[];
  counts?: ClubCountsRecord;
  next_activity?: { name: string | null; start_datetime: Seconds } | null;
  integrations?: ClubIntegrationRecord[];
}

/** The 403 reply for a private club: what everybody may see of it. */
export type RefusedClubRecord = { not_authorized: true } & Pick<
  ClubRecord,
  'id' | 'name' | 'visibility' | 'sport_id' | 'community_id' | 'image_url'
>;

export interface ClubCountsRecord {
  members: number;
  active_meets: number;
  past_meets: number;
  active_competitions: number;
  past_competitions: number;
  new_requests: number;
  /** Monday 1 to Sunday 7. */
  schedule_days: number[];
}

export interface ClubMembershipRecord {
  user_id: Id;
  status: GroupUserStatus;
  is_mute: boolean;
  is_pinned: boolean;
  is_active: boolean;
  joined_at: Seconds;
}

export interface ClubMediaRecord {
  is_cover: boolean;
  media: MediaItemRecord;
}

export interface ClubTagRecord {
  id: Uuid;
  group_id: Id;
  tag: string;
  visibility: GroupTagVisibility;
  /** Counts from 1. */
  order: number;
  /** Without an end the tag lasts. */
  users: { user_id: Id; name: string; expired_at: Seconds | null }[];
  counts: { users: number };
}

export interface ClubIntegrationRecord {
  id: Uuid;
  type: GroupIntegrationType;
  external_id: string | null;
  status: GroupIntegrationStatus;
  data: unknown;
  created_by: Id;
  created_at: Seconds;
}

/** The keys are the numbers of `GroupUserStatus` as text. */
export type ClubUserStatusMap = Record<string, Id[]>;

export interface ClubStatisticRecord {
  dimension: GroupStatisticsDimensions;
  /** The kudo dimension or the stat that a ranking is about. */
  reference_id: Id | null;
  value: number | ClubRankingEntry[];
}

export interface ClubRankingEntry {
  user_id: Id;
  value: number;
}

export interface ClubAttendanceRecord {
  start_datetime: Seconds;
  name: string | null;
  context: ActivityContext;
  meet_id?: Id;
  competition_id?: Uuid;
  status: AttendanceStatus;
  is_cancelled: boolean;
}
