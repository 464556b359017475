/*
 * Renders the area idle, then busy, and counts the calls that close the keyboard.
 */
import { render } from '@testing-library/react-native';
import { Keyboard } from 'react-native';
import { BusyArea } from './BusyArea';

test('the keyboard of a phone closes when a save begins, and nobody types on', async () => {
  // Set before the first render, so that a call on mount would be noticed.
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  const { rerender } = await render(<BusyArea isBusy={false} />);
  expect(dismiss).not.toHaveBeenCalled();
  await rerender(<BusyArea isBusy />);
  expect(dismiss).toHaveBeenCalledTimes(1);
});
