export { kilometres, placesIn, type Place } from './places.ts';
export { mapsRoutes } from './routes.ts';
