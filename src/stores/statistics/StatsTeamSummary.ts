/*
 * Joins a stats team with its own ranking and the teams it has faced, as nested models. For both
 * kinds of nested model, the wire name of its id field is given as well.
 */
import type { StatsTeamSummaryRecord } from 'contract';
import { many, model, number, one, plain } from '../base';
import { StatsTeamOpponent } from './StatsTeamOpponent';
import { TeamRanking } from './TeamRanking';

/** A stats team with those it has played against. */
export class StatsTeamSummary extends model<StatsTeamSummaryRecord>()({
  statsTeamId: number('stats_team_id'),
  userIds: plain('user_ids', [] as readonly number[]),
  ranking: one('ranking', () => TeamRanking, 'stats_teams_ranking_id'),
  opponents: many('opponents', () => StatsTeamOpponent, 'stats_team_id'),
}) {
  get players() {
    return this.states.players.getByUserIds(this.userIds);
  }
}
