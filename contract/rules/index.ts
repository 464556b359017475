export * from './ids.ts';
export * from './codes.ts';
export * from './slugs.ts';
export * from './wallTime.ts';
export * from './zoneOffset.ts';
export * from './occurrences.ts';
export * from './joinGates.ts';
export * from './computedStats.ts';
