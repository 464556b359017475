import { CompetitionStatus as Status } from '../competitions.ts';
import type { CompetitionFormat } from '../wire/index.ts';
import type { Seconds } from '../wire/units.ts';
import { familyOf } from './drawFamilies.ts';

const DAY = 86400;
const REOPENED_WITHIN = 7 * DAY;
const ABANDONED_AFTER = 90 * DAY;

const CHANGES: Record<Status, readonly Status[]> = {
  [Status.Draft]: [Status.Open],
  [Status.Open]: [Status.Started, Status.Cancelled],
  [Status.Started]: [Status.Ended, Status.Cancelled],
  [Status.Ended]: [Status.Started],
  [Status.Cancelled]: [],
};

/** An ended competition can be reopened for a week. */
export const mayChangeStatus = (
  { status, ends }: { status: Status; ends: Seconds },
  next: Status,
  now: Seconds,
): boolean => CHANGES[status].includes(next) && (status !== Status.Ended || now - ends < REOPENED_WITHIN);

/** Nobody ended it, so staff may delete it. */
export const isAbandoned = ({ status, starts }: { status: Status; starts: Seconds }, now: Seconds): boolean =>
  status !== Status.Ended && starts < now - ABANDONED_AFTER;

/** Whether new teams still get into the draw. It is fixed at the start, except in a round robin. */
export const takesTeams = ({
  status,
  draw_format,
}: Pick<CompetitionFormat, 'draw_format'> & { status: Status }) =>
  status === Status.Draft ||
  status === Status.Open ||
  (status === Status.Started && familyOf({ draw_format }) === 'round robin');

export type StartObstacle = 'not_enough_teams' | 'not_assigned_pools';

/** What keeps a competition with these confirmed teams from being started, or null. */
export function startObstacle(
  format: Pick<CompetitionFormat, 'draw_format'>,
  confirmed: readonly { group: string | null }[],
): StartObstacle | null {
  if (confirmed.length < 2) return 'not_enough_teams';
  const hasPools = familyOf(format) === 'pool play';
  return hasPools && confirmed.some(({ group }) => !group) ? 'not_assigned_pools' : null;
}
