/*
 * Lists the pages for sharing, links, the QR code and enlarged pictures. Those for a meet look it
 * up by name and name its detail page in `over`; others get their content through `data` instead
 * of the address.
 */
import { meetNamed, playerNamed } from './find';
import type { Row } from './Row';

export default [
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
    route: '/overlays/shared-link/:form/:slug',
    user: 'marcus',
    // No club is meant to have the slug `nobody`, since the expected text is the message for a
    // link that leads nowhere.
    find: () => ({ uri: '/overlays/shared-link/club/nobody' }),
    text: "This isn't here anymore",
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
  {
    route: '/overlays/media-light-box',
    user: 'linh',
    // The page takes a list of pictures; here it holds one, the profile image of the player found
    // by name.
    find: async (api) => ({
      uri: '/overlays/media-light-box',
      data: { urls: [(await playerNamed(api, 'Marcus Bell')).image_url] },
    }),
    text: 'Save',
  },
] satisfies Row[];
