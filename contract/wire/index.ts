// Records are typed as they appear in responses: complete, with null for empty values. Optional keys depend
// on the requested scopes or the viewer's permissions. In a request, an absent key keeps the stored value and
// null clears it.

export type * from './units.ts';
export type * from './people.ts';
export type * from './meets.ts';
export type * from './schedules.ts';
export type * from './clubs.ts';
export type * from './chat.ts';
export type * from './feed.ts';
export type * from './competitions.ts';
export type * from './activities.ts';
export type * from './stats.ts';
export type * from './payments.ts';
export type * from './rating.ts';
export type * from './ads.ts';
export type * from './service.ts';
export type * from './live.ts';
export type * from './push.ts';
