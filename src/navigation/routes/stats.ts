/*
 * Binds the paths of team, player and activity statistics to overlays. The categories, players and
 * rankings pages share one form of path, a source type followed by the source's id.
 */
import { overlay } from './rows';

/**
 * The two teams are told apart by position: `/overlays/stats-team-head2head/4/10/20` gives
 * `sportId` "4", `statsTeam1Id` "10" and `statsTeam2Id` "20". `StatRankingsOverlay` and
 * `StatRankingOverlay` are different pages whose names differ by one letter, and they take
 * different parameters.
 */
export default [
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
  overlay('/overlays/stats/player-activity-overlay', () => import('~/overlays/stats/PlayerActivityOverlay')),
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
