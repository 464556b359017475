/*
 * Lists the routes of the chat pages: the conversation, its settings, the message menus and the
 * pickers around them.
 */
import { overlay } from './rows';

/**
 * `ChatOverlay` has two rows and can tell them apart by the parameter it gets, `user_ids` or
 * `channel_id`. `/overlays/chats/:channel_id` takes exactly one segment after `chats`, so it does
 * not catch `/overlays/chats/settings/7`.
 */
export default [
  overlay(
    '/overlays/chats/settings/:channelId',
    () => import('~/overlays/chats/settings/ChatSettingsOverlay'),
    { addressable: true },
  ),
  overlay('/overlays/chat/create', () => import('~/overlays/chats/create/CreateChatOverlay')),
  overlay('/overlays/chats/by-participants/:user_ids', () => import('~/overlays/chats/ChatOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/chats/:channel_id', () => import('~/overlays/chats/ChatOverlay'), { addressable: true }),
  overlay('/overlays/share-activity', () => import('~/overlays/chats/ShareActivity')),
  overlay(
    '/overlays/chat-message-menu/:channelId/:messageId',
    () => import('~/overlays/chats/ChatMessageMenuOverlay'),
  ),
  overlay(
    '/overlays/chat-message-reactions/:channelId/:messageId',
    () => import('~/overlays/chats/ChatMessageReactionsOverlay'),
  ),
  overlay('/overlays/giphy-previewer', () => import('~/overlays/chats/PreviewerOverlay')),
];
