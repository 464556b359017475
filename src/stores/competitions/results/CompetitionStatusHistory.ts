import type { CompetitionStatus, CompetitionStatusHistoryRecord } from 'contract';
import { model, nullable, number, oneOf, text } from '../../base';

/** One status change of a competition. */
export class CompetitionStatusHistory extends model<CompetitionStatusHistoryRecord>()({
  id: text('id'),
  competitionId: text('competition_id'),
  status: nullable(oneOf('status', 1 as CompetitionStatus)),
  createdAt: number('created_at'),
}) {}
