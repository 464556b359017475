import { type ClubIntegrationRecord, GroupIntegrationStatus, GroupIntegrationType } from 'contract';
import { model, nullable, number, oneOf, plain, text } from '../base';

/** A club's link to an external service. */
export class GroupIntegration extends model<ClubIntegrationRecord>()({
  id: text('id'),
  type: oneOf('type', GroupIntegrationType.DUPR as GroupIntegrationType),
  /** The club's id at that service. */
  externalId: { ...nullable(text('external_id')), onReply: 'keeps' },
  status: oneOf('status', GroupIntegrationStatus.Pending as GroupIntegrationStatus),
  data: plain('data', null as unknown),
  createdBy: number('created_by'),
  createdAt: number('created_at'),
}) {}
