import { type CompetitionResultRecord, CompetitionResultType } from 'contract';
import { clearable, many, model, nullable, number, oneOf, text } from '../../base';
import { CompetitionStanding } from './CompetitionStanding';

/** What the server makes of the matches: a table, or the places of a bracket. */
export class CompetitionResult extends model<CompetitionResultRecord>()({
  type: oneOf('type', CompetitionResultType.Standings as CompetitionResultType),
  /** The rows of a table. */
  data: clearable(many('data', () => CompetitionStanding, 'team_id')),
  /** When it last changed. */
  createdAt: number('created_at'),
  firstTeamId: nullable(text('first_team_id')),
  secondTeamId: nullable(text('second_team_id')),
  thirdTeamId: nullable(text('third_team_id')),
  /** Where nobody has played for third place, two teams share it. */
  coThirdTeamId: nullable(text('co_third_team_id')),
  fourthTeamId: nullable(text('fourth_team_id')),
}) {}
