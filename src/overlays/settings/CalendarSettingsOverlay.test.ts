/*
 * Checks that loading the overlay leaves out read-only calendars, with a mock in place of the
 * device's list.
 */
import { calendar } from '~/platform/calendar';
import CalendarSettingsOverlay from './CalendarSettingsOverlay';

test('only calendars that the app can write to are offered', async () => {
  const own = { id: '1', title: 'Home', allowsModifications: true };
  const readOnly = { id: '2', title: 'Public holidays', allowsModifications: false };
  jest.spyOn(calendar, 'calendars').mockResolvedValue([readOnly, own]);
  const page = new CalendarSettingsOverlay();
  // The list is filled in onActive, so the check has to wait for it.
  await page.onActive();
  expect(page.calendars).toEqual([own]);
});
