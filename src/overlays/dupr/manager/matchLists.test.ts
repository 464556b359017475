import { DUPRIntegrationStatus, MatchIntegrationType } from 'contract';
import type { MatchSummary } from '~/stores/statistics';
import { type Eligibility, groupByError, inPlayingOrder, splitMatches } from './matchLists';

const summary = (matchId: string, fields: object = {}) =>
  ({ matchId, integrations: [], ...fields }) as unknown as MatchSummary;
const withStatus = (status: DUPRIntegrationStatus) => ({
  integrations: [{ type: MatchIntegrationType.DUPR, status }],
});
const ids = (summaries: MatchSummary[]) => summaries.map(({ matchId }) => matchId);
const eligibilityOf = (codes: Record<string, string[]>) =>
  new Map(
    Object.entries(codes).map(([id, list]) => [
      id,
      { isEligible: !list.length, errors: list.map((code) => ({ code })) },
    ]),
  ) as unknown as Eligibility;

test('matches are ordered by round and court, those without a round last', () => {
  const places = [
    [2, 1],
    [1, 3],
    [null, 0],
    [1, 1],
  ];
  const summaries = places.map(([round, sublocationIdx]) =>
    summary(`${round}/${sublocationIdx}`, { round, sublocationIdx }),
  );
  expect(ids(inPlayingOrder(summaries))).toEqual(['1/1', '1/3', '2/1', 'null/0']);
});

test('every match is in exactly one list, and a submission outweighs eligibility', () => {
  const { Submitted, Failed } = DUPRIntegrationStatus;
  const summaries = [
    summary('sent', withStatus(Submitted)),
    summary('live'),
    summary('failed', withStatus(Failed)),
    summary('bad'),
    summary('unchecked'),
  ];
  const eligibility = eligibilityOf({ sent: [], live: [], failed: [], bad: ['no_scores'] });
  const { pending, submitted, ineligible } = splitMatches(summaries, eligibility, new Set(['live']));
  expect([pending, submitted, ineligible].map(ids)).toEqual([
    ['failed'],
    ['sent', 'live'],
    ['bad', 'unchecked'],
  ]);
});

test('a match is listed under each of its errors, in ascending id', () => {
  const eligibility = eligibilityOf({ 10: ['no_scores', 'uneven_teams'], 9: ['uneven_teams'] });
  const groups = groupByError([summary('10'), summary('9'), summary('8')], eligibility);
  expect([...groups].map(([code, matches]) => [code, ids(matches)])).toEqual([
    ['uneven_teams', ['9', '10']],
    ['no_scores', ['10']],
  ]);
});
