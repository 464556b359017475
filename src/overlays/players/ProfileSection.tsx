import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { scale, verticalScale } from '~/common/scaling';
import { Text } from '~/components/ui';

export const ProfileSection = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text type="groupLabel" role="heading">
      {title}
    </Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  section: { gap: verticalScale(10), paddingTop: verticalScale(20), paddingHorizontal: scale(16) },
});
