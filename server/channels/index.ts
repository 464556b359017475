export {
  closeChat,
  deleteChat,
  joinChat,
  keepChat,
  leaveChat,
  sayInChat,
  type ChatOf,
  type ChatPeople,
} from './follow.ts';
