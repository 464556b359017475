import { type CompetitionMatchParticipantRecord, CompetitionMatchParticipantStatus } from 'contract';
import { flag, model, nullable, oneOf, text } from '../../base';

/** Whether somebody can play in one match, and whether a person or a whole team referees it. */
export class CompetitionMatchParticipant extends model<CompetitionMatchParticipantRecord>()({
  id: text('id'),
  matchId: text('match_id'),
  competitionTeamId: nullable(text('competition_team_id')),
  competitionParticipantId: nullable(text('competition_participant_id')),
  status: oneOf('status', CompetitionMatchParticipantStatus.Unknown as CompetitionMatchParticipantStatus),
  isReferee: flag('is_referee'),
}) {}
