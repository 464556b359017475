export * from './hooks.ts';
export { playersRoutes } from './routes.ts';
export { matches } from './search.ts';
