import type { CompetitionScoreType } from '../competitions.ts';
import type {
  CalculatedRankingCriteria,
  DUPRAccountGateType,
  MeetAgeGroup,
  MeetFeeType,
  MeetFlag,
  MeetGender,
  MeetMatchGeneratorScheme,
  MeetMediaOrigin,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantTeam,
  MeetParticipantType,
  MeetPrivacy,
  MeetSportLevelBasis,
  MeetSportLevelGateType,
  MeetStatus,
  MeetType,
} from '../meets.ts';
import type {
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  CompetitionTeamContextType,
} from '../competitions.ts';
import type { PlayerAgeGroup, PlayerGender } from '../people.ts';
import type { ListChange } from '../rules/listChanges.ts';
import type { ScheduleFrequencyType } from '../schedules.ts';
import type { PaymentTransactionRecord } from './payments.ts';
import type { MediaItemRecord, StatLineEntry } from './people.ts';
import type { MatchIntegrationRecord } from './rating.ts';
import type { Amount, Duration, Id, Seconds, TimeOfDay, Uuid } from './units.ts';

/** Also used by schedules and competitions. */
export interface LocationRecord {
  name: string;
  place_id: string | null;
  address: string | null;
  latitude: number | null;
  longitude: number | null;
}

export interface SportConfigRecord {
  dupr_submit: boolean;
  dupr_account: DUPRAccountGateType | null;
}

/** In camel case on the wire. No tags means all members. */
export interface MeetGroupRecord {
  groupId: Id;
  groupTagIds: Uuid[];
}

/** The settings of the last generated matches; in camel case on the wire. */
export interface MeetMatchConfigRecord {
  scheme: MeetMatchGeneratorScheme;
  participantIds: Id[];
  teamIds: MeetParticipantTeam[];
  sublocations: number[];
  rankingCriteria: CalculatedRankingCriteria | null;
  prioritizeLeastMatches: boolean;
  limitRounds: number | null;
}

/** What a meet and a schedule have in common. */
export interface MeetSettings {
  duration: Duration;
  sport_format_id: Id;
  num_players: number;
  min_sport_level_value: number | null;
  max_sport_level_value: number | null;
  sport_level_basis: MeetSportLevelBasis | null;
  sport_level_gate_type: MeetSportLevelGateType | null;
  privacy: MeetPrivacy;
  name: string | null;
  notes: string | null;
  gender: MeetGender | null;
  age_group: MeetAgeGroup | null;
  fee_type: MeetFeeType | null;
  fee_amount: Amount | null;
  fee_currency: string | null;
  auto_approval: boolean;
  cancellation_threshold: Duration | null;
  allow_plus_one: boolean;
  sport_config: SportConfigRecord | null;
  slots: TimeOfDay[];
  /** Null: to be determined. Requests send it as `locationId`; `location` takes precedence. */
  location_id: Id | null;
  location: LocationRecord | null;
}

/** The settings that only a meet has, and not a schedule. */
export interface MeetOnlySettings {
  type: MeetType;
  /** For golf, the first tee time. */
  start_datetime: Seconds;
  community_id: Id;
  sport_id: Id;
  /** Teams are revealed to players this long before the start. */
  blind_teams: Duration | null;
  allow_player_scoring: boolean;
  groups: MeetGroupRecord[];
}

export interface MeetRecord extends MeetSettings, MeetOnlySettings {
  id: Id;
  reference_code: string;
  status: MeetStatus;
  /** Always the start plus the duration. */
  end_datetime: Seconds;
  schedule_id: Uuid | null;
  /** The week for which the schedule created it, such as "2027-W09". Unchanged if the meet is moved. */
  schedule_week: string | null;
  match_config: MeetMatchConfigRecord | null;
  flags: Partial<Record<MeetFlag, boolean>>;
  media: MeetMediaRecord[];
  /** The viewer's own. Hosts and the payment collector get all of them. */
  payment_transactions: PaymentTransactionRecord[];
  participants: MeetParticipantRecord[];
  stat_line: StatLineEntry[] | null;
  has_given_kudos: boolean;
  show_give_kudos: boolean;
  /** Only for viewers who may share it, or who sent it in the request. */
  access_token?: string;
  hash: string;
}

/** Request-only fields, in addition to those of the record. */
export interface MeetRequestExtras {
  host_status?: MeetParticipantStatus;
  repeat_interval?: ScheduleFrequencyType;
  /** How many more meets. */
  repeat_count?: number;
  silent?: boolean;
  locationId?: Id | null;
}

/** The 403 response for a private meet: its public fields. */
export type RefusedMeetRecord = { not_authorized: true } & Pick<
  MeetRecord,
  'id' | 'reference_code' | 'name' | 'privacy' | 'sport_id' | 'community_id' | 'start_datetime' | 'duration'
>;

/** Tombstone in a list: the object was deleted or the viewer has lost access. The app evicts it. */
export interface GoneRecord<I extends Id | Uuid = Id> {
  id: I;
  deleted_at: Seconds;
}

/** The person behind a reserved spot or a guest. */
export interface ExternalReferenceRecord {
  name?: string | null;
  gender?: PlayerGender | null;
  age?: PlayerAgeGroup | null;
  /** A level of the sport. */
  level?: Id | null;
}

export interface MeetParticipantRecord {
  id: Id;
  reference_type: MeetParticipantType;
  /** For a guest: the user who brings them. */
  reference_id: Id | null;
  status: MeetParticipantStatus;
  external_reference: ExternalReferenceRecord | null;
  is_host: boolean;
  is_coach: boolean;
  is_referee: boolean;
  is_payment_collector: boolean;
  tags: MeetParticipantTag[];
  team_id: MeetParticipantTeam | null;
  position_id: Id | null;
  payment_type: MeetParticipantTag | null;
  slot: TimeOfDay | null;
  /** In golf: the caddie. */
  jersey: string | null;
  /** Starts at 1, unlike a match's `sublocation_idx`. */
  sublocation: number | null;
  created_at: Seconds;
  updated_at: Seconds | null;
  last_status_updated_at: Seconds;
}

/** The body of the single-participant endpoints. An absent slot or jersey keeps the stored value. */
export interface MeetParticipantRequest {
  /** A client-generated id for a new participant. The response has the permanent numeric id. */
  id?: Uuid;
  ref_type?: MeetParticipantType;
  ref_id?: Id | null;
  status?: MeetParticipantStatus;
  /** An `ExternalReferenceRecord` as a JSON string. */
  external_ref?: string | null;
  is_host?: boolean;
  is_coach?: boolean;
  is_referee?: boolean;
  is_payment_collector?: boolean;
  /** The whole list replaces what others have changed. */
  tags?: MeetParticipantTag[] | ListChange<MeetParticipantTag>;
  team_id?: MeetParticipantTeam | null;
  position_id?: Id | null;
  slot?: TimeOfDay | null;
  jersey?: string | null;
  sublocation?: number | null;
  /** The statuses that the sender may have seen, null for none. If the answer is another one now, the response is 409. */
  seen?: readonly (MeetParticipantStatus | null)[];
}

/** A participant in a request that saves a meet: tags are comma-separated, slot and jersey are omitted. */
export type WrittenMeetParticipant = Omit<
  MeetParticipantRecord,
  'tags' | 'slot' | 'jersey' | 'created_at' | 'updated_at' | 'last_status_updated_at'
> & { tags: string };

export interface MeetSummaryRecord {
  id: Id;
  type: MeetType;
  status: MeetStatus;
  privacy: MeetPrivacy;
  name: string | null;
  start_datetime: Seconds;
  end_datetime: Seconds;
  community_id: Id;
  sport_id: Id;
  sport_format_id: Id;
  min_sport_level_value: number | null;
  max_sport_level_value: number | null;
  gender: MeetGender | null;
  age_group: MeetAgeGroup | null;
  num_players: number;
  location: LocationRecord | null;
  user_participant: MeetParticipantRecord | null;
  participants: Pick<
    MeetParticipantRecord,
    'reference_type' | 'reference_id' | 'status' | 'is_host' | 'is_coach'
  >[];
  group_id: Id | null;
  group_name: string | null;
  group_tag_ids: Uuid[];
  counts: { confirmed: number };
}

export interface MeetMediaRecord {
  media: MediaItemRecord;
  origin: MeetMediaOrigin;
}

/** An item in the body of `PUT /meets/:id/teams`: a participant's team and position. */
export interface TeamAssignmentRecord {
  id: Id;
  tid: MeetParticipantTeam | null;
  pid: Id | null;
}

export interface MeetMatchRecord {
  id: Uuid;
  /** Equal to `id`. */
  match_id: Uuid;
  meet_id: Id;
  round: number | null;
  /** Starts at 0. */
  sublocation_idx: number | null;
  source_type: CompetitionMatchSourceType;
  status: CompetitionMatchStatus;
  team_1: MeetMatchTeamRecord;
  team_2: MeetMatchTeamRecord;
  scores: MeetMatchScoreRecord[];
  integrations: MatchIntegrationRecord[];
}

export interface MeetMatchTeamRecord {
  id: Uuid;
  context_type: CompetitionTeamContextType | null;
  /** The preset team, or null for manually picked players. */
  context_id: MeetParticipantTeam | null;
  members: { meet_participant_id: Id; competition_team_member_id?: Uuid | null }[];
}

export interface MeetMatchScoreRecord {
  id: Uuid;
  /** Absent until explicitly set. */
  score_type?: CompetitionScoreType;
  created_at: Seconds;
  team1_score: number | null;
  team2_score: number | null;
}
