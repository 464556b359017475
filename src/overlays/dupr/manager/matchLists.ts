import { duprSubmissionOf } from '~/components/matches/duprSubmission';
import { compareNames } from '~/common/utilities';
import type { DUPRMatchEligibility } from '~/stores/dupr';
import type { MatchSummary } from '~/stores/statistics';

export const MATCH_LISTS = ['pending', 'submitted', 'ineligible'] as const;
export type MatchList = (typeof MATCH_LISTS)[number];
export type Eligibility = ReadonlyMap<string, DUPRMatchEligibility>;

const place = ({ round, sublocationIdx }: MatchSummary) => (round || 9999) * 100 + (sublocationIdx ?? 0);

/** By round, then by court. Matches without a round come last. */
export const inPlayingOrder = (summaries: readonly MatchSummary[]) =>
  summaries.toSorted((a, b) => place(a) - place(b));

/**
 * `submittedIds` are the matches that live updates have reported as submitted since the summaries were
 * loaded.
 */
export function splitMatches(
  summaries: readonly MatchSummary[],
  eligibility: Eligibility,
  submittedIds: ReadonlySet<string>,
) {
  const lists: Record<MatchList, MatchSummary[]> = { pending: [], submitted: [], ineligible: [] };
  for (const summary of summaries) {
    if (submittedIds.has(summary.matchId) || duprSubmissionOf(summary)) lists.submitted.push(summary);
    else if (eligibility.get(summary.matchId)?.isEligible) lists.pending.push(summary);
    else lists.ineligible.push(summary);
  }
  return lists;
}

/** The matches under each error code, in ascending match id. A match with two errors is in two groups. */
export function groupByError(ineligible: readonly MatchSummary[], eligibility: Eligibility) {
  const groups = new Map<string, MatchSummary[]>();
  const byId = ineligible.toSorted((a, b) => compareNames(a.matchId, b.matchId));
  for (const summary of byId)
    for (const { code } of eligibility.get(summary.matchId)?.errors ?? []) {
      if (!groups.has(code)) groups.set(code, []);
      groups.get(code)!.push(summary);
    }
  return groups;
}
