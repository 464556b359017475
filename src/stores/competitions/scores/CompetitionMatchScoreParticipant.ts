import type { CompetitionScoreParticipantRecord } from 'contract';
import { model, oneOf, text } from '../../base';

/** Who plays on which side in one set. */
export class CompetitionMatchScoreParticipant extends model<
  CompetitionScoreParticipantRecord,
  'competition_score_id'
>()({
  competitionScoreId: text('competition_score_id'),
  /** The participant's `snowflakeParticipantId`. */
  competitionParticipantId: text('competition_participant_id'),
  teamNumber: oneOf('team_number', 1 as 1 | 2),
}) {}
