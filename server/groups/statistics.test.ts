/*
 * Checks the boundaries of the statistics periods in a zone with daylight saving, including short
 * months and the step back over New Year.
 */
import { GroupStatisticsTimeframe as Timeframe, instantAt } from '../../contract/index.ts';
import { periodOf } from './statistics.ts';

const ZONE = 'America/New_York';
/**
 * Takes "2027-05-31 9" as nine in the morning local time. Without an hour it means midnight.
 */
const at = (text: string) => {
  const [date = '', hour = '0'] = text.split(' ');
  const [year = 0, month = 0, day = 0] = date.split('-').map(Number);
  return instantAt({ year, month, day }, Number(hour) * 3600, ZONE);
};
/**
 * The 31st is chosen so that going back to a shorter month has to clamp the day.
 */
const now = at('2027-05-31 9');

test.each([
  [Timeframe.CurrentMonth, at('2027-05-01'), now],
  [Timeframe.LastMonth, at('2027-04-01'), at('2027-05-01')],
  // Spans a daylight saving change, and February has no 31st.
  [Timeframe.Last3Months, at('2027-02-28 9'), now],
  [Timeframe.YTD, at('2027-01-01'), now],
  [Timeframe.LastYear, at('2026-01-01'), at('2027-01-01')],
  [Timeframe.AllTime, 0, now],
])("%s in the club's time zone", (timeframe, from, to) => {
  expect(periodOf(timeframe, now, ZONE)).toEqual({ from, to });
});

test('in January, last month is in the previous year', () => {
  expect(periodOf(Timeframe.LastMonth, at('2027-01-15'), ZONE)).toEqual({
    from: at('2026-12-01'),
    to: at('2027-01-01'),
  });
  // Going back from January reaches month -2, which must resolve to October of the year before.
  expect(periodOf(Timeframe.Last3Months, at('2027-01-31'), ZONE).from).toBe(at('2026-10-31'));
});
