import { MeetMatchGeneratorScheme } from '../meets.ts';
import {
  KudoDimensionType,
  SKILL_VALUE_MAP,
  SportCompetitionType,
  SportFormatMeetType,
  SportStatType,
  SportStatUnit,
  SportSublocationType,
} from '../sports.ts';
import type { SkillKey } from '../sports.ts';
import type { Sport, SportStat } from './sport.ts';

/** How a sport is played competitively. Most of its settings derive from this. */
interface Play {
  schemes: MeetMatchGeneratorScheme[];
  /** Players per side. */
  side: number;
  /** The only valid team sizes. */
  sizes?: number[];
  competitions?: false;
  /** A match has one score instead of sets. */
  hasOneScore?: true;
  points?: Sport['points_term'];
}

const { RotatingPartners, PresetTeams, Singles, LadderRun } = MeetMatchGeneratorScheme;

export const teamsOf = (side: number): Play => ({ schemes: [PresetTeams], side, hasOneScore: true });
export const PAIRS: Play = { schemes: [RotatingPartners, PresetTeams, LadderRun], side: 2, sizes: [2] };
export const PAIRS_AND_SINGLES: Play = {
  schemes: [RotatingPartners, PresetTeams, Singles, LadderRun],
  side: 2,
  sizes: [1, 2],
};
export const SINGLES: Play = { schemes: [Singles], side: 1, sizes: [1] };
/** Two fight until the time or one of them is up. */
export const BOUTS: Play = { ...SINGLES, hasOneScore: true };
/** Scored, but not in matches within a meet. */
export const SCORECARDS: Play = { schemes: [], side: 1 };
/** Whoever takes fewer strokes wins a hole, and whoever wins more holes the match. */
export const MATCH_PLAY: Play = { ...SCORECARDS, hasOneScore: true, points: 'HOLES' };
/** No score is kept. */
export const TOGETHER: Play = { schemes: [], side: 1, competitions: false };

/** Two against two, whatever the sport. */
const MAKES_PAIRS: ReadonlySet<MeetMatchGeneratorScheme> = new Set([RotatingPartners, LadderRun]);

/** Lists of keys are written as space-separated strings. */
interface Description {
  /** For sports that distinguish four skill levels instead of six. */
  levels?: 4;
  /** The value of each level, in sports whose level range is a rating. Defaults to the level's rank. */
  ratings?: Record<SkillKey, number>;
  positions?: string;
  skills: string;
  stats?: string;
  formats: Record<string, [minutes: number, players: number]>;
  games?: true;
  /** Played on open ground, where sublocations have letters instead of numbers. */
  areas?: true;
}

const SIX_LEVELS = Object.keys(SKILL_VALUE_MAP) as SkillKey[];
const FOUR_LEVELS: readonly SkillKey[] = ['newbie', 'beginner', 'intermediate', 'advanced'];
const SOFT_SKILLS = ['leadership', 'sportsmanship', 'teamwork', 'good_vibes', 'effort', 'hosting'];

/** Each stat's category and ranking points. Negative points mark a mistake. */
const STATS: Record<string, [category: SportStat['category'], rankValue: number]> = {
  aces: ['OFF', 2],
  assists: ['OFF', 2],
  blocks: ['DEF', 2],
  catches: ['DEF', 2],
  digs: ['DEF', 1],
  errors: [null, -1],
  goals: ['OFF', 3],
  hits: ['OFF', 1],
  // Worth 0 because the stats it is computed from already earn points.
  hitting_pct: ['OFF', 0],
  home_runs: ['OFF', 3],
  interceptions: ['DEF', 2],
  kills: ['OFF', 2],
  points: ['OFF', 1],
  rebounds: ['DEF', 1],
  runs: ['OFF', 1],
  sacks: ['DEF', 2],
  saves: ['DEF', 1],
  steals: ['DEF', 2],
  strikeouts: ['DEF', 1],
  tackles: ['DEF', 1],
  touchdowns: ['OFF', 6],
  tries: ['OFF', 5],
  turnovers: ['OFF', -1],
  unforced_errors: [null, -1],
  wickets: ['DEF', 3],
  winners: ['OFF', 2],
  // The caught flag ends the game.
  'quadball.catches': ['OFF', 3],
};

const FORMULAS: Record<string, { add: string; subtract: string; of: string }> = {
  // Attacks that the other side kept in play are not recorded, so the denominator ("of") omits them.
  hitting_pct: { add: 'kills', subtract: 'errors', of: 'kills errors' },
};

const words = (text = '') => text.split(' ').filter(Boolean);

/**
 * The ids of levels, positions and so on derive from their list index: 36103 is the third level of sport 36.
 * Stored data refers to these ids, so append new keys, and never reorder or remove one.
 */
export function buildSport(id: number, key: string, play: Play, about: Description): Sport {
  const partId = (kind: number, index: number) => id * 1000 + kind + index + 1;
  const levels = about.levels === 4 ? FOUR_LEVELS : SIX_LEVELS;
  const stats = words(about.stats);
  const statIds = (keys: string) => words(keys).map((stat) => partId(400, stats.indexOf(stat)));
  const technical = words(about.skills);

  return {
    id,
    key,
    levels: levels.map((level) => ({
      id: partId(100, SIX_LEVELS.indexOf(level)),
      key: level,
      value: (about.ratings ?? SKILL_VALUE_MAP)[level],
    })),
    positions: words(about.positions).map((position, i) => ({ id: partId(200, i), key: position })),
    kudo_dimensions: [
      ...technical.map((skill, i) => ({
        id: partId(300, i),
        key: skill,
        type: KudoDimensionType.Technical,
        sort_order: i,
      })),
      ...SOFT_SKILLS.map((skill, i) => ({
        id: partId(350, i),
        key: skill,
        type: KudoDimensionType.Soft,
        sort_order: technical.length + i,
      })),
    ],
    stats: stats.map((stat, i) => {
      const [category, rankValue] = (STATS[`${key}.${stat}`] ?? STATS[stat])!;
      const formula = FORMULAS[stat];
      const counted = rankValue < 0 ? SportStatType.Negative : SportStatType.Positive;
      return {
        id: partId(400, i),
        key: stat,
        type: formula ? SportStatType.Computed : counted,
        unit: formula ? SportStatUnit.Pct : SportStatUnit.Num,
        category,
        order: i,
        rank_value: rankValue,
        ...(formula && {
          formula: {
            add: statIds(formula.add),
            subtract: statIds(formula.subtract),
            of: statIds(formula.of),
          },
        }),
      };
    }),
    formats: Object.entries(about.formats).map(([format, [minutes, players]], i) => ({
      id: partId(500, i),
      key: format,
      meet_type: format === 'tee_time' ? SportFormatMeetType.GolfTeeTime : SportFormatMeetType.StandardMeet,
      default_duration: minutes * 60,
      default_player_count: players,
      meet_match_formats: play.schemes.filter((scheme) => players <= 4 || !MAKES_PAIRS.has(scheme)),
    })),
    meet_match_formats: play.schemes,
    sets_term: about.games ? 'GAME' : play.hasOneScore ? 'SCORE' : null,
    points_term: play.points ?? null,
    competition_type: play.competitions === false ? SportCompetitionType.None : SportCompetitionType.Scores,
    sublocation_type: about.areas ? SportSublocationType.Group : SportSublocationType.Standard,
    default_team_size: play.side,
    valid_team_sizes: play.sizes ?? [],
  };
}
