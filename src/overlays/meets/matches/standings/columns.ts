/*
 * Decides which figures the standings show for a way of ranking. The result is a list of columns,
 * with the ranking figure first, and a column turns a standing into the text of its cell. For wins
 * the list also depends on the rows themselves, so it has to be worked out again when they change.
 */
import { CalculatedRankingCriteria } from 'contract';
import type { MeetStanding } from 'contract/rules/meetStandings';

export interface Column {
  /** A text key. */
  title: string;
  /** Fits the longest word of the title at the largest text size. */
  width: number;
  value: (row: MeetStanding) => string | number;
  /** The number of matches shows under the value. */
  hasMatches?: boolean;
}

const scoreDiff: Column = {
  title: 'MeetMatches:score_diff.short',
  width: 42,
  // A lead gets an explicit sign: 3 becomes "+3", while -3 and 0 stay as they are.
  value: (row) => (row.scoreDiff > 0 ? `+${row.scoreDiff}` : row.scoreDiff),
};

export function columnsOf(type: CalculatedRankingCriteria, rows: readonly MeetStanding[]): Column[] {
  switch (type) {
    // Equal wins collapse in the set. Wins of 4, 4 and 2 leave 2 values for 3 rows, so the
    // difference is added; 4, 3 and 2 leave 3 for 3, and it is not.
    case CalculatedRankingCriteria.Wins: {
      const columns: Column[] = [
        { title: 'matches:wins', width: 52, value: (row) => row.wins, hasMatches: true },
      ];
      if (rows.some(({ draws }) => draws > 0))
        columns.push({ title: 'matches:draws', width: 54, value: (row) => row.draws });
      // The difference only matters where it breaks a tie.
      if (new Set(rows.map(({ wins }) => wins)).size < rows.length) columns.push(scoreDiff);
      return columns;
    }
    case CalculatedRankingCriteria.Points:
      return [
        { title: 'matches:points', width: 54, value: (row) => row.points },
        { title: 'matches:matches', width: 68, value: (row) => row.matches },
      ];
    case CalculatedRankingCriteria.WinPct:
      return [
        { title: 'matches:win_pct', width: 62, value: (row) => row.winPct, hasMatches: true },
        scoreDiff,
      ];
    case CalculatedRankingCriteria.PointsPct:
      return [
        { title: 'matches:pts_pct', width: 58, value: (row) => row.pointsPct },
        {
          title: 'matches:points_possible',
          width: 76,
          // 7 points out of a possible 10 read "7-10".
          value: (row) => `${row.points}-${row.pointsPossible}`,
        },
      ];
  }
}
