/*
 * Supplies the rows of the date picker's wheels and fits times to them and to the limits. Results
 * keep the zone of the time passed in, since that decides where a day starts.
 */
import { getMoment, type ZonedTime } from '~/common/time';

const HALF_DAY = 12;
/** The default range of the day wheel. */
const YEARS_BACK = 1;
const YEARS_AHEAD = 2;

/** The selectable days, each at its start. */
export function selectableDays(now: ZonedTime, minimum?: Date, maximum?: Date): ZonedTime[] {
  const first = (minimum ? getMoment(minimum, now.zone) : now.subtract(YEARS_BACK, 'year')).startOf('day');
  // Keeps its time of day: the loop compares starts of days, so a maximum at 13:45 still includes
  // its day.
  const last = maximum ? getMoment(maximum, now.zone) : now.add(YEARS_AHEAD, 'year');
  const days: ZonedTime[] = [];
  for (let day = first; !day.isAfter(last); day = day.add(1, 'day')) days.push(day);
  // Limits that exclude each other leave one row, never an empty wheel.
  return days.length ? days : [first];
}

/** A 12-hour clock lists them as 12, 1, 2 … 11. */
export const hoursOf = (isHalfDay: boolean): number[] =>
  Array.from({ length: isHalfDay ? HALF_DAY : 24 }, (_, hour) => (isHalfDay ? hour || HALF_DAY : hour));

export const minutesOf = (interval: number): number[] =>
  Array.from({ length: Math.ceil(60 / interval) }, (_, step) => step * interval);

/** Rounds up to the wheels' minute interval: 7:58 becomes 8:00. */
export function onTheWheel(time: ZonedTime, interval: number): ZonedTime {
  // Seconds count too: 8:00:01 becomes 8:05 with an interval of 5.
  const minutes = Math.ceil(time.timeOfDay() / 60 / interval) * interval;
  // 23:57 gives 1,440 minutes, which is the next day's start.
  return minutes < 24 * 60 ? time.atTimeOfDay(minutes * 60) : time.startOf('day').add(1, 'day');
}

/**
 * Both limits are themselves allowed.
 */
export function within(time: ZonedTime, minimum?: Date, maximum?: Date): ZonedTime {
  if (minimum && time.isBefore(minimum)) return getMoment(minimum, time.zone);
  if (maximum && time.isAfter(maximum)) return getMoment(maximum, time.zone);
  return time;
}
