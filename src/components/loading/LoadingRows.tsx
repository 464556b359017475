/*
 * Draws three placeholder rows, a square beside two bars, inside one `Skeleton`, and puts any
 * children below them in the same skeleton. The width of the upper bar differs per row and is also
 * the React key, so the widths must stay distinct.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { scale, verticalScale } from '~/common/scaling';
import { Bone, Skeleton } from '~/components/ui';

/** The default skeleton. */
export const LoadingRows = ({ children }: { children?: ReactNode }) => (
  <Skeleton style={styles.rows}>
    {[190, 160, 120].map((width) => (
      <View key={width} style={styles.row}>
        <Bone width={38} height={38} radius={12} />
        <View style={styles.lines}>
          <Bone width={width} height={13} />
          <Bone width={110} height={9} />
        </View>
      </View>
    ))}
    {children}
  </Skeleton>
);

const styles = StyleSheet.create({
  rows: { paddingVertical: verticalScale(12), gap: verticalScale(18), paddingHorizontal: scale(16) },
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  lines: { gap: scale(7) },
});
