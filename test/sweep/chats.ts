/*
 * Rows for chat pages and the sheets above them, visited as Linh. Channels and players are looked
 * up by their demo names when a row is visited. Sheets about a channel or one of its messages also
 * name the chat in `over`, so that it has loaded before the sheet opens.
 */
import { chatNamed, playerNamed } from './find';
import type { Row } from './Row';

export default [
  {
    route: '/overlays/chats/settings/:channelId',
    user: 'linh',
    async find(api) {
      const { id } = await chatNamed(api, 'Cầu lông Sao Mai');
      return { over: `/overlays/chats/${id}`, uri: `/overlays/chats/settings/${id}` };
    },
    text: 'Hạnh Phạm',
  },
  { route: '/overlays/chat/create', user: 'linh', text: 'New message' },
  {
    route: '/overlays/chats/by-participants/:user_ids',
    user: 'linh',
    find: async (api) => `/overlays/chats/by-participants/${(await playerNamed(api, 'Marcus Bell')).user_id}`,
    text: 'Marcus Bell',
  },
  {
    route: '/overlays/chats/:channel_id',
    user: 'linh',
    find: async (api) => `/overlays/chats/${(await chatNamed(api, 'Cầu lông Sao Mai')).id}`,
    text: 'Đèn sân 4 sửa xong chưa?',
  },
  { route: '/overlays/share-activity', user: 'linh', callback: true, text: 'Giải đơn Sao Mai' },
  {
    route: '/overlays/chat-message-menu/:channelId/:messageId',
    user: 'linh',
    async find(api) {
      const { id, messages } = await chatNamed(api, 'Cầu lông Sao Mai');
      // Any message would do; taking the first one relies on the demo chat having at least one.
      const messageId = messages[0].message_id;
      return { over: `/overlays/chats/${id}`, uri: `/overlays/chat-message-menu/${id}/${messageId}` };
    },
    text: 'Reply',
  },
  {
    route: '/overlays/chat-message-reactions/:channelId/:messageId',
    user: 'linh',
    async find(api, as) {
      const { id, messages } = await chatNamed(api, 'Cầu lông Sao Mai');
      const messageId = messages[0].message_id;
      // Hanh reacts through her own session before the sheet opens, because the row recognises the
      // sheet by her name.
      await (
        await as('hanh')
      ).send('PUT', `/channels/${id}/messages/${messageId}/reactions`, { reaction: 'heart' });
      return { over: `/overlays/chats/${id}`, uri: `/overlays/chat-message-reactions/${id}/${messageId}` };
    },
    text: 'Hạnh Phạm',
  },
  {
    route: '/overlays/giphy-previewer',
    user: 'linh',
    // The preview gets a demo player's picture as its image, so the row needs no GIF search.
    find: async (api) => ({
      uri: '/overlays/giphy-previewer',
      data: { id: 'gif', url: (await playerNamed(api, 'Marcus Bell')).image_url, aspectRatio: 1 },
    }),
    callback: true,
    text: 'caption',
  },
] satisfies Row[];
