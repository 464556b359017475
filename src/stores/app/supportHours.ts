import { getMoment } from '~/common/time';

/** A time range on one weekday during which customer support is available. */
export interface SupportHours {
  /** Monday is 1. */
  weekday: number;
  /** Seconds after midnight in `timezone`. */
  start: number;
  end: number;
  timezone: string;
}

export function isSupportOnline(hours: readonly SupportHours[]): boolean {
  return hours.some(({ weekday, start, end, timezone }) => {
    const there = getMoment(timezone);
    const time = there.timeOfDay();
    return there.isoWeekday() === weekday && start <= time && time < end;
  });
}
