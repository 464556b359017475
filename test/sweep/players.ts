/*
 * Lists player pages to open, as rows of a route pattern, a demo user who views it and a text to
 * find there. Ids are looked up through the API in `find` when a row is used, so no user id is
 * written down here. Rows that share a route are told apart by `state`, and they differ in the
 * viewer, the address, the data or the taps.
 */
import type { ApiUser } from '../api/user';
import { EXPERIENCE, ownCoach, playerNamed } from './find';
import type { Row } from './Row';

const SPORT = '/overlays/players/:userId/sports/:sportId(/:tab)';
const REVIEWS = '/overlays/view-player-review/:userId(/:type)';
const marcus = async (api: ApiUser): Promise<number> => (await playerNamed(api, 'Marcus Bell')).user_id;

export default [
  {
    route: '/overlays/players/:userId',
    user: 'linh',
    find: async (api) => `/overlays/players/${await marcus(api)}`,
    text: 'I run the Wednesday ladder',
  },
  {
    route: '/overlays/players/:userId',
    state: 'own',
    user: 'ida',
    // The delete is awaited before the address is returned, so the page cannot open while the
    // user's own record under `/dupr` is still there.
    async find(api) {
      await api.send('DELETE', `/dupr/${api.id}`);
      return `/overlays/players/${api.id}`;
    },
    text: 'Connect',
  },
  {
    route: SPORT,
    user: 'linh',
    find: async (api) => `/overlays/players/${await marcus(api)}/sports/36`,
    text: 'Self-rating',
  },
  {
    route: SPORT,
    state: 'matches',
    user: 'linh',
    // The ending fills the optional `:tab` of the route. The pattern takes any text that starts
    // like `11-7`, so it depends on no particular score.
    find: async (api) => `/overlays/players/${await marcus(api)}/sports/36/matches`,
    text: /^\d+-\d+/,
  },
  {
    route: SPORT,
    state: 'coaching',
    user: 'linh',
    // Unlike the two rows above, this opens the viewer's own page, with the sport of the record
    // that `ownCoach` finds rather than a fixed 36.
    find: async (api) => `/overlays/players/${api.id}/sports/${(await ownCoach(api)).sport_id}/coaching`,
    text: EXPERIENCE,
  },
  {
    route: REVIEWS,
    user: 'linh',
    find: async (api) => `/overlays/view-player-review/${await marcus(api)}`,
    text: /endorsed Marcus Bell/,
  },
  {
    route: REVIEWS,
    state: 'written by the user',
    user: 'linh',
    find: (api) => ({ uri: `/overlays/view-player-review/${api.id}`, data: { isReviewing: true } }),
    text: "You haven't written any yet",
  },
  {
    route: '/overlays/review-player',
    user: 'linh',
    find: async (api) => ({ uri: '/overlays/review-player', data: { userId: await marcus(api) } }),
    models: async (stores, { userId }) => ({
      player: (await stores.services.players.getPlayersByUserId(userId)).model,
    }),
    text: 'What was it like to play with Marcus Bell?',
  },
  {
    route: '/overlays/players/:userId/manage',
    user: 'sofia',
    find: async (api) => `/overlays/players/${await marcus(api)}/manage`,
    text: 'marcus@demo.test',
  },
  {
    route: '/overlays/players/:userId/manage',
    state: 'activities',
    user: 'sofia',
    // Same address as the row before; the tap leads to the other state. The anchors demand that
    // one of the four words is the whole text.
    find: async (api) => `/overlays/players/${await marcus(api)}/manage`,
    taps: ['Activities'],
    text: /^(Hosting|Joining|Hosted|Joined)$/,
  },
  {
    route: '/overlays/players/:userId/no-show-history',
    user: 'sofia',
    // The viewer is `sofia`, but the id in the address belongs to `linh`. The pattern fits a date
    // such as `Sat, 7 Mar`.
    find: async (_, as) => `/overlays/players/${(await as('linh')).id}/no-show-history`,
    text: /^\w{3}, \d+ \w{3}$/,
  },
] satisfies Row[];
