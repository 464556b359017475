import type { Id, Seconds } from '../../contract/index.ts';
import type { Activity } from './activities.ts';

const HOUR = 3600;
/** Kudos are accepted an hour longer than they are offered, so that a last-minute submission succeeds. */
const OFFERED = 72 * HOUR;
const ACCEPTED = 73 * HOUR;

const isWithin = (time: number, { ends }: Pick<Activity, 'ends'>, now: Seconds) =>
  ends <= now && now <= ends + time;

/** Whom this person may give kudos to. */
export const receiversFor = (
  giver: Id,
  { people }: Pick<Activity, 'people'>,
  blocked: ReadonlySet<Id>,
): Id[] => (people.includes(giver) ? people.filter((id) => id !== giver && !blocked.has(id)) : []);

export const isOffered = (activity: Pick<Activity, 'ends'>, now: Seconds) => isWithin(OFFERED, activity, now);
export const isAccepted = (activity: Pick<Activity, 'ends'>, now: Seconds) =>
  isWithin(ACCEPTED, activity, now);

/**
 * `days` has the number of days on which each giver gave kudos. So eight from one friend count less than from
 * eight people, and a series of very short meets earns no more than one.
 */
export const scoreOf = (days: readonly number[]): number =>
  days.reduce((sum, count) => sum + count, 0) + days.length / 2;
