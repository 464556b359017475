import { GroupIntegrationStatus, GroupIntegrationType } from 'contract';
import { model, nullable, number, oneOf, plain, text } from '../base';

/** The link of a club to an outside service. */
export class GroupIntegration extends model({
  id: text('id'),
  type: oneOf<GroupIntegrationType>('type', GroupIntegrationType.DUPR),
  /** The club's id at that service. */
  externalId: { ...nullable(text('external_id')), onReply: 'keeps' },
  status: oneOf<GroupIntegrationStatus>('status', GroupIntegrationStatus.Pending),
  data: plain<unknown>('data', null),
  createdBy: number('created_by'),
  createdAt: number('created_at'),
}) {}
