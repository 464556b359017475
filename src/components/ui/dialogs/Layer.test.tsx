import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Layer } from './Layer';

const dialogs = (shown: string[]) =>
  ['first', 'second', 'third'].map((name) => (
    <Layer key={name} label={name} visible={shown.includes(name)}>
      <Text>{name}</Text>
    </Layer>
  ));

/** A dialog that is asked for while another one shows or leaves would never appear on an iPhone. */
test('on iPhones the next dialog waits until the one before has gone', async () => {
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

  // Whoever no longer wants to be shown leaves the line.
  await rerender(<>{dialogs(['second'])}</>);
  await wait(100);
  await rerender(<>{dialogs([])}</>);
  await wait(100);
  await wait(50);
  expect(names()).toEqual([]);
  await rerender(<>{dialogs(['first'])}</>);
  expect(names()).toEqual(['first']);
});
