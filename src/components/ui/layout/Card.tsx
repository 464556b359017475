import { StyleSheet, View, type ViewProps } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';

/** Groups related content on a pale background. */
export const Card = ({ style, ...rest }: ViewProps) => <View {...rest} style={[cardStyle, style]} />;

/** For cards that are pressable as a whole. */
export const { cardStyle } = StyleSheet.create({
  cardStyle: {
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(4)}px ${scale(14)}px ${scale(-6)}px rgba(10, 32, 120, 0.14)`,
  },
});
