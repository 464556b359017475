import { isoWeekAt, occurrences, type Seconds, type WeeklyPattern } from '../../contract/index.ts';

const WEEK = 7 * 86400;

interface Planned {
  frequency_unit: number;
  start_time: number;
  slots: readonly number[];
  publish_lead_time: number;
}

const patternOf = ({ frequency_unit, start_time, slots }: Planned): WeeklyPattern => ({
  frequencyUnit: frequency_unit,
  startTime: start_time,
  slots,
});

/** Looks two weeks past the lead time, so that the next unpublished occurrence is included. */
const coming = (schedule: Planned, zone: string, now: Seconds) =>
  occurrences(patternOf(schedule), zone, now + 1, Math.ceil(schedule.publish_lead_time / WEEK) + 2);

/** The starts to publish now: within the lead time, in the future, and in a week that has no meet yet. */
export const due = (schedule: Planned, zone: string, taken: ReadonlySet<string>, now: Seconds): Seconds[] =>
  coming(schedule, zone, now).filter(
    (start) => start - schedule.publish_lead_time <= now && !taken.has(isoWeekAt(start, zone)),
  );

/** When the next one has to be published. */
export const nextDue = (schedule: Planned, zone: string, now: Seconds): Seconds =>
  coming(schedule, zone, now)
    .map((start) => start - schedule.publish_lead_time)
    .find((moment) => moment > now)!;

/** The occurrence in an ISO week, such as "2027-W09". */
export function startInWeek(schedule: Planned, zone: string, week: string): Seconds {
  const [year, number] = week.split('-W').map(Number) as [number, number];
  // The fourth of January is always in the first week.
  const weekBefore = Date.UTC(year, 0, 4 + 7 * (number - 2)) / 1000;
  return occurrences(patternOf(schedule), zone, weekBefore, 3).find(
    (start) => isoWeekAt(start, zone) === week,
  )!;
}

/** The next one after that of this week. */
export const startAfterWeek = (schedule: Planned, zone: string, week: string, now: Seconds): Seconds =>
  occurrences(patternOf(schedule), zone, Math.max(startInWeek(schedule, zone, week), now) + 1, 1)[0]!;
