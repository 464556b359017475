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

/** The optional keys depend on the requested scopes. */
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
  /** The app defaults these three to true when absent, so responses always include them. */
  enable_forum: boolean;
  enable_chat: boolean;
  enable_auto_approval: boolean;
  payment_info: string | null;
  created_at: Seconds;
  updated_at: Seconds;
  access_token?: string;
  hash: string;
  hashes?: Partial<Record<DenormalizedGroupScope, string>>;
  /** The viewer's own membership. Null clears the cached one. */
  user?: ClubMembershipRecord | null;
  /** Replaces the cached list. */
  users?: ClubMembershipRecord[];
  /** Merged into the cached list. */
  admins?: ClubMembershipRecord[];
  tags?: ClubTagRecord[];
  media?: ClubMediaRecord[];
  cover_media?: ClubMediaRecord[];
  counts?: ClubCountsRecord;
  next_activity?: { name: string | null; start_datetime: Seconds } | null;
  integrations?: ClubIntegrationRecord[];
}

/** The 403 response for a private club: its public fields. */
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
  /** Starts at 1. */
  order: number;
  /** A null `expired_at` means that the tag never expires. */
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

/** The keys are `GroupUserStatus` values as strings. */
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
