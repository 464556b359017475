/*
 * Lists the main screens and their tabs to open, each with a viewer and a text to find. Several
 * rows share a route and reach their state through `taps`, a different viewer or a more specific
 * address. One row first creates the data that it needs.
 */
import { PICKLEBALL_SPORT_ID, GroupUserStatus } from 'contract';
import type { Row } from './Row';

const LOS_ANGELES = 4;
/**
 * Differs from `TAB` below only in case: this one is the discover route, the other the stats
 * route.
 */
const tab = '/screens/discover(/:pane)';
const TAB = '/screens/stats';

export default [
  { route: '/screens/inbox', user: 'linh', text: 'Cầu lông Sao Mai' },
  { route: '/screens/community', user: 'linh', text: 'Tuần sau đổi sân' },
  { route: '/screens/home', user: 'linh', text: 'Pickleball Thảo Điền' },
  { route: '/screens/home', state: 'organizer', user: 'marcus', text: 'Venice Dink Club' },
  { route: '/screens/home', state: 'past', user: 'marcus', taps: ['Past'], text: 'Rated morning' },
  { route: tab, user: 'linh', text: 'Today' },
  { route: tab, state: 'clubs', user: 'linh', find: () => '/screens/discover/clubs', text: /Active/ },
  {
    route: tab,
    state: 'invited to a club',
    user: 'omar',
    // Two users take part: `id` is that of the viewer, `omar`, while `marcus` creates the club and
    // invites him. The club must come first, since its new id is part of the invitation's path.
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
    // Fills the optional `:pane` of the route with `coaches`.
    find: () => '/overlays/discover/coaches',
    text: 'Pickleball',
  },
  { route: TAB, state: 'matches', user: 'marcus', text: 'Rated morning' },
  { route: TAB, state: 'rankings', user: 'marcus', taps: ['Rankings'], text: /Your rank: \d+/ },
  { route: TAB, state: 'street cred', user: 'marcus', taps: ['Street cred'], text: 'By strength' },
  { route: TAB, state: 'opponents', user: 'marcus', taps: ['Opponents'], text: /^\d+%$/ },
  { route: TAB, state: 'charts', user: 'marcus', taps: ['Charts'], text: 'Points' },
] satisfies Row[];
