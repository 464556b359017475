import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { SideScroll, Text } from '~/components/ui';

interface Props {
  title: string;
  children: ReactNode;
}

/** A titled band of a sheet. */
export const SheetBand = ({ title, children }: Props) => (
  <View role="group" aria-label={title} style={styles.band}>
    <Text type="groupLabel" aria-hidden style={styles.title}>
      {title}
    </Text>
    {children}
  </View>
);

/** A band whose choices scroll sideways. */
export const ChoiceRow = ({ title, children }: Props) => (
  <SheetBand title={title}>
    <SideScroll bounces={false} contentContainerStyle={styles.row}>
      {children}
    </SideScroll>
  </SheetBand>
);

const styles = StyleSheet.create({
  band: {
    paddingTop: verticalScale(8),
    paddingBottom: verticalScale(4),
    borderBottomWidth: 1,
    borderColor: Colors.WHITEGRAY,
  },
  title: { paddingHorizontal: scale(16) },
  row: { alignItems: 'center', gap: scale(8), paddingHorizontal: scale(16), paddingVertical: scale(6) },
});
