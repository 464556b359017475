export { Chat } from './Chat';
export { ChatContext } from './ChatContext';
export { ChatLoading } from './list/ChatLoading';
export { NotAvailable } from './NotAvailable';
