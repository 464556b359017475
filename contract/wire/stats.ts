import type {
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionScoreType,
  MatchStageRound,
} from '../competitions.ts';
import type { PlayerGender } from '../people.ts';
import type { IndexPlayerActivityContextType, IndexPlayerActivitySpecialTag } from '../stats.ts';
import type { MatchIntegrationRecord } from './rating.ts';
import type { Id, Seconds, Uuid } from './units.ts';

/** Participants are sorted by value, descending. */
export interface StatsSummaryRecord {
  sport_stat_id: Id;
  /** The `id` of a meet participant (a number) or of a competition participant (a UUID). */
  participants: { reference_id: Id | Uuid; value: number }[];
}

export interface MatchSummaryRecord {
  id: Uuid;
  match_id: Uuid;
  meet_id: Id | null;
  competition_id: Uuid | null;
  /** The plain id. In a head-to-head it has a prefix: "meet.57" or "competition.<id>". */
  context_id: Id | string;
  context_name: string | null;
  context_datetime: Seconds;
  datetime: Seconds;
  sport_id: Id;
  community_id: Id;
  group_id: Id | null;
  location_name: string | null;
  sublocation_idx: number | null;
  sublocation_label: string | null;
  /** Null for the matches of a meet. */
  stage_round: MatchStageRound | null;
  round: number | null;
  status: CompetitionMatchStatus;
  winner: 1 | 2 | null;
  team1: MatchSummaryTeamRecord;
  team2: MatchSummaryTeamRecord;
  scores: MatchSummaryScoreRecord[];
  integrations: MatchIntegrationRecord[];
}

export interface MatchSummaryTeamRecord {
  id: Uuid;
  /** For a meet's preset team: its key. */
  name: string | null;
  image_url: string | null;
  status: CompetitionMatchTeamStatus;
  players: MatchSummaryPlayerRecord[];
}

export interface MatchSummaryPlayerRecord {
  /** The participant's id in the meet or competition. */
  context_id: Id | Uuid;
  user_id: Id | null;
  name: string | null;
  plus_one: boolean;
}

export interface MatchSummaryScoreRecord {
  score_type: CompetitionScoreType;
  team1_score: number | null;
  team2_score: number | null;
  team1_players: MatchSummaryPlayerRecord[];
  team2_players: MatchSummaryPlayerRecord[];
}

/** In camel case on the wire. */
export interface ActivityHistoryRecord {
  userId: Id;
  contextType: IndexPlayerActivityContextType;
  contextId: Id | Uuid;
  contextName: string | null;
  sportId: Id;
  communityId: Id;
  groupId: Id | null;
  timestamp: Seconds;
  numPlayers: number;
  numTeams: number | null;
  numMatches: number;
  matchesWon: number;
  specialTags: IndexPlayerActivitySpecialTag[];
  statLine: { sportStatId: Id; count: number }[];
  matchIds: Uuid[];
}

export interface PairingRecord {
  user_id: Id;
  /** A fraction from 0 to 1. */
  win_pct: number;
  num_matches: number;
}

export interface StatsTeamRankingRecord {
  stats_teams_ranking_id: Id;
  stats_team_id: Id;
  user_ids: Id[];
  calculated_points: number;
  num_wins: number;
  num_matches: number;
  num_opponents: number;
  sport_id: Id;
}

export interface StatsTeamSummaryRecord {
  stats_team_id: Id;
  user_ids: Id[];
  ranking: StatsTeamRankingRecord;
  opponents: Pick<
    StatsTeamRankingRecord,
    'stats_team_id' | 'user_ids' | 'num_wins' | 'num_matches' | 'calculated_points'
  >[];
}

export interface StatsTeamH2HRecord {
  team1: { id: Id; user_ids: Id[] };
  team2: { id: Id; user_ids: Id[] };
  /** With the team that played each side. */
  matches: (MatchSummaryRecord & { stats_team1_id: Id; stats_team2_id: Id })[];
}

/** In camel case on the wire. */
export interface DUPRRankingRecord {
  userId: Id;
  sportId: Id;
  gender: PlayerGender | null;
  communityId: Id;
  duprSingles: number | null;
  duprDoubles: number | null;
}
