import './answers.ts';
import './listening.ts';

export { statisticsRoutes } from './routes.ts';
