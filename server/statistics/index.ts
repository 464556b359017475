import './answers.ts';
import './listening.ts';

export { countAll } from './counted.ts';
export { statisticsRoutes } from './routes.ts';
