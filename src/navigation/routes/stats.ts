import { overlay, screen } from './rows';

export default [
  screen('/screens/stats', () => import('~/screens/stats/StatsScreen'), { tabBarItem: 'stats' }),
  overlay(
    '/overlays/stats-team-summary/:statsTeamId',
    () => import('~/overlays/stats/team/StatsTeamSummaryOverlay'),
    {
      addressable: true,
    },
  ),
  overlay(
    '/overlays/stats-team-head2head/:sportId/:statsTeam1Id/:statsTeam2Id',
    () => import('~/overlays/stats/team/StatsTeamH2HOverlay'),
    { addressable: true },
  ),
  overlay(
    '/overlays/stats/street-cred/leaderboard',
    () => import('~/overlays/kudos/streetCred/StreetCredLeaderboardOverlay'),
  ),
  overlay('/overlays/stats/player-activity-overlay', () => import('~/overlays/stats/PlayerActivityOverlay')),
  overlay(
    '/overlays/stats/street-cred/by-activity',
    () => import('~/overlays/kudos/streetCred/StreetCredByActivityOverlay'),
  ),
  overlay(
    '/overlays/stats/street-cred/by-category',
    () => import('~/overlays/kudos/streetCred/StreetCredByCategoryOverlay'),
  ),
  overlay(
    '/overlays/stats/by-categories/:sourceType/:sourceId',
    () => import('~/overlays/stats/activity/StatsByCategoriesOverlay'),
  ),
  overlay(
    '/overlays/stats/by-players/:sourceType/:sourceId',
    () => import('~/overlays/stats/activity/StatsByPlayersOverlay'),
  ),
  overlay(
    '/overlays/stats/by-rankings/:sourceType/:sourceId',
    () => import('~/overlays/stats/activity/StatRankingsOverlay'),
  ),
  overlay('/overlays/stats/filter-by-stage', () => import('~/overlays/stats/activity/StageFilterOverlay')),
  overlay('/overlays/stats/filter-by-team', () => import('~/overlays/stats/activity/TeamFilterOverlay')),
  overlay(
    '/overlays/competitions/stat-ranking/:context/:contextId/:statKey',
    () => import('~/overlays/stats/activity/StatRankingOverlay'),
  ),
];
