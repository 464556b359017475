import type { MatchSummary } from '~/stores/statistics';

export type MatchHistoryRow =
  | { type: 'header'; key: string; summary: MatchSummary }
  | { type: 'cards'; key: string; matches: MatchSummary[]; isFirst: boolean };

const roundOf = ({ round }: MatchSummary) => round ?? Number.MAX_SAFE_INTEGER;

/**
 * Groups matches by activity, in order of first occurrence and then by round. The result is flat, two cards to a row, so
 * that an activity with many matches is virtualized too.
 */
export function matchHistoryRows(data: readonly MatchSummary[], hideHeader = false): MatchHistoryRow[] {
  const activities = new Map<MatchSummary['contextId'], MatchSummary[]>();
  for (const match of data)
    activities.set(match.contextId, [...(activities.get(match.contextId) ?? []), match]);

  const rows: MatchHistoryRow[] = [];
  for (const [contextId, matches] of activities) {
    if (!hideHeader) rows.push({ type: 'header', key: `header.${contextId}`, summary: matches[0]! });
    const sorted = matches.toSorted((a, b) => roundOf(a) - roundOf(b));
    for (let start = 0; start < sorted.length; start += 2) {
      const pair = sorted.slice(start, start + 2);
      rows.push({ type: 'cards', key: `${contextId}.${start}`, matches: pair, isFirst: start === 0 });
    }
  }
  return rows;
}
