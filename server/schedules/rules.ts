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

/** The occurrence in the week that contains `moment`. */
export function startInWeekOf(schedule: Planned, zone: string, moment: Seconds): Seconds {
  const week = isoWeekAt(moment, zone);
  return occurrences(patternOf(schedule), zone, moment - WEEK, 3).find(
    (start) => isoWeekAt(start, zone) === week,
  )!;
}
