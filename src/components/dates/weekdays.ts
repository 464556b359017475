/*
 * Names a weekday by formatting a date that falls on it, capitalized because some languages write
 * weekdays small.
 */
import { getMoment } from '~/common/time';
import { capitalize } from '~/common/utilities';

/** ISO weekdays, Monday to Sunday. */
export const WEEKDAYS = [1, 2, 3, 4, 5, 6, 7];

export const weekdayName = (isoWeekday: number, pattern: 'dd' | 'ddd' | 'dddd') =>
  capitalize(getMoment().onIsoWeekday(isoWeekday).format(pattern));
