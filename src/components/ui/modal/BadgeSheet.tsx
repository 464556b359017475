import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { safeBottomSpace, scale, verticalScale, window } from '~/common/scaling';

interface Props {
  /** A round picture of the sheet's subject, on its top edge. */
  badge: ReactNode;
  badgeSize: number;
  /** Stays in view while the content scrolls. */
  footer: ReactNode;
  children: ReactNode;
}

/** The content of a bottom modal that asks about one subject. */
export const BadgeSheet = ({ badge, badgeSize, footer, children }: Props) => (
  <View style={styles.sheet}>
    <View style={[styles.badge, { marginTop: -scale(badgeSize / 2), borderRadius: scale(badgeSize) }]}>
      {badge}
    </View>
    <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
      {children}
    </ScrollView>
    <View style={styles.footer}>{footer}</View>
  </View>
);

const styles = StyleSheet.create({
  sheet: {
    flexShrink: 1,
    maxHeight: window.height * 0.8,
    paddingBottom: safeBottomSpace + verticalScale(4),
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  badge: { alignSelf: 'center', boxShadow: `0 0 0 ${scale(3)}px ${Colors.WHITE}` },
  scroll: { flexShrink: 1 },
  content: { paddingHorizontal: scale(16), paddingVertical: verticalScale(12) },
  footer: {
    flexDirection: 'row',
    gap: scale(10),
    paddingTop: verticalScale(8),
    paddingHorizontal: scale(16),
  },
});
