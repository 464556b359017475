import { fireEvent, render, screen } from '@testing-library/react-native';
import { configure } from 'mobx';
import { Text } from 'react-native';
import { Layer } from '../dialogs/Layer';
import { TopWindow } from '../dialogs/TopWindow';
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

test('on Android only one finger switches panes, and none in a dialog of a pane', async () => {
  configure({ enforceActions: 'never' });
  const onSelect = jest.fn();
  const draw = (hasDialog: boolean) => (
    <>
      <TopWindow />
      <AndroidPager
        keys={['1', '2']}
        active="1"
        onSelect={onSelect}
        renderPane={() => (
          <>
            <Text>pane</Text>
            <Layer label="dialog" visible={hasDialog}>
              <Text>dialog</Text>
            </Layer>
          </>
        )}
      />
    </>
  );
  const { rerender } = await render(draw(false));
  const at = (pageX: number, fingers: number) => ({
    nativeEvent: { pageX, pageY: 300, touches: Array(fingers).fill({}) },
  });
  const swipe = async (text: string) => {
    await fireEvent(screen.getByText(text), 'touchStart', at(300, 1));
    await fireEvent(screen.getByText(text), 'responderRelease', at(100, 0));
  };
  await swipe('pane');
  expect(onSelect).toHaveBeenCalledTimes(1);

  // A thumb rests on the left while another finger taps.
  await fireEvent(screen.getByText('pane'), 'touchStart', at(40, 1));
  await fireEvent(screen.getByText('pane'), 'touchStart', at(300, 2));
  await fireEvent(screen.getByText('pane'), 'responderRelease', at(40, 0));
  expect(onSelect).toHaveBeenCalledTimes(1);

  await rerender(draw(true));
  await swipe('dialog');
  expect(onSelect).toHaveBeenCalledTimes(1);
});
