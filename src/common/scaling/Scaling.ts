import { Dimensions, Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { column } from './column';
import { isIphoneX } from './notch';

/** Every size in a view is written for this frame and converted to the device. */
const FRAME = { width: 350, height: 680 };

const { width, height, scaledHeight } = column(Dimensions.get('window'));

/**
 * The size of the app in points: the window, or on a wide one the column in its middle. Read once, so that turning
 * the device leaves every size as it was.
 */
export const window = { width, height };

/** Widths, horizontal gaps, corners and most squares. */
export const scale = (size: number) => (size * width) / FRAME.width;

/** Heights, vertical gaps and icons. */
export const verticalScale = (size: number) => (size * scaledHeight) / FRAME.height;

export const fontScale = scale;

/** Grows with the window by only a part: 0 stays as it is, 1 follows it. */
export const moderateScale = (size: number, factor = 0.5) => size + (scale(size) - size) * factor;

export const widthPercent = (percentage: number) => (width * percentage) / 100;
export const heightPercent = (percentage: number) => (height * percentage) / 100;

const notched = isIphoneX();
/** Android draws the app under its own bars; their sizes differ from phone to phone. */
const bars = Platform.OS === 'android' ? initialWindowMetrics?.insets : undefined;
/** What keeps content clear of the status bar and the home indicator. */
export const safeTopSpace = Platform.OS === 'ios' ? verticalScale(notched ? 32 : 20) : (bars?.top ?? 0);
export const safeBottomSpace =
  Platform.OS === 'ios' ? verticalScale(notched ? 30 : 18) : verticalScale(10) + (bars?.bottom ?? 0);
