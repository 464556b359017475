/*
 * Checks which time zone decides whether support counts as online.
 */
import { getMoment } from '~/common/time';
import { isSupportOnline } from './supportHours';

test("support hours are those of the user's town, unless they name a time zone", () => {
  const [losAngeles, saigon] = ['America/Los_Angeles', 'Asia/Ho_Chi_Minh'];
  const there = getMoment(losAngeles);
  // A minute either side of now in Los Angeles. Saigon is 14 or 15 hours ahead, so the same range
  // excludes it.
  const now = { weekday: there.isoWeekday(), start: there.timeOfDay() - 60, end: there.timeOfDay() + 60 };
  expect([losAngeles, saigon].map((town) => isSupportOnline([now], town))).toEqual([true, false]);
  expect(isSupportOnline([{ ...now, timezone: losAngeles }], saigon)).toBe(true);
});
