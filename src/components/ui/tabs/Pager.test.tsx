import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Pager } from './Pager';

test('the panes beside the active one are rendered when a swipe begins, and all keep their state', async () => {
  const draw = (active: string) => (
    <Pager
      keys={['1', '2', '3', '4']}
      active={active}
      onSelect={() => {}}
      renderPane={(key) => <Text>{key}</Text>}
    />
  );
  const panes = () =>
    screen.queryAllByText(/\d/, { includeHiddenElements: true }).map(({ props }) => props.children);
  const { rerender } = await render(draw('2'));
  expect(panes()).toEqual(['2']);
  await rerender(draw('1'));
  expect(panes()).toEqual(['1', '2']);
  await rerender(draw('3'));
  await fireEvent(screen.root!, 'scrollBeginDrag');
  expect(panes()).toEqual(['1', '2', '3', '4']);
});
