import type {
  CompetitionDrawFormatType,
  CompetitionFeeType,
  CompetitionMatchParticipantStatus,
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionMediaType,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionParticipantType,
  CompetitionPointCalculationType,
  CompetitionPrivacy,
  CompetitionReferenceType,
  CompetitionResultType,
  CompetitionScoreType,
  CompetitionStage,
  CompetitionStatus,
  CompetitionTeamContextType,
  CompetitionTeamIsPaid,
  CompetitionTeamMemberStatus,
  CompetitionTeamStatus,
  CompetitionTiebreaker,
} from '../competitions.ts';
import type { MeetAgeGroup, MeetGender, MeetParticipantTeam } from '../meets.ts';
import type { ExternalReferenceRecord, LocationRecord } from './meets.ts';
import type { AwardRecord, MediaItemRecord, StatLineEntry } from './people.ts';
import type { MatchIntegrationRecord } from './rating.ts';
import type { Amount, Duration, Id, Seconds, Uuid } from './units.ts';

/** The fields of the match-format editor. Only the draw format is nullable: it is null until set. */
export interface CompetitionFormat {
  draw_format: CompetitionDrawFormatType | null;
  num_groups: number;
  num_continue: number;
  forfeit_win_score: number;
  third_place_match: boolean;
  consolation_bracket: boolean;
  point_calculation_type: CompetitionPointCalculationType;
  standard_win_point: number;
  standard_loss_point: number;
  draw_point: number;
  tiebreaker_win_point: number;
  tiebreaker_loss_point: number;
  tiebreaker_1: CompetitionTiebreaker | null;
  tiebreaker_2: CompetitionTiebreaker | null;
  tiebreaker_3: CompetitionTiebreaker | null;
  tiebreaker_4: CompetitionTiebreaker | null;
  rules: string | null;
  /** At least one. */
  set_configurations: { label: string }[];
}

export interface CompetitionThemeRecord {
  sublocation_labels?: string[];
  pool_stage_name?: string | null;
  playoffs_stage_name?: string | null;
  consolation_stage_name?: string | null;
}

/** What the competition editor sets, besides the location. */
export interface CompetitionSettings {
  name: string;
  community_id: Id;
  start_datetime: Seconds;
  duration: Duration;
  registration_start: Seconds;
  registration_deadline: Seconds;
  registration_early_bird_deadline: Seconds | null;
  participant_type: CompetitionParticipantType;
  participant_max_count: number;
  participant_min_size: number;
  participant_max_size: number;
  /** Levels of the sport. */
  participant_min_level: Id | null;
  participant_max_level: Id | null;
  age_group: MeetAgeGroup | null;
  gender: MeetGender | null;
  fee_type: CompetitionFeeType | null;
  fee_amount: Amount | null;
  fee_early_bird_amount: Amount | null;
  fee_free_agent_amount: Amount | null;
  fee_free_agent_early_bird_amount: Amount | null;
  privacy: CompetitionPrivacy;
  notes: string | null;
  show_seeds: boolean;
  show_groups: boolean;
  auto_approve_spectators: boolean;
  references: CompetitionReferenceRecord[];
}

/** Teams, members, matches and results depend on the requested scopes. */
export interface CompetitionRecord extends CompetitionSettings, CompetitionFormat {
  id: Uuid;
  status: CompetitionStatus;
  sport_id: Id;
  end_datetime: Seconds;
  fee_currency: string | null;
  lock_registration: boolean;
  reveal_draw: boolean;
  hide_roster: boolean;
  manual_seeding: boolean;
  /** Both null: to be determined. */
  locationId: Id | null;
  location: LocationRecord | null;
  theme: CompetitionThemeRecord;
  media: CompetitionMediaRecord[];
  awards: AwardRecord[];
  /** Newest first. */
  status_history: CompetitionStatusHistoryRecord[];
  participants: CompetitionParticipantRecord[];
  teams?: CompetitionTeamRecord[];
  team_members?: CompetitionTeamMemberRecord[];
  matches?: CompetitionMatchRecord[];
  results?: CompetitionResultRecord[];
  stat_line: StatLineEntry[] | null;
  access_token?: string;
  hash: string;
}

/** The 403 response for a private competition: its public fields. */
export type RefusedCompetitionRecord = { not_authorized: true } & Pick<
  CompetitionRecord,
  'id' | 'name' | 'privacy' | 'sport_id' | 'community_id' | 'start_datetime' | 'duration'
>;

export interface CompetitionReferenceRecord {
  id: Uuid;
  reference_type: CompetitionReferenceType;
  reference_id: Id;
  /** Comma-separated club tag ids, or an empty string for all members. */
  sub_reference: string;
}

export interface CompetitionStatusHistoryRecord {
  id: Uuid;
  competition_id: Uuid;
  status: CompetitionStatus;
  created_at: Seconds;
}

export interface CompetitionParticipantRecord {
  id: Uuid;
  /** What score sets refer to; everything else refers to `id`. */
  competition_participant_id: Uuid;
  competition_id: Uuid;
  reference_type: CompetitionParticipantReferenceType;
  reference_id: Id | null;
  role: CompetitionParticipantRole;
  status: CompetitionParticipantStatus;
  is_admin: boolean;
  is_referee: boolean;
  is_eligible: boolean;
  is_paid: boolean;
  /** Has an organiser's invitation, and not only a captain's, that has not been used yet. */
  is_invited_by_admin?: boolean;
  /** A JSON string in requests. */
  external_reference: ExternalReferenceRecord | null;
  notes: string | null;
  created_at: Seconds;
  updated_at: Seconds | null;
}

export interface CompetitionTeamRecord {
  id: Uuid;
  name: string | null;
  description: string | null;
  image_url: string | null;
  /** Above 0 for the playoffs, below for the consolation bracket, 0 for none. */
  seed: number;
  /** The letter of the pool. */
  group: string | null;
  status: CompetitionTeamStatus;
  is_paid: CompetitionTeamIsPaid;
  context_type: CompetitionTeamContextType;
  /** The competition, or the preset team of a meet. */
  context_id: Uuid | MeetParticipantTeam;
  last_status_at: Seconds;
  created_at: Seconds;
  updated_at: Seconds | null;
}

export interface CompetitionTeamMemberRecord {
  id: Uuid;
  /** The participant's `id`. */
  competition_participant_id: Uuid;
  team_id: Uuid;
  status: CompetitionTeamMemberStatus;
  /** The team's invitation stands, even if the player has declined it. */
  is_invited?: boolean;
  is_captain: boolean;
  position_id: Id | null;
  created_at: Seconds;
}

/** The response to creating a team or adding members. */
export interface SavedCompetitionTeamRecord extends CompetitionTeamRecord {
  team_members: CompetitionTeamMemberRecord[];
  participants: CompetitionParticipantRecord[];
}

export interface CompetitionMatchRecord {
  id: Uuid;
  /** Equal to `id`. */
  match_id: Uuid;
  competition_id: Uuid;
  name: string | null;
  source_type: CompetitionMatchSourceType;
  /** Null while the team is undetermined. */
  team1_id: Uuid | null;
  team2_id: Uuid | null;
  status: CompetitionMatchStatus;
  team1_status: CompetitionMatchTeamStatus;
  team2_status: CompetitionMatchTeamStatus;
  start_datetime: Seconds | null;
  stage: CompetitionStage;
  /** In a bracket, the round, starting at 1. In a round robin, the pass. */
  round: number | null;
  number: number | null;
  group: string | null;
  sublocation_idx: number | null;
  notes: string | null;
  is_removed: boolean;
  scores: CompetitionScoreRecord[];
  participants: CompetitionMatchParticipantRecord[];
  integrations: MatchIntegrationRecord[];
  created_at: Seconds;
  updated_at: Seconds | null;
}

/** At most one per person or team in each match. */
export interface CompetitionMatchParticipantRecord {
  id: Uuid;
  match_id: Uuid;
  competition_participant_id: Uuid | null;
  competition_team_id: Uuid | null;
  status: CompetitionMatchParticipantStatus;
  is_referee: boolean;
}

export interface CompetitionScoreRecord {
  id: Uuid;
  match_id: Uuid;
  created_at: Seconds;
  score_type: CompetitionScoreType;
  /** Null: not entered. */
  team1_score: number | null;
  team2_score: number | null;
  label: string | null;
  /** An absent list keeps the line-up, an empty one clears it. */
  participants: CompetitionScoreParticipantRecord[];
}

export interface CompetitionScoreParticipantRecord {
  /** The participant's `competition_participant_id`, not its `id`. */
  competition_participant_id: Uuid;
  team_number: 1 | 2;
}

/** Both result types include the final places. */
export interface CompetitionResultRecord {
  type: CompetitionResultType;
  created_at: Seconds;
  data: CompetitionStandingRecord[] | null;
  first_team_id: Uuid | null;
  second_team_id: Uuid | null;
  third_team_id: Uuid | null;
  co_third_team_id: Uuid | null;
  fourth_team_id: Uuid | null;
}

/** Percentages are fractions from 0 to 1. */
export interface CompetitionStandingRecord {
  place: number;
  team_id: Uuid;
  group: string | null;
  points: number;
  wins: number;
  losses: number;
  draws: number;
  tiebreaker_wins: number;
  tiebreaker_losses: number;
  h2h_wins: number;
  h2h_diff: number;
  score_diff: number;
  win_pct: number;
  sets_won: number;
  sets_loss: number;
  sets_win_pct: number;
  total_score: number;
}

export interface CompetitionMediaRecord {
  /** The enum value as a string. Defaults to Normal. */
  status?: string;
  type: CompetitionMediaType;
  /** A cover's slot, starting at 1. */
  sort_order: number | null;
  media: MediaItemRecord;
  created_at?: Seconds;
  created_by?: Id;
}
