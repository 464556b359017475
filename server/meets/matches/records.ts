import {
  CompetitionScoreType,
  DUPRIntegrationStatus,
  MatchIntegrationType,
  type CompetitionScoreRecord,
  type MeetMatchRecord,
} from '../../../contract/index.ts';
import { without } from '../../core/objects.ts';
import type { Match, MatchDraft } from './stored.ts';

export const matchRecord = (match: Match): MeetMatchRecord => ({
  ...without(match as MatchDraft, ['place']),
  match_id: match.id,
});

export const matchRecords = (matches: readonly Match[]) => matches.map(matchRecord);

/** Meet sets use the same wire format as competition sets. */
export const setRecord = (match: Match, set: Match['scores'][number]): CompetitionScoreRecord => ({
  ...set,
  match_id: match.id,
  score_type: set.score_type ?? CompetitionScoreType.Standard,
  label: null,
  participants: [],
});

/** A result that was submitted to DUPR can no longer change. */
export const isSubmitted = (match: Match) =>
  match.integrations.some(
    ({ type, status }) => type === MatchIntegrationType.DUPR && status === DUPRIntegrationStatus.Submitted,
  );
