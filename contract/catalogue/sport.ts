import type { MeetMatchGeneratorScheme } from '../meets.ts';
import type {
  KudoDimensionType,
  SkillKey,
  SportCompetitionType,
  SportFormatMeetType,
  SportStatType,
  SportStatUnit,
  SportSublocationType,
} from '../sports.ts';

/** Its name has the text key "sports:<key>". Levels and the like: "sports:tennis.levels.beginner". */
export interface Sport {
  id: number;
  key: string;
  levels: SportLevel[];
  positions: SportPosition[];
  kudo_dimensions: KudoDimension[];
  stats: SportStat[];
  /** The first is the default for a new meet. */
  formats: SportFormat[];
  /** Of all formats. Empty if meets of this sport have no matches. */
  meet_match_formats: MeetMatchGeneratorScheme[];
  /**
   * What a match consists of: sets (null), games, or one score, which only a tiebreaker can follow. Text keys may have a
   * variant with this suffix.
   */
  sets_term: 'GAME' | 'SCORE' | null;
  /** What the higher number counts, where that isn't points or goals. Text keys may have a variant with this suffix. */
  points_term: 'HOLES' | null;
  competition_type: SportCompetitionType;
  sublocation_type: SportSublocationType;
  default_team_size: number;
  /** Empty: any size, as in sports with substitutes. */
  valid_team_sizes: number[];
}

export interface SportLevel {
  id: number;
  key: SkillKey;
  /**
   * What a meet's level range is compared with: the rating in pickleball, else the rank (`SKILL_VALUE_MAP`).
   */
  value: number;
}

export interface SportPosition {
  id: number;
  key: string;
}

export interface KudoDimension {
  id: number;
  key: string;
  type: KudoDimensionType;
  sort_order: number;
}

export interface SportStat {
  id: number;
  key: string;
  type: SportStatType;
  unit: SportStatUnit;
  /** Offense, defense, or neither. */
  category: 'OFF' | 'DEF' | null;
  order: number;
  /** The points that one unit is worth in rankings. */
  rank_value: number;
  /** Computed stats only. */
  formula?: StatFormula;
}

/** (add − subtract) ÷ of, where each is the sum of the stats with these ids. */
export interface StatFormula {
  add: number[];
  subtract: number[];
  of: number[];
}

export interface SportFormat {
  id: number;
  key: string;
  meet_type: SportFormatMeetType;
  /** In seconds. */
  default_duration: number;
  default_player_count: number;
  meet_match_formats: MeetMatchGeneratorScheme[];
}
