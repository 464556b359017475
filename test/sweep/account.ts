/*
 * Rows for account, sport and community pages, all visited as Linh. Routes with a parameter spell
 * out their URI in `find`, because the default URI drops only optional parts and would keep
 * `:context` as literal text. The rows without `find` have no parameters, so their pattern is
 * already the URI.
 */
import type { Row } from './Row';

export default [
  {
    route: '/overlays/manage-sports/:context',
    user: 'linh',
    find: () => '/overlays/manage-sports/account',
    text: 'Upper intermediate',
  },
  {
    route: '/overlays/manage-sport-levels/:sportId/:context',
    user: 'linh',
    find: () => '/overlays/manage-sport-levels/1/account',
    text: 'Newbie',
  },
  {
    route: '/overlays/communities/:communityId',
    user: 'linh',
    find: () => '/overlays/communities/1',
    text: 'Activities',
  },
  {
    route: '/overlays/community-center/select/:actionType',
    user: 'linh',
    find: () => '/overlays/community-center/select/add',
    text: 'Hanoi',
  },
  { route: '/overlays/account/profile', user: 'linh', text: '@linh.tran' },
  { route: '/screens/account', user: 'linh', text: '@linh.tran' },
  { route: '/overlays/account/update-profile', user: 'linh', text: 'Edit profile' },
  { route: '/overlays/account/update-account', user: 'linh', text: 'New password' },
  { route: '/overlays/account/delete-account/', user: 'linh', text: 'Delete account' },
] satisfies Row[];
