/*
 * Checks when a layer's content is on the screen, by changing its props and moving a fake clock.
 * The waits follow two timers: a closing layer lingers for 100 ms, and then holds the front of the
 * queue for another 50 ms.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { OnTopProvider } from '~/components/base/OnTopContext';
import { Layer } from './Layer';

/**
 * All three layers stay mounted and only `visible` changes, so their hooks keep state between
 * renders. Layers that open together join the queue in this order.
 */
const dialogs = (shown: string[]) =>
  ['first', 'second', 'third'].map((name) => (
    <Layer key={name} label={name} visible={shown.includes(name)}>
      <Text>{name}</Text>
    </Layer>
  ));

/**
 * The second timer starts in an effect that follows the first one's state update, and `act`
 * applies that update only at its end. So 100 and 50 ms need two calls; a single one of 150 would
 * not run the second timer.
 */
const wait = (time: number) => act(async () => jest.advanceTimersByTime(time));
const names = () => screen.queryAllByText(/first|second|third/).map(({ props }) => props.children);

beforeAll(() => jest.useFakeTimers());

/** On iOS, a dialog presented while another is visible or closing would never appear. */
test('on iOS the next dialog waits until the previous one has closed', async () => {
  const { rerender } = await render(<>{dialogs(['first'])}</>);
  expect(names()).toEqual(['first']);

  await rerender(<>{dialogs(['second', 'third'])}</>);
  expect(names()).toEqual(['first']);
  await wait(100);
  // The first dialog is gone, but still occupies the queue.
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
  // The queue is empty again, so this one shows without any wait.
  await rerender(<>{dialogs(['first'])}</>);
  expect(names()).toEqual(['first']);
});

test('a dialog makes way for a page that opens over its own, and returns with it', async () => {
  const page = (isOnTop: boolean) => <OnTopProvider isOnTop={isOnTop}>{dialogs(['first'])}</OnTopProvider>;
  const { rerender } = await render(page(true));
  const seen = [];
  for (const isOnTop of [true, false, true]) {
    await rerender(page(isOnTop));
    await wait(100);
    await wait(50);
    seen.push(names());
  }
  expect(seen).toEqual([['first'], [], ['first']]);
});

test('a dialog opens from a page that another one covers', async () => {
  const page = (shown: string[]) => <OnTopProvider isOnTop={false}>{dialogs(shown)}</OnTopProvider>;
  const { rerender } = await render(page([]));
  // While hidden, the layer took note that its page was covered, so that does not count against it
  // now.
  await rerender(page(['first']));
  await wait(100);
  expect(names()).toEqual(['first']);
});
