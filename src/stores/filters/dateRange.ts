import { getMoment, type ZonedTime } from '~/common/time';
import { fromWallClock } from '~/common/time/wallClock';

/**
 * Calendar days as "2026-01-31", both included. Days, not instants, so that the range means the same dates
 * after a switch to a community in another time zone.
 */
export interface DateRange {
  from: string;
  to: string;
}

export const calendarDayOf = (time: ZonedTime): string => time.format('YYYY-MM-DD');

export const startOfCalendarDay = (day: string, zone?: string): ZonedTime =>
  getMoment(fromWallClock(new Date(`${day}T00:00:00Z`), zone), zone);

/** The part of a range from today on; null once it has passed. */
export function remainingRange(range: DateRange | null, now: ZonedTime): DateRange | null {
  const today = calendarDayOf(now);
  if (!range || range.to < today) return null;
  return { from: range.from < today ? today : range.from, to: range.to };
}
