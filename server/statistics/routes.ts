/*
 * Binds the addresses for stats and statistics to their handlers, which do the reading of input
 * and the checks themselves. Nothing but the table of routes is kept here.
 */
import type { Routes } from '../core/http/routes.ts';
import { activityHistory, headToHead, matchHistory, summariesOf } from './history.ts';
import { pairings } from './pairing.ts';
import { rankByRating, ratingRankings } from './ratings.ts';
import { changeStat, statsSummary } from './statCalls.ts';
import { ownTeamIds, teamRankings, teamHeadToHead, teamSizes, teamSummary } from './teams.ts';

export function statisticsRoutes(on: Routes): void {
  on.put('/competitions/stats', changeStat);
  on.get('/competitions/stats/summary', statsSummary);

  on.get('/statistics/match-history', matchHistory);
  on.get('/statistics/h2h-match-history/:user/:other', headToHead);
  on.post('/statistics/match-summaries', summariesOf);
  on.get('/statistics/activity-history', activityHistory);
  // `pairings` reads the id by the name `user`, so the segment can't be renamed on its own.
  on.get('/statistics/pairing/:user', pairings);

  on.get('/statistics/stats-team-sizes', teamSizes);
  on.get('/statistics/user-stats-team-ids', ownTeamIds);
  on.get('/statistics/stats-team-rankings', teamRankings);
  on.get('/statistics/stats-team-summary/:team', teamSummary);
  on.get('/statistics/stats-team-h2h/:one/:two', teamHeadToHead);

  on.get('/statistics/dupr-rankings', ratingRankings);
  // Here too the handler asks for `user`. The filters come from the query and should equal those
  // of the ranking shown beside it.
  on.get('/statistics/dupr-user-ranking/:user', rankByRating);
}
