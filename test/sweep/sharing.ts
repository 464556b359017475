import { clubNamed, meetNamed, playerNamed } from './find';
import type { Row } from './Row';

export default [
  {
    route: '/overlays/invite-friends/:context/:contextId',
    user: 'marcus',
    async find(api) {
      const { id } = await meetNamed(api, 'Saturday doubles');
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
      const start_datetime = Math.floor(Date.now() / 1000) + 3600;
      const meet = { name: 'Lunch dinks', sport_id, community_id, start_datetime, duration: 3600 };
      const { id } = await api.send('POST', '/meets', { ...meet, num_players: 8 });
      const { user_id } = await playerNamed(api, 'Omar Haddad');
      return { over: `/overlays/meet-detail/${id}`, uri: `/overlays/invite-to-activity/player/${user_id}` };
    },
    // The meet is offered only once Omar's sports have loaded.
    text: 'Lunch dinks',
  },
  {
    route: '/overlays/share-chat/:context/:contextId',
    user: 'marcus',
    async find(api) {
      const { id } = await meetNamed(api, 'Saturday doubles');
      return { over: `/overlays/meet-detail/${id}`, uri: `/overlays/share-chat/meet/${id}` };
    },
    text: 'Wednesday ladder crew',
  },
  {
    route: '/overlays/share/:context/:id',
    user: 'marcus',
    async find(api) {
      const { id } = await meetNamed(api, 'Saturday doubles');
      return { over: `/overlays/meet-detail/${id}`, uri: `/overlays/share/meet/${id}` };
    },
    text: 'Copy message',
  },
  {
    route: '/overlays/qrcode-overlay',
    user: 'marcus',
    find: () => ({
      uri: '/overlays/qrcode-overlay',
      data: {
        uri: 'https://example.com/m/ABCDE',
        title: 'Saturday doubles',
        logo_uri: '/site/img/brand/logo-square.png',
      },
    }),
    text: 'example.com/m/ABCDE',
  },
  { route: '/overlays/select-group', user: 'linh', callback: true, text: 'Cầu lông Sao Mai' },
  { route: '/overlays/select-player', user: 'linh', callback: true, taps: [/^Recent/], text: 'Select' },
] satisfies Row[];
