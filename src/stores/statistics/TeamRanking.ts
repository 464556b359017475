import type { StatsTeamRankingRecord } from 'contract';
import { model, number } from '../base';
import { statsTeamFields, winPctOf } from './statsTeam';

/** A stats team's rank among teams of the same size. */
export class TeamRanking extends model<StatsTeamRankingRecord>()({
  ...statsTeamFields,
  statsTeamsRankingId: number('stats_teams_ranking_id'),
  /** How many teams it has played against. */
  numOpponents: number('num_opponents'),
  sportId: number('sport_id'),
}) {
  get players() {
    return this.states.players.getByUserIds(this.userIds);
  }

  get winPct(): number {
    return winPctOf(this);
  }

  get sport() {
    return this.storage.sports.getSportById(this.sportId);
  }
}
