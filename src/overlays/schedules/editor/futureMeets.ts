import { isoWeekAt, occurrences, type WeeklyPattern } from 'contract';
import { getCurrentTimestamp } from '~/common/time';
import stores from '~/stores';
import type { Schedule } from '~/stores/schedules';

export const WEEK = 7 * 86400;

export interface FutureMeet {
  /** Unix seconds. */
  refStartDateTime: number;
  /** When the meet is published, in Unix seconds. */
  publishLeadTime: number;
}

/** The weeks that have a meet already; where those could not be loaded, the number of upcoming ones. */
export type ExistingMeets = { weeks: readonly (string | null)[] } | { count: number };

export async function loadExistingMeets({ id, meetIds }: Schedule): Promise<ExistingMeets> {
  const { services, states } = stores;
  // A meet that was played earlier this week still occupies the week.
  const query = { minStartDateTime: getCurrentTimestamp() - WEEK };
  const { models } = await services.schedules.schedule.loadScheduleMeets(id, query);
  if (models) return { weeks: models.map(({ scheduleWeek }) => scheduleWeek) };
  return { count: meetIds.filter((meetId) => states.meets.getByMeetId(meetId)?.isPast === false).length };
}

/** The meets that the server creates as soon as it has the schedule. A week never gets a second one. */
export function futureScheduledMeets(
  schedule: WeeklyPattern & { publishLeadTime: number },
  zone: string,
  now: number,
  existing: ExistingMeets,
): FutureMeet[] {
  const lead = schedule.publishLeadTime;
  const due = occurrences(schedule, zone, now, Math.ceil(lead / WEEK) + 1)
    .filter((start) => start < now + lead)
    .map((start) => ({ refStartDateTime: start, publishLeadTime: start - lead }));
  if ('count' in existing) return due.slice(existing.count);
  const taken = new Set(existing.weeks);
  return due.filter(({ refStartDateTime }) => !taken.has(isoWeekAt(refStartDateTime, zone)));
}
