/*
 * Lists the routes of the coach pages: the editor, the profile card and the detail page.
 */
import { overlay } from './rows';

/**
 * The editor's `coachId` is optional, so `/overlays/coaches/manage-coach-profile` opens it without
 * one.
 */
export default [
  overlay(
    '/overlays/coaches/manage-coach-profile(/:coachId)',
    () => import('~/overlays/coaches/ManageCoachProfileOverlay'),
  ),
  overlay(
    '/overlays/coaches/coach-profile/:coachId',
    () => import('~/overlays/coaches/card/CoachProfileOverlay'),
    {
      addressable: true,
    },
  ),
  overlay('/overlays/coaches/coach-detail/:coachId', () => import('~/overlays/coaches/CoachDetailOverlay'), {
    addressable: true,
  }),
];
