/*
 * Presses inside a rendered column, then opens another page and checks that the shield covers that
 * spot in the column's own coordinates.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { View } from 'react-native';
import stores from '~/stores';
import { DoubleTapShield, pressListener } from './DoubleTapShield';

test("in a tablet's centred column too, the place of the last press is covered", async () => {
  await render(
    <View testID="column" {...pressListener}>
      <DoubleTapShield />
    </View>,
  );
  const column = screen.getByTestId('column');
  await fireEvent(column, 'touchStartCapture', { nativeEvent: { pageX: 200, pageY: 100 } });
  await act(() => runInAction(() => (stores.states.navigation.screens = [{ componentId: 1 } as never])));
  // The window is 750 wide, and the column 390.
  const [shield] = column.children as unknown as { props: object }[];
  // The column starts at (750 - 390) / 2 = 180, so left is 200 - 180 - 30 = -10 and top is 100 -
  // 30 = 70.
  expect(shield).toHaveStyle({ left: -10, top: 70, width: 60, height: 60 });
});
