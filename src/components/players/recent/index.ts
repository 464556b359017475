export { CreateChatRecentActivity } from './CreateChatRecentActivity';
