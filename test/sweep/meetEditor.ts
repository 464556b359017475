/*
 * Rows for creating, updating and duplicating a meet, as marcus. Plain routes open directly, while
 * the others fill in a meet or club id found by name. The create page appears several times, told
 * apart by state and by the taps that lead there.
 */
import { meetNamed } from './find';
import type { Row } from './Row';

export default [
  { route: '/overlays/create-meet/select-club', user: 'marcus', text: 'Select' },
  { route: '/overlays/create-meet/by-privacy', user: 'marcus', text: 'Private meet' },
  { route: '/overlays/create-meet', user: 'marcus', text: 'Is this a club meet?' },
  {
    route: '/overlays/create-meet',
    state: 'missing values',
    user: 'marcus',
    taps: ['Create a meet'],
    text: "Fill in what's marked in red.",
  },
  {
    route: '/overlays/create-meet',
    state: 'wheels',
    user: 'marcus',
    taps: [/^How long/],
    text: 'Confirm',
  },
  {
    route: '/overlays/create-meet/:context/:contextId',
    user: 'marcus',
    async find(api) {
      // The club id is read from the meet itself, so Tuesday open play must belong to at least one
      // club.
      const { groups } = await meetNamed(api, 'Tuesday open play');
      return `/overlays/create-meet/group/${groups[0].groupId}`;
    },
    text: 'Remove club',
  },
  {
    route: '/overlays/create-meet-with-privacy/:privacy',
    user: 'marcus',
    find: async () => '/overlays/create-meet-with-privacy/2',
    text: 'Private',
  },
  {
    route: '/overlays/update-meet/:meetId',
    user: 'marcus',
    // Saturday doubles is also the source for the duplicate row, so renaming it in the demo world
    // breaks both.
    find: async (api) => `/overlays/update-meet/${(await meetNamed(api, 'Saturday doubles')).id}`,
    text: 'Griffith Park Tennis',
  },
  {
    route: '/overlays/duplicate-meet/:referenceMeetId',
    user: 'marcus',
    find: async (api) => `/overlays/duplicate-meet/${(await meetNamed(api, 'Saturday doubles')).id}`,
    text: 'Clear all',
  },
  {
    route: '/overlays/meets/upsert-meet-participants/:context/:contextId/:meetId',
    user: 'marcus',
    async find(api) {
      const { id } = await meetNamed(api, 'Tuesday open play');
      // The participants page lies over the editor of the same meet. Here group fills :context and
      // -1 fills :contextId, while the meet id comes last.
      return {
        over: `/overlays/update-meet/${id}`,
        uri: `/overlays/meets/upsert-meet-participants/group/-1/${id}`,
      };
    },
    text: 'Choose hosts',
  },
  {
    route: '/overlays/find-location/:communityId(/:locationLatitude/:locationLongitude)',
    user: 'marcus',
    // The optional latitude and longitude are left off, so only the community id is given.
    find: async () => '/overlays/find-location/4',
    callback: true,
    text: 'Pick a spot on the map',
  },
] satisfies Row[];
