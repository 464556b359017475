/*
 * Draws a switch whose thumb slides between the two ends of its track. The owner holds the state:
 * a press calls `onSwitch`, and the thumb moves once `isActive` comes back changed. An effect then
 * drives `position` between 0 and 1, and interpolation turns that into a distance that suits the
 * track.
 */
import { useEffect, useState } from 'react';
import { Animated, Platform, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { motion } from '~/common/transitions';
import { Touchable, type TouchableProps } from '../buttons/Touchable';

interface Props extends Omit<TouchableProps, 'style'> {
  isActive?: boolean;
  /**
   * Gets no new value; it replaces an `onPress` among the other props, because it is set after
   * they are spread.
   */
  onSwitch?: () => void;
  /** When unset, the switch is blue while it is on. */
  isBlue?: boolean;
  /**
   * Colours both border and thumb, and takes precedence over `isBlue`.
   */
  color?: string;
  size?: 'sm';
  /** In screen points. */
  width?: number;
  /**
   * Applied last, so a width set here changes the track but not the thumb's travel, which depends
   * on `width` and `size`.
   */
  style?: StyleProp<ViewStyle>;
  dotStyle?: StyleProp<ViewStyle>;
}

/** The thumb's travel, as a fraction of the track's width. */
const WAY = 18 / 43;
/**
 * In milliseconds.
 */
const DURATION = 150;

export function SwitchBar({
  isActive = false,
  onSwitch,
  isBlue = isActive,
  color = isBlue ? Colors.BLUE : Colors.BLACK,
  size,
  width,
  style,
  dotStyle,
  ...rest
}: Props) {
  // An explicit `width` wins over `size`: 86 gives a travel of 86 × 18 / 43 = 36. A width of 0
  // counts as unset, here and in the track's style.
  const end = width ? width * WAY : size === 'sm' ? 36 * WAY : scale(19);
  // Created once and kept across renders. It starts at the current state, so a switch that is on
  // at first doesn't slide there.
  const [position] = useState(() => new Animated.Value(isActive ? 1 : 0));
  useEffect(() => {
    const toValue = isActive ? 1 : 0;
    // With reduced motion the thumb jumps to its end instead of sliding.
    if (motion.isReduced) position.setValue(toValue);
    else
      Animated.timing(position, {
        toValue,
        duration: DURATION,
        useNativeDriver: Platform.OS !== 'web',
      }).start();
  }, [isActive, position]);
  // Since `position` is a fraction, a new `end` needs no new animation: at 0.5 the thumb is
  // halfway along any track.
  const translateX = position.interpolate({ inputRange: [0, 1], outputRange: [0, end] });

  return (
    <Touchable
      role="switch"
      aria-checked={isActive}
      {...rest}
      onPress={onSwitch}
      style={[
        styles.track,
        size && styles.smallTrack,
        { borderColor: color },
        width ? { width } : null,
        style,
      ]}
    >
      <Animated.View
        style={[
          styles.dot,
          size && styles.smallDot,
          { backgroundColor: color, transform: [{ translateX }] },
          dotStyle,
        ]}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  track: {
    width: scale(43),
    height: scale(21),
    borderRadius: scale(21),
    borderWidth: scale(2),
    paddingHorizontal: scale(5),
    justifyContent: 'center',
    alignItems: 'flex-start',
    backgroundColor: Colors.WHITE,
  },
  smallTrack: { width: scale(30), height: scale(15), paddingHorizontal: scale(2.5) },
  dot: { width: scale(10), height: scale(10), borderRadius: scale(5) },
  smallDot: { width: scale(7), height: scale(7) },
});
