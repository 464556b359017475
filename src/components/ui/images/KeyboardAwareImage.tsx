/*
 * Shrinks a picture while the keyboard is open and restores it afterwards. Keyboard events animate
 * a single value between 0 and 1, and both width and height are interpolated from it, so they
 * change in step.
 */
import { useEffect, useState } from 'react';
import {
  Animated,
  type ImageSourcePropType,
  type ImageStyle,
  Keyboard,
  Platform,
  type StyleProp,
} from 'react-native';

interface Props {
  source: ImageSourcePropType;
  style?: StyleProp<ImageStyle>;
  defaultWidth: number;
  defaultHeight: number;
  minWidth: number;
  minHeight: number;
}

const [SHOWN, HIDDEN] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);
/**
 * Milliseconds, used when the event has no duration or a duration of 0.
 */
const DURATION = 210;

/** A picture that makes room for the keyboard. */
export function KeyboardAwareImage({
  source,
  style,
  defaultWidth,
  defaultHeight,
  minWidth,
  minHeight,
}: Props) {
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    // The native driver cannot animate width and height, so this runs in JavaScript.
    const moveTo = (toValue: number) => (event?: { duration?: number }) =>
      Animated.timing(progress, {
        toValue,
        duration: event?.duration || DURATION,
        useNativeDriver: false,
      }).start();
    const listeners = [Keyboard.addListener(SHOWN, moveTo(1)), Keyboard.addListener(HIDDEN, moveTo(0))];
    return () => listeners.forEach((listener) => listener.remove());
  }, [progress]);

  // For example, from 200 to 100 gives 150 at a progress of 0.5.
  const between = (from: number, to: number) =>
    progress.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
  return (
    <Animated.Image
      source={source}
      style={[style, { width: between(defaultWidth, minWidth), height: between(defaultHeight, minHeight) }]}
    />
  );
}
