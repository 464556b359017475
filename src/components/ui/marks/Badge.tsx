import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { Text } from '../text/Text';

/** A count of new items. */
export const Badge = ({ count, style }: { count: number; style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.badge, style]}>
    <Text size={11} weight={800} color={Colors.WHITE}>
      {count}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  badge: {
    minWidth: scale(18),
    minHeight: scale(18),
    borderRadius: scale(12),
    paddingHorizontal: scale(5),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.RED,
  },
});
