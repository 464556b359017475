import { overlay } from './rows';

export default [
  overlay('/overlays/create-meet/select-club', () => import('~/overlays/meetEditor/entry/CreateMeetOverlay')),
  overlay(
    '/overlays/create-meet/by-privacy',
    () => import('~/overlays/meetEditor/entry/CreateMeetByPrivacyOverlay'),
  ),
  overlay('/overlays/create-meet', () => import('~/overlays/meetEditor/form/UpsertMeetOverlay')),
  overlay(
    '/overlays/create-meet/:context/:contextId',
    () => import('~/overlays/meetEditor/form/UpsertMeetOverlay'),
  ),
  overlay(
    '/overlays/create-meet-with-privacy/:privacy',
    () => import('~/overlays/meetEditor/form/UpsertMeetOverlay'),
  ),
  overlay('/overlays/update-meet/:meetId', () => import('~/overlays/meetEditor/form/UpsertMeetOverlay')),
  overlay(
    '/overlays/duplicate-meet/:referenceMeetId',
    () => import('~/overlays/meetEditor/form/UpsertMeetOverlay'),
  ),
  overlay(
    '/overlays/find-location/:communityId(/:locationLatitude/:locationLongitude)',
    () => import('~/overlays/meetEditor/location/FindLocationOverlay'),
  ),
  overlay('/overlays/meet-detail/by-ref/:meetRefId', () => import('~/overlays/meets/MeetDetailOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/meet-detail/:meetId(/:tab)', () => import('~/overlays/meets/MeetDetailOverlay'), {
    addressable: true,
  }),
  overlay(
    '/overlays/meets/upsert-meet-participants/:context/:contextId/:meetId',
    () => import('~/overlays/meetEditor/hosts/UpsertMeetParticipantsOverlay'),
  ),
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
];
