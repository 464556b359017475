/*
 * Checks that the carousel scrolls back to a slide that still exists when its list gets shorter.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, Text } from 'react-native';
import { Carousel } from './Carousel';

const WIDTH = 300;

test('a carousel that loses its last slide shows the one before it', async () => {
  const scrollTo = jest.spyOn(ScrollView.prototype, 'scrollTo');
  const slides = (items: string[]) => (
    <Carousel items={items} keyOf={(name) => name} renderItem={(name) => <Text>{name}</Text>} />
  );
  await render(slides(['An', 'Bao', 'Chi']));
  const scroller = screen.container.queryAll(({ type }) => type === 'RCTScrollView')[0]!;
  await fireEvent(scroller, 'layout', { nativeEvent: { layout: { width: WIDTH } } });
  // An offset of 600 divided by the width of 300 selects index 2, the last of three slides.
  await fireEvent.scroll(scroller, { nativeEvent: { contentOffset: { x: 2 * WIDTH, y: 0 } } });
  await screen.rerender(slides(['An', 'Bao']));
  // With two slides left, index 2 is clamped to 1, so the target is 1 × 300.
  expect(scrollTo).toHaveBeenLastCalledWith({ x: WIDTH, animated: false });
});
