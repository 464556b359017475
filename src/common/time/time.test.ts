/*
 * Checks formatting, calendar arithmetic and relative times through the folder's index. Instants
 * are mostly written as ISO texts with an offset and then viewed in a named zone, so those results
 * do not depend on the device. Tests whose outcome hangs on the current time freeze it with fake
 * timers, and the real clock and the initial language are restored after each test.
 */
import { autorun } from 'mobx';
import i18n from '~/common/i18n';
import {
  clock,
  convertDaysWeeksString,
  formatDateFromUnix,
  formatPast,
  formatUTCTimestampCalendar,
  getMoment,
  isToday,
  longActiveTime,
  shortActiveTime,
  shortSpan,
  spanInWords,
} from '.';

const NEW_YORK = 'America/New_York';
const SAIGON = 'Asia/Ho_Chi_Minh';
const at = (text: string, zone?: string) => getMoment(Date.parse(text), zone);
const WHOLE = 'YYYY-MM-DD HH:mm:ss';

beforeAll(() => i18n.init());
afterEach(() => {
  jest.useRealTimers();
  i18n.init();
});

test('a time of another year names it, in its own zone', () => {
  // It is 2026 in both zones by now. The time tested is 3:00 on 1 January 2026 in Saigon but still
  // 31 December 2025 in UTC, so only the second needs its year.
  jest.useFakeTimers({ now: Date.parse('2026-01-01T01:00:00Z') });
  const formats = ['short_date_format', 'short_date_time', 'day_format'] as const;
  const written = (zone: string) =>
    formats.map((format) => formatPast(at('2025-12-31T20:00:00Z', zone), format));
  expect(written(SAIGON)).toEqual(['Thu, 1 Jan', 'Thu, 1 Jan, 3:00 AM', 'Thursday, 1 January']);
  expect(written('UTC')).toEqual(['31 Dec 2025', '31 Dec 2025, 8:00 PM', 'Wednesday, 31 December 2025']);
});

test('each pattern of the texts, in both languages', () => {
  const start = at('2026-09-05T12:07:00Z', SAIGON);
  // A function, so that patterns and words are looked up again after the language switch.
  const written = () =>
    [
      'short_date_time',
      'full_date_time',
      'month_year_long_format',
      'date_time.next_week',
      'day_short_date.newline',
    ].map((key) => start.format(i18n.s(`datetime:${key}`)));
  expect(written()).toEqual([
    'Sat, 5 Sep, 7:07 PM',
    'Saturday, 5 September 2026 at 7:07 PM',
    'September 2026',
    'next Saturday at 7:07 PM',
    'Sat\n5 Sep',
  ]);
  i18n.init('vi');
  expect(written()).toEqual([
    '19:07 T7, 5/9',
    '19:07, thứ bảy, 5 tháng 9, 2026',
    'tháng 9, 2026',
    '19:07 thứ bảy tuần sau',
    'thứ bảy\n5/9',
  ]);
  expect(at('2026-09-05T00:30:00Z', 'UTC').format('h:mm[\n]A')).toBe('12:30\nSA');
  // The language passed in wins over the Vietnamese still set here.
  expect(formatDateFromUnix(0, SAIGON, 'dd, MMM DD', 'en')).toBe('Th, Jan 01');
});

test('adding days keeps the time of day across a daylight saving change, adding hours does not', () => {
  const saturday = at('2026-10-31T22:00:00Z', NEW_YORK);
  // Saturday 18:00 is 22:00 UTC. Clocks go back that night, so Sunday 18:00 is 23:00 UTC, 25 hours
  // later, while 24 hours later they show 17:00.
  expect(saturday.add(1, 'day').format(WHOLE)).toBe('2026-11-01 18:00:00');
  expect(saturday.add(24, 'hour').format(WHOLE)).toBe('2026-11-01 17:00:00');
  expect(saturday.add(1, 'day').diff(saturday, 'hour')).toBe(25);
  expect(saturday.add(1, 'day').diff(saturday, 'day')).toBe(1);
  // Midnight comes before the change, so the offset is still four hours.
  expect(saturday.add(1, 'day').startOf('day').toDate().toISOString()).toBe('2026-11-01T04:00:00.000Z');
  expect(saturday.add(1, 'day').endOf('day').format(WHOLE)).toBe('2026-11-01 23:59:59');
  expect(
    saturday
      .atTimeOfDay(8 * 3600)
      .add(1, 'week')
      .timeOfDay(),
  ).toBe(8 * 3600);
});

test('times that daylight saving skips or repeats', () => {
  const half_past_two = 2.5 * 3600;
  // Clocks jump from 2:00 to 3:00 that night, so 2:30 does not exist and moves on by the hour's
  // gap.
  const spring = at('2026-03-08T17:00:00Z', NEW_YORK).atTimeOfDay(half_past_two);
  expect(spring.toDate().toISOString()).toBe('2026-03-08T07:30:00.000Z');
  expect(spring.format('H:mm')).toBe('3:30');

  const first = at('2026-11-01T17:00:00Z', NEW_YORK).atTimeOfDay(1.5 * 3600);
  expect(first.toDate().toISOString()).toBe('2026-11-01T05:30:00.000Z');
  const second = first.add(1, 'hour');
  expect(second.format('H:mm')).toBe('1:30');
  // Small units are subtracted from the instant. Going back through the wall clock would land on
  // the first 1:30, an hour too early.
  expect(second.startOf('minute').valueOf()).toBe(second.valueOf());
  expect(first.isSame(second, 'hour')).toBe(false);
});

test('calendar calculations in a time zone', () => {
  const sunday = at('2026-08-30T18:00:00Z', NEW_YORK);
  expect(sunday.isoWeekday()).toBe(7);
  expect(sunday.startOf('week').format(WHOLE)).toBe('2026-08-24 00:00:00');
  expect(sunday.onIsoWeekday(1).format(WHOLE)).toBe('2026-08-24 14:00:00');
  expect(sunday.startOf('year').format(WHOLE)).toBe('2026-01-01 00:00:00');
  // February 31 overflows into March, and day 0 of March is the last of February.
  expect(at('2026-03-31T12:00:00Z', SAIGON).subtract(1, 'month').format('YYYY-MM-DD')).toBe('2026-02-28');
  // One instant is Sunday in New York and Monday in Saigon.
  const late = at('2026-08-30T20:00:00Z', SAIGON);
  // The zone of the time on the left decides: both are on 31 August in Saigon, at 3:00 and 1:00,
  // and on 30 August in New York.
  expect(late.isSame(sunday, 'day')).toBe(true);
  expect(late.tz(NEW_YORK).isSame(sunday, 'day')).toBe(true);
  expect(late.isAfter(sunday)).toBe(true);
  expect(late.isAfter(sunday, 'day')).toBe(false);
});

test('an unknown zone falls back to the device, a missing time shows nothing', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const device = at('2026-06-01T12:00:00Z').format(WHOLE);
  expect(at('2026-06-01T12:00:00Z', 'Atlantis/Capital').format(WHOLE)).toBe(device);
  expect(at('2026-06-01T12:00:00Z', 'Atlantis/Capital').format(WHOLE)).toBe(device);
  // The answer for a zone is remembered, so the second use is silent. An earlier use of this name
  // in the file would break the count.
  expect(warn).toHaveBeenCalledTimes(1);
  warn.mockRestore();
  expect(getMoment(Number.NaN, NEW_YORK).format(WHOLE)).toBe('');
});

// Active times round down and spans round to the nearest: 59 minutes stay "59m" but make "an
// hour". At 361 days, the active time has passed its 360-day year, and the span rounds to one
// year.
test.each([
  [30, 'active_now', '0 minutes ago', 'a few seconds', '1s'],
  [59 * 60, '59m', '59 minutes ago', 'an hour', '1h'],
  [3600, '1h', '1 hour ago', 'an hour', '1h'],
  [7200, '2h', '2 hours ago', '2 hours', '2h'],
  [10 * 86_400, '1w', '1 week ago', '10 days', '10d'],
  [361 * 86_400, '1y', '1 year ago', 'a year', '1y'],
])('%d seconds ago', (seconds, short, long, words, badge) => {
  const time = Math.floor(Date.now() / 1000) - seconds;
  expect([shortActiveTime(time), longActiveTime(time)]).toEqual([short, long]);
  expect([spanInWords(seconds * 1000), shortSpan(seconds * 1000)]).toEqual([words, badge]);
});

test('relative past and future times, in both languages', () => {
  jest.useFakeTimers({ now: Date.parse('2026-06-01T12:00:00Z') });
  const told = () => [getMoment().subtract(5, 'minute').fromNow(), getMoment().add(2, 'day').fromNow()];
  expect(told()).toEqual(['5 minutes ago', 'in 2 days']);
  // Up to a minute ahead still reads as past.
  expect(getMoment().add(3, 'second').fromNow()).toBe('a few seconds ago');
  i18n.init('vi');
  expect(told()).toEqual(['5 phút trước', 'trong 2 ngày']);
  expect([shortActiveTime(null), longActiveTime(undefined)]).toEqual([null, null]);
});

test('chat timestamps show the time for today, the weekday for this week, and otherwise the date', () => {
  // Built from local fields, because the calendar format counts days in the device's zone.
  jest.useFakeTimers({ now: getMoment(new Date(2026, 5, 10, 0, 30)).valueOf() });
  const patterns = { sameDay: 'H:mm', lastDay: '[yesterday]', lastWeek: 'dddd', sameElse: 'D/M' };
  // Six days back is the last to get a weekday; seven would repeat today's name, so it gets the
  // date.
  const told = [0, 1, 6, 7].map((days) =>
    formatUTCTimestampCalendar(getMoment().subtract(days, 'day').valueOf(), patterns),
  );
  expect(told).toEqual(['0:30', 'yesterday', 'Thursday', '3/6']);
});

test('the length of a competition', () => {
  expect([3, 14].map((days) => convertDaysWeeksString(days * 86_400))).toEqual(['3 days', '2 weeks']);
});

test('a view that shows a time follows the clock, and updates only when its words change', () => {
  jest.useFakeTimers({ now: Date.parse('2026-12-19T23:30:00-08:00') });
  const sent = getMoment('America/Los_Angeles');
  const shown: string[] = [];
  const stop = autorun(() => shown.push(`${isToday(sent) ? 'today' : 'earlier'}, ${sent.fromNow()}`));
  // The 0.1 steps change no words and add no entry. The last step reaches 45.2 minutes, which
  // reads as an hour, and passes midnight in Los Angeles.
  for (const minutes of [0.1, 5, 0.1, 40]) {
    jest.advanceTimersByTime(minutes * 60_000);
    // Moving the fake time alone notifies no observer; this assignment does.
    clock.seconds = Date.now() / 1000;
  }
  stop();
  expect(shown).toEqual(['today, a few seconds ago', 'today, 5 minutes ago', 'earlier, an hour ago']);
});
