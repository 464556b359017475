/*
 * Row 0 is midnight or noon on a 12-hour clock, hence its label.
 */
import { hoursOf } from './wheelTimes';

test('a 12-hour clock starts at 12, a 24-hour clock at 0', () => {
  expect([hoursOf(true)[0], hoursOf(false)[0]]).toEqual([12, 0]);
});
