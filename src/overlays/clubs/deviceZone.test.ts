/*
 * Checks that date code follows the device's time zone, including days on which the clocks change.
 * Each case sets TZ, takes a day's expiry, and feeds that same instant to the date label, the
 * month grouping and the timetable.
 */
import { runInThisContext } from 'node:vm';
import i18n from '~/common/i18n';
import type { Schedule } from '~/stores/schedules';
import { byMonth } from './byMonth';
import { stackedStartTime } from './schedules/clubSchedules';
import { expiryDate, expiryOn } from './tags/tagExpiry';

// Tests get a copy of `process.env`. Only the real one moves the device's zone.
const { env } = runInThisContext('process') as NodeJS.Process;
const original = env.TZ;

// Assigning undefined to an environment variable would store the text 'undefined', so an unset TZ
// has to be deleted.
afterEach(() => {
  jest.useRealTimers();
  if (original === undefined) delete env.TZ;
  else env.TZ = original;
});

test.each([
  ['Asia/Ho_Chi_Minh', '2026-03-31', '2026-03-31T16:59:59Z', '31 Mar 2026', 'March 2026'],
  ['America/Los_Angeles', '2026-03-31', '2026-04-01T06:59:59Z', '31 Mar 2026', 'March 2026'],
  // Days of 23 and 25 hours.
  ['America/Los_Angeles', '2026-03-08', '2026-03-09T06:59:59Z', '8 Mar 2026', 'March 2026'],
  ['America/Los_Angeles', '2026-11-01', '2026-11-02T07:59:59Z', '1 Nov 2026', 'November 2026'],
])('on a device in %s on %s: tag expiry, library month and timetable', (zone, day, end, shown, month) => {
  i18n.init('en');
  env.TZ = zone;
  // A date and time without an offset is parsed as local time, so this is midnight in the zone set
  // above.
  const expiry = expiryOn(new Date(`${day}T00:00`));
  expect(expiry).toBe(Date.parse(end) / 1000);
  expect(expiryDate(expiry)).toBe(shown);
  expect(byMonth([expiry], Number)[0]!.title).toBe(month);

  // 18.5 * 3600 is 66600 seconds, or 18:30. Adding that to midnight would give 7:30 PM on 8 March,
  // when an hour is skipped.
  jest.useFakeTimers({ now: expiry * 1000 });
  expect(stackedStartTime({ startTime: 18.5 * 3600 } as Schedule)).toBe('6:30\nPM');
});
