import { DUPRIntegrationStatus, MatchIntegrationType } from 'contract';
import type { CompetitionMatchIntegration } from '~/stores/meets';

type Integration = Pick<
  CompetitionMatchIntegration,
  'type' | 'status' | 'externalId' | 'createdBy' | 'createdAt'
>;

/** A match or its summary. */
export interface WithIntegrations {
  integrations: readonly Integration[];
}

/** The record of a result that was submitted to DUPR. Such a match can no longer be changed. */
export function duprSubmissionOf({ integrations }: WithIntegrations): Integration | undefined {
  const dupr = integrations.find(({ type }) => type === MatchIntegrationType.DUPR);
  return dupr?.status === DUPRIntegrationStatus.Submitted ? dupr : undefined;
}
