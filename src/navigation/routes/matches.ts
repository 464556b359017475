/*
 * Binds the match paths to overlays: the match editor is imported, and the other three rows give
 * `notBuiltYet` a page name instead.
 */
import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

/**
 * The parentheses mark an optional part: `/overlays/matches/upsert-match/5` gives only `meetId`
 * "5", and `/overlays/matches/upsert-match/5/9` adds `matchId` "9".
 */
export default [
  overlay(
    '/overlays/matches/upsert-match/:meetId(/:matchId)',
    () => import('~/overlays/meets/matches/editor/UpsertMeetMatchOverlay'),
  ),
  overlay('/overlays/matches/match-share-image/:matchId', notBuiltYet('MatchShareImageOverlay')),
  overlay(
    '/overlays/matches/upsert-match-scores/:context/:contextId/:matchId/:scoreId',
    notBuiltYet('MeetUpsertMatchScoresPane'),
  ),
  overlay('/overlays/matches/:matchId/summary', notBuiltYet('MatchSummaryDetailOverlay'), {
    addressable: true,
  }),
];
