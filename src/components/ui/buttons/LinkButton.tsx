/*
 * Draws a label as bold text inside a Touchable, which handles the presses and supplies the button
 * role when no `role` is given.
 */
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import { Text, type TextProps } from '../text/Text';
import { Touchable, type TouchableProps } from './Touchable';

interface Props extends Pick<TouchableProps, 'role' | 'aria-label' | 'disabled' | 'style'> {
  label: string;
  onPress: () => void;
  /**
   * Ignored while the button is disabled, when the text is dark grey.
   */
  color?: string;
  size?: number;
  align?: TextProps['align'];
}

/** A button that is only coloured text, with a full-height touch area. */
export const LinkButton = ({ label, color = Colors.BLUE, size = 13, align, style, ...touch }: Props) => (
  <Touchable {...touch} style={[styles.link, style]}>
    <Text size={size} weight={700} align={align} color={touch.disabled ? Colors.DARKGRAY : color}>
      {label}
    </Text>
  </Touchable>
);

/**
 * On phones `touchArea` adds nothing above or below a height of 44; with no width given, it adds 6
 * points at each side.
 */
const styles = StyleSheet.create({ link: { minHeight: 44, justifyContent: 'center' } });
