import { communitiesById, sameWallTime, type Seconds } from '../../../contract/index.ts';
import type { Competition } from '../stored.ts';

/** How the times of matches move with the start of their competition: by as much as clocks there show. */
export function shiftTo(competition: Competition, before: Competition) {
  const [zone, formerZone] = [competition, before].map(
    ({ community_id }) => communitiesById.get(community_id)!.timezone,
  ) as [string, string];
  const shown = (instant: Seconds) => sameWallTime(instant, formerZone, 'UTC');
  const by = sameWallTime(competition.start_datetime, zone, 'UTC') - shown(before.start_datetime);
  const shifted = (at: Seconds | null) => (at == null ? null : sameWallTime(shown(at) + by, 'UTC', zone));
  return { by, shifted };
}
