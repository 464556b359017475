import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { scale, Text } from '~/components/ui';

export const ReportSection = ({ title, children }: { title: string; children: ReactNode }) => (
  <View>
    <Text type="section" role="heading" style={styles.title}>
      {title}
    </Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  title: { marginTop: scale(16), marginBottom: scale(8), marginHorizontal: scale(16) },
});
