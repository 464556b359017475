import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors, scale, Text } from '~/components/ui';

export const DuprBadge = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.badge, style]}>
    <Text size={10} weight={800} color={Colors.WHITE}>
      DUPR
    </Text>
  </View>
);

const styles = StyleSheet.create({
  badge: {
    alignSelf: 'flex-start',
    paddingVertical: scale(1),
    paddingHorizontal: scale(5),
    borderRadius: scale(5),
    backgroundColor: '#1051AB',
  },
});
