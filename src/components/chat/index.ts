export { Chat } from './Chat';
export { ChatContext } from './ChatContext';
export { ClubDetailChat } from './ClubDetailChat';
export { GroupChatNotAccessComponent } from './GroupChatNotAccessComponent';
export { ChatLoading } from './list/ChatLoading';
export { withoutIds } from './mentions';
export { NotAvailable } from './NotAvailable';
