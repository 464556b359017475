import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { scale } from '~/common/scaling';

/** Equal columns. Further children wrap, and a short row keeps the column width. */
export const TileRow = ({ columns, children }: { columns: number; children: ReactNode }) => (
  <View style={styles.row}>
    {Children.map(children, (child) => (
      // Rounded down, or the last column wraps on some screens.
      <View style={{ width: `${Math.floor(1000 / columns) / 10}%` }}>{child}</View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: scale(6) },
});
