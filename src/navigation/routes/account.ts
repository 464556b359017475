/*
 * Lists the routes of the account pages, from the profile and its editors to the choice of sports
 * and community centers. Each row pairs a URI pattern with a loader, and the dynamic import defers
 * loading the page's module until that loader is called.
 */
import { overlay } from './rows';

/**
 * `AccountScreen` has two rows, `/overlays/account/profile` and `/screens/account`. Both are made
 * with `overlay`, whatever the second path suggests.
 */
export default [
  overlay('/overlays/manage-sports/:context', () => import('~/overlays/account/ManageSportsOverlay')),
  overlay(
    '/overlays/manage-sport-levels/:sportId/:context',
    () => import('~/overlays/account/ManageSportLevel'),
  ),
  overlay(
    '/overlays/communities/:communityId',
    () => import('~/overlays/account/CommunityCenterDetailOverlay'),
    { addressable: true },
  ),
  overlay(
    '/overlays/community-center/select/:actionType',
    () => import('~/overlays/account/SelectCommunityCenterOverlay'),
  ),
  overlay('/overlays/account/profile', () => import('~/overlays/account/AccountScreen'), {
    addressable: true,
  }),
  overlay('/screens/account', () => import('~/overlays/account/AccountScreen'), { addressable: true }),
  overlay('/overlays/account/update-profile', () => import('~/overlays/account/UpdateProfileOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/account/update-account', () => import('~/overlays/account/UpdateAccountOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/account/delete-account/', () => import('~/overlays/account/DeleteAccountOverlay')),
];
