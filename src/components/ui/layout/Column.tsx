import type { ComponentProps } from 'react';
import { Platform, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { window } from '~/common/scaling';

/**
 * Sizes are read once, at the start. In a window that is narrower by now, such as that of a phone that was folded, the
 * column is drawn smaller as a whole. A browser scrolls sideways instead.
 */
function useHeight(): ViewStyle {
  const { width } = useWindowDimensions();
  const factor = width / window.width;
  if (factor >= 1 || Platform.OS === 'web') return styles.full;
  return { height: `${100 / factor}%`, transformOrigin: 'top left', transform: [{ scale: factor }] };
}

/** The app's column within its window, or within that of a dialog. */
export const Column = ({ style, ...rest }: ComponentProps<typeof View>) => (
  <View {...rest} style={[styles.column, useHeight(), style]} />
);

const styles = StyleSheet.create({
  column: { width: window.width, marginHorizontal: 'auto' },
  full: { flex: 1 },
});
