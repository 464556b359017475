import { isoWeekAt, occurrences, type WeeklyPattern } from 'contract';
import { getMoment } from '~/common/time';

const WEEKS_AHEAD = 12;

export interface Week<Meet> {
  /** Unix seconds. */
  start: number;
  /** Missing until the server has created it. */
  meet?: Meet;
  /** The meet created for this week, if it was moved to another time: a week gets only one. */
  movedMeet?: Meet;
}

/** The upcoming meets, and a placeholder for each of the next twelve occurrences that has no meet at its time. */
export function upcomingWeeks<Meet extends { startDateTime: number; scheduleWeek: string | null }>(
  pattern: WeeklyPattern,
  zone: string,
  now: number,
  meets: readonly Meet[],
): Week<Meet>[] {
  const created = meets
    .filter(({ startDateTime }) => startDateTime >= now)
    .map((meet) => ({ start: meet.startDateTime, meet }));
  const taken = new Set(created.map(({ start }) => start));
  // Today needs no placeholder: the shortest lead time is a day, so its meet exists.
  const tomorrow = getMoment(now * 1000, zone)
    .add(1, 'day')
    .startOf('day')
    .unix();
  const ofWeek = new Map(meets.map((meet) => [meet.scheduleWeek, meet]));
  const placeholders = occurrences(pattern, zone, tomorrow, WEEKS_AHEAD)
    .filter((start) => !taken.has(start))
    .map((start) => ({ start, movedMeet: ofWeek.get(isoWeekAt(start, zone)) }));
  return [...created, ...placeholders].toSorted((a, b) => a.start - b.start);
}
