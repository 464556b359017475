import { dayText, timeText } from './dates.ts';

test('times read as in the app, on the clock of the place', () => {
  const [instant, zone] = [1804591800, 'Asia/Ho_Chi_Minh'];
  expect(timeText(instant, zone, 'en')).toBe('Tue, 9 Mar, 6:30 PM');
  expect(timeText(instant, zone, 'vi')).toBe('18:30 T3, 9/3');
  expect(dayText(instant, 'America/Los_Angeles', 'en')).toBe('Tue, 9 Mar');
});
