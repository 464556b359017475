import type {
  ChannelAttachmentType,
  ChannelGateDirection,
  ChannelMessageType,
  ChannelReactionTypes,
  ChannelType,
  ChannelUserNotifications,
  ChannelUserRole,
} from '../chat.ts';
import type { Id, Milliseconds, Seconds, Uuid } from './units.ts';

export interface ChannelRecord {
  id: Uuid;
  type: ChannelType;
  /** For a direct chat: the other members' ids, ascending and comma-separated. */
  reference_id: string;
  /** A competition's team. For a direct chat: its own id, once it has a name or its members have changed. */
  reference2_id: string | null;
  name: string | null;
  created_at: Seconds;
  updated_at: Milliseconds;
  archived_at: Seconds | null;
  last_highlight_at: Milliseconds;
  /** The viewer's own membership. */
  user: ChannelUserRecord | null;
  /** Only when requested. Replaces the cached list. */
  users?: ChannelUserRecord[];
  messages?: ChannelMessageRecord[];
  last_message?: ChannelMessageRecord | null;
}

export interface ChannelUserRecord {
  user_id: Id;
  role: ChannelUserRole;
  last_seen: Milliseconds;
  notifications: ChannelUserNotifications;
  is_archived: boolean;
}

export interface ChannelMessageRecord {
  /** Time-based, and unique even within one millisecond. */
  message_id: Uuid;
  user_id: Id | null;
  reply_to_id: Uuid | null;
  type_id: ChannelMessageType;
  content: string | null;
  data: unknown;
  gating?: { dir: ChannelGateDirection; user_ids: Id[] } | null;
  reactions: Partial<Record<ChannelReactionTypes, Id[]>>;
  attachments: ChannelAttachmentRecord[];
  actions: string[] | null;
  created_at: Milliseconds;
  updated_at: Milliseconds | null;
  /** Both are sent even when null, which undoes a deletion. In seconds, unlike the other timestamps. */
  deleted_at: Seconds | null;
  deleted_by: Id | null;
}

export interface ChannelAttachmentRecord {
  type_id: ChannelAttachmentType;
  /** Always a string, even for numeric ids. */
  reference: string;
  text?: string | null;
  data?: unknown;
}

export interface MentionSuggestionRecord {
  id: Id;
  name: string;
  image_url: string | null;
}

export interface GifRecord {
  id: string;
  title: string;
  /** A path relative to the API base URL. */
  url: string;
  aspect_ratio: number;
}
