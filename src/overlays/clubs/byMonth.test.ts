/*
 * Checks that months follow the given zone: 23:30 UTC on 31 March is 06:30 on 1 April in Ho Chi
 * Minh City, but still 16:30 on 31 March in Los Angeles.
 */
import i18n from '~/common/i18n';
import { byMonth } from './byMonth';

test.each([
  ['Asia/Ho_Chi_Minh', '2026-03-31T23:30Z', 'April 2026'],
  ['America/Los_Angeles', '2026-03-31T23:30Z', 'March 2026'],
  // Daylight saving time ends later that night.
  ['America/Los_Angeles', '2026-11-01T07:30Z', 'November 2026'],
])('in %s, %s belongs to %s, above older months', (zone, instant, month) => {
  i18n.init('en');
  // The older item goes in first, so the expected order also proves the sorting.
  const months = byMonth(['2025-12-15', instant], (date) => Date.parse(date) / 1000, zone);
  expect(months.map(({ title }) => title)).toEqual([month, 'December 2025']);
});
