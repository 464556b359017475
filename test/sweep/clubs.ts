import { clubNamed } from './find';
import type { Row } from './Row';

export default [
  {
    route: '/overlays/join/:context/:contextId',
    user: 'marcus',
    find: async (api) => `/overlays/join/club/${(await clubNamed(api, 'Cầu lông Sao Mai')).id}`,
    text: 'Cầu lông Sao Mai',
  },
] satisfies Row[];
