import { Dimensions, Platform } from 'react-native';
import { barInsets } from '~/platform/insets';
import { column } from './column';
import { isIphoneX } from './notch';

/** Sizes in views are written for this reference size and scaled to the device. */
const FRAME = { width: 350, height: 680 };

/** Android's bar for gestures is lower than this. */
const LOWEST_BUTTONS = 40;

/**
 * The height of Android's bar with three buttons. What lies beneath it can't be pressed, so the app ends above it, and
 * so does each dialog, a window of its own.
 */
export const buttonBar = barInsets.bottom >= LOWEST_BUTTONS ? barInsets.bottom : 0;

const screen = column(Dimensions.get('window'));
const { width, scaledHeight } = screen;
const height = screen.height - buttonBar;

/**
 * The app's size in points: the window, or the centred column in a wide window. Read once, so that rotating
 * the device changes no size.
 */
export const window = { width, height };

/** Widths, horizontal gaps, corners and most squares. */
export const scale = (size: number) => (size * width) / FRAME.width;

/** Heights, vertical gaps and icons. */
export const verticalScale = (size: number) => (size * scaledHeight) / FRAME.height;

export const fontScale = scale;

/** The text size of a field: Safari on iPhones zooms into one with text under 16 px, and stays there. */
export const fieldFontScale = (size: number) => Math.max(fontScale(size), Platform.OS === 'web' ? 16 : 0);

/** How many times as large as designed a phone's text size setting can make the app's text. */
export const LARGEST_TEXT = 1.3;

/** Scales partially: a factor of 0 keeps the size, 1 scales it fully. */
export const moderateScale = (size: number, factor = 0.5) => size + (scale(size) - size) * factor;

export const widthPercent = (percentage: number) => (width * percentage) / 100;
export const heightPercent = (percentage: number) => (height * percentage) / 100;

const notched = isIphoneX();
/** The insets that keep content clear of the status bar and the home indicator. */
export const safeTopSpace = Platform.OS === 'ios' ? verticalScale(notched ? 32 : 20) : barInsets.top;
export const safeBottomSpace =
  Platform.OS === 'ios' ? verticalScale(notched ? 30 : 18) : verticalScale(10) + barInsets.bottom - buttonBar;
