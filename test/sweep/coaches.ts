/*
 * Rows for coach pages, visited as Linh: the profile editor, her own coach page and the profile of
 * the first coach the API lists.
 */
import { ownCoach } from './find';
import type { Row } from './Row';

/**
 * Serves two rows: the default URI drops `(/:coachId)` and opens the form for a new profile, while
 * the `edit` row supplies an id.
 */
const EDITOR = '/overlays/coaches/manage-coach-profile(/:coachId)';
export default [
  { route: EDITOR, user: 'linh', text: 'What do you coach?' },
  {
    route: EDITOR,
    state: 'edit',
    user: 'linh',
    async find(api) {
      const { id } = await ownCoach(api);
      return {
        over: `/overlays/coaches/coach-detail/${id}`,
        uri: `/overlays/coaches/manage-coach-profile/${id}`,
      };
    },
    text: 'Edit coach profile',
  },
  {
    route: '/overlays/coaches/coach-detail/:coachId',
    user: 'linh',
    find: async (api) => `/overlays/coaches/coach-detail/${(await ownCoach(api)).id}`,
    text: 'Featured photos',
  },
  {
    route: '/overlays/coaches/coach-profile/:coachId',
    user: 'linh',
    find: async (api) =>
      `/overlays/coaches/coach-profile/${(await api.send('GET', '/coaches?status=1'))[0].id}`,
    text: 'Message',
  },
] satisfies Row[];
