/*
 * Draws a small rounded label that is cut off after one line. The caller's style comes last in the
 * array, so it overrides the pill's own values.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors, scale, Text } from '~/components/ui';

/** A short figure, on yellow unless `style` says otherwise. */
export const CredPill = ({ label, style }: { label: string; style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.pill, style]}>
    <Text size={11} weight={700} numberOfLines={1}>
      {label}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  pill: {
    paddingHorizontal: scale(7),
    paddingVertical: scale(1),
    borderRadius: scale(12),
    backgroundColor: Colors.YELLOW,
  },
});
