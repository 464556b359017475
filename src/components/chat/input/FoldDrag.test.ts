/*
 * Replays drags over an area 300 high and checks the height, the verdict and the reset after
 * release.
 */
import { window } from '~/common/scaling';
import { FoldDrag } from './FoldDrag';

const OPEN = 300;

// Offsets count from the area's top, downwards: ending at 100 leaves 300 - 100 = 200.
test.each([
  ['down into the area', [-200, 50, 100], 200, true],
  ['down, then back up a little', [-200, 100, 80], 220, false],
  ['down and out again', [-200, 100, -20], null, false],
  ['from the input row', [-10, 100], null, false],
  ['within the drawer', [20, 100], null, false],
])('a drag %s', (_name, offsets, height, folds) => {
  const drag = new FoldDrag();
  for (const offset of offsets) drag.move(window.height - OPEN + offset, OPEN);
  expect(drag.height).toBe(height);
  expect(drag.release()).toBe(folds);
  expect(drag.height).toBeNull();
});
