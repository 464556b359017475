/*
 * Tracks how many tasks overlap while they finish out of order.
 */
import { mapConcurrently } from './mapConcurrently';

test('runs four tasks at a time, and keeps the order of the results', async () => {
  const items = Array.from({ length: 11 }, (_, index) => index);
  let [running, most] = [0, 0];
  const results = await mapConcurrently(items, async (item) => {
    most = Math.max(most, ++running);
    // Item 0 waits 11 turns and item 3 only 8, so results must be placed by index.
    for (let turn = item; turn < items.length; turn++) await Promise.resolve();
    running -= 1;
    return item;
  });
  expect([results, most]).toEqual([items, 4]);
});
