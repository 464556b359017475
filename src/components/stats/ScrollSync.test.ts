import { ScrollSync } from './ScrollSync';

const row = () => ({
  x: 0,
  scrollTo({ x }: { x: number }) {
    this.x = x;
  },
});

test('rows follow the one that is dragged, and their late scroll events do not pull it back', () => {
  jest.useFakeTimers();
  const sync = new ScrollSync();
  const [first, second, late] = [row(), row(), row()];
  sync.add(first);
  sync.add(second);
  for (first.x of [10, 20]) sync.onScroll(first, first.x);
  sync.onScroll(second, 10);
  sync.align(late);
  expect([first.x, second.x, late.x]).toEqual([20, 20, 20]);

  jest.advanceTimersByTime(1000);
  sync.onScroll(second, 5);
  expect(first.x).toBe(5);
  jest.useRealTimers();
});
