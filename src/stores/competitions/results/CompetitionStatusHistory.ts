import type { CompetitionStatus } from 'contract';
import { model, nullable, number, oneOf, text } from '../../base';

/** A competition has entered a status. */
export class CompetitionStatusHistory extends model({
  id: text('id'),
  competitionId: text('competition_id'),
  status: nullable(oneOf<CompetitionStatus>('status', 1)),
  createdAt: number('created_at'),
}) {}
