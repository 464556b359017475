import type { DUPRMatchEligibilityErrorCode, MatchEligibilityRecord } from 'contract';
import { type Field, flag, model, text } from '../base';

interface Problem {
  /** The rating service may add other codes. */
  code: DUPRMatchEligibilityErrorCode | (string & {});
  affectedParticipantIds: (number | string)[];
}

const errors: Field<readonly Problem[], 'errors'> = {
  name: 'errors',
  empty: [],
  build: (records: MatchEligibilityRecord['errors']) =>
    records.map(({ code, affected_participant_ids }) => ({
      code,
      affectedParticipantIds: affected_participant_ids,
    })),
  write: (problems) =>
    problems.map(({ code, affectedParticipantIds }) => ({
      code,
      affected_participant_ids: affectedParticipantIds,
    })),
};

/** Whether the result of a match can be submitted, and why not. */
export class DUPRMatchEligibility extends model<MatchEligibilityRecord>()({
  matchId: text('match_id'),
  isEligible: flag('is_eligible'),
  errors,
}) {}
