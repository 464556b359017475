/*
 * Rows for creating things and promoting a meet, as marcus. The promote row looks its meet up by
 * name because ids change with the demo data.
 */
import { meetNamed } from './find';
import type { Row } from './Row';

export default [
  { route: '/overlays/create', user: 'marcus', text: 'Create a competition' },
  {
    route: '/overlays/upsert-club-activity/:context(/:contextId)',
    user: 'marcus',
    find: () => '/overlays/upsert-club-activity/meet',
    callback: true,
    text: 'Venice Dink Club',
  },
  {
    route: '/overlays/promote-meet/:meetId',
    user: 'marcus',
    async find(api) {
      const { id } = await meetNamed(api, 'Tuesday open play');
      // The same id builds both addresses, so the promotion page lies over its own meet.
      return { over: `/overlays/meet-detail/${id}`, uri: `/overlays/promote-meet/${id}` };
    },
    text: 'Who should hear about it?',
  },
] satisfies Row[];
