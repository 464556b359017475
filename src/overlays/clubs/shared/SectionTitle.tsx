/*
 * Lays out a section's heading in a row, where the title takes all free width and so pushes the
 * optional control to the end.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { BaseStyles, scale, Text } from '~/components/ui';

/** A heading with room for one control at its end. */
export const SectionTitle = ({ title, children }: { title: string; children?: ReactNode }) => (
  <View style={styles.row}>
    <Text type="section" role="heading" style={BaseStyles.flex1}>
      {title}
    </Text>
    {children}
  </View>
);

/**
 * The least height keeps rows with and without a small control equally tall.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    minHeight: scale(44),
    paddingHorizontal: scale(16),
  },
});
