/*
 * Maps each live update type to its payload and derives the message envelope from that map. An
 * entry added to the map therefore extends both the list of type names and the message union. Many
 * payloads carry only ids, while chat messages, scores and stat summaries carry the records
 * themselves.
 */
import type { DenormalizedCompetitionScope } from '../competitions.ts';
import type { ChannelMessageRecord } from './chat.ts';
import type { CompetitionScoreRecord } from './competitions.ts';
import type { MeetMatchScoreRecord } from './meets.ts';
import type { StatsSummaryRecord } from './stats.ts';
import type { Id, Milliseconds, Uuid } from './units.ts';

/**
 * An empty object rather than null: any property on it would need the type `never`.
 */
type NoPayload = Record<string, never>;
type MeetPayload = { meet_id: Id };
type SchedulePayload = { schedule_id: Uuid };
type ClubPayload = { group_id: Id };
type ChannelPayload = { channel_id: Uuid };
/**
 * The match id comes with the id of its parent, a competition or a meet. No field names the kind,
 * so test which key is present.
 */
type MatchPayload = { match_id: Uuid } & ({ competition_id: Uuid } | { meet_id: Id });

/** Live update payloads by type. After handling one, the app emits it on its event bus as "mqtt/<type>". */
export interface LivePayloads {
  load_user: NoPayload;
  load_relations: NoPayload;
  load_meet: MeetPayload;
  load_meet_matches: MeetPayload;
  load_meet_media: MeetPayload;
  delete_meet: MeetPayload;
  meet_ended: MeetPayload;
  load_schedule: SchedulePayload;
  delete_schedule: SchedulePayload;
  load_group: ClubPayload;
  delete_group: ClubPayload;
  channel_message: ChannelMessageRecord & ChannelPayload & { last_highlight_at: Milliseconds };
  delete_channel_message: ChannelPayload & { message_id: Uuid };
  load_channel: ChannelPayload;
  /** The user has read these chats up to `last_seen` on one of their devices. */
  read_channels: { channel_ids: Uuid[]; last_seen: Milliseconds };
  delete_channel: ChannelPayload;
  /** An empty `scopes` means all scopes. */
  load_competition: { competition_id: Uuid; scopes: DenormalizedCompetitionScope[] };
  delete_competition: { competition_id: Uuid };
  load_match: MatchPayload;
  unload_match: MatchPayload;
  load_score: MatchPayload & { score: CompetitionScoreRecord | MeetMatchScoreRecord };
  update_stat_summary: StatSummaryUpdate;
  delete_notifications: { notification_ids: Uuid[] };
}

/** Both summaries are complete. */
export interface StatSummaryUpdate {
  score_id: Uuid;
  sport_stat_id: Id;
  match_id: Uuid;
  competition_id: Uuid;
  timestamp: Milliseconds;
  source_user_id: Id;
  change_id: string;
  score_stat_summary: StatsSummaryRecord[];
  match_stat_summary: StatsSummaryRecord[];
}

export type LiveType = keyof LivePayloads;

/**
 * Mapping over `T` and indexing by `T` gives a union with one member per type, so checking `type`
 * narrows `payload`. For example, `LiveMessage<'delete_meet'>` has the payload `{ meet_id: Id }`.
 */
export type LiveMessage<T extends LiveType = LiveType> = {
  [K in T]: { id: string; type: K; payload: LivePayloads[K] };
}[T];
