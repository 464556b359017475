import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { SvgIcon } from '../artwork';

interface Props {
  size?: number;
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** A check mark for selected or completed items. */
export const Tick = ({ size = 22, color = Colors.BLUE, style }: Props) => {
  const disc = { width: scale(size), height: scale(size), borderRadius: scale(size / 2) };
  return (
    <View style={[disc, styles.disc, { backgroundColor: color }, style]}>
      <SvgIcon name="ico-checkmark" size={size * 0.56} color={Colors.WHITE} />
    </View>
  );
};

const styles = StyleSheet.create({ disc: { alignItems: 'center', justifyContent: 'center' } });
