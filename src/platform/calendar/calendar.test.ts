/*
 * Saves and changes one event in the browser's calendar, with only the download mocked.
 */
import { download } from '../browser/download';
import { keyValue } from '../key-value/index.web';
import { calendar } from './index.web';

jest.mock('../browser/download');

const event = {
  title: 'Doubles',
  startDate: new Date('2026-01-01T18:00:00Z'),
  endDate: new Date('2026-01-01T19:30:00Z'),
  location: 'Tao Đàn',
  notes: '',
  url: 'http://x/m/A1',
};

test('a browser forgets an event whose time or place has changed, so that it can be downloaded again', async () => {
  keyValue.clear();
  const id = await calendar.save(event);
  expect(await calendar.update({ ...event, id, notes: 'Bring balls' })).toBe(true);
  // Unlike the notes above, the start time is compared, so this update drops the stored event.
  expect(await calendar.update({ ...event, id, startDate: new Date('2026-01-01T17:00:00Z') })).toBe(false);
  expect(await calendar.event(id)).toBeNull();
  await calendar.save(event);
  // One for each `save`, as the second found nothing stored.
  expect(download).toHaveBeenCalledTimes(2);
});
