/*
 * Describes the rows of two kinds of activity list, one for a club and one for a user. In both,
 * `context` is the discriminant: checking it narrows a row to a meet or a competition, and with it
 * the types of `id`, `status` and `user_participant`. Club rows have a fixed set of fields, while
 * user rows have a small required core plus whatever was requested. There are only types here, so
 * nothing remains at run time.
 */
import type { CompetitionStatus } from '../competitions.ts';
import type { MeetAgeGroup, MeetGender, MeetPrivacy, MeetStatus, MeetType } from '../meets.ts';
import type { ActivityContext } from '../service.ts';
import type {
  CompetitionParticipantRecord,
  CompetitionRecord,
  CompetitionTeamMemberRecord,
  CompetitionTeamRecord,
} from './competitions.ts';
import type { LocationRecord, MeetParticipantRecord, MeetRecord } from './meets.ts';
import type { Duration, Id, Seconds, Uuid } from './units.ts';

// Lists that mix meets and competitions. An activity is identified by its context plus its id.

interface ClubActivityBase {
  name: string | null;
  privacy: MeetPrivacy;
  start_datetime: Seconds;
  end_datetime: Seconds;
  community_id: Id;
  sport_id: Id;
  location: LocationRecord | null;
}

export interface ClubMeetActivityRecord extends ClubActivityBase {
  /**
   * The literal type of this one value, which is what lets a check of `context` narrow the union.
   */
  context: typeof ActivityContext.Meet;
  id: Id;
  status: MeetStatus;
  type: MeetType;
  duration: Duration;
  num_players: number;
  sport_format_id: Id;
  gender: MeetGender | null;
  age_group: MeetAgeGroup | null;
  user_participant: MeetParticipantRecord | null;
  participants_status_count: { joined: number; waitlisted: number; requested: number; no_show: number };
  has_given_kudos: boolean;
  show_give_kudos: boolean;
}

export interface ClubCompetitionActivityRecord extends ClubActivityBase {
  context: typeof ActivityContext.Competition;
  id: Uuid;
  status: CompetitionStatus;
  lock_registration: boolean;
  user_participant: CompetitionParticipantRecord | null;
  /**
   * Only these two fields are sent, so a club row can't stand in for a full team record.
   */
  user_team: Pick<CompetitionTeamRecord, 'name' | 'status'> | null;
}

/**
 * Before `context` is checked, only the shared fields can be used without care; `id` may be an
 * `Id` or a `Uuid`.
 */
export type ClubActivityRecord = ClubMeetActivityRecord | ClubCompetitionActivityRecord;

/** Also includes the meet fields that the request asks for. */
export type UserMeetActivityRecord = { context: typeof ActivityContext.Meet } & Pick<
  MeetRecord,
  'id' | 'status' | 'type' | 'privacy'
> &
  Partial<MeetRecord> & { user_participant?: MeetParticipantRecord | null } & ReceivedKudos;

/** Also includes the competition fields that the request asks for. */
export type UserCompetitionActivityRecord = { context: typeof ActivityContext.Competition } & Pick<
  CompetitionRecord,
  'id' | 'status' | 'privacy'
> &
  Partial<CompetitionRecord> & {
    /**
     * Absent and null are distinct here, so test for the key before reading null as an answer.
     */
    user_participant?: CompetitionParticipantRecord | null;
    user_team?: CompetitionTeamRecord | null;
    user_team_member?: CompetitionTeamMemberRecord | null;
    has_given_kudos?: boolean;
    show_give_kudos?: boolean;
  } & ReceivedKudos;

interface ReceivedKudos {
  /**
   * Each entry pairs a `source_id` with one kudo dimension, so the same source can appear in
   * several entries.
   */
  received_kudos?: { source_id: Id; kudo_dimension_id: Id }[];
}

export type UserActivityRecord = UserMeetActivityRecord | UserCompetitionActivityRecord;

export interface UserActivityListRecord {
  activities: UserActivityRecord[];
  /**
   * Both totals are optional, so a missing one must not be read as zero.
   */
  total_meets?: number;
  total_competitions?: number;
}
