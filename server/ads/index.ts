export { adsRoutes } from './routes.ts';
