/*
 * Runs `fitInside` on a table of original sizes, limits and expected results.
 */
import { fitInside } from './Photos';

// The thin line scales by 0.12, so its height of 0.24 would round to 0 without the minimum of 1.
test.each([
  [
    'a wide picture',
    { width: 2000, height: 1000 },
    { maxWidth: 480, maxHeight: 480 },
    { width: 480, height: 240 },
  ],
  ['a tall picture', { width: 1000, height: 4000 }, { maxHeight: 800 }, { width: 200, height: 800 }],
  [
    'a small picture',
    { width: 100, height: 50 },
    { maxWidth: 480, maxHeight: 480 },
    { width: 100, height: 50 },
  ],
  ['a thin line', { width: 4000, height: 2 }, { maxWidth: 480 }, { width: 480, height: 1 }],
])('%s keeps its proportions and is never enlarged', (_, size, box, fitted) =>
  expect(fitInside(size, box)).toEqual(fitted),
);
