import { many, model, number, oneOf } from '../../base';

export class CompetitionStatsSummaryParticipant extends model({
  /** A number for meets, a text for competitions. */
  referenceId: oneOf<number | string>('reference_id', 0),
  value: number('value'),
}) {}

/** Who has how much of one stat. */
export class CompetitionStatsSummary extends model({
  sportStatId: number('sport_stat_id'),
  participants: many('participants', () => CompetitionStatsSummaryParticipant, 'reference_id'),
}) {}
