import { model, oneOf, text } from '../../base';

/** Who plays on which side in one set. */
export class CompetitionMatchScoreParticipant extends model({
  competitionScoreId: text('competition_score_id'),
  /** The participant's `snowflakeParticipantId`. */
  competitionParticipantId: text('competition_participant_id'),
  teamNumber: oneOf<1 | 2>('team_number', 1),
}) {}
