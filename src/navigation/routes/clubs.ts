/*
 * Lists the routes for viewing a club: its home, menu, about page, detail panes, tags, members and
 * schedules.
 */
import { overlay } from './rows';

/**
 * The home row takes one segment after `clubs`, so `/overlays/clubs/7/about` passes it by although
 * it stands first. The tag rows differ in where the id goes: `/overlays/groups/tags/7` lists by
 * club, `/overlays/groups/7/tags/3/manage` names a club and one tag.
 */
export default [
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
  overlay(
    '/overlays/groups/:groupId/tags/:tagId/manage',
    () => import('~/overlays/clubs/tags/TagMemberOverlay'),
  ),
  overlay('/overlays/groups/tags/:groupId', () => import('~/overlays/clubs/tags/GroupTagsOverlay')),
  overlay(
    '/overlays/groups/group-user/:groupId/:userId',
    () => import('~/overlays/clubs/member/GroupUserOverlay'),
  ),
  overlay(
    '/overlays/groups/club-schedules/:groupId',
    () => import('~/overlays/clubs/schedules/GroupSchedulesOverlay'),
    {
      addressable: true,
    },
  ),
];
