import type { StatsSummaryRecord } from 'contract';
import { many, model, number, oneOf } from '../../base';

export class CompetitionStatsSummaryParticipant extends model<StatsSummaryRecord['participants'][number]>()({
  /** A number for meets, a string for competitions. */
  referenceId: oneOf('reference_id', 0 as number | string),
  value: number('value'),
}) {}

/** Each participant's total for one stat. */
export class CompetitionStatsSummary extends model<StatsSummaryRecord>()({
  sportStatId: number('sport_stat_id'),
  participants: many('participants', () => CompetitionStatsSummaryParticipant, 'reference_id'),
}) {}
