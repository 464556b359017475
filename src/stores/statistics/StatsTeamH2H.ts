import type { StatsTeamH2HRecord } from 'contract';
import { many, model, record } from '../base';
import { MatchSummary } from './MatchSummary';

/** A match of two stats teams, each of which may have played either side. */
export class StatsTeamMatch extends MatchSummary {
  get statsTeam1Id(): number {
    return this.rawValue('stats_team1_id');
  }
  get statsTeam2Id(): number {
    return this.rawValue('stats_team2_id');
  }
}

type Team = StatsTeamH2HRecord['team1'];

/** The matches between two stats teams. */
export class StatsTeamH2H extends model<StatsTeamH2HRecord>()({
  team1: record<Team, 'team1'>('team1'),
  team2: record<Team, 'team2'>('team2'),
  matches: many('matches', () => StatsTeamMatch),
}) {
  get team1Players() {
    return this.states.players.getByUserIds(this.team1?.userIds ?? []);
  }
  get team2Players() {
    return this.states.players.getByUserIds(this.team2?.userIds ?? []);
  }
}
