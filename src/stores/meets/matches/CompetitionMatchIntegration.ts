import { DUPRIntegrationStatus, MatchIntegrationType } from 'contract';
import { model, nullable, number, oneOf, plain, text } from '../../base';

/** Tells what became of a match at the outside rating. Meets and competitions share it. */
export class CompetitionMatchIntegration extends model({
  id: text('id'),
  type: oneOf<MatchIntegrationType>('type', MatchIntegrationType.DUPR),
  externalId: nullable(text('external_id')),
  status: oneOf<DUPRIntegrationStatus>('status', DUPRIntegrationStatus.Pending),
  data: plain<unknown>('data', null),
  createdBy: number('created_by'),
  createdAt: number('created_at'),
}) {}
