export type * from './sport.ts';
export * from './sports.ts';
export * from './communities.ts';
