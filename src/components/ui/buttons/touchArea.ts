import { type Insets, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

export type Slop = Partial<Record<'top' | 'left' | 'bottom' | 'right', number>>;

/** The minimum touch target, in screen points. */
const FINGER = 44;
/** Where the size depends on the content. */
const MARGIN = 6;

const margin = (length: unknown) =>
  typeof length === 'number' ? Math.max(0, (FINGER - length) / 2) : MARGIN;

/** Native screen readers have their own gesture for the long press. */
export const menuKeys = (_onLongPress?: ((event: any) => void) | null) => ({});

/** Enlarges a small control's touch target without changing its layout. */
export function touchArea(style: StyleProp<ViewStyle>, slop?: Slop): { hitSlop: Insets } {
  const { width, minWidth, height, minHeight } = StyleSheet.flatten(style) ?? {};
  const across = margin(width ?? minWidth);
  const down = margin(height ?? minHeight);
  // Where rows touch, the lower one would take the end of the one above. Most rows are as high as their content.
  const lowered = typeof (height ?? minHeight) === 'number' ? 0 : down;
  return { hitSlop: { top: down - lowered, bottom: down + lowered, left: across, right: across, ...slop } };
}
