import { DUPRIntegrationStatus, type MatchIntegrationRecord, MatchIntegrationType } from 'contract';
import { model, nullable, number, oneOf, plain, text } from '../../base';

/** Tells what became of a match at the outside rating. Meets and competitions share it. */
export class CompetitionMatchIntegration extends model<MatchIntegrationRecord>()({
  id: text('id'),
  type: oneOf('type', MatchIntegrationType.DUPR as MatchIntegrationType),
  externalId: nullable(text('external_id')),
  status: oneOf('status', DUPRIntegrationStatus.Pending as DUPRIntegrationStatus),
  data: plain('data', null as unknown),
  createdBy: number('created_by'),
  createdAt: number('created_at'),
}) {}
