/*
 * Checks stateAfterDrag on both sides of its limits: at rest, 100 and -50 change nothing, while
 * 101 closes and -51 raises the panel.
 */
import { stateAfterDrag } from './CoachCardDrag';

test.each([
  [false, true, 100, 'resting'],
  [false, true, 101, 'closed'],
  [false, true, -50, 'resting'],
  [false, true, -51, 'raised'],
  [false, false, -200, 'resting'],
  [true, true, 100, 'raised'],
  [true, true, 339, 'resting'],
  [true, true, 340, 'closed'],
])('raised: %s, photos: %s, dragged by %d: %s', (isRaised, hasPhotos, distance, expected) => {
  expect(stateAfterDrag(isRaised, hasPhotos, distance)).toBe(expected);
});
