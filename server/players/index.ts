export * from './asks.ts';
export { playerRecord } from './records.ts';
export { playersRoutes } from './routes.ts';
export { matches } from './search.ts';
