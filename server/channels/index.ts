import './clubs.ts';
import './meets.ts';

export { competitionChat, followCompetition, forgetCompetition } from './competitions.ts';
export { sayInChat } from './follow.ts';
export { channelsRoutes } from './routes.ts';
