import type { PropsWithChildren } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { scale } from '~/components/ui';

/** Filter chips in one line that scrolls sideways. */
export const ChipRow = ({ children }: PropsWithChildren) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    style={styles.scroller}
    contentContainerStyle={styles.row}
  >
    {children}
  </ScrollView>
);

const styles = StyleSheet.create({
  scroller: { flexGrow: 0, flexShrink: 0 },
  row: { gap: scale(8), paddingHorizontal: scale(16), paddingVertical: scale(8) },
});
