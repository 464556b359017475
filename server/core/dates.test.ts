import { dayText, timeText } from './dates.ts';

test('times are formatted as in the app, in the given time zone', () => {
  const [instant, zone] = [1804591800, 'Asia/Ho_Chi_Minh'];
  expect(timeText(instant, zone, 'en')).toBe('Tue, 9 Mar, 6:30 PM');
  expect(timeText(instant, zone, 'vi')).toBe('18:30 T3, 9/3');
  expect(timeText(instant, 'America/Denver', 'vi')).toBe('04:30 T3, 9/3');
  expect(dayText(instant, 'America/Los_Angeles', 'en')).toBe('Tue, 9 Mar');
});
