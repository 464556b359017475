import type {
  DUPRIntegrationStatus,
  DUPRMatchEligibilityErrorCode,
  MatchIntegrationType,
} from '../rating.ts';
import type { Id, Seconds, Uuid } from './units.ts';

/** A match's submission to the external rating service. */
export interface MatchIntegrationRecord {
  id: Uuid;
  type: MatchIntegrationType;
  external_id: string | null;
  status: DUPRIntegrationStatus;
  data: unknown;
  created_by: Id;
  created_at: Seconds;
}

export interface MatchEligibilityRecord {
  match_id: Uuid;
  is_eligible: boolean;
  /** Never empty for a match that is not eligible. */
  errors: { code: DUPRMatchEligibilityErrorCode; affected_participant_ids: (Id | Uuid)[] }[];
}

export interface MatchSubmissionRecord {
  match_id: Uuid;
  status: DUPRIntegrationStatus;
}
