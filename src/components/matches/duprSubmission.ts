import { DUPRIntegrationStatus, MatchIntegrationType } from 'contract';
import type { CompetitionMatchIntegration } from '~/stores/meets';

export interface WithIntegrations {
  integrations: readonly CompetitionMatchIntegration[];
}

/** The record of a result that was submitted to DUPR. Such a match can no longer be changed. */
export function duprSubmissionOf({
  integrations,
}: WithIntegrations): CompetitionMatchIntegration | undefined {
  const dupr = integrations.find(({ type }) => type === MatchIntegrationType.DUPR);
  return dupr?.status === DUPRIntegrationStatus.Submitted ? dupr : undefined;
}
