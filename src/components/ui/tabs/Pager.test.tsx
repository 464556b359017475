import { fireEvent, render, screen } from '@testing-library/react-native';
import { Platform, Text } from 'react-native';
import { Pager } from './Pager';

const scroller = () => screen.root!.queryAll(({ type }) => type === 'RCTScrollView')[0]!;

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
  await fireEvent(scroller(), 'scrollBeginDrag');
  expect(panes()).toEqual(['1', '2', '3', '4']);
});

test('on Android a swipe switches panes, and never keeps a pane or a row in it from scrolling', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const onSelect = jest.fn();
  await render(
    <Pager keys={['1', '2', '3']} active="2" onSelect={onSelect} renderPane={(key) => <Text>{key}</Text>} />,
  );
  expect(scroller().props.scrollEnabled).toBe(false);
  const at = (pageX: number, pageY: number) => ({ nativeEvent: { pageX, pageY, touches: [{}] } });
  const swipe = async (pageX: number, pageY: number) => {
    await fireEvent(screen.root!, 'touchStart', at(200, 300));
    await fireEvent(screen.root!, 'responderRelease', at(pageX, pageY));
  };
  await swipe(100, 320);
  await swipe(180, 100);
  await swipe(290, 300);
  expect(onSelect.mock.calls).toEqual([['3'], ['1']]);
});
