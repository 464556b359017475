/*
 * Builds one flat sheet of small, single-purpose styles. Margins and paddings are generated by
 * `spaces` from lists of sizes, the other groups are written out, and all are merged into
 * `BaseStyles`. Sizes are converted once, when the module loads, so later changes of the window
 * don't affect them. The groups share one namespace: a name repeated in a later group would
 * silently replace the earlier style.
 */
import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { Colors, PlaceColors } from '~/common/colors';
import { fontScale, scale, verticalScale } from '~/common/scaling';
import { face } from '../text/typeface';

/**
 * Turns a design size into one for the screen. `spaces` takes it as a parameter because vertical
 * and horizontal distances scale differently.
 */
type Convert = (size: number) => number;

/** `mt12` is a top margin of 12: one style for each size, named by the prefix and the size. */
function spaces<Prefix extends string, Size extends number, Side extends keyof ViewStyle>(
  prefix: Prefix,
  side: Side,
  convert: Convert,
  sizes: readonly Size[],
) {
  // For prefix `mt`, side `marginTop` and size 12, the entry is `mt12: { marginTop: convert(12)
  // }`. `Object.fromEntries` loses the literal names, so the cast restores them; a size that isn't
  // in the list then fails to compile instead of yielding an undefined style.
  return Object.fromEntries(sizes.map((size) => [`${prefix}${size}`, { [side]: convert(size) }])) as Record<
    `${Prefix}${Size}`,
    Record<Side, number>
  >;
}

/**
 * Top, bottom and `my` use `verticalScale`; left, right, `mx` and the all-round `m` use `scale`.
 * To add a size, extend its list. `mt05` is written by hand because a generated name for 0.5 would
 * be `mt0.5`, which can't be used with a dot.
 */
const margins = {
  ...spaces('m', 'margin', scale, [4, 8, 12, 16, 24, 32]),
  ...spaces('mt', 'marginTop', verticalScale, [1, 2, 4, 6, 8, 10, 12, 18, 20, 24, 48]),
  ...spaces('mb', 'marginBottom', verticalScale, [2, 3, 4, 6, 8, 12, 18, 24, 28, 32]),
  ...spaces('ml', 'marginLeft', scale, [2, 4, 6, 8, 10, 12, 16, 24]),
  ...spaces('mr', 'marginRight', scale, [2, 3, 4, 6, 8, 10, 12, 16, 24]),
  ...spaces('mx', 'marginHorizontal', scale, [2, 3, 4, 6, 8, 12, 16, 18, 20, 24, 32]),
  ...spaces('my', 'marginVertical', verticalScale, [4, 18]),
  /** Half a unit: aligns an icon with its text. */
  mt05: { marginTop: verticalScale(0.5) },
  mTop5: { marginTop: verticalScale(5) },
};

/**
 * Follows the same split as the margins: `verticalScale` for top, bottom and `py`, `scale` for the
 * rest, including the all-round `p`.
 */
const paddings = {
  ...spaces('p', 'padding', scale, [4, 6, 8, 12, 16, 18, 24]),
  ...spaces('pt', 'paddingTop', verticalScale, [2, 4, 6, 8, 12, 24]),
  ...spaces('pb', 'paddingBottom', verticalScale, [4, 8, 12, 18, 24, 36, 48, 64, 96]),
  ...spaces('pr', 'paddingRight', scale, [12]),
  ...spaces('px', 'paddingHorizontal', scale, [4, 8, 12, 16, 18, 24]),
  ...spaces('py', 'paddingVertical', verticalScale, [3, 4, 8, 16, 24]),
};

/**
 * `satisfies` checks each entry as a text style yet keeps the exact keys, so a misspelt name is a
 * compile error where it is used. It also keeps values such as `'italic'` from widening to plain
 * strings. Font sizes go through `fontScale`, not `scale`.
 */
const words = {
  colorBlack: { color: Colors.BLACK },
  colorBlackGray: { color: Colors.BLACKGRAY },
  colorBlue: { color: Colors.BLUE },
  colorDarkGray: { color: Colors.DARKGRAY },
  colorGray: { color: Colors.GRAY },
  colorGreen: { color: Colors.GREEN },
  colorMediumGray: { color: Colors.MEDIUMGRAY },
  colorRed: { color: Colors.RED },
  colorWhite: { color: Colors.WHITE },
  colorYellow: { color: Colors.YELLOW },
  fontBlack: { fontFamily: face(900) },
  fontSemibold: { fontFamily: face(600) },
  italics: { fontStyle: 'italic' },
  text10: { fontSize: fontScale(10) },
  text14: { fontSize: fontScale(14) },
  textCenter: { textAlign: 'center' },
  textRight: { textAlign: 'right' },
  textUnderline: { textDecorationLine: 'underline' },
  txtCapitalize: { textTransform: 'capitalize' },
  txtUppercase: { textTransform: 'uppercase' },
} satisfies Record<string, TextStyle>;

/**
 * Each entry sets the background alone, so it combines with any other group; of two grounds in one
 * style array, the later wins.
 */
const grounds = {
  bgBlue: { backgroundColor: Colors.BLUE },
  bgBronze: { backgroundColor: PlaceColors[2] },
  bgGray: { backgroundColor: Colors.GRAY },
  bgGreen: { backgroundColor: Colors.GREEN },
  bgLightBlue: { backgroundColor: Colors.LIGHTBLUE },
  bgLightBronze: { backgroundColor: '#FBE6DB' },
  bgLightGreen: { backgroundColor: Colors.LIGHTGREEN },
  bgLightRed: { backgroundColor: Colors.LIGHTRED },
  bgLightYellow: { backgroundColor: Colors.LIGHTYELLOW },
  bgMediumGreen: { backgroundColor: Colors.MEDIUMGREEN },
  bgNearWhite: { backgroundColor: '#FAFAFC' },
  bgPaleRed: { backgroundColor: Colors.PALERED },
  bgRed: { backgroundColor: Colors.RED },
  bgTransparent: { backgroundColor: Colors.TRANSPARENT },
  bgWhite: { backgroundColor: Colors.WHITE },
  bgYellow: { backgroundColor: Colors.YELLOW },
};

/**
 * Border widths and opacities are plain numbers, not scaled. `flush` clears only the general
 * margin and padding: a more specific style such as `mt12` in the same array still applies,
 * whatever the order. `rotate90` and `rotate180` don't add up, since the later `transform`
 * replaces the earlier one.
 */
const layout = {
  flex1: { flex: 1 },
  flex2: { flex: 2 },
  flexGrow1: { flexGrow: 1 },
  flexRow: { flexDirection: 'row' },
  flexRowCenter: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  flexWrap: { flexWrap: 'wrap' },
  justifyCenter: { justifyContent: 'center' },
  alignItemsCenter: { alignItems: 'center' },
  itemsFlexStart: { alignItems: 'flex-start' },
  itemsFlexEnd: { alignItems: 'flex-end' },
  alignSelfLeft: { alignSelf: 'flex-start' },
  alignSelfEnd: { alignSelf: 'flex-end' },
  fullWidth: { width: '100%' },
  /** Edge to edge, for modals. */
  flush: { margin: 0, padding: 0 },
  absBottomRight: { position: 'absolute', bottom: 0, right: 0 },
  z0: { zIndex: 0 },
  border0: { borderWidth: 0 },
  borderB: { borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
  opacity25: { opacity: 0.25 },
  opacity40: { opacity: 0.4 },
  opacity50: { opacity: 0.5 },
  rotate90: { transform: [{ rotate: '90deg' }] },
  rotate180: { transform: [{ rotate: '180deg' }] },
} satisfies Record<string, ViewStyle>;

/** Utility styles that views combine in style arrays. */
export const BaseStyles = StyleSheet.create({ ...margins, ...paddings, ...words, ...grounds, ...layout });
