/*
 * Checks weekly start times against fixed instants, in zones with and without clock changes. `at`
 * turns a text with an explicit UTC offset into Unix seconds, the unit that `occurrences` takes
 * and returns.
 */
import { occurrences } from './occurrences.ts';

const at = (text: string) => Date.parse(text) / 1000;
const SUNDAY = 7;
const TUESDAY = 2;

test('a start keeps its local time across a daylight saving change', () => {
  const sundaysAtNine = { frequencyUnit: SUNDAY, startTime: 9 * 3600 };
  // Clocks go forward early on 14 March, so the first two starts are 601200 seconds apart, an hour
  // less than a week.
  expect(occurrences(sundaysAtNine, 'America/New_York', at('2027-03-01T00:00-05:00'), 3)).toEqual([
    at('2027-03-07T09:00-05:00'),
    1805029200,
    at('2027-03-21T09:00-04:00'),
  ]);
});

test('the first occurrence is the next one in the given time zone', () => {
  const tuesdayEvenings = { frequencyUnit: TUESDAY, startTime: 18.5 * 3600 };
  const next = (from: number) => occurrences(tuesdayEvenings, 'Asia/Ho_Chi_Minh', from, 1)[0];
  // From Friday 5 March the loop first tries 5 - 5 + 2 = 2 March, which is past, and then 9 March.
  expect(next(at('2027-03-05T12:00+07:00'))).toBe(1804591800);
  expect(next(1804591800)).toBe(1804591800);
  expect(next(1804591801)).toBe(1804591800 + 7 * 86400);
  // Still Monday in UTC, but already Tuesday in Vietnam.
  expect(next(at('2027-03-09T00:30+07:00'))).toBe(1804591800);
});

test('golf starts with the earliest tee time', () => {
  const slots = [10 * 3600, 7 * 3600];
  const [start] = occurrences(
    { frequencyUnit: SUNDAY, startTime: 10 * 3600, slots },
    'Asia/Singapore',
    at('2027-03-05T12:00+08:00'),
    1,
  );
  expect(start).toBe(at('2027-03-07T07:00+08:00'));
});
