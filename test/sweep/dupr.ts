/*
 * Rows for the DUPR pages, opened as marcus. Only the activity manager needs data, a played meet
 * whose id is resolved at run time.
 */
import { playedMeet } from '../api/scoring';
import type { Row } from './Row';

export default [
  { route: '/overlays/dupr/connect', user: 'marcus', text: 'Connect DUPR' },
  { route: '/overlays/dupr/support(/:userId)', user: 'marcus', text: 'reliable' },
  {
    route: '/overlays/dupr/submit-notice',
    user: 'marcus',
    callback: true,
    text: 'This meet counts for DUPR',
  },
  {
    route: '/overlays/dupr/activity-manager/:context/:contextId',
    user: 'marcus',
    // The literal meet fills :context and the id of Rated morning fills :contextId.
    find: async (api) => ({
      uri: `/overlays/dupr/activity-manager/meet/${(await playedMeet(api, 'Rated morning')).id}`,
    }),
    text: 'Not connected',
  },
] satisfies Row[];
