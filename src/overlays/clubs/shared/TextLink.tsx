/*
 * Draws a short blue text that can be pressed, for actions too minor for a button.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Colors, scale, Text, Touchable } from '~/components/ui';

interface Props {
  label: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * The caller's style comes last, so it wins over the least height set below.
 */
export const TextLink = ({ label, onPress, style }: Props) => (
  <Touchable onPress={onPress} style={[styles.link, style]}>
    <Text size={13} weight={700} color={Colors.BLUE}>
      {label}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({ link: { minHeight: scale(32), justifyContent: 'center' } });
