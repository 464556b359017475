/*
 * Turns a format and a planned number of teams into expected stages, rounds and match counts by
 * arithmetic alone, without drawing any matches. calculate picks a stage builder by the family of
 * the draw format and adds up the totals of the stages it returns. The builders share the small
 * bracket and pairing formulas, and timesOf scales whatever is played more than once.
 * countFittingTeams uses the same count of regular matches to find how many teams stay within the
 * match limit; calculate itself does not apply that limit.
 */
import {
  type CompetitionFormat,
  familyOf,
  FEWEST_FOR_THIRD_PLACE,
  MOST_DRAWN_MATCHES,
  timesOf,
} from 'contract';

export const FormatStageType = {
  Pool: 'pool',
  Playoffs: 'playoffs',
  Consolation: 'consolation',
  /** The bracket of an elimination. */
  Main: 'main',
  /** The only stage of a round robin. */
  Final: 'final',
} as const;
export type FormatStageType = (typeof FormatStageType)[keyof typeof FormatStageType];

export interface FormatSummaryRequest extends Pick<
  CompetitionFormat,
  'draw_format' | 'num_groups' | 'num_continue' | 'third_place_match' | 'consolation_bracket'
> {
  participant_max_count: number;
}

/** Which of the optional figures a stage has depends on its type. */
export interface FormatStage {
  type: FormatStageType;
  /**
   * Must be set for every type, because calculate sums it over the stages.
   */
  total_matches: number;
  rounds?: number;
  num_teams?: number;
  third_place_match?: boolean;
  /**
   * In pool play this is the figure for a team in the largest pool.
   */
  matches_per_team?: number;
  /**
   * One round here means that all teams have met once, so 8 teams give 28.
   */
  matches_per_round?: number;
  winners_per_pool?: number;
  num_pools?: number;
}

export interface FormatSummary extends Pick<CompetitionFormat, 'draw_format' | 'num_groups'> {
  total_matches: number;
  num_teams: number;
  /** In order of play. */
  stages: FormatStage[];
}

/**
 * The lower bound of 1 gives 0 rounds for an empty bracket, where the logarithm of 0 would be
 * minus infinity. Rounding up makes room for byes: 5 teams need 3 rounds, as 8 do.
 */
const calculateNumRounds = (teams: number) => Math.ceil(Math.log2(Math.max(teams, 1)));
/** Byes are not matches. */
const calculateNumGames = (teams: number) => Math.max(teams - 1, 0);
/**
 * Each pair is counted once: 4 teams make 4 * 3 / 2 = 6 matches, and a single team makes none.
 */
const pairings = (teams: number) => (teams * (teams - 1)) / 2;

const bracket = (teams: number) => ({
  rounds: calculateNumRounds(teams),
  total_matches: calculateNumGames(teams),
});

/**
 * The third-place match adds one to the total but no round. The returned flag says whether it is
 * really played, which can be false although the request asks for it, as with a final between two
 * teams.
 */
function mainBracket(teams: number, isThirdPlaceWanted: boolean) {
  const { rounds, total_matches } = bracket(teams);
  const third_place_match = isThirdPlaceWanted && teams >= FEWEST_FOR_THIRD_PLACE;
  return { rounds, total_matches: total_matches + Number(third_place_match), third_place_match };
}

function calculateRoundRobinStages(request: FormatSummaryRequest): FormatStage[] {
  const teams = request.participant_max_count;
  const rounds = timesOf(request);
  return [
    {
      type: FormatStageType.Final,
      rounds,
      total_matches: pairings(teams) * rounds,
      matches_per_round: pairings(teams),
      matches_per_team: (teams - 1) * rounds,
    },
  ];
}

/** Double elimination cannot be chosen yet, so it has no figures. */
function calculateEliminationStages(request: FormatSummaryRequest): FormatStage[] {
  const { participant_max_count: teams, third_place_match } = request;
  // Leaves out rounds and third_place_match, so that a reader of the stage finds them undefined
  // rather than 0 or false.
  if (timesOf(request) > 1) return [{ type: FormatStageType.Main, total_matches: 0 }];
  return [{ type: FormatStageType.Main, ...mainBracket(teams, third_place_match) }];
}

function calculatePoolPlayStages(request: FormatSummaryRequest): FormatStage[] {
  const { participant_max_count: teams, num_groups, num_continue, third_place_match } = request;
  // Rounded up, so uneven pools report the larger size: 10 teams in 3 pools give 4, hence 3
  // matches per team, or 6 when played twice.
  const poolSize = Math.ceil(teams / num_groups);
  // Capped at the field: 5 from each of 2 pools would be 10, but with 8 teams all 8 advance and
  // the rest is 0.
  const advancing = Math.min(num_continue * num_groups, teams);
  const rest = teams - advancing;
  const stages: FormatStage[] = [
    {
      type: FormatStageType.Pool,
      total_matches: countRegularMatches(request, teams),
      matches_per_team: (poolSize - 1) * timesOf(request),
      winners_per_pool: num_continue,
      num_pools: num_groups,
    },
    {
      type: FormatStageType.Playoffs,
      ...mainBracket(advancing, third_place_match),
      num_teams: advancing,
    },
  ];
  // Without this check, a field that advances completely would still get an empty consolation
  // stage.
  if (request.consolation_bracket && rest > 0)
    stages.push({ type: FormatStageType.Consolation, ...bracket(rest), num_teams: rest });
  return stages;
}

/** The matches before the playoffs, with pools as even as possible. */
function countRegularMatches(request: FormatSummaryRequest, teams: number): number {
  const family = familyOf(request);
  if (family === 'elimination') return calculateNumGames(teams) * timesOf(request);
  const pools = family === 'pool play' ? request.num_groups : 1;
  // The remainder is the number of pools that take one team more. For 10 teams in 3 pools, size is
  // 3 and larger is 1, so the pools hold 4, 3 and 3 teams and make 6 + 3 + 3 = 12 matches, or 24
  // when played twice.
  const [size, larger] = [Math.floor(teams / pools), teams % pools];
  return (larger * pairings(size + 1) + (pools - larger) * pairings(size)) * timesOf(request);
}

/** How many of the planned teams fit in the format, because the number of matches is limited. */
export function countFittingTeams(request: FormatSummaryRequest): number {
  let teams = request.participant_max_count;
  // Recounts after each team removed, since the count does not grow evenly with the teams. Playoff
  // and consolation matches of pool play are not part of it.
  while (countRegularMatches(request, teams) > MOST_DRAWN_MATCHES) teams--;
  return teams;
}

/**
 * The keys must equal the names that familyOf returns, because calculate indexes this table with
 * them.
 */
const STAGES = {
  'round robin': calculateRoundRobinStages,
  elimination: calculateEliminationStages,
  'pool play': calculatePoolPlayStages,
};

/** Estimates the stages and matches that a format produces with a full field. */
export function calculate(request: FormatSummaryRequest): FormatSummary {
  // Without a family, as when draw_format is null, the summary has no stages and a total of 0, but
  // still repeats the requested teams and groups.
  const family = familyOf(request);
  const stages = family ? STAGES[family](request) : [];
  return {
    draw_format: request.draw_format,
    num_groups: request.num_groups,
    num_teams: request.participant_max_count,
    total_matches: stages.reduce((sum, stage) => sum + stage.total_matches, 0),
    stages,
  };
}
