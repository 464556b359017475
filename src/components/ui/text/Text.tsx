import type { ComponentProps } from 'react';
import { Platform, Text as PlatformText, StyleSheet, type TextStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { fontScale, LARGEST_TEXT } from '~/common/scaling';
import { exceeds, phoneStyle } from './phoneStyle';
import { type TextTypeName, textType } from './TextTypes';
import { face } from './typeface';

interface Look {
  /** A text style preset, which supplies defaults for the other props. */
  type?: TextTypeName;
  /** 100 to 900, "normal" or "bold". */
  weight?: string | number;
  italics?: boolean;
  /** In design units. */
  size?: number;
  color?: string;
  align?: TextStyle['textAlign'];
  monospace?: boolean;
  uppercase?: boolean;
}

type PlatformProps = ComponentProps<typeof PlatformText>;
export type TextProps = Look &
  PlatformProps & {
    'aria-level'?: number;
    /**
     * Ignores the phone's text size: on buttons, where words would break, and on bars, which systems don't enlarge
     * either.
     */
    keepsSize?: boolean;
  };

const LEADING = 1.35;
const MONOSPACE = Platform.OS === 'ios' ? 'Courier New' : 'monospace';
/** Outside iOS each font file is its own family, and setting a weight as well would make it bolder still. */
const HAS_WEIGHTS = Platform.OS === 'ios';

const IS_BROWSER = Platform.OS === 'web';
/** The width of an ellipsis in a name. Firefox loses fractions of a pixel, and would break words that just fit. */
const ELLIPSIS = 2 * Math.round(fontScale(11) / 2);

const TITLES: readonly (TextTypeName | undefined)[] = ['screenTitle', 'largeTitle', 'header'];
const TITLE_SIZE = 18;
const isTitle = ({ type, size = 0 }: Look) => TITLES.includes(type) || size >= TITLE_SIZE;

/** A small centered text of a few lines is the label of a tile, where long words would break when enlarged. */
const isTileLabel = ({ numberOfLines = 1, ...look }: TextProps) =>
  look.align === 'center' && numberOfLines > 1 && !isTitle(look);

/** Balances the lines: Vietnamese words are short, and often leave an orphan on the last line. */
const hasEvenLines = (look: Look) => look.align === 'center' || isTitle(look);
const EVEN_IN_BROWSERS = { textWrapStyle: 'balance' } as TextStyle;
const EVEN_ON_PHONES = { textBreakStrategy: 'balanced', lineBreakStrategyIOS: 'push-out' } as const;

/** As text on white or a pale tint these colors miss a contrast of 4.5:1, so text takes a darker shade of them. */
const READABLE: Record<string, string | undefined> = {
  [Colors.RED]: '#C23104',
  [Colors.MEDIUMGRAY]: '#666677',
};

function lookOf({ type, weight = 600, italics, size, color, align, monospace, uppercase }: Look): TextStyle {
  const set = type && textType(type);
  const fontSize = size ?? set?.size;
  return {
    // In a browser this would lift a link out of the line of the sentence that it is in.
    ...(!IS_BROWSER && { includeFontPadding: false, textAlignVertical: 'center' }),
    color: (color && READABLE[color]) ?? color ?? set?.color ?? Colors.BLACK,
    fontFamily: monospace ? MONOSPACE : face(weight, italics),
    ...(HAS_WEIGHTS && { fontWeight: String(weight) as TextStyle['fontWeight'] }),
    ...(fontSize !== undefined && {
      fontSize: fontScale(fontSize),
      lineHeight: fontScale(fontSize * (set?.leading ?? LEADING)),
    }),
    ...(set?.tracking !== undefined && { letterSpacing: fontScale(set.tracking) }),
    ...(align && { textAlign: align }),
    ...(hasEvenLines({ type, size, align }) && EVEN_IN_BROWSERS),
    ...((uppercase ?? set?.uppercase) && { textTransform: 'uppercase' }),
  };
}

/** A style cache: thousands of texts share about a hundred styles. */
const looks = new Map<string, TextStyle>();

function rememberedLook(look: Look): TextStyle {
  const { type, weight, italics, size, color, align, monospace, uppercase } = look;
  const key = `${type}|${weight}|${italics}|${size}|${color}|${align}|${monospace}|${uppercase}`;
  let style = looks.get(key);
  if (!style) {
    style = StyleSheet.create({ look: lookOf(look) }).look;
    looks.set(key, style);
  }
  return style;
}

/**
 * Adapts the caller's style: a weight selects the font file, and a font size needs a matching line height.
 */
function fitted(style: PlatformProps['style']): PlatformProps['style'] {
  const flat = StyleSheet.flatten(style);
  if (!flat) return style;
  const color = READABLE[flat.color as string];
  if (!color && flat.fontSize === undefined && (HAS_WEIGHTS || flat.fontWeight === undefined)) return style;
  const { fontWeight, ...rest } = flat;
  const { fontSize, lineHeight } = flat;
  return {
    ...rest,
    ...(color && { color }),
    ...(HAS_WEIGHTS && fontWeight !== undefined && { fontWeight }),
    ...(fontSize !== undefined && lineHeight === undefined && { lineHeight: fontSize * LEADING }),
  };
}

export function Text({
  type,
  weight,
  italics,
  size,
  color,
  align,
  monospace,
  uppercase,
  keepsSize: isFixed,
  style,
  ...rest
}: TextProps) {
  const keepsSize = isFixed ?? isTileLabel({ type, size, align, numberOfLines: rest.numberOfLines });
  const record = style && !Array.isArray(style) ? (style as TextStyle) : undefined;
  const look = rememberedLook({
    type,
    weight: weight ?? record?.fontWeight ?? (type && textType(type).weight),
    italics: italics ?? record?.fontStyle === 'italic',
    size,
    color,
    align,
    monospace,
    uppercase,
  });
  const isClamped = IS_BROWSER && (rest.numberOfLines ?? 0) > 1;
  const multiplier = keepsSize ? 1 : LARGEST_TEXT;
  const shown =
    isClamped || keepsSize || style
      ? [
          look,
          isClamped &&
            styles[align === 'right' ? 'clampedRight' : align === 'center' ? 'clampedCenter' : 'clamped'],
          keepsSize && styles.keepsSize,
          fitted(style),
        ]
      : look;
  return (
    <PlatformText
      maxFontSizeMultiplier={multiplier}
      {...(exceeds(multiplier) && { allowFontScaling: false })}
      {...(hasEvenLines({ type, size, align }) && EVEN_ON_PHONES)}
      // A page's title is its level 1 heading; all other headings rank below it.
      {...(rest.role === 'heading' && { 'aria-level': isTitle({ type, size }) ? 1 : 2 })}
      {...rest}
      style={IS_BROWSER ? shown : phoneStyle(shown, rest.children, multiplier)}
    />
  );
}

const styles = StyleSheet.create({
  /** For browsers that enlarge text. */
  keepsSize: { textSizeAdjust: '100%' } as TextStyle,
  /** In a row, a browser would otherwise keep the text as wide as its longest word, and cover the next view. */
  clamped: { minWidth: 0 },
  /** Chromium puts the ellipsis after the end of an aligned line, where it would be cut off. */
  clampedRight: {
    minWidth: 0,
    maxWidth: `calc(100% + ${ELLIPSIS}px)` as '100%',
    paddingRight: ELLIPSIS,
    marginRight: -ELLIPSIS,
  },
  clampedCenter: {
    minWidth: 0,
    maxWidth: `calc(100% + ${ELLIPSIS}px)` as '100%',
    paddingHorizontal: ELLIPSIS / 2,
    marginHorizontal: -ELLIPSIS / 2,
  },
});
