export * from './hooks.ts';
export { playersRoutes } from './routes.ts';
export { sportsOf } from './records.ts';
export { matches } from './search.ts';
