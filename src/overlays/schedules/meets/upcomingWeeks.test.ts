import { wallTimeAt } from 'contract';
import { upcomingWeeks } from './upcomingWeeks';

const ZONE = 'America/New_York';
const SUNDAYS_AT_NINE = { frequencyUnit: 7, startTime: 9 * 3600 };
const unix = (instant: string) => Date.parse(instant) / 1000;

test('twelve placeholders keep their wall time across a clock change, and today gets none', () => {
  const weeks = upcomingWeeks(SUNDAYS_AT_NINE, ZONE, unix('2027-03-07T06:00-05:00'), []);
  expect(weeks[0]!.start).toBe(unix('2027-03-14T09:00-04:00'));
  expect(weeks.map(({ start }) => wallTimeAt(start, ZONE).timeOfDay)).toEqual(Array(12).fill(9 * 3600));
});

test('a meet replaces the placeholder of its exact time, is listed beside it when moved, and disappears once it starts', () => {
  const [started, onTime, moved] = (
    [
      ['02-28T09:00-05:00', '2027-W08'],
      ['03-07T09:00-05:00', '2027-W09'],
      // From Sunday to Monday, which is in the next week.
      ['03-15T09:00-04:00', '2027-W10'],
    ] as const
  ).map(([time, scheduleWeek]) => ({ startDateTime: unix(`2027-${time}`), scheduleWeek }));
  const weeks = upcomingWeeks(SUNDAYS_AT_NINE, ZONE, unix('2027-03-01T12:00-05:00'), [
    moved!,
    onTime!,
    started!,
  ]);
  expect(weeks).toHaveLength(13);
  expect(weeks.slice(0, 4).map(({ meet }) => meet)).toEqual([onTime, undefined, moved, undefined]);
  expect(weeks.slice(0, 4).map(({ movedMeet }) => movedMeet)).toEqual([
    undefined,
    moved,
    undefined,
    undefined,
  ]);
});
