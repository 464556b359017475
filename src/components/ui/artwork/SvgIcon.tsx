/*
 * Draws a named icon at a scaled size, in a box that is a button when there is an `onPress` and a
 * plain view otherwise. Size and colour can come from props or from a text style, so an icon can
 * match the text beside it. `IconDrawing` draws the shapes.
 */
import { type Insets, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { verticalScale } from '~/common/scaling';
import { Touchable } from '../buttons/Touchable';
import { IconDrawing, icons } from './IconDrawing';

export interface SvgIconProps {
  /** Renders nothing for a missing or unknown name. */
  name?: IconName | null;
  /** In design units; 24 by default. */
  size?: number;
  /** In screen points; defaults to the width. */
  height?: number;
  color?: string;
  fill?: string;
  /** Degrees. */
  rotate?: number;
  style?: StyleProp<TextStyle>;
  /** The accessibility label of an icon without adjacent text. Without it, screen readers skip the icon. */
  label?: string;
  onPress?: () => void;
  hitSlop?: Insets;
}

export function SvgIcon({
  name,
  size,
  height,
  color,
  fill,
  rotate,
  style,
  label,
  onPress,
  hitSlop,
}: SvgIconProps) {
  // An own-key check, since a plain lookup would also find inherited names such as "constructor".
  if (!name || !Object.hasOwn(icons, name)) return null;
  const { fontSize, color: styleColor, ...box } = StyleSheet.flatten(style) ?? {};
  // `size` wins over the style's `fontSize`. This result is scaled, but a given `height` is used
  // as it is.
  const width = verticalScale(size ?? fontSize ?? 24);
  const high = height ?? width;
  const drawing = (
    <IconDrawing
      name={name}
      width={width}
      height={high}
      color={color ?? fill ?? (styleColor as string | undefined) ?? icons[name].ink ?? Colors.BLACK}
    />
  );
  // Later entries win: a width in `style` resizes the box but not the drawing, and a rotation
  // replaces any `transform` in `style`.
  const boxStyle: StyleProp<ViewStyle> = [
    styles.box,
    { width, height: high },
    box as ViewStyle,
    rotate ? { transform: [{ rotate: `${rotate}deg` }] } : undefined,
  ];

  if (onPress)
    return (
      <Touchable style={boxStyle} onPress={onPress} {...(hitSlop && { hitSlop })} aria-label={label}>
        {drawing}
      </Touchable>
    );
  return (
    <View
      style={boxStyle}
      {...(label ? { accessible: true, role: 'img', 'aria-label': label } : { 'aria-hidden': true })}
    >
      {drawing}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
});
