/*
 * Binds the paths for a match's share image, score entry and summary to overlays.
 */
import { overlay } from './rows';

/**
 * `/overlays/matches/upsert-match-scores/c/7/9` has no `scoreId`, and a further `/2` sets it to
 * "2".
 */
export default [
  overlay(
    '/overlays/matches/match-share-image/:matchId',
    () => import('~/overlays/scoring/MatchShareImageOverlay'),
  ),
  overlay(
    '/overlays/matches/upsert-match-scores/:context/:contextId/:matchId(/:scoreId)',
    () => import('~/overlays/scoring/live/MeetUpsertMatchScoresPane'),
    { addressable: true },
  ),
  overlay(
    '/overlays/matches/:matchId/summary',
    () => import('~/overlays/scoring/summary/MatchSummaryDetailOverlay'),
    {
      addressable: true,
    },
  ),
];
