import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { scale, Text } from '~/components/ui';

interface Props {
  title: string;
  /** Lays the children out in a wrapping row. */
  row?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export const Section = ({ title, row, style, children }: Props) => (
  <View style={styles.section}>
    <Text type="groupLabel" role="heading">
      {title}
    </Text>
    <View style={[styles.content, row && styles.row, style]}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  section: { gap: scale(10) },
  content: { gap: scale(8) },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
});
