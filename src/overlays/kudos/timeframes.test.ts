/*
 * Checks that the list of timeframes and the leaderboard cutoff follow a faked clock, at dates
 * where month arithmetic can slip: 31 March less one month has to give February, and 1 January has
 * to reach back into the year before.
 */
import i18n from '~/common/i18n';
import { hasLeaderboard, timeframeOptions } from './timeframes';

beforeAll(() => i18n.init('en'));
afterEach(() => jest.useRealTimers());

test.each([
  [new Date(2027, 2, 31, 12), ['2027-03', '2027-02', '2027-01', '2027']],
  [new Date(2027, 0, 1, 0, 1), ['2027-01', '2026-12', '2026-11', '2027']],
])('the timeframes follow the clock: %s', (now, values) => {
  jest.useFakeTimers({ now });
  expect(timeframeOptions().map(({ value }) => value)).toEqual(values);
});

test('an award leads to its leaderboard until the third month after it begins', () => {
  jest.useFakeTimers({ now: new Date(2024, 4, 31, 23, 59) });
  expect(hasLeaderboard('2024-03')).toBe(true);
  jest.setSystemTime(new Date(2024, 5, 1, 0, 1));
  expect(hasLeaderboard('2024-03')).toBe(false);
});
