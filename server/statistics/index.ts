import './handlers.ts';
import './listeners.ts';

export { statisticsRoutes } from './routes.ts';
