import type { KudoReferenceType } from '../people.ts';
import type {
  AnnouncementType,
  ErrorCode,
  NotificationReferenceType,
  SearchReferenceType,
} from '../service.ts';
import type { Id, Seconds, Uuid } from './units.ts';

/** The body of an error response. Codes outside `ErrorCode` are for tests and logs. */
export interface ErrorRecord {
  error_code: ErrorCode | (string & {});
}

export interface NotificationRecord {
  id: Uuid;
  title: string;
  body: string;
  read: boolean;
  timestamp: Seconds;
  /** Routes separated by ";". */
  uri: string;
  reference_type: NotificationReferenceType;
  reference_id: Id | Uuid;
}

interface AnnouncementBase {
  id: Uuid;
  user_id: Id;
  timestamp: Seconds;
}

export interface KudosAnnouncementRecord extends AnnouncementBase {
  type: typeof AnnouncementType.KudoReceived;
  /** The enum value as a string. */
  reference_id: `${KudoReferenceType}`;
  reference2_id: Id | Uuid;
  data: {
    sport_id: Id;
    context_name: string | null;
    source_user_ids: Id[];
    kudos: { kudo_dimension_id: Id; count: number }[];
  };
}

export interface OpenUriAnnouncementRecord extends AnnouncementBase {
  type: typeof AnnouncementType.OpenUri;
  /** Not opened while one of the routes in `existing_uris_check` is open. */
  data: { uri: string; existing_uris_check?: string[] };
}

export type AnnouncementRecord = KudosAnnouncementRecord | OpenUriAnnouncementRecord;

export interface SearchResultRecord {
  reference_type: SearchReferenceType;
  /** For a coach: the user id and sport id, as in "12-3". */
  reference_id: Id | string;
  name: string;
  code: string | null;
  image_url: string | null;
  community_id: Id | null;
  sport_id: Id | null;
  timestamp: Seconds | null;
  is_private: boolean;
  data: { players_count?: number; groups_count?: number } | null;
  /** Only for viewers with access. */
  access_token?: string;
}

/** The link that opens a private club or competition. */
export interface AccessLinkRecord {
  access_uri: string;
}

/** The owner of a username or club handle. Exactly one of the keys is present. */
export interface SlugRecord {
  user_id?: Id;
  group_id?: Id;
}

/** The shared link of a schedule's next meet, or of its club when there is none. */
export interface NextMeetRecord {
  link: string;
}

export interface SportMetricsRecord {
  players_count: number;
  groups_count: number;
}

export interface CommunityMetricsRecord extends SportMetricsRecord {
  activities_count: number;
  sports_count: number;
}
