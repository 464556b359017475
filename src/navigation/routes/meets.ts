import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

export default [
  overlay('/overlays/create-meet/select-club', notBuiltYet('CreateMeetOverlay')),
  overlay('/overlays/create-meet/by-privacy', notBuiltYet('CreateMeetByPrivacyOverlay')),
  overlay('/overlays/create-meet', notBuiltYet('UpsertMeetOverlay')),
  overlay('/overlays/create-meet/:context/:contextId', notBuiltYet('UpsertMeetOverlay')),
  overlay('/overlays/create-meet-with-privacy/:privacy', notBuiltYet('UpsertMeetOverlay')),
  overlay('/overlays/update-meet/:meetId', notBuiltYet('UpsertMeetOverlay')),
  overlay('/overlays/duplicate-meet/:referenceMeetId', notBuiltYet('UpsertMeetOverlay')),
  overlay(
    '/overlays/find-location/:communityId(/:locationLatitude/:locationLongitude)',
    notBuiltYet('FindLocationOverlay'),
  ),
  overlay('/overlays/meet-detail/by-ref/:meetRefId', () => import('~/overlays/meets/MeetDetailOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/meet-detail/:meetId(/:tab)', () => import('~/overlays/meets/MeetDetailOverlay'), {
    addressable: true,
  }),
  overlay(
    '/overlays/meets/upsert-meet-participants/:context/:contextId/:meetId',
    notBuiltYet('UpsertMeetParticipantsOverlay'),
  ),
  overlay('/overlays/meets/share-stats-summary/:meetId', notBuiltYet('ShareStatsSummaryOverlay')),
  overlay('/overlays/meets/share-matches-summary/:meetId', notBuiltYet('ShareMatchesSummaryImageOverlay')),
  overlay('/overlays/meets/:meetId/generate-teams', notBuiltYet('MeetGenerateTeamsOverlay')),
  overlay('/overlays/meets/:meetId/generate-matches', notBuiltYet('GenerateMeetMatchesOverlay')),
  overlay(
    '/overlays/meets/:meetId/matches/:matchId/upsert-score',
    notBuiltYet('UpsertMeetMatchScoreOverlay'),
  ),
  overlay('/overlays/upsert-note/:context/:contextId', () => import('~/overlays/meets/UpsertNote')),
];
