import { type Insets, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

export type Slop = Partial<Record<'top' | 'left' | 'bottom' | 'right', number>>;

/** The minimum touch target, in screen points. */
const FINGER = 44;
const MARGIN = 6;

const margin = (length: unknown) =>
  typeof length === 'number' ? Math.max(MARGIN, (FINGER - length) / 2) : MARGIN;

/** Native screen readers have their own gesture for the long press. */
export const menuKeys = (_onLongPress?: ((event: any) => void) | null) => ({});

/** Enlarges a small control's touch target without changing its layout. */
export function touchArea(style: StyleProp<ViewStyle>, slop?: Slop): { hitSlop: Insets } {
  const { width, minWidth, height, minHeight } = StyleSheet.flatten(style) ?? {};
  const across = margin(width ?? minWidth);
  const down = margin(height ?? minHeight);
  return { hitSlop: { top: down, bottom: down, left: across, right: across, ...slop } };
}
