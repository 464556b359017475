import { isValidElement, type ReactNode } from 'react';
import { PixelRatio, Platform, type StyleProp, StyleSheet, type TextStyle } from 'react-native';

/** Capitals with two marks above reach out of their line. */
const TALL_LETTER = /[ẤẦẨẪẮẰẲẴỐỒỔỖẾỀỂỄ]/;
const IN_EITHER_CASE = new RegExp(TALL_LETTER, 'i');
const OVERHANG = 0.25;

function textOf(children: ReactNode): string {
  if (Array.isArray(children)) return children.map(textOf).join('');
  if (isValidElement<{ children?: ReactNode }>(children)) return textOf(children.props.children);
  return typeof children === 'string' ? children : '';
}

/** iOS draws a text into a view as high as its lines, which cuts such letters off. The margin takes the room back. */
function withRoomAbove(style: StyleProp<TextStyle>, children: ReactNode): StyleProp<TextStyle> {
  const text = textOf(children);
  if (!IN_EITHER_CASE.test(text)) return style;
  const { fontSize, textTransform, ...box } = StyleSheet.flatten(style) ?? {};
  if (!fontSize || (textTransform !== 'uppercase' && !TALL_LETTER.test(text))) return style;
  const margin = box.marginTop ?? box.marginVertical ?? box.margin ?? 0;
  const padding = box.paddingTop ?? box.paddingVertical ?? box.padding ?? 0;
  if (typeof margin !== 'number' || typeof padding !== 'number') return style;
  const room = fontSize * OVERHANG;
  return [style, { marginTop: margin - room, paddingTop: padding + room }];
}

/** Whether the phone's text size goes beyond `maxFontSizeMultiplier`, which Android heeds for the font size only. */
export const exceeds = (multiplier: number) =>
  Platform.OS === 'android' && PixelRatio.getFontScale() > multiplier;

function enlarged(style: StyleProp<TextStyle>, multiplier: number): StyleProp<TextStyle> {
  const { fontSize, lineHeight } = StyleSheet.flatten(style) ?? {};
  return [
    style,
    fontSize !== undefined && { fontSize: fontSize * multiplier },
    lineHeight !== undefined && { lineHeight: lineHeight * multiplier },
  ];
}

/** The style of a text on this phone. `multiplier` is its `maxFontSizeMultiplier`. */
export function phoneStyle(style: StyleProp<TextStyle>, children: ReactNode, multiplier: number) {
  if (Platform.OS === 'ios') return withRoomAbove(style, children);
  return exceeds(multiplier) ? enlarged(style, multiplier) : style;
}
