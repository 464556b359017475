/*
 * Presses rows of the wheels and then Confirm, and compares the dates that the card reports. The
 * cases concern times that rounding or a limit changes, where the card must keep what the user
 * meant apart from what it may return. The time zone and the offset in each date are fixed, so the
 * device's zone doesn't matter.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import i18n from '~/common/i18n';
import { DateTimeCard } from './DateTimeCard';

test('what should have begun already keeps its time of day on a later day', async () => {
  i18n.compile();
  const onConfirm = jest.fn();
  const time = (text: string) => new Date(`2027-01-${text}-05:00`);
  await render(
    <DateTimeCard
      timezone="America/Toronto"
      date={time('29T10:20')}
      minimumDate={time('29T11:07')}
      onConfirm={onConfirm}
    />,
  );
  // Confirms untouched: 10:20 is raised to the minimum of 11:07, then rounded up to 11:10.
  await fireEvent.press(screen.getByText('Confirm'));
  // The wheel's list is hidden from accessibility, so its rows are found only with this option.
  await fireEvent.press(screen.getByText('Sat, 30 Jan', { includeHiddenElements: true }));
  await fireEvent.press(screen.getByText('Confirm'));
  expect(onConfirm.mock.calls).toEqual([[time('29T11:10')], [time('30T10:20')]]);
});

test('just before midnight, the chosen day is not the one after', async () => {
  i18n.compile();
  const onConfirm = jest.fn();
  // Rounds up to midnight, which already belongs to 29 January. If 23:57 were kept as the time of
  // day, choosing the 30th would give the 31st.
  const late = new Date('2027-01-28T23:57-05:00');
  await render(
    <DateTimeCard timezone="America/Toronto" date={late} minimumDate={late} onConfirm={onConfirm} />,
  );
  await fireEvent.press(screen.getByText('Sat, 30 Jan', { includeHiddenElements: true }));
  await fireEvent.press(screen.getByText('Confirm'));
  expect(onConfirm).toHaveBeenCalledWith(new Date('2027-01-30T00:00-05:00'));
});

test('in the morning, an hour that has passed is that of the afternoon', async () => {
  i18n.compile();
  const onConfirm = jest.fn();
  const time = (text: string) => new Date(`2027-01-29T${text}-05:00`);
  const now = time('08:25');
  await render(
    <DateTimeCard timezone="America/Toronto" date={now} minimumDate={now} onConfirm={onConfirm} />,
  );
  // At 8:25, hour 2 would be 2:25, before the minimum, so it becomes 14:25. The clock then stands
  // at PM, and 9 and 8 stay in the afternoon although 9:25 in the morning would be allowed.
  for (const hour of ['2', '9', '8']) {
    await fireEvent.press(screen.getByText(hour, { includeHiddenElements: true }));
    await fireEvent.press(screen.getByText('Confirm'));
  }
  expect(onConfirm.mock.calls).toEqual([[time('14:25')], [time('21:25')], [time('20:25')]]);
});

test('in the afternoon, an hour after the deadline is not that of the morning', async () => {
  i18n.compile();
  const onConfirm = jest.fn();
  const time = (text: string) => new Date(`2027-01-29T${text}-05:00`);
  await render(
    <DateTimeCard
      timezone="America/Toronto"
      date={time('12:30')}
      maximumDate={time('13:45')}
      onConfirm={onConfirm}
    />,
  );
  // Means 15:30, which is past the maximum and falls back to it. It must not turn into 3:30.
  await fireEvent.press(screen.getByText('3', { includeHiddenElements: true }));
  await fireEvent.press(screen.getByText('Confirm'));
  expect(onConfirm).toHaveBeenCalledWith(time('13:45'));
});
