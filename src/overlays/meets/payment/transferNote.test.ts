import { Meet } from '~/stores/meets';
import { openApp } from '../../../../test/openApp';
import { meet } from '../../../../test/records/meets';
import { transferNote } from './transferNote';

test.each([
  ['Nguyễn Đức', 'Cầu lông tối', 'ZUMARO - Nguyen Duc - Thu, 31 dec - Cau long toi'],
  ['ガブリエル', 'Tuesday doubles', 'ZUMARO - Thu, 31 dec - Tuesday doubles - K7XQ2'],
  ['김민준', 'ก๊วนแบด', 'ZUMARO - Thu, 31 dec - K7XQ2'],
  ['Ana', 'प्रिया Open', 'ZUMARO - Ana - Thu, 31 dec - K7XQ2'],
])('the note of %s for %s', (payer, name, expected) => {
  const start_datetime = Date.parse('2026-12-31T18:00-08:00') / 1000;
  const record = meet({ name, start_datetime, community_id: 4, reference_code: 'K7XQ2' });
  expect(transferNote(new Meet(openApp().states, record), payer)).toBe(expected);
});
