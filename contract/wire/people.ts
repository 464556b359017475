import type {
  AwardRecipientType,
  AwardSourceType,
  AwardStatus,
  AwardType,
  BadgeKind,
  CoachMediaStatus,
  CoachStatus,
  CredLeaderboardState,
  FeatureFlags,
  KudoReferenceType,
  KudoSourceType,
  MediaContext,
  MediaStatus,
  PlayerAgeGroup,
  PlayerAwardContextType,
  PlayerGender,
  ReviewType,
  UserNotificationKey,
  UserPermissions,
  UserRelationsType,
  UserReviewTags,
  UserRole,
  UserStatus,
} from '../people.ts';
import type { GroupVisibility } from '../clubs.ts';
import type { Language } from '../service.ts';
import type { ContentRecord } from './feed.ts';
import type { PaymentMethodRecord } from './payments.ts';
import type { Id, Seconds, Timeframe, Uuid } from './units.ts';

export interface SignInRecord {
  auth_token: string;
  user_id: Id;
  /** Signing in with a provider has revoked every earlier way, since nobody had proven to own the address before. */
  lost_password?: true;
}

export interface UserRecord {
  id: Id;
  public_id: string;
  username: string | null;
  email: string;
  profile: {
    name: string;
    bio: string | null;
    image_url: string | null;
    gender: PlayerGender | null;
    age_group: PlayerAgeGroup | null;
  };
  /** One level for each sport. Requests call it `sport_level_ids`. */
  sports_levels_ids: Id[];
  sport_position_ids: Id[];
  community_ids: Id[];
  active_community_id: Id | null;
  locale: Language;
  notifications: UserNotificationKey[];
  last_seen: Seconds;
  /** 0 until the terms are accepted. */
  terms_accepted_at: Seconds;
  referral_code: string;
  role: UserRole;
  permissions: UserPermissions[];
  relations: UserRelationRecord[];
  coaches: CoachRecord[];
  payment_methods: PaymentMethodRecord[];
  stats: { recent_sport_ids: Id[] };
  created_at: Seconds;
  /** For staff only. */
  status?: UserStatus;
  feature_flags?: FeatureFlags[];
}

export interface UserRelationRecord {
  user_id: Id;
  type: UserRelationsType;
  target_user_id: Id;
}

/** Counts of items newer than the timestamps in the request. */
export type UserBadgesRecord = Record<BadgeKind, number> & {
  /** If present, it has all six timestamps. */
  min_timestamps?: Record<BadgeKind, Seconds>;
};

export interface StatLineEntry {
  sport_stat_id: Id;
  count: number;
}

export interface PlayerRecord {
  user_id: Id;
  name: string;
  /** A hash of the basic fields, except `last_seen`. */
  basic_hash: string;
  username: string | null;
  bio: string | null;
  gender: PlayerGender | null;
  age_group: PlayerAgeGroup | null;
  image_url: string | null;
  status: UserStatus;
  last_seen: Seconds;
  community_ids: Id[];
  sport_level_ids: Id[];
  sport_position_ids: Id[];
  counts?: { no_shows: number; hosted: number; joined: number };
  groups?: PlayerGroupRecord[];
  sports?: PlayerSportProfileRecord[];
}

export interface PlayerGroupRecord {
  group_id: Id;
  sport_id: Id;
  name: string;
  image_url: string | null;
  visibility: GroupVisibility;
}

export interface PlayerSportProfileRecord {
  sport_id: Id;
  sport_position_ids: Id[];
  ratings: { sport_level_id: Id | null; dupr: PlayerDUPRRecord | null };
  coach_profile: CoachRecord | null;
  skills: { kudo_dimension_id: Id; street_cred_value: number; num_awards: number }[];
  trophies: TrophyRecord[];
  num_matches: number;
  num_activities: number;
  num_awards: number;
}

/** The app overwrites every cached field. Reliability scores are percentages. */
export interface PlayerDUPRRecord {
  dupr_id: string;
  singles: number | null;
  doubles: number | null;
  singles_reliability_score: number | null;
  doubles_reliability_score: number | null;
  updated_at: Seconds;
}

export interface CoachRecord {
  id: Id;
  user_id: Id;
  sport_id: Id;
  /** The user's own. Ignored in requests. */
  community_ids: Id[];
  status: CoachStatus;
  experience: string | null;
  rate: string | null;
  notes: string | null;
  last_seen: Seconds;
  /** Ignored in requests. */
  media: CoachMediaRecord[];
}

export interface CoachMediaRecord {
  status: CoachMediaStatus;
  media: MediaItemRecord;
}

/** The app omits `status` when it saves an award. */
export interface AwardRecord {
  id: Uuid;
  status: AwardStatus;
  type: AwardType;
  source_type: AwardSourceType;
  image_key: string | null;
  name: string | null;
  description: string | null;
  recipient_type: AwardRecipientType | null;
  recipient_id: Id | Uuid | null;
  competition_id: Uuid | null;
  community_id: Id | null;
  group_id: Id | null;
  sport_id: Id;
  /** For a monthly street cred award: the kudo dimension, and the month as "YYYY-MM". */
  reference_id: Id | string | null;
  reference2_id: string | null;
  data: unknown;
  awarded_at: Seconds | null;
  created_at: Seconds;
  updated_at: Seconds | null;
}

/** An award on a player's sport profile, with the names of its source and recipient. */
export interface TrophyRecord {
  context_type: PlayerAwardContextType;
  context_id: Id | Uuid;
  context_name: string;
  sport_id: Id;
  award_id: Uuid;
  award_type: AwardType;
  award_name: string | null;
  award_image_key: string | null;
  awarded_at: Seconds;
  recipient_type: AwardRecipientType;
  recipient_name: string | null;
  recipient_image_url: string | null;
  reference_id: Id | string | null;
  reference2_id: string | null;
  /** Omitted when empty. */
  stat_line?: StatLineEntry[];
}

/** The app overwrites every cached field. `content.body` is the review text. */
export interface ReviewRecord {
  source_user_id: Id;
  target_user_id: Id;
  review_type: ReviewType;
  tags: UserReviewTags[];
  content?: Pick<ContentRecord, 'body' | 'created_at'>;
  created_at: Seconds;
  is_archived: boolean;
  reciprocal?: ReviewRecord | null;
}

export interface ReviewStatsRecord {
  num_endorsers: number;
  counts: { review_type: ReviewType; tag: UserReviewTags | null; count: number }[];
}

export interface MediaItemRecord {
  id: Uuid;
  status: MediaStatus;
  created_by: Id;
  created_at: Seconds;
  type: string | null;
  size: number | null;
  context: MediaContext | null;
  context_id: string | null;
  /** The file's storage key. */
  key?: string | null;
}

export interface KudoRecord {
  id: Uuid;
  source_type: KudoSourceType;
  source_id: Id | null;
  target_user_id: Id;
  kudo_dimension_id: Id;
  community_id: Id;
  reference_type: KudoReferenceType;
  reference_id: Id | Uuid;
  timestamp: Seconds;
}

export interface UserKudosRecord {
  kudo_dimension_id: Id;
  score: number;
  /** The player's rank in the community, starting at 1. */
  ranking: number;
  total_kudos: number;
  sources: { user_id: Id; kudos: number }[];
}

export interface CredLeaderboardRecord {
  community_id: Id;
  kudo_dimension_id: Id;
  timeframe: Timeframe;
  state: CredLeaderboardState;
  updated_at: Seconds;
  rankings: CredLeaderboardRankingRecord[];
}

export interface CredLeaderboardRankingRecord {
  user_id: Id;
  score: number;
  num_kudos: number;
  num_users: number;
}

export interface CredLeaderboardSummaryRecord extends Pick<
  CredLeaderboardRecord,
  'kudo_dimension_id' | 'rankings'
> {
  /** Including those whom `rankings` leaves out. */
  num_ranked: number;
}

export type DUPRRatingRecord = Omit<PlayerDUPRRecord, 'updated_at'> & { user_id: Id };

/** An item in a media list: the picture's fields, optionally merged with those of its list entry. */
export type ListedMedia<Entry> = MediaItemRecord & Partial<Entry>;
