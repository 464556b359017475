// Without the routes: they reach into the domains that answer here.
export * from './hooks.ts';
export { overrideVariables } from './variables.ts';
