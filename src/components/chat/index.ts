export { Chat } from './Chat';
export { ChatContext } from './ChatContext';
export { ChatLoading } from './list/ChatLoading';
export { withoutIds } from './mentions';
export { NotAvailable } from './NotAvailable';
