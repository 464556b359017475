import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

export default [
  overlay('/overlays/stats-team-summary/:statsTeamId', notBuiltYet('StatsTeamSummaryOverlay'), {
    addressable: true,
  }),
  overlay(
    '/overlays/stats-team-head2head/:sportId/:statsTeam1Id/:statsTeam2Id',
    notBuiltYet('StatsTeamH2HOverlay'),
    { addressable: true },
  ),
  overlay('/overlays/stats/street-cred/leaderboard', notBuiltYet('StreetCredLeaderboardOverlay')),
  overlay('/overlays/stats/player-activity-overlay', notBuiltYet('PlayerActivityOverlay')),
  overlay('/overlays/stats/street-cred/by-activity', notBuiltYet('StreetCredByActivityOverlay')),
  overlay('/overlays/stats/street-cred/by-category', notBuiltYet('StreetCredByCategoryOverlay')),
  overlay('/overlays/stats/by-categories/:sourceType/:sourceId', notBuiltYet('StatsByCategoriesOverlay')),
  overlay('/overlays/stats/by-players/:sourceType/:sourceId', notBuiltYet('StatsByPlayersOverlay')),
  overlay('/overlays/stats/by-rankings/:sourceType/:sourceId', notBuiltYet('StatRankingsOverlay')),
  overlay('/overlays/stats/filter-by-stage', notBuiltYet('StageFilterOverlay')),
  overlay('/overlays/stats/filter-by-team', notBuiltYet('TeamFilterOverlay')),
];
