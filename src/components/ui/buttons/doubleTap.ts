import type { GestureResponderEvent } from 'react-native';

/** How far apart the two taps of a double tap are: in milliseconds, and in points each way. */
export const DOUBLE_TAP_PAUSE = 350;
const REACH = 15;

const lastPress = { button: '', at: -Infinity, pageX: 0, pageY: 0 };

/**
 * Whether this is the second tap of a double tap on another button. That button has made room since, for example
 * because its row is gone and the next one has moved up.
 */
export function isDoubleTapOnAnother(
  button: string,
  event: Partial<GestureResponderEvent> | undefined,
): boolean {
  // Keyboards and screen readers press without a position, and a browser's tab or switch without a native event.
  if (!event?.nativeEvent?.pageY) return false;
  const { pageX, pageY, timestamp } = event.nativeEvent;
  // The time of the tap, since a slow render delays its handler. Browsers have it only in the event itself.
  const at = timestamp ?? event.timeStamp ?? 0;
  const isNear = Math.abs(pageX - lastPress.pageX) <= REACH && Math.abs(pageY - lastPress.pageY) <= REACH;
  if (button !== lastPress.button && isNear && at - lastPress.at < DOUBLE_TAP_PAUSE) return true;
  Object.assign(lastPress, { button, at, pageX, pageY });
  return false;
}
