/*
 * Pins down how local times map to instants and back, above all around clock changes, and how
 * instants map to ISO weeks. Expected instants carry their UTC offset, which shows which side of a
 * change was chosen.
 */
import { instantAt, isoWeekAt, wallTimeAt } from './wallTime.ts';

const at = (text: string) => Date.parse(text) / 1000;

test.each([
  ['no clock changes', 'Asia/Ho_Chi_Minh', [2027, 3, 9], 18.5, '2027-03-09T18:30+07:00'],
  ['the day of a change', 'America/New_York', [2027, 3, 14], 9, '2027-03-14T09:00-04:00'],
  ['the evening before it', 'America/New_York', [2027, 3, 13], 22, '2027-03-13T22:00-05:00'],
  ['a skipped time moves forward', 'America/New_York', [2027, 3, 14], 2.5, '2027-03-14T03:30-04:00'],
  ['an ambiguous time is the earlier one', 'America/New_York', [2027, 11, 7], 1.5, '2027-11-07T01:30-04:00'],
  ['a gap of half an hour', 'Australia/Lord_Howe', [2027, 10, 3], 2.25, '2027-10-03T02:45+11:00'],
  ['midnight', 'Pacific/Auckland', [2027, 1, 1], 0, '2027-01-01T00:00+13:00'],
  ['a day beyond the month', 'Europe/London', [2027, 2, 31], 12, '2027-03-03T12:00+00:00'],
] as const)('%s', (_, zone, [year, month, day], hour, expected) => {
  expect(instantAt({ year, month, day }, hour * 3600, zone)).toBe(at(expected));
});

// Each hour of the year goes through `wallTimeAt` and back through `instantAt`, so the two must
// stay exact inverses except where a local time occurs twice.
test('converting to local time and back gives the same instant, all year round', () => {
  const doubled: number[] = [];
  for (let instant = at('2027-01-01T00:00Z'); instant < at('2028-01-01T00:00Z'); instant += 3600) {
    const wall = wallTimeAt(instant, 'America/Los_Angeles');
    if (instantAt(wall, wall.timeOfDay, 'America/Los_Angeles') !== instant) doubled.push(instant);
  }
  // 1:00 occurs twice that night, and `instantAt` picks the first, at -07:00, so the second comes
  // back an hour early.
  expect(doubled).toEqual([at('2027-11-07T01:00-08:00')]);
});

// 1 January 2027 is a Friday. Its Thursday, 31 December 2026, has 364 days before it: 364 / 7 + 1
// = 53.
test.each([
  ['2027-01-01T12:00Z', 'UTC', '2026-W53'],
  ['2024-12-30T12:00Z', 'UTC', '2025-W01'],
  ['2027-03-07T23:00Z', 'UTC', '2027-W09'],
  ['2027-03-07T23:00Z', 'Asia/Singapore', '2027-W10'],
])('%s is in %s in the week %s', (instant, zone, week) => {
  expect(isoWeekAt(at(instant), zone)).toBe(week);
});
