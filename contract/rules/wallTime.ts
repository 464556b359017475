import type { Seconds, TimeOfDay } from '../wire/units.ts';
import { offsetAt } from './zoneOffset.ts';

export interface CalendarDate {
  year: number;
  /** 1 to 12. */
  month: number;
  day: number;
}

/** A local date and time in some time zone. */
export interface WallTime extends CalendarDate {
  /** Monday 1 to Sunday 7. */
  weekday: number;
  timeOfDay: TimeOfDay;
}

const DAY = 86400;

export function wallTimeAt(instant: Seconds, zone: string): WallTime {
  const shown = Math.floor(instant) + offsetAt(instant, zone);
  const date = new Date(shown * 1000);
  return {
    year: date.getUTCFullYear(),
    month: date.getUTCMonth() + 1,
    day: date.getUTCDate(),
    weekday: date.getUTCDay() || 7,
    timeOfDay: shown - Math.floor(shown / DAY) * DAY,
  };
}

/**
 * Converts a local date and time to Unix time. A day past the end of the month rolls over. A time skipped by
 * a daylight saving change moves forward by the gap; an ambiguous time resolves to the earlier instant.
 */
export function instantAt({ year, month, day }: CalendarDate, timeOfDay: TimeOfDay, zone: string): Seconds {
  const shown = Date.UTC(year, month - 1, day) / 1000 + timeOfDay;
  // No zone changes its offset twice within two days.
  const before = offsetAt(shown - DAY, zone);
  const after = offsetAt(shown + DAY, zone);
  const byOldOffset = shown - before;
  if (before === after || offsetAt(byOldOffset, zone) === before) return byOldOffset;
  const byNewOffset = shown - after;
  const isSkipped = offsetAt(byNewOffset, zone) !== after;
  return isSkipped ? byOldOffset : byNewOffset;
}

/** When clocks in the other zone show the date and time that clocks in `zone` show at this instant. */
export function sameWallTime(instant: Seconds, zone: string, otherZone: string): Seconds {
  const { timeOfDay, ...date } = wallTimeAt(instant, zone);
  return instantAt(date, timeOfDay, otherZone);
}

/** The ISO week, such as "2027-W09". These strings sort chronologically. */
export function isoWeekAt(instant: Seconds, zone: string): string {
  const { year, month, day, weekday } = wallTimeAt(instant, zone);
  // An ISO week belongs to the year that contains its Thursday.
  const thursday = new Date(Date.UTC(year, month - 1, day + 4 - weekday));
  const dayOfYear = (thursday.getTime() - Date.UTC(thursday.getUTCFullYear(), 0, 1)) / (DAY * 1000);
  const week = Math.floor(dayOfYear / 7) + 1;
  return `${thursday.getUTCFullYear()}-W${String(week).padStart(2, '0')}`;
}
