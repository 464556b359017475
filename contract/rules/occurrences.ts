import type { Seconds, TimeOfDay } from '../wire/units.ts';
import { instantAt, wallTimeAt } from './wallTime.ts';

export interface WeeklyPattern {
  /** The weekday, Monday 1 to Sunday 7. */
  frequencyUnit: number;
  startTime: TimeOfDay;
  /** The tee times of a golf schedule; the earliest is its start time. */
  slots?: readonly TimeOfDay[] | null;
}

/** The next `count` start times of a weekly schedule, from `from` inclusive. */
export function occurrences(pattern: WeeklyPattern, zone: string, from: Seconds, count: number): Seconds[] {
  const { year, month, day, weekday } = wallTimeAt(from, zone);
  const timeOfDay = pattern.slots?.length ? Math.min(...pattern.slots) : pattern.startTime;
  const starts: Seconds[] = [];
  for (let date = day - weekday + pattern.frequencyUnit; starts.length < count; date += 7) {
    const start = instantAt({ year, month, day: date }, timeOfDay, zone);
    if (start >= from) starts.push(start);
  }
  return starts;
}
