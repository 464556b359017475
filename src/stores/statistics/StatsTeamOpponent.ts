/*
 * Adds to the shared stats team fields the players looked up by their ids and a win percentage
 * computed from wins and matches.
 */
import type { StatsTeamSummaryRecord } from 'contract';
import { model } from '../base';
import { statsTeamFields, winPctOf } from './statsTeam';

/** A stats team's opponent. */
export class StatsTeamOpponent extends model<StatsTeamSummaryRecord['opponents'][number]>()(statsTeamFields) {
  get players() {
    return this.states.players.getByUserIds(this.userIds);
  }

  get winPct(): number {
    return winPctOf(this);
  }
}
