import { getMoment } from '~/common/time';

/** A time range on one weekday during which customer support is available. */
export interface SupportHours {
  /** Monday is 1. */
  weekday: number;
  /** Seconds after midnight. */
  start: number;
  end: number;
  /** By default that of the user's town. */
  timezone?: string;
}

export function isSupportOnline(hours: readonly SupportHours[], townZone?: string): boolean {
  return hours.some(({ weekday, start, end, timezone }) => {
    const there = getMoment(timezone ?? townZone);
    const time = there.timeOfDay();
    return there.isoWeekday() === weekday && start <= time && time < end;
  });
}
