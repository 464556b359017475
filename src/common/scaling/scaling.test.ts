/*
 * Loads the scaling module afresh for a simulated device and checks the sizes it yields. The
 * module reads window, platform and insets once, while it is imported, so a device must be set up
 * before the import and each device needs its own copy. Tests that depend on system bars also mock
 * the insets, before they call `on`.
 */
import type * as Scaling from './index';

function on(os: 'ios' | 'android' | 'web', width: number, height: number, isPad = false): typeof Scaling {
  let scaling!: typeof Scaling;
  jest.isolateModules(() => {
    // Required within the isolated registry, so that the mocks land on the same instance that the
    // scaling files import.
    const native = require('react-native');
    jest.spyOn(native.Dimensions, 'get').mockReturnValue({ width, height, scale: 1, fontScale: 1 });
    jest.replaceProperty(native.Platform, 'OS', os);
    Object.defineProperty(native.Platform, 'isPad', { value: isPad, configurable: true });
    scaling = require('./index');
  });
  return scaling;
}

afterEach(() => {
  jest.restoreAllMocks();
  // Restoring mocks does not undo `doMock`; without this, later tests would inherit the insets of
  // an earlier one.
  jest.dontMock('~/platform/insets');
});

test('sizes scale with the window: text with its width, boxes with its height', () => {
  const frame = on('android', 350, 680);
  expect([frame.scale(12), frame.verticalScale(12), frame.fontScale(12), frame.moderateScale(12)]).toEqual([
    12, 12, 12, 12,
  ]);
  // The factors are 420 / 350 = 1.2 and 1020 / 680 = 1.5. By default, `moderateScale` goes half of
  // the way from 10 to 12.
  const large = on('android', 420, 1020);
  expect(large.scale(10)).toBe(12);
  expect(large.verticalScale(-10)).toBe(-15);
  expect(large.moderateScale(10)).toBe(11);
  expect([large.widthPercent(50), large.heightPercent(50)]).toEqual([210, 510]);
});

test('a wide window shows one phone-width column', () => {
  const wide = on('android', 1600, 1000);
  expect(wide.window).toEqual({ width: 390, height: 1000 });
  expect(wide.scale(350)).toBe(390);
  expect(wide.verticalScale(680)).toBe(844);
  // Between 568 and 844, the window's own height sets the vertical scale. The next case, a phone
  // on its side, is wider than 480 and is raised to 568.
  expect(on('android', 1600, 600).verticalScale(680)).toBe(600);
  expect(on('android', 844, 390).verticalScale(680)).toBe(568);
});

test('a zoomed browser keeps the size of the smallest phone, and a phone its own', () => {
  // Only the width and the scaling height are raised, to 320 and 568; the window keeps its real
  // height of 422.
  const zoomed = on('web', 195, 422);
  expect(zoomed.window).toEqual({ width: 320, height: 422 });
  expect([zoomed.scale(350), zoomed.verticalScale(680)]).toEqual([320, 568]);
  expect(on('android', 300, 600).window.width).toBe(300);
});

// The last two columns are unscaled sizes, which the test passes through `verticalScale`. The iPad
// shares its height with a notched iPhone, so it must be ruled out before heights are compared.
test.each([
  ['an iPhone with a notch', 'ios', 812, false, 32, 30],
  ['an iPhone with an island', 'ios', 852, false, 32, 30],
  ['a plain iPhone', 'ios', 667, false, 20, 18],
  ['an iPad of the same height', 'ios', 812, true, 20, 18],
  ['an Android phone', 'android', 812, false, 0, 10],
] as const)('%s has the right safe area insets', (_, os, height, isPad, top, bottom) => {
  const { safeTopSpace, safeBottomSpace, verticalScale } = on(os, 375, height, isPad);
  expect([safeTopSpace, safeBottomSpace]).toEqual([verticalScale(top), verticalScale(bottom)]);
});

test("on Android, pages and dialogs end above the system's buttons but reach beneath its line for gestures", () => {
  const above = (bottom: number) => {
    // Unlike `jest.mock`, `doMock` is not hoisted, so its factory can use `bottom`.
    jest.doMock('~/platform/insets', () => ({ barInsets: { top: 24, bottom } }));
    const { buttonBar, safeBottomSpace, window } = on('android', 350, 680);
    return { buttonBar, safeBottomSpace, height: window.height };
  };
  // 48 reaches the threshold of 40: the window loses 48, and the bottom space is 10 + 48 - 48.
  // Below, 24 stays under it, so the height is kept and the space is 10 + 24.
  expect(above(48)).toEqual({ buttonBar: 48, safeBottomSpace: 10, height: 632 });
  expect(above(24)).toEqual({ buttonBar: 0, safeBottomSpace: 34, height: 680 });
});

test('an iPhone with an enlarged display still has a notch', () => {
  jest.doMock('~/platform/insets', () => ({ barInsets: { top: 0, bottom: 0 }, hasHomeIndicator: true }));
  // Neither 320 nor 693 is in the list of notched heights, so the home indicator alone decides.
  const { isIphoneX, safeTopSpace, verticalScale } = on('ios', 320, 693);
  expect([isIphoneX(), safeTopSpace]).toEqual([true, verticalScale(32)]);
});
