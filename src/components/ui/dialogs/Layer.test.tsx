import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Layer } from './Layer';

const dialogs = (shown: string[]) =>
  ['first', 'second', 'third'].map((name) => (
    <Layer key={name} label={name} visible={shown.includes(name)}>
      <Text>{name}</Text>
    </Layer>
  ));

/** On iOS, a dialog presented while another is visible or closing would never appear. */
test('on iOS the next dialog waits until the previous one has closed', async () => {
  jest.useFakeTimers();
  const wait = (time: number) => act(async () => jest.advanceTimersByTime(time));
  const names = () => screen.queryAllByText(/first|second|third/).map(({ props }) => props.children);
  const { rerender } = await render(<>{dialogs(['first'])}</>);
  expect(names()).toEqual(['first']);

  await rerender(<>{dialogs(['second', 'third'])}</>);
  expect(names()).toEqual(['first']);
  await wait(100);
  expect(names()).toEqual([]);
  await wait(50);
  expect(names()).toEqual(['second']);

  // A dialog that is hidden while it waits leaves the queue.
  await rerender(<>{dialogs(['second'])}</>);
  await wait(100);
  await rerender(<>{dialogs([])}</>);
  await wait(100);
  await wait(50);
  expect(names()).toEqual([]);
  await rerender(<>{dialogs(['first'])}</>);
  expect(names()).toEqual(['first']);
});
