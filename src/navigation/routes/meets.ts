/*
 * Binds the paths of a meet's details, promotion, sharing, teams, matches, scores and notes to
 * overlays pushed above the current page.
 */
import { overlay } from './rows';

/**
 * The order of the two detail rows matters. `/overlays/meet-detail/by-ref/abc` also fits the
 * second one, as `meetId` "by-ref" and `tab` "abc", so the `by-ref` row has to come first. Both
 * load `MeetDetailOverlay`, which must therefore declare `meetRefId` as well as `meetId`; it may
 * leave out `tab`.
 */
export default [
  overlay('/overlays/promote-meet/:meetId', () => import('~/overlays/meets/promote/PromoteMeetOverlay')),
  overlay('/overlays/meet-detail/by-ref/:meetRefId', () => import('~/overlays/meets/MeetDetailOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/meet-detail/:meetId(/:tab)', () => import('~/overlays/meets/MeetDetailOverlay'), {
    addressable: true,
  }),
  overlay(
    '/overlays/meets/share-stats-summary/:meetId',
    () => import('~/overlays/meets/matches/share/ShareStatsSummaryOverlay'),
  ),
  overlay(
    '/overlays/meets/share-matches-summary/:meetId',
    () => import('~/overlays/meets/matches/share/ShareMatchesSummaryImageOverlay'),
  ),
  overlay(
    '/overlays/meets/:meetId/generate-teams',
    () => import('~/overlays/meets/matches/teams/MeetGenerateTeamsOverlay'),
  ),
  overlay(
    '/overlays/meets/:meetId/generate-matches',
    () => import('~/overlays/meets/matches/generate/GenerateMeetMatchesOverlay'),
  ),
  overlay(
    '/overlays/meets/:meetId/matches/:matchId/upsert-score',
    () => import('~/overlays/meets/matches/score/UpsertMeetMatchScoreOverlay'),
  ),
  overlay('/overlays/upsert-note/:context/:contextId', () => import('~/overlays/meets/UpsertNote')),
  overlay(
    '/overlays/matches/upsert-match/:meetId(/:matchId)',
    () => import('~/overlays/meets/matches/editor/UpsertMeetMatchOverlay'),
  ),
];
