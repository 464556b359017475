/*
 * Rows for the pages that invite or add people to clubs, meets and competitions. Each find turns
 * names into ids first, except the community row, which uses a fixed id. The last row also creates
 * the meet it expects to see.
 */
import { clubNamed, competitionNamed, meetNamed, playerNamed } from './find';
import type { Row } from './Row';

export default [
  {
    route: '/overlays/select-club-members/:groupId',
    user: 'marcus',
    // Two lookups feed one page: the club id goes into the address, while the competition id goes
    // into both the page beneath and the data, next to the action.
    async find(api) {
      const club = await clubNamed(api, 'Venice Dink Club');
      const { id } = await competitionNamed(api, 'Harbor doubles cup');
      return {
        over: `/overlays/competitions/competition-detail/${id}`,
        uri: `/overlays/select-club-members/${club.id}`,
        data: { action: 'add_competition_staff', competitionId: id },
      };
    },
    text: 'Add club members',
  },
  {
    route: '/overlays/add-from-community',
    user: 'sofia',
    find: () => ({ uri: '/overlays/add-from-community', data: { communityId: 1 } }),
    text: 'Add from the community',
  },
  {
    route: '/overlays/invite-friends/:context/:contextId',
    user: 'marcus',
    async find(api) {
      const { id } = await meetNamed(api, 'Saturday doubles');
      // The context segment here is the plural meets, unlike the singular player in the rows
      // below.
      return { over: `/overlays/meet-detail/${id}`, uri: `/overlays/invite-friends/meets/${id}` };
    },
    text: 'Invite them to Zumaro',
  },
  {
    route: '/overlays/invite-to-group/player/:contextId',
    user: 'marcus',
    find: async (api) => ({
      uri: `/overlays/invite-to-group/player/${(await playerNamed(api, 'Omar Haddad')).user_id}`,
    }),
    text: 'Venice Dink Club',
  },
  {
    route: '/overlays/invite-to-activity/:context/:contextId',
    user: 'marcus',
    async find(api) {
      const { sport_id, community_id } = await clubNamed(api, 'Venice Dink Club');
      // Date.now() is in milliseconds and the API takes seconds, so 1700000000500 becomes
      // 1700000000, and 3600 more starts the meet one hour ahead.
      const start_datetime = Math.floor(Date.now() / 1000) + 3600;
      const meet = { name: 'Lunch dinks', sport_id, community_id, start_datetime, duration: 3600 };
      // The new meet takes its sport and community from the club. Each run posts another one.
      const { id } = await api.send('POST', '/meets', { ...meet, num_players: 8 });
      const { user_id } = await playerNamed(api, 'Omar Haddad');
      return { over: `/overlays/meet-detail/${id}`, uri: `/overlays/invite-to-activity/player/${user_id}` };
    },
    // The meet is offered only once Omar's sports have loaded.
    text: 'Lunch dinks',
  },
] satisfies Row[];
