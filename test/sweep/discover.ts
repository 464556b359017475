import { GroupUserStatus, PICKLEBALL_SPORT_ID } from 'contract';
import type { Row } from './Row';

const LOS_ANGELES = 4;
const tab = '/screens/discover(/:pane)';

export default [
  { route: tab, user: 'linh', text: 'Today' },
  { route: tab, state: 'clubs', user: 'linh', find: () => '/screens/discover/clubs', text: /Active/ },
  {
    route: tab,
    state: 'invited to a club',
    user: 'omar',
    async find({ id }, as) {
      const marcus = await as('marcus');
      const club = { name: 'Palms Paddlers', community_id: LOS_ANGELES, sport_id: PICKLEBALL_SPORT_ID };
      const { id: clubId } = await marcus.send('POST', '/groups', club);
      await marcus.send('PUT', `/groups/${clubId}/users/${id}`, { status: GroupUserStatus.Invited });
      return '/screens/discover/clubs';
    },
    text: 'Decline',
  },
  { route: tab, state: 'players', user: 'linh', taps: ['Players', /^Sports/], text: 'Favorites' },
  { route: tab, state: 'competitions', user: 'marcus', taps: ['Competitions'], text: /confirmed/ },
  {
    route: '/overlays/discover(/:pane)',
    user: 'linh',
    find: () => '/overlays/discover/coaches',
    text: 'Pickleball',
  },
  { route: '/overlays/filter-sports', user: 'linh', text: 'Other sports' },
  { route: '/overlays/filter-gender', user: 'linh', callback: true, text: 'Gender' },
  { route: '/overlays/filter-dates', user: 'linh', text: 'Evenings' },
  { route: '/overlays/filter-distance', user: 'linh', text: '< 10 km' },
  { route: '/overlays/select-community', user: 'linh', callback: true, text: /Ho Chi Minh City/ },
  { route: '/overlays/active-community/switch', user: 'linh', text: /Ho Chi Minh City/ },
  { route: '/overlays/active-sport/switch', user: 'linh', text: 'Pickleball' },
  { route: '/overlays/home-menu', user: 'linh', text: 'Create a meet' },
] satisfies Row[];
