/*
 * Lists chat routes that mix real pages, imported on demand, with placeholders from `notBuiltYet`.
 * Both kinds of loader resolve to `{ default: class }`, so `overlay` takes either.
 */
import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

/**
 * The name given to `notBuiltYet` becomes the title: "CreateChatOverlay" is shown as "Create
 * chat", "PreviewerOverlay" as "Previewer".
 */
export default [
  overlay('/overlays/chats/settings/:channelId', notBuiltYet('ChatSettingsOverlay')),
  overlay('/overlays/chat/create', notBuiltYet('CreateChatOverlay')),
  overlay('/overlays/chats/by-participants/:user_ids', () => import('~/overlays/chats/ChatOverlay')),
  overlay('/overlays/chats/:channel_id', () => import('~/overlays/chats/ChatOverlay')),
  overlay('/overlays/share-activity', notBuiltYet('ShareActivity')),
  overlay(
    '/overlays/chat-message-menu/:channelId/:messageId',
    () => import('~/overlays/chats/ChatMessageMenuOverlay'),
  ),
  overlay(
    '/overlays/chat-message-reactions/:channelId/:messageId',
    () => import('~/overlays/chats/ChatMessageReactionsOverlay'),
  ),
  overlay('/overlays/giphy-previewer', notBuiltYet('PreviewerOverlay')),
];
