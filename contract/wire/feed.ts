import type {
  ContentAttachmentType,
  ContentChannelParticipantRole,
  ContentChannelType,
  ContentPrivacyLevel,
  ContentReaction,
  ContentType,
} from '../feed.ts';
import type { Id, Seconds, Uuid } from './units.ts';

/** The app overwrites every cached field, so all keys are always sent. */
export interface ContentChannelRecord {
  channel_id: Uuid;
  type: ContentChannelType;
  name: string | null;
  logo_url: string | null;
  privacy: number | null;
  region: string | null;
  sport_id: Id | null;
  group_id: Id | null;
  competition_id: Uuid | null;
  user_id: Id | null;
  created_at: Seconds;
  user_participant: { role: ContentChannelParticipantRole } | null;
  hash: string;
}

/** A post, or a comment when it has a parent. */
export interface ContentRecord {
  content_id: Uuid;
  type: ContentType;
  parent_content_id: Uuid | null;
  source_channel_id: Uuid;
  title: string | null;
  /** HTML in a post, plain text in a comment. */
  body: string;
  data: unknown;
  poll: ContentPollRecord | null;
  reactions: Partial<Record<ContentReaction, Id[]>>;
  privacy_level: ContentPrivacyLevel;
  attachments: ContentAttachmentRecord[];
  actions: string[] | null;
  stats: { num_children: number; children_user_ids: Id[] };
  created_by: Id;
  created_at: Seconds;
  updated_at: Seconds | null;
  deleted_at: Seconds | null;
  deleted_by: Id | null;
  /** Only when a single post is fetched: its comments, oldest first. */
  children?: ContentRecord[];
}

export interface ContentAttachmentRecord {
  type_id: ContentAttachmentType;
  /** A meet can also be identified by its reference code. */
  reference: Id | string;
}

export interface ContentPollRecord {
  /** `answer` also identifies the option in a vote. */
  options: { answer: string; created_by: Id; user_ids: Id[] }[];
  allow_multiple: boolean;
  allow_new_options: boolean;
}

/** Tombstone in a list: the feed was deleted or the viewer has lost access. */
export interface GoneChannelRecord {
  channel_id: Uuid;
  deleted_at: Seconds;
}
