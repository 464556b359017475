import { type CompetitionResultRecord, CompetitionResultType } from 'contract';
import { clearable, many, model, nullable, number, oneOf, text } from '../../base';
import { CompetitionStanding } from './CompetitionStanding';

/** A result that the server computes from the matches: standings, or a bracket's placings. */
export class CompetitionResult extends model<CompetitionResultRecord>()({
  type: oneOf('type', CompetitionResultType.Standings as CompetitionResultType),
  /** The rows of the standings. */
  data: clearable(many('data', () => CompetitionStanding, 'team_id')),
  /** When it last changed. */
  createdAt: number('created_at'),
  firstTeamId: nullable(text('first_team_id')),
  secondTeamId: nullable(text('second_team_id')),
  thirdTeamId: nullable(text('third_team_id')),
  /** Without a third-place match, two teams share third place. */
  coThirdTeamId: nullable(text('co_third_team_id')),
  fourthTeamId: nullable(text('fourth_team_id')),
}) {}
