export { kilometres } from './places.ts';
export { mapsRoutes } from './routes.ts';
