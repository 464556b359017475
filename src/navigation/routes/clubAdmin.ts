/*
 * Lists the routes for setting up and running a club: single-value editors, the onboarding steps,
 * the settings pages and the insight rankings. The paths begin with `groups` or `clubs`, but the
 * id is called `groupId` in both. The pattern's parameter names are the keys of the route's match,
 * so renaming one here changes what the page receives.
 */
import { overlay } from './rows';

/**
 * `/overlays/clubs/:groupId/settings` has no optional part, so it matches only the settings page
 * itself and `/overlays/clubs/7/settings/privacy` goes on to its own row. Giving it a `(/:tab)`
 * would make it catch all the rows below it that start the same way. In the onboarding rows the id
 * comes before the literal part, in the `manage-group-` rows after it. Where `(/:context)` is
 * optional, as for the name and the channel, the page must also work without it.
 */
export default [
  overlay(
    '/overlays/groups/manage-group-sport/:groupId',
    () => import('~/overlays/clubAdmin/setup/ManageGroupSportsOverlay'),
  ),
  overlay(
    '/overlays/groups/manage-group-visibility/:groupId',
    () => import('~/overlays/clubAdmin/choices/ManageGroupVisibilityOverlay'),
  ),
  overlay(
    '/overlays/groups/manage-group-name/:groupId(/:context)',
    () => import('~/overlays/clubAdmin/setup/ManageGroupNameOverlay'),
  ),
  overlay(
    '/overlays/groups/manage-group-channel/:groupId(/:context)',
    () => import('~/overlays/clubAdmin/setup/ManageGroupChannelOverlay'),
  ),
  overlay(
    '/overlays/groups/manage-group-default-role/:groupId',
    () => import('~/overlays/clubAdmin/choices/ManageGroupDefaultRoleOverlay'),
  ),
  overlay(
    '/overlays/groups/manage-group-gate-type/:groupId',
    () => import('~/overlays/clubAdmin/choices/ManageGroupGateTypeOverlay'),
  ),
  overlay(
    '/overlays/groups/claim-club-ownership/:groupId',
    () => import('~/overlays/clubAdmin/editors/ClaimClubOwnershipOverlay'),
  ),
  overlay(
    '/overlays/groups/:groupId/onboard/invite-friends',
    () => import('~/overlays/clubAdmin/setup/OnboardInviteFriendsOverlay'),
  ),
  overlay(
    '/overlays/groups/:groupId/onboard/create-activity',
    () => import('~/overlays/clubAdmin/setup/OnboardCreateActivityOverlay'),
  ),
  overlay(
    '/overlays/groups/:groupId/onboard/completed',
    () => import('~/overlays/clubAdmin/setup/OnboardClubCompletedOverlay'),
  ),
  overlay(
    '/overlays/clubs/:groupId/settings',
    () => import('~/overlays/clubAdmin/settings/ClubSettingsOverlay'),
    { addressable: true },
  ),
  overlay(
    '/overlays/clubs/:groupId/settings/profile',
    () => import('~/overlays/clubAdmin/settings/ClubSettingsProfile'),
  ),
  overlay(
    '/overlays/clubs/:groupId/settings/privacy',
    () => import('~/overlays/clubAdmin/settings/ClubSettingsPrivacy'),
  ),
  overlay(
    '/overlays/clubs/:groupId/settings/permissions',
    () => import('~/overlays/clubAdmin/settings/ClubSettingsPermissions'),
  ),
  overlay(
    '/overlays/clubs/:groupId/settings/communications',
    () => import('~/overlays/clubAdmin/settings/ClubSettingsCommunications'),
  ),
  overlay(
    '/overlays/clubs/:groupId/settings/dupr',
    () => import('~/overlays/clubAdmin/settings/ClubSettingsDupr'),
  ),
  overlay(
    '/overlays/groups/manage-group-description/:groupId',
    () => import('~/overlays/clubAdmin/editors/ManageGroupDescriptionOverlay'),
  ),
  overlay(
    '/overlays/groups/group-insight-rankings/:groupId/:dimension/:timeframe(/:referenceId)',
    () => import('~/overlays/clubAdmin/rankings/GroupInsightsRanking'),
  ),
  overlay(
    '/overlays/groups/payment-info/:groupId',
    () => import('~/overlays/clubAdmin/editors/PaymentInfoOverlay'),
  ),
  overlay(
    '/overlays/help/tutorials/manage-club',
    () => import('~/overlays/clubAdmin/tutorial/TutorialManageClubOverlay'),
  ),
];
