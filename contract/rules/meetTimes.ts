import type { Duration, Seconds } from '../wire/units.ts';

/** Confirmed players can't leave on their own any more; only a host can remove them. */
export const isTooLateToCancel = (starts: Seconds, threshold: Duration | null, now: Seconds): boolean =>
  !!threshold && now > starts - threshold;

/** Waiting players get each free spot by themselves. Otherwise a host decides. */
export const fillsFromWaitlist = (starts: Seconds, autoApproval: boolean, now: Seconds): boolean =>
  autoApproval && now < starts;

/** Until the reveal, only those who manage matches see the teams. */
export const areTeamsBlind = (starts: Seconds, blindTeams: Duration | null, now: Seconds): boolean =>
  !!blindTeams && now < starts - blindTeams;
