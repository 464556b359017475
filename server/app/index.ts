// The routes are not exported: they import the domains that implement these hooks, which would be circular.
export * from './hooks.ts';
export { overrideVariables } from './variables.ts';
