/*
 * Checks the order and pairing of `matchHistoryRows` with and without headers.
 */
import type { MatchSummary } from '~/stores/statistics';
import { matchHistoryRows } from './matchHistoryRows';

/**
 * The cast is enough because the function reads only `contextId` and `round`.
 */
const match = (id: string, contextId: number, round: number | null) =>
  ({ id, contextId, round }) as MatchSummary;
/**
 * Activity 9 sorts to d, e, a, c: equal rounds keep their order, and null comes last.
 */
const data = [match('a', 9, 3), match('b', 2, 1), match('c', 9, null), match('d', 9, 1), match('e', 9, 1)];
const shown = (hideHeader: boolean) =>
  matchHistoryRows(data, hideHeader).map((row) =>
    row.type === 'header' ? row.summary.contextId : row.matches.map(({ id }) => id).join(''),
  );

test('activities keep their order, and their matches are paired by round, those without one last', () => {
  expect(shown(false)).toEqual([9, 'de', 'ac', 2, 'b']);
  expect(shown(true)).toEqual(['de', 'ac', 'b']);
});
