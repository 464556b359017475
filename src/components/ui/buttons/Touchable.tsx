import { type ComponentProps, memo, type ReactNode } from 'react';
import {
  type GestureResponderEvent,
  type Insets,
  Pressable,
  type StyleProp,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { menuKeys, type Slop, touchArea } from './touchArea';

export interface TouchableProps extends Omit<
  ComponentProps<typeof Pressable>,
  'style' | 'children' | 'hitSlop'
> {
  /** Replaces the touch area that is worked out from the size. */
  hitSlop?: Insets;
  /** Widens the touch area on single sides. */
  slop?: Slop;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A second press within this time is taken for a slip of the finger. */
const PAUSE = 1000;

/**
 * The area behind every control. The pause between presses begins anew with every drawing, and is meant to: plus
 * buttons and score boxes redraw with each press, and take the next one at once.
 */
export const Touchable = memo(function Touchable({
  onPress,
  onLongPress,
  disabled,
  hitSlop,
  slop,
  role,
  ...rest
}: TouchableProps) {
  if (disabled) return <View {...(rest as ViewProps)} accessible role={role ?? 'button'} aria-disabled />;
  // Without a handler it only keeps presses from what lies behind.
  if (!onPress && !onLongPress) return <Pressable {...rest} role={role} accessible={false} tabIndex={-1} />;

  let lastPress = -Infinity;
  const press = (event: GestureResponderEvent) => {
    const now = performance.now();
    if (now - lastPress < PAUSE) return;
    lastPress = now;
    onPress?.(event);
  };
  return (
    <Pressable
      {...touchArea(rest.style, slop)}
      {...(hitSlop && { hitSlop })}
      {...menuKeys(onLongPress)}
      {...rest}
      role={role ?? 'button'}
      onPress={press}
      onLongPress={onLongPress}
    />
  );
});
