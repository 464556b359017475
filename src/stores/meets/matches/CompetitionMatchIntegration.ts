import { DUPRIntegrationStatus, type MatchIntegrationRecord, MatchIntegrationType } from 'contract';
import { model, nullable, number, oneOf, plain, text } from '../../base';

/** A match's submission status at the external rating service. Used by meets and competitions. */
export class CompetitionMatchIntegration extends model<MatchIntegrationRecord>()({
  id: text('id'),
  type: oneOf('type', MatchIntegrationType.DUPR as MatchIntegrationType),
  externalId: nullable(text('external_id')),
  status: oneOf('status', DUPRIntegrationStatus.Pending as DUPRIntegrationStatus),
  data: plain('data', null as unknown),
  createdBy: number('created_by'),
  createdAt: number('created_at'),
}) {}
