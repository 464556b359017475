import './clubs.ts';
import './meets.ts';

export { competitionChat, followCompetition, forgetCompetition } from './competitions.ts';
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
export { channelsRoutes } from './routes.ts';
