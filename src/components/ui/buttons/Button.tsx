/*
 * Renders a pressable button whose content is a label, an icon or the caller's children, with
 * optional icons on either side. `type` selects the colours and `size` the measurements, but a
 * disabled or busy button is grey whatever its type. The styles are layered from general to
 * specific, so the caller's `style` has the last word. `Touchable` handles the press itself.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon } from '../artwork';
import { LoadingMark } from '../marks/LoadingMark';
import { Text } from '../text/Text';
import { Touchable, type TouchableProps } from './Touchable';

export type ButtonType =
  | 'blue'
  | 'blue-stroke'
  | 'red-stroke'
  | 'pale-red-bg'
  | 'red-bg'
  | 'green-bg'
  | 'yellow-bg'
  | 'gray'
  | 'disable';

interface Props extends Omit<TouchableProps, 'style'> {
  /**
   * Wins over `iconLabel`, which wins over `children`. An empty string counts as no label.
   */
  label?: string;
  /** An icon instead of a text label. Requires an `aria-label`. */
  iconLabel?: IconName;
  /**
   * Replaces the ink for `iconLabel` only, and stays in force when the button is disabled or busy.
   */
  iconLabelColor?: string;
  iconLeft?: IconName;
  iconRight?: IconName;
  iconRightStyle?: StyleProp<ViewStyle>;
  /** Blue by default; use one blue button per page. */
  type?: ButtonType;
  /**
   * Either value also keeps the button from taking the full width, even with `fullWidth` set.
   */
  size?: 'sm' | 'xs';
  fullWidth?: boolean;
  /**
   * Blocks `onPress` just as `disabled` does, and puts a loading mark over the content.
   */
  isBusy?: boolean;
  /** Lets the caller explain why the button is disabled. */
  onDisabledPress?: () => void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  children?: ReactNode;
}

const fill = (color: string) => ({ backgroundColor: color, borderColor: color, borderWidth: scale(2) });
const stroke = (color: string) => ({
  backgroundColor: Colors.WHITE,
  borderColor: color,
  borderWidth: scale(3),
});

const blue = { frame: fill(Colors.BLUE), ink: Colors.WHITE };
/**
 * Also the look of every button that is off, so a change here affects more than the `gray` type.
 */
const gray = { frame: fill(Colors.DARKGRAY), ink: Colors.WHITE };
/**
 * `blue` has no entry: `Button` falls back to the blue look for a type that is missing here.
 */
const LOOKS: Partial<Record<ButtonType, { frame: ViewStyle; ink: string }>> = {
  'blue-stroke': { frame: stroke(Colors.BLUE), ink: Colors.BLUE },
  'red-stroke': { frame: stroke(Colors.RED), ink: Colors.RED },
  'pale-red-bg': { frame: { backgroundColor: Colors.LIGHTRED }, ink: Colors.RED },
  'red-bg': { frame: { backgroundColor: Colors.RED }, ink: Colors.WHITE },
  'green-bg': { frame: { backgroundColor: Colors.MEDIUMGREEN }, ink: Colors.BLACK },
  'yellow-bg': { frame: { backgroundColor: Colors.YELLOW }, ink: Colors.BLACK },
  gray,
  disable: gray,
};

/**
 * Icon sizes stay in design units because `SvgIcon` scales them; the frames are scaled here.
 * `stroke` thins the outline of small buttons, from 3 units to 1.8 for `sm` and 1.4 for `xs`.
 */
const SIZES = {
  base: { text: 18, icon: 18, frame: {}, stroke: {} },
  sm: {
    text: 15,
    icon: 16,
    frame: { minHeight: scale(38), paddingHorizontal: scale(14) },
    stroke: { borderWidth: scale(1.8) },
  },
  xs: {
    text: 12,
    icon: 13,
    frame: { minHeight: scale(30), paddingHorizontal: scale(12), gap: scale(5) },
    stroke: { borderWidth: scale(1.4) },
  },
};

export function Button({
  label,
  iconLabel,
  iconLabelColor,
  iconLeft,
  iconRight,
  iconRightStyle,
  type = 'blue',
  size,
  fullWidth = true,
  isBusy = false,
  disabled = false,
  onPress,
  onDisabledPress,
  style,
  textStyle,
  children,
  ...rest
}: Props) {
  const isOff = disabled || isBusy;
  const { frame, ink } = isOff ? gray : (LOOKS[type] ?? blue);
  const measure = SIZES[size ?? 'base'];
  // An undefined colour selects the default, so `iconLabel` without `iconLabelColor` is drawn in
  // the ink.
  const icon = (name: IconName, iconStyle?: StyleProp<ViewStyle>, color = ink) => (
    <SvgIcon name={name} size={measure.icon} color={color} style={iconStyle} />
  );
  const content = label ? (
    <Text size={measure.text} keepsSize color={ink} align="center" style={[styles.words, textStyle]}>
      {label}
    </Text>
  ) : iconLabel ? (
    icon(iconLabel, undefined, iconLabelColor)
  ) : (
    children
  );

  // An off button with `onDisabledPress` stays pressable, and a press goes to that handler instead
  // of `onPress`; without the handler it is truly disabled. `rest` is spread first, so that it
  // can't override these props.
  return (
    <Touchable
      {...rest}
      aria-busy={isBusy}
      disabled={isOff && !onDisabledPress}
      onPress={isOff ? onDisabledPress : onPress}
      style={[
        styles.frame,
        !size && fullWidth && styles.fullWidth,
        frame,
        measure.frame,
        !isOff && type.includes('stroke') && measure.stroke,
        style,
      ]}
    >
      {/* The label stays in the layout while busy, so that the button keeps its width. */}
      <View style={[styles.content, isBusy && styles.unseen]}>
        {iconLeft && icon(iconLeft)}
        {content}
        {iconRight && icon(iconRight, iconRightStyle)}
      </View>
      {isBusy && (
        <View style={styles.busy}>
          <LoadingMark size={24} />
        </View>
      )}
    </Touchable>
  );
}

/**
 * `frame` holds the measurements of a button without a `size`. `SIZES` comes later in the style
 * list and overrides part of them: `sm` replaces the minimum height and horizontal padding, but
 * keeps the vertical padding and corner radius from here.
 */
const styles = StyleSheet.create({
  frame: {
    minHeight: verticalScale(44),
    borderRadius: scale(8),
    paddingHorizontal: scale(16),
    paddingVertical: verticalScale(5),
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(8),
  },
  fullWidth: { width: '100%' },
  content: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: scale(8) },
  words: { flexShrink: 1, letterSpacing: scale(-0.1) },
  unseen: { opacity: 0 },
  busy: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
