/*
 * Two ways for marcus to join the same club, found by name. NAME serves as search term and, in the
 * second row, as expected text.
 */
import { clubNamed } from './find';
import type { Row } from './Row';

const NAME = 'Cầu lông Sao Mai';

export default [
  {
    route: '/overlays/quick-join-club/:groupId',
    user: 'marcus',
    async find(api) {
      const { id } = await clubNamed(api, NAME);
      // The club's users tab lies beneath the quick join page.
      return { over: `/overlays/clubs/${id}/detail/users`, uri: `/overlays/quick-join-club/${id}` };
    },
    text: 'Ask to join',
  },
  {
    route: '/overlays/join/:context/:contextId',
    user: 'marcus',
    find: async (api) => `/overlays/join/club/${(await clubNamed(api, NAME)).id}`,
    text: NAME,
  },
] satisfies Row[];
