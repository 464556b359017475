/*
 * Wraps coloured text in a touch area at least 44 high, so that a small label is still easy to
 * hit. The caller's `style` comes last and can override this.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Colors, Text, Touchable } from '~/components/ui';

interface Props {
  label: string;
  onPress: () => void;
  color?: string;
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** A button that is only coloured text, with a full-height touch area. */
export const LinkButton = ({ label, onPress, color = Colors.BLUE, size = 13, style }: Props) => (
  <Touchable onPress={onPress} style={[styles.link, style]}>
    <Text size={size} weight={700} color={color}>
      {label}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  link: { minHeight: 44, justifyContent: 'center' },
});
