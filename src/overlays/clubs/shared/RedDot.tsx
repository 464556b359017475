/*
 * Draws a small red dot in the top right corner of whatever view holds it, and reads its label to
 * screen readers as an image.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors, scale } from '~/components/ui';

/** An unread marker on an icon or a picture. */
export const RedDot = ({ label, style }: { label: string; style?: StyleProp<ViewStyle> }) => (
  <View role="img" aria-label={label} style={[styles.dot, style]} />
);

/**
 * The white ring is a shadow, so it takes no room in the layout.
 */
const styles = StyleSheet.create({
  dot: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: scale(9),
    height: scale(9),
    borderRadius: scale(5),
    backgroundColor: Colors.RED,
    boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}`,
  },
});
