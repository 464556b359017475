/**
 * Compares the polyfills with the engine's native methods. Each test records the native result,
 * deletes the method, loads the polyfills and repeats the call.
 */
const byValue = (a: number, b: number) => a - b;

test.each([
  ['toSorted', []],
  ['toSorted', [byValue]],
  ['toReversed', []],
  ['toSpliced', [1, 2, 7, 8, 9]],
  ['toSpliced', [1]],
  ['with', [1, 7]],
  ['findLast', [(item: number, index: number) => item > 2 && index < 3]],
  ['findLast', [() => false]],
])('the polyfill for %s matches the native method', (name, given) => {
  // Sorted as text these give 1, 10, 2, 3, but 1, 2, 3, 10 with `byValue`, so an ignored
  // comparator would show.
  const numbers = [10, 3, 2, 1];
  const own = Object.getOwnPropertyDescriptor(Array.prototype, name)!;
  const call = () => (numbers as unknown as Record<string, Function>)[name]!(...given);
  const expected = call();
  Reflect.deleteProperty(Array.prototype, name);
  try {
    // A fresh module registry makes the file run again for each case.
    jest.isolateModules(() => require('./polyfills'));
    expect(Array.prototype[name as 'at']).not.toBe(own.value);
    expect(call()).toEqual(expected);
    expect(numbers).toEqual([10, 3, 2, 1]);
  } finally {
    // Runs even after a failure, so that later tests find the native method.
    Object.defineProperty(Array.prototype, name, own);
  }
});

test('the polyfill for Map.groupBy matches the native method', () => {
  const own = Object.getOwnPropertyDescriptor(Map, 'groupBy')!;
  // Gives 1 for 5 and 7, and 3 for 6. A set has no indexes, so the polyfill has to count them.
  const call = () => Map.groupBy(new Set([5, 6, 7]), (item, index) => (item + index) % 4);
  const expected = call();
  Reflect.deleteProperty(Map, 'groupBy');
  try {
    jest.isolateModules(() => require('./polyfills'));
    expect(call()).toEqual(expected);
  } finally {
    Object.defineProperty(Map, 'groupBy', own);
  }
});
