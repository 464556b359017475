/*
 * Turns the server's standings into tables that can be drawn: which pools there are, which rows
 * belong to each and which columns are worth showing. `poolTables` groups the rows and lets
 * `columnsOf` choose the columns for each pool separately. One map from column to cell text serves
 * the drawn cells, the spoken sentence and the test for whether a result occurs at all.
 */
import { CompetitionPointCalculationType as Calculation } from 'contract';
import { sportText } from '~/common/i18n';
import { type Competition, CompetitionDrawFormat, type CompetitionStanding } from '~/stores/competitions';
import { standingsOf } from '../../standingsOf';
import { groupSorted } from '../groupSorted';

/**
 * Keeps at most two decimals and no trailing zeros: 0.66667 becomes 6667 / 100, "66.67%", and 0.5
 * becomes "50%".
 */
const percent = (fraction: number) => `${Math.round(fraction * 10_000) / 100}%`;

/**
 * `satisfies` checks the functions but keeps the exact keys, from which `Column` is derived. A new
 * column therefore starts here and also needs its titles.
 */
export const CELLS = {
  points: (row) => row.points,
  total_score: (row) => row.totalScore,
  win_pct: (row) => percent(row.winPct),
  sets_win_pct: (row) => percent(row.setsWinPct),
  sets_won: (row) => row.setsWon,
  sets_loss: (row) => row.setsLoss,
  wins: (row) => row.wins,
  losses: (row) => row.losses,
  tb_wins: (row) => row.tiebreakerWins,
  tb_losses: (row) => row.tiebreakerLosses,
  draws: (row) => row.draws,
  // Stays blank without such wins, where `spokenFigures` says 0 instead.
  h2h_wins: (row) => (row.h2hWins ? `+${row.h2hWins}` : ''),
  h2h_diff: (row) => row.h2hDiff,
  score_diff: (row) => row.scoreDiff,
} satisfies Record<string, (row: CompetitionStanding) => string | number>;
export type Column = keyof typeof CELLS;

export interface PoolTable {
  /** The pool's letter; empty for rows without a pool. */
  pool: string;
  rows: CompetitionStanding[];
  /**
   * Can differ between the pools of one competition.
   */
  columns: Column[];
}

/**
 * The first column of the result is drawn bolder, so the figure that ranks the teams leads. The
 * `Record` type demands an entry for each calculation type.
 */
const RANKING_COLUMNS: Record<Calculation, Column[]> = {
  [Calculation.WinLoss]: ['points', 'wins', 'losses'],
  [Calculation.TotalScores]: ['total_score', 'wins', 'losses'],
  [Calculation.WinPct]: ['win_pct', 'wins', 'losses'],
  [Calculation.SetsWinPct]: ['sets_win_pct', 'sets_won', 'sets_loss'],
  [Calculation.SetsWon]: ['sets_won', 'sets_loss'],
};

/** What the ranking counts, then the rarer results that occur in this pool, then the tiebreakers. */
function columnsOf(competition: Competition, rows: CompetitionStanding[]): Column[] {
  const { pointCalculationType, tiebreaker1, tiebreaker2, tiebreaker3, tiebreaker4 } = competition;
  const ranking: Column[] = pointCalculationType ? RANKING_COLUMNS[pointCalculationType] : ['wins', 'losses'];
  // A count of 0 is falsy, so a column appears only if at least one row has such a result.
  const occurring = (['tb_wins', 'tb_losses', 'draws'] as const).filter((column) => rows.some(CELLS[column]));
  const tiebreakers = [tiebreaker1, tiebreaker2, tiebreaker3, tiebreaker4].flatMap((each) => each || []);
  // The set drops repeats and keeps the first position. Win-loss ranking with one draw and the
  // tiebreakers `wins` and `score_diff` gives points, wins, losses, draws, score_diff.
  return [...new Set([...ranking, ...occurring, ...tiebreakers])];
}

/** One table per pool, empty pools included. Rows keep the server's order. */
export function poolTables(competition: Competition): PoolTable[] {
  const standings = standingsOf(competition);
  if (!standings) return [];
  const byPool = new Map(groupSorted(standings.data, (row) => row.group ?? ''));
  const isPoolPlay = competition.drawFormatData.value === CompetitionDrawFormat.PoolPlay;
  // Only pool play names its pools in advance: 3 groups give A, B and C, even before any row
  // belongs to them.
  const length = isPoolPlay ? (competition.numGroups ?? 0) : 0;
  const letters = Array.from({ length }, (_, index) => String.fromCharCode(65 + index));
  // Joins the expected pools with those found in the rows, and keeps rows without a pool for last.
  // With 3 groups and rows in B, D and no pool, the tables are A, B, C, D and then the one without
  // a letter.
  const pools = [...new Set([...letters, ...byPool.keys()])].filter(Boolean).sort();
  return [...pools, ...(byPool.has('') ? [''] : [])].map((pool) => {
    const rows = byPool.get(pool) ?? [];
    return { pool, rows, columns: columnsOf(competition, rows) };
  });
}

/** Columns whose title is the same everywhere. */
const WHOLE_TITLES: ReadonlySet<Column> = new Set([
  'sets_won',
  'sets_loss',
  'sets_win_pct',
  'win_pct',
  'total_score',
]);

/** `column` has the short titles, "W"; `column_name` those for screen readers, "wins". */
export function columnTitle(
  { sport }: Competition,
  column: Column,
  texts: 'column' | 'column_name' = 'column',
): string {
  // For the whole titles `texts` makes no difference. Otherwise it picks the key, as in
  // `CompetitionResultsPane:column_name.wins`.
  return sportText(
    sport,
    WHOLE_TITLES.has(column) ? `matches:${column}` : `CompetitionResultsPane:${texts}.${column}`,
  );
}

/** A row's figures as a sentence: "points: 6, wins: 3, losses: 0". */
export const spokenFigures = (competition: Competition, columns: Column[], row: CompetitionStanding) =>
  columns
    .map((column) => `${columnTitle(competition, column, 'column_name')}: ${CELLS[column](row) || 0}`)
    .join(', ');
