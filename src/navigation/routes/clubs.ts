import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

export default [
  overlay('/overlays/groups/manage-group-sport/:groupId', notBuiltYet('ManageGroupSportsOverlay')),
  overlay('/overlays/groups/manage-group-visibility/:groupId', notBuiltYet('ManageGroupVisibilityOverlay')),
  overlay('/overlays/groups/manage-group-name/:groupId(/:context)', notBuiltYet('ManageGroupNameOverlay')),
  overlay(
    '/overlays/groups/manage-group-channel/:groupId/:context',
    notBuiltYet('ManageGroupChannelOverlay'),
  ),
  overlay(
    '/overlays/groups/manage-group-default-role/:groupId',
    notBuiltYet('ManageGroupDefaultRoleOverlay'),
  ),
  overlay('/overlays/groups/manage-group-gate-type/:groupId', notBuiltYet('ManageGroupGateTypeOverlay')),
  overlay('/overlays/groups/claim-club-ownership/:groupId', notBuiltYet('ClaimClubOwnershipOverlay')),
  overlay('/overlays/groups/:groupId/onboard/invite-friends', notBuiltYet('OnboardInviteFriendsOverlay')),
  overlay('/overlays/groups/:groupId/onboard/create-activity', notBuiltYet('OnboardCreateActivityOverlay')),
  overlay('/overlays/groups/:groupId/onboard/completed', notBuiltYet('OnboardClubCompletedOverlay')),
  overlay('/overlays/clubs/:groupId', () => import('~/overlays/clubs/home/ClubHomeOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/clubs/:groupId/menu', () => import('~/overlays/clubs/menu/ClubMenuOverlay')),
  overlay('/overlays/clubs/:groupId/about', () => import('~/overlays/clubs/about/AboutClubOverlay'), {
    addressable: true,
  }),
  overlay(
    '/overlays/clubs/:groupId/create-activity',
    () => import('~/overlays/clubs/menu/CreateClubActivity'),
  ),
  overlay('/overlays/clubs/:groupId/detail/:pane', () => import('~/overlays/clubs/detail/ClubDetail'), {
    addressable: true,
  }),
  overlay('/overlays/clubs/:groupId/settings', notBuiltYet('ClubSettingsOverlay'), { addressable: true }),
  overlay('/overlays/clubs/:groupId/settings/profile', notBuiltYet('ClubSettingsProfile')),
  overlay('/overlays/clubs/:groupId/settings/privacy', notBuiltYet('ClubSettingsPrivacy')),
  overlay('/overlays/clubs/:groupId/settings/permissions', notBuiltYet('ClubSettingsPermissions')),
  overlay('/overlays/clubs/:groupId/settings/communications', notBuiltYet('ClubSettingsCommunications')),
  overlay('/overlays/clubs/:groupId/settings/dupr', notBuiltYet('ClubSettingsDupr')),
  overlay(
    '/overlays/groups/:groupId/tags/:tagId/manage',
    () => import('~/overlays/clubs/tags/TagMemberOverlay'),
  ),
  overlay('/overlays/groups/tags/:groupId', () => import('~/overlays/clubs/tags/GroupTagsOverlay')),
  overlay('/overlays/groups/manage-group-description/:groupId', notBuiltYet('ManageGroupDescriptionOverlay')),
  overlay(
    '/overlays/groups/group-user/:groupId/:userId',
    () => import('~/overlays/clubs/member/GroupUserOverlay'),
  ),
  overlay(
    '/overlays/groups/group-insight-rankings/:groupId/:dimension/:timeframe(/:referenceId)',
    notBuiltYet('GroupInsightsRanking'),
  ),
  overlay('/overlays/groups/payment-info/:groupId', notBuiltYet('PaymentInfoOverlay')),
  overlay(
    '/overlays/groups/club-schedules/:groupId',
    () => import('~/overlays/clubs/schedules/GroupSchedulesOverlay'),
    {
      addressable: true,
    },
  ),
  overlay('/overlays/join/:context/:contextId', () => import('~/overlays/join/JoinOverlay')),
  overlay('/overlays/quick-join-club/:groupId', () => import('~/overlays/join/QuickJoinClubOverlay')),
  overlay(
    '/overlays/select-club-members/:groupId',
    () => import('~/overlays/invite/clubMembers/SelectClubMembersOverlay'),
  ),
];
