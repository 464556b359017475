import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Pager } from './Pager';
import { Pager as AndroidPager } from './Pager.android';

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

test('on Android a swipe switches panes, and no scroll view takes touches from those in the panes', async () => {
  const onSelect = jest.fn();
  const draw = (active: string) => (
    <AndroidPager
      keys={['1', '2', '3']}
      active={active}
      onSelect={onSelect}
      renderPane={(key) => <Text>{key}</Text>}
    />
  );
  const { rerender } = await render(draw('2'));
  expect(screen.root!.queryAll(({ type }) => type === 'RCTScrollView')).toEqual([]);
  const at = (pageX: number, pageY: number) => ({ nativeEvent: { pageX, pageY, touches: [] } });
  const swipe = async (pageX: number, pageY: number) => {
    await fireEvent(screen.root!, 'touchStart', at(200, 300));
    await fireEvent(screen.root!, 'responderRelease', at(pageX, pageY));
  };
  await swipe(100, 320);
  await swipe(180, 100);
  await swipe(290, 300);
  expect(onSelect.mock.calls).toEqual([['3'], ['1']]);
  await rerender(draw('3'));
  expect(screen.getByText('3')).toBeTruthy();
  expect(screen.queryByText('2')).toBeNull();
  expect(screen.getByText('2', { includeHiddenElements: true })).toBeTruthy();
});
