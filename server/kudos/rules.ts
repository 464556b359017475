import { isKudosTimeOver, KUDOS_BEFORE_END, type Id, type Seconds } from '../../contract/index.ts';
import type { Activity } from './activities.ts';

const HOUR = 3600;

/** Whom this person may give kudos to. */
export const receiversFor = (
  giver: Id,
  { people }: Pick<Activity, 'people'>,
  blocked: ReadonlySet<Id>,
): Id[] => (people.includes(giver) ? people.filter((id) => id !== giver && !blocked.has(id)) : []);

export const isOffered = ({ ends }: Pick<Activity, 'ends'>, now: Seconds) =>
  ends <= now && !isKudosTimeOver(ends, now);

/** An hour longer than they are offered, so that a last-minute submission succeeds. */
export const isAccepted = ({ ends }: Pick<Activity, 'ends'>, now: Seconds) =>
  ends - KUDOS_BEFORE_END <= now && !isKudosTimeOver(ends, now - HOUR);

/**
 * `days` has the number of days on which each giver gave kudos. So eight from one friend count less than from
 * eight people, and a series of very short meets earns no more than one.
 */
export const scoreOf = (days: readonly number[]): number =>
  days.reduce((sum, count) => sum + count, 0) + days.length / 2;
