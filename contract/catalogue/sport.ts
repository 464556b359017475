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

/** Its name is the text "sports:" and the key; a part's name is like "sports:tennis.levels.beginner". */
export interface Sport {
  id: number;
  key: string;
  levels: SportLevel[];
  positions: SportPosition[];
  kudo_dimensions: KudoDimension[];
  stats: SportStat[];
  /** A new meet takes the first one. */
  formats: SportFormat[];
  /** Without any, meets of the sport have no matches. */
  meet_match_formats: MeetMatchGeneratorScheme[];
  /** What the sport calls a set, when it has its own word. Texts may have a variant that ends in it. */
  sets_term: 'GAME' | null;
  competition_type: SportCompetitionType;
  sublocation_type: SportSublocationType;
  default_team_size: number;
  /** Empty: any size, as in sports with substitutes. */
  valid_team_sizes: number[];
}

export interface SportLevel {
  id: number;
  key: SkillKey;
  /** What a meet's level range is compared with: the rating in pickleball, else the rank (`SKILL_VALUE_MAP`). */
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
  /** Only of a computed stat. */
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
}
