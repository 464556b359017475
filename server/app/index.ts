// Without the routes: they reach into the domains that answer here.
export * from './asks.ts';
export { overrideVariables } from './variables.ts';
