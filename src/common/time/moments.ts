import i18n from '~/common/i18n';
import { clock } from './clock';
import { type Instant, ZonedTime } from './ZonedTime';

const DAY = 86_400;
const WEEK = 7 * DAY;

/**
 * Now, or the given instant, in a time zone. Pass a community's `timezone`; for an unknown community that is
 * undefined, and the device's zone is used.
 */
export function getMoment(zone?: string): ZonedTime;
export function getMoment(time: Instant | undefined, zone?: string): ZonedTime;
export function getMoment(timeOrZone?: Instant | string, zone?: string): ZonedTime {
  if (typeof timeOrZone === 'string') return new ZonedTime(Date.now(), timeOrZone);
  return new ZonedTime(timeOrZone ?? Date.now(), zone);
}

/** Compares days in the time's own zone. */
export const isToday = (time: ZonedTime): boolean => clock.follow(() => time.isSame(Date.now(), 'day'));

/** In whole seconds, as the API uses. Chat and timers need milliseconds. */
export function getCurrentTimestamp(inMilliseconds = false): number {
  return inMilliseconds ? Date.now() : Math.floor(Date.now() / 1000);
}

export function formatDateFromUnix(
  seconds: number,
  zone: string | undefined,
  pattern: string,
  language = i18n.language,
): string {
  return new ZonedTime(seconds * 1000, zone).format(pattern, language);
}

/** The formats without a year, and the same with it. */
const WITH_YEAR = {
  day_format: 'full_day_format',
  short_date_format: 'month_date_year_format',
  short_date_time: 'medium_date_time',
};

/** For lists that reach back for years: the format's pattern, with the year unless it is this one. */
export const patternWithYear = (time: ZonedTime, format: keyof typeof WITH_YEAR): string =>
  i18n.s(`datetime:${time.isSame(Date.now(), 'year') ? format : WITH_YEAR[format]}`);

export function formatPast(time: ZonedTime, format: keyof typeof WITH_YEAR): string {
  return time.format(patternWithYear(time, format));
}

/** In the device's zone. The factor turns the time into milliseconds. */
export function formatUTCTimestamp(time: number, pattern: string, factor = 1): string {
  return new ZonedTime(time * factor).format(pattern);
}

interface CalendarPatterns {
  sameDay: string;
  lastDay: string;
  lastWeek: string;
  sameElse: string;
}

/** Picks the pattern by how many days ago the time was, in the device's zone. */
export function formatUTCTimestampCalendar(time: number, patterns: CalendarPatterns): string {
  const moment = new ZonedTime(time);
  const days = clock.follow(() =>
    new ZonedTime(Date.now()).startOf('day').diff(moment.startOf('day'), 'day'),
  );
  if (days === 0) return moment.format(patterns.sameDay);
  if (days === 1) return moment.format(patterns.lastDay);
  return moment.format(days > 1 && days < 7 ? patterns.lastWeek : patterns.sameElse);
}

/** "2 wk" for whole weeks, else "10 d". */
export function convertDaysWeeksString(seconds: number): string {
  return seconds % WEEK === 0
    ? i18n.s('datetime:duration_weeks', { duration: seconds / WEEK })
    : i18n.s('datetime:duration_days', { duration: Math.ceil(seconds / DAY) });
}
