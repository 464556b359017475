import { getMoment } from '~/common/time';

/** One span of a day on which customer support answers. */
export interface SupportHours {
  /** Monday is 1. */
  weekday: number;
  /** Seconds after midnight in that zone. */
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
