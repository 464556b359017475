import { playerNamed } from './find';
import type { Row } from './Row';

export default [
  {
    route: '/overlays/players/:userId',
    user: 'linh',
    find: async (api) => `/overlays/players/${(await playerNamed(api, 'Marcus Bell')).user_id}`,
    text: 'I run the Wednesday ladder',
  },
] satisfies Row[];
