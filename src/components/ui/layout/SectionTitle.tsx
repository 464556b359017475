import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { scale } from '~/common/scaling';
import { Text } from '../text/Text';

interface Props {
  title: string;
  color?: string;
  /** The space at both sides, as a design size. Use less inside a form that has its own. */
  inset?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A heading with room for one control at its end. */
export const SectionTitle = ({ title, color, inset = 16, style, children }: Props) => (
  <View style={[styles.row, { paddingHorizontal: scale(inset) }, style]}>
    <Text type="section" role="heading" color={color} style={styles.title}>
      {title}
    </Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(8), minHeight: 44 },
  title: { flex: 1 },
});
