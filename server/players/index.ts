export * from './asks.ts';
export { playersRoutes } from './routes.ts';
export { matches } from './search.ts';
