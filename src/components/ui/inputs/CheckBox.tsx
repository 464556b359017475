/*
 * Draws a round checkbox whose state belongs to the caller: a press runs `action`, and the tick
 * follows `selected`. The size and the colours are derived from a few optional props, and the
 * tick's colour falls back to one chosen for the background.
 */
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { Colors, textColorOn } from '~/common/colors';
import { scale } from '~/common/scaling';
import { SvgIcon } from '../artwork';
import { Touchable, type TouchableProps } from '../buttons/Touchable';

interface Props extends Omit<TouchableProps, 'style'> {
  selected?: boolean;
  action?: () => void;
  /** In screen points, unlike the default diameter. */
  size?: number;
  /**
   * Defaults to half of `size`, or to 12 without one. A `size` of 30 gives a tick of 15.
   */
  iconSize?: number;
  color?: string;
  tickColor?: string;
  disableBackgroundColor?: boolean;
  style?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<TextStyle>;
}

const DIAMETER = scale(22);

export function CheckBox({
  selected = false,
  action,
  size,
  iconSize = size ? size / 2 : 12,
  color,
  tickColor,
  disableBackgroundColor,
  style,
  iconStyle,
  ...rest
}: Props) {
  const diameter = size ?? DIAMETER;
  // Without a `color`, selecting turns the background from white to blue. With one, it has that
  // colour in both states, unless `disableBackgroundColor` makes the selected one blue.
  const ground = selected && (disableBackgroundColor || !color) ? Colors.BLUE : (color ?? Colors.WHITE);
  // `onPress` follows the spread, so `action` replaces any handler in `rest`, while `role` and
  // `aria-checked` can be overridden.
  return (
    <Touchable
      role="checkbox"
      aria-checked={selected}
      {...rest}
      onPress={action}
      style={[
        styles.box,
        { width: diameter, height: diameter, borderRadius: diameter / 2 },
        { backgroundColor: ground, borderColor: color ?? Colors.BLUE },
        style,
      ]}
    >
      {selected && (
        <SvgIcon
          name="ico-checkmark"
          size={iconSize}
          color={tickColor ?? StyleSheet.flatten(iconStyle)?.color?.toString() ?? textColorOn(ground)}
          style={iconStyle}
        />
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: scale(2), alignItems: 'center', justifyContent: 'center' },
});
