/*
 * Drives the picker without rendering, by calling press, move and release under fake timers, and
 * then checks the pure summary functions. The press length and the finger's position decide
 * between a tap, a scroll and a pick.
 */
import { BAND_WIDTH, ReactionPicker } from './ReactionPicker';
import { compactCount, othersReactions } from './summary';

describe('the reaction control', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  // Columns: name, milliseconds held, finger position if it moves, expected reports, final phase.
  // The bands start at the measured x of 100, so one and a half widths further is the middle of
  // the second, laugh.
  test.each([
    ['a tap toggles', 100, undefined, ['tap'], 'closed'],
    ['a quick drag is scrolling', 100, 200, [], 'closed'],
    ['a long press leaves the picker open', 400, 113, [], 'open'],
    ['a slide picks the band below the finger', 400, 100 + BAND_WIDTH * 1.5, ['laugh'], 'closed'],
    ['a slide past the right end picks the last', 400, 2000, ['victory'], 'closed'],
    ['a slide past the left end picks the first', 400, 0, ['heart'], 'closed'],
  ])('%s', (_, held, x, expected, phase) => {
    const reports: string[] = [];
    const picker = new ReactionPicker({
      measure: (report) => report({ x: 100, y: 300 }),
      onTap: () => reports.push('tap'),
      onPick: (reaction) => reports.push(reaction),
    });
    picker.press({ x: 110, y: 310 });
    jest.advanceTimersByTime(held);
    if (x !== undefined) picker.move({ x, y: 310 });
    picker.release();
    // Runs what is still pending, so that the phase is the final one.
    jest.runAllTimers();
    expect([reports, picker.phase]).toEqual([expected, phase]);
  });
});

test("the stack leaves out the user's own reaction and shows the least chosen kinds first", () => {
  // Heart has only user 7 and pray nobody, so both drop out. Sad with one person precedes laugh
  // with two.
  expect(othersReactions({ heart: [7], laugh: [1, 2], sad: [3], pray: [] }, 7)).toEqual({
    kinds: ['sad', 'laugh'],
    count: 3,
  });
  expect([999, 1000, 1234, 12_345, 1_500_000].map(compactCount)).toEqual([
    '999',
    '1K',
    '1.2K',
    '12K',
    '1.5M',
  ]);
});
