import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, Text, verticalScale } from '~/components/ui';

interface Props {
  title: string;
  text: string;
  /** Shown beside the title. */
  action?: ReactNode;
}

/** One titled text of a coach profile. */
export const CoachInfo = ({ title, text, action }: Props) => (
  <View style={styles.block}>
    <View style={styles.title}>
      <Text size={12} weight={700} color={Colors.DARKGRAY}>
        {title}
      </Text>
      {action}
    </View>
    <Text type="body">{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  block: { gap: verticalScale(5) },
  title: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
