import { type ComponentProps, memo, type ReactNode, use, useId } from 'react';
import {
  type GestureResponderEvent,
  type Insets,
  Pressable,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { isDoubleTapOnAnother } from './doubleTap';
import { LongPressContext } from './LongPressContext';
import { Tappable } from './Tappable';
import { menuKeys, type Slop } from './touchArea';

export interface TouchableProps extends Omit<
  ComponentProps<typeof Pressable>,
  'style' | 'children' | 'hitSlop'
> {
  /** Overrides the touch area that is computed from the size. */
  hitSlop?: Insets;
  /** Extends the touch area on individual sides. */
  slop?: Slop;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A second press within this time is ignored as an accidental double tap. */
const PAUSE = 1000;

/**
 * The base of every control. The press throttle resets on every render by design: plus buttons and score
 * boxes re-render on each press, so they accept the next one at once.
 */
export const Touchable = memo(function Touchable({ onPress, onLongPress, role, ...rest }: TouchableProps) {
  const id = useId();
  const onLongPressAround = use(LongPressContext);
  // Without a handler it only blocks presses from reaching the views behind it.
  if (!onPress && !onLongPress && !rest.disabled)
    return (
      <Pressable {...rest} role={role} accessible={false} tabIndex={-1} onLongPress={onLongPressAround} />
    );

  let lastPress = -Infinity;
  const press = (event: GestureResponderEvent) => {
    if (isDoubleTapOnAnother(id, event)) return;
    const now = performance.now();
    if (now - lastPress < PAUSE) return;
    lastPress = now;
    onPress?.(event);
  };
  return (
    <Tappable
      {...menuKeys(onLongPress)}
      {...rest}
      role={role ?? 'button'}
      onPress={press}
      onLongPress={onLongPress ?? onLongPressAround}
    />
  );
});
