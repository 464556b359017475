/*
 * Tests how time is cut into windows and how meets become rows under day titles. The windows must
 * begin and end at the community's midnight, stay within a chosen date range and follow each other
 * without a gap. The rows must cover each day of the window, with the meets sorted and those that
 * are over left out.
 */
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { firstWindow, nextWindow, rowsOf, type TimeWindow } from './days';

const SAIGON = 'Asia/Ho_Chi_Minh';
const NEW_YORK = 'America/New_York';

const at = (iso: string, zone = SAIGON) => getMoment(Date.parse(iso), zone);
/**
 * Formats a window in its own time zone, so that a boundary off midnight shows. A missing window
 * stays null.
 */
const span = (window: TimeWindow | null) =>
  window && [window.from, window.to].map((time) => time.format('MM-DD HH:mm')).join(' to ');
const meet = (id: number, iso: string, minutes = 120) => ({
  id,
  startDateTime: at(iso).unix(),
  ownStartDateTime: at(iso).unix(),
  endDateTime: at(iso).unix() + minutes * 60,
});

beforeAll(() => i18n.init('en'));

// The window begins an hour before now, 08:15 for 09:15, and covers three days; the next one
// covers two. A range includes its last day, so 29 June to 2 July ends at midnight on 3 July,
// which cuts the second window to one day. A range that has passed gives the same windows as no
// filter.
test.each([
  ['no filter', null, '06-10 08:15 to 06-13 00:00', '06-13 00:00 to 06-15 00:00'],
  ['one later day', ['06-13', '06-13'], '06-13 00:00 to 06-14 00:00', null],
  [
    'a range over the end of a month',
    ['06-29', '07-02'],
    '06-29 00:00 to 07-02 00:00',
    '07-02 00:00 to 07-03 00:00',
  ],
  ['a range that has begun', ['06-08', '06-11'], '06-10 08:15 to 06-12 00:00', null],
  ['a range that has passed', ['06-01', '06-09'], '06-10 08:15 to 06-13 00:00', '06-13 00:00 to 06-15 00:00'],
])('the first two windows with %s', (_, days, first, second) => {
  const now = at('2026-06-10T09:15+07:00');
  const range = days && { from: `2026-${days[0]}`, to: `2026-${days[1]}` };
  const window = firstWindow(now, range);
  expect([span(window), span(nextWindow(window, now, range))]).toEqual([first, second]);
});

// The first window covers three days, the last of which has 25 or 23 hours. Counting 72 hours from
// its first midnight would end at 23:00 or 01:00, so the days must be added by the calendar.
test.each([
  ['25', '2026-10-30T12:00-04:00', '11-02 00:00 to 11-04 00:00'],
  ['23', '2026-03-06T12:00-05:00', '03-09 00:00 to 03-11 00:00'],
])('the page after a day of %s hours starts at midnight', (_, iso, expected) => {
  const now = at(iso, NEW_YORK);
  const window = firstWindow(now, null);
  expect(span(nextWindow(window, now, null))).toBe(expected);
  // The day of unusual length must be listed once, neither doubled nor skipped.
  expect(rowsOf([], window, now)).toHaveLength(3);
});

/**
 * Reduces a day to its title and a meet to its id and time, so that one comparison covers order,
 * headings and times.
 */
function listed(meets: ReturnType<typeof meet>[], nowIso: string) {
  const now = at(nowIso);
  return rowsOf(meets, firstWindow(now, null), now).map((row) =>
    row.type === 'day' ? row.title : [row.meet.id, row.time],
  );
}

// The meets are given out of order to show the sorting. The window runs from 08:15 on the 10th to
// midnight on the 13th: 08:16 is kept and 08:14 is not, the meet of 08:30 ended at 09:00, and a
// start exactly at the window's end is excluded.
test("meets are listed under the community's days, and a shared start time shows once", () => {
  const meets = [
    meet(1, '2026-06-11T00:00+07:00'),
    meet(2, '2026-06-10T18:00+07:00'),
    meet(3, '2026-06-10T18:00+07:00'),
    meet(4, '2026-06-10T08:16+07:00'),
    // Began over an hour ago; has ended; lies outside the window.
    meet(5, '2026-06-10T08:14+07:00'),
    meet(6, '2026-06-10T08:30+07:00', 30),
    meet(7, '2026-06-13T00:00+07:00'),
  ];
  expect(listed(meets, '2026-06-10T09:15+07:00')).toEqual([
    'Today',
    [4, '8:16 AM'],
    [2, '6:00 PM'],
    [3, null],
    'Thursday, 11 June',
    [1, '12:00 AM'],
    'Friday, 12 June',
  ]);
});

// At 00:20 the window begins at 23:20 the day before, so a meet from 23:30 to 01:30 still belongs
// to it.
test('just after midnight, yesterday is listed only while one of its meets is in progress', () => {
  const now = '2026-06-11T00:20+07:00';
  expect(listed([meet(1, '2026-06-10T23:30+07:00')], now)).toEqual([
    'Yesterday',
    [1, '11:30 PM'],
    'Today',
    'Friday, 12 June',
  ]);
  // The window still reaches into yesterday, but without a meet there the heading is left out,
  // whereas the coming days keep theirs when empty.
  expect(listed([], now)).toEqual(['Today', 'Friday, 12 June']);
});
