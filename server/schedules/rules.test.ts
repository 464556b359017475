/*
 * Pins down the schedule arithmetic with fixed instants: which starts are due for publishing, when
 * the next falls due, and where a schedule lands in a given ISO week. The functions take the
 * current time as an argument, so no clock or server is needed; times are in seconds.
 */
import { due, nextDue, startInWeek } from './rules.ts';

const DAY = 86400;
const at = (text: string) => Date.parse(text) / 1000;
const SAIGON = 'Asia/Ho_Chi_Minh';
const tuesdays = { frequency_unit: 2, start_time: 18.5 * 3600, slots: [], publish_lead_time: 2 * DAY };

test('a meet is published its lead time ahead, once a week, and never in the past', () => {
  const made = at('2027-03-05T12:00+07:00');
  expect(due(tuesdays, SAIGON, new Set(), made)).toEqual([]);
  expect(nextDue(tuesdays, SAIGON, made)).toBe(1804419000);
  expect(due(tuesdays, SAIGON, new Set(), 1804419000)).toEqual([1804591800]);
  expect(due(tuesdays, SAIGON, new Set(['2027-W10']), 1804419000)).toEqual([]);
  expect(nextDue(tuesdays, SAIGON, 1804419000)).toBe(1804419000 + 7 * DAY);
  // It starts this second, which is too late to publish it.
  expect(due(tuesdays, SAIGON, new Set(), 1804591800)).toEqual([]);
  // From noon on Friday 5 March, fourteen days reach noon on 19 March, which takes in the Tuesdays
  // 9 and 16 March.
  expect(due({ ...tuesdays, publish_lead_time: 14 * DAY }, SAIGON, new Set(), made)).toHaveLength(2);
});

test("a meet moves to the schedule's current day and time within its week", () => {
  const newYork = 'America/New_York';
  const sundays = { frequency_unit: 7, start_time: 9 * 3600, slots: [], publish_lead_time: DAY };
  const mondays = { ...sundays, frequency_unit: 1 };
  // Sunday 14 March at 09:00 is already on daylight time, so 13:00 UTC.
  expect(startInWeek(sundays, newYork, '2027-W10')).toBe(1805029200);
  expect(startInWeek(mondays, newYork, '2027-W10')).toBe(at('2027-03-08T09:00-05:00'));
  // A long year.
  expect(startInWeek(mondays, newYork, '2026-W53')).toBe(at('2026-12-28T09:00-05:00'));
  expect(startInWeek(sundays, newYork, '2026-W53')).toBe(at('2027-01-03T09:00-05:00'));
});
