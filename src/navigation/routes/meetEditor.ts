/*
 * Binds the paths for creating, updating and duplicating a meet, and for its location and
 * participants, to overlays. Five patterns load the same `UpsertMeetOverlay` and differ in the
 * parameters that they supply.
 */
import { overlay } from './rows';

/**
 * `UpsertMeetOverlay` has to declare the parameters of all five patterns as strings, though any
 * one path fills only some of them. In `find-location`, latitude and longitude share one optional
 * group, so a path has both or neither.
 */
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
  overlay(
    '/overlays/meets/upsert-meet-participants/:context/:contextId/:meetId',
    () => import('~/overlays/meetEditor/hosts/UpsertMeetParticipantsOverlay'),
  ),
];
