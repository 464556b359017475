import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, scale, Text } from '~/components/ui';

interface Props {
  /** A single centred line. */
  children: ReactNode;
  /** Rendered below the line. */
  below?: ReactNode;
}

/** The layout of system messages and of join and leave messages. */
export const Notice = ({ children, below }: Props) => (
  <View style={styles.notice}>
    <Text size={11} weight={600} align="center" color={Colors.DARKGRAY}>
      {children}
    </Text>
    {below}
  </View>
);

const styles = StyleSheet.create({
  notice: { alignItems: 'center', gap: scale(2), paddingHorizontal: scale(24) },
});
