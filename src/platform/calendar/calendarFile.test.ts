/*
 * Builds a calendar file from an event with Vietnamese letters, separators and a line break.
 */
import { calendarFile } from './calendarFile';

const event = {
  id: 'http://x/m/A1',
  title: 'Đôi nam nữ; trình độ trung bình, sân số hai ở quận Bình Thạnh, chơi đến tối',
  startDate: new Date('2026-01-01T18:00:00Z'),
  endDate: new Date('2026-01-01T19:30:00Z'),
  location: 'Tao Đàn\n55 Trương Định',
  notes: '',
  url: 'http://x/m/A1',
};

test('the calendar file contains the whole event, with long lines folded', () => {
  const file = calendarFile(event);
  const lines = file.split('\r\n');
  // Counts bytes, not characters, as many of these letters take two or three.
  expect(Math.max(...lines.map((line) => Buffer.byteLength(line)))).toBeLessThanOrEqual(75);
  // Joins the folded lines again, so that a fold within a value can't break the comparisons.
  const unfolded = file.replaceAll('\r\n ', '');
  expect(unfolded).toContain('DTSTART:20260101T180000Z\r\nDTEND:20260101T193000Z\r\n');
  expect(unfolded).toContain(`SUMMARY:${event.title.replace(/[;,]/g, '\\$&')}\r\n`);
  expect(unfolded).toContain('LOCATION:Tao Đàn\\n55 Trương Định\r\n');
});
