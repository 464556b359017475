import {
  CompetitionScoreType,
  DUPRIntegrationStatus,
  MatchIntegrationType,
  type CompetitionScoreRecord,
  type MeetMatchRecord,
} from '../../../contract/index.ts';
import { without } from '../objects.ts';
import type { Match, MatchDraft } from './stored.ts';

export const matchRecord = (match: Match): MeetMatchRecord => ({
  ...without(match as MatchDraft, ['place']),
  match_id: match.id,
});

export const matchRecords = (matches: readonly Match[]) => matches.map(matchRecord);

/** Sets of meets and competitions travel in one form. */
export const setRecord = (match: Match, set: Match['scores'][number]): CompetitionScoreRecord => ({
  ...set,
  match_id: match.id,
  score_type: set.score_type ?? CompetitionScoreType.Standard,
  label: null,
  participants: [],
});

/** Once the outside rating has counted a match, its result stands. */
export const isSubmitted = (match: Match) =>
  match.integrations.some(
    ({ type, status }) => type === MatchIntegrationType.DUPR && status === DUPRIntegrationStatus.Submitted,
  );
