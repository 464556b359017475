import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';

/** A section of a details page, with a divider above it. */
export const Band = ({ children }: { children: ReactNode }) => <View style={styles.band}>{children}</View>;

const styles = StyleSheet.create({
  band: {
    borderTopWidth: scale(6),
    borderTopColor: Colors.LIGHTBLUE,
    paddingVertical: verticalScale(12),
    paddingHorizontal: scale(16),
  },
});
