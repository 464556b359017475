import './erasure.ts';
import './clubs.ts';
import './meets.ts';

export { competitionChat, followCompetition, forgetCompetition } from './competitions.ts';
export { handOverChats } from './direct.ts';
export { postInChat } from './linkedChats.ts';
export { channelsRoutes } from './routes.ts';
