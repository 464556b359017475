/*
 * Binds the invitation paths to overlays that are pushed above the current page, each loaded
 * through a dynamic import.
 */
import { overlay } from './rows';

/**
 * The `player` route has a fixed word where the friends and activity routes have `:context`, so
 * its page gets only `contextId` from the path.
 */
export default [
  overlay(
    '/overlays/select-club-members/:groupId',
    () => import('~/overlays/invite/clubMembers/SelectClubMembersOverlay'),
  ),
  overlay('/overlays/add-from-community', () => import('~/overlays/invite/AddFromCommunity')),
  overlay(
    '/overlays/invite-friends/:context/:contextId',
    () => import('~/overlays/invite/InviteFriendsOverlay'),
  ),
  overlay(
    '/overlays/invite-to-group/player/:contextId',
    () => import('~/overlays/invite/onePlayer/InviteToClubOverlay'),
  ),
  overlay(
    '/overlays/invite-to-activity/:context/:contextId',
    () => import('~/overlays/invite/onePlayer/InviteToActivityOverlay'),
  ),
];
