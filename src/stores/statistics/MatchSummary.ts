import {
  CompetitionMatchStatus,
  type MatchIntegrationRecord,
  type MatchStageRound,
  type MatchSummaryRecord,
} from 'contract';
import { listOf, model, nullable, number, one, oneOf, records, text } from '../base';
import { MatchSummaryScore } from './MatchSummaryScore';
import { MatchSummaryTeam } from './MatchSummaryTeam';

/** One match of a meet or competition, as lists of matches show it. */
export class MatchSummary extends model<MatchSummaryRecord>()({
  id: text('id'),
  matchId: text('match_id'),
  meetId: nullable(number('meet_id')),
  competitionId: nullable(text('competition_id')),
  sportId: number('sport_id'),
  communityId: number('community_id'),
  team1: nullable(one('team1', () => MatchSummaryTeam)),
  team2: nullable(one('team2', () => MatchSummaryTeam)),
  /** The side that has won. */
  winner: nullable(oneOf('winner', 1 as 1 | 2)),
  status: oneOf('status', CompetitionMatchStatus.Pending as CompetitionMatchStatus),
  groupId: nullable(number('group_id')),
  /** The id of the meet or competition. In the matches between two players, it has the form "meet.57". */
  contextId: oneOf('context_id', 0 as number | string),
  contextName: nullable(text('context_name')),
  contextDatetime: number('context_datetime'),
  locationName: nullable(text('location_name')),
  /** From 0. */
  sublocationIdx: nullable(number('sublocation_idx')),
  sublocationLabel: nullable(text('sublocation_label')),
  /** Null for the matches of a meet. */
  stageRound: nullable(oneOf('stage_round', 'round' as MatchStageRound)),
  round: nullable(number('round')),
  datetime: number('datetime'),
  scores: listOf('scores', () => MatchSummaryScore),
  integrations: records<MatchIntegrationRecord, 'integrations'>('integrations'),
}) {
  get group() {
    return this.groupId === null ? undefined : this.states.groups.getByGroupId(this.groupId);
  }

  get community() {
    return this.storage.communities.getById(this.communityId);
  }

  get sport() {
    return this.storage.sports.getSportById(this.sportId);
  }
}
