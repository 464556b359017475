import { type CompetitionMatchParticipantRecord, CompetitionMatchParticipantStatus } from 'contract';
import { flag, model, nullable, oneOf, text } from '../../base';

/**
 * A participant's availability for one match, or the assignment of a participant or a team as its referee.
 */
export class CompetitionMatchParticipant extends model<CompetitionMatchParticipantRecord>()({
  id: text('id'),
  matchId: text('match_id'),
  competitionTeamId: nullable(text('competition_team_id')),
  competitionParticipantId: nullable(text('competition_participant_id')),
  status: oneOf('status', CompetitionMatchParticipantStatus.Unknown as CompetitionMatchParticipantStatus),
  isReferee: flag('is_referee'),
}) {}
