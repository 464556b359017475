import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Polygon } from 'react-native-svg';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Text, Touchable } from '~/components/ui';

interface Props {
  label: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A button shaped like a ribbon, with a notch at each end. */
export const RibbonButton = ({ label, onPress, style }: Props) => (
  <Touchable onPress={onPress} style={[styles.button, style]}>
    {/* On phones, percentages within the button itself would leave out its padding. */}
    <View aria-hidden style={StyleSheet.absoluteFill}>
      <Svg width="100%" height="100%" viewBox="0 0 300 60" preserveAspectRatio="none">
        <Polygon points="0,0 300,0 282,30 300,60 0,60 18,30" fill={Colors.BLUE} />
      </Svg>
    </View>
    <Text size={20} weight={800} color={Colors.WHITE} align="center">
      {label}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  button: {
    minHeight: verticalScale(52),
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: verticalScale(6),
    paddingHorizontal: scale(28),
  },
});
