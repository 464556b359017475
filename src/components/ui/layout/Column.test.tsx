/*
 * Checks how `Column` reacts when the window's width changes after the start, by setting
 * `Dimensions` and reading the flattened style again.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Dimensions, StyleSheet } from 'react-native';
import { window } from '~/common/scaling';
import { Column } from './Column';

test('the column fills a window that has become narrower, and no more', async () => {
  await render(<Column testID="column" />);
  // Inside `act`, so that the column has rendered with the new width before the style is read.
  const fold = (width: number) =>
    act(() => Dimensions.set({ window: { width, height: 800, scale: 1, fontScale: 1 } }));
  const style = () => StyleSheet.flatten(screen.getByTestId('column').props.style);
  await fold(window.width - 46);
  // Layout size times scale is the size on screen. At a factor of 0.8 the height is 125%, and 125
  // × 0.8 = 100.
  const { width, height, transform } = style();
  const [{ scale }] = transform;
  expect(width * scale).toBeCloseTo(window.width - 46);
  expect(parseFloat(height) * scale).toBeCloseTo(100);
  await fold(window.width + 300);
  expect(style()).toMatchObject({ flex: 1, width: window.width });
  expect(style().transform).toBeUndefined();
});
