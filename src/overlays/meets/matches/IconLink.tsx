/*
 * Draws a touchable row with an icon followed by a bold label, and leaves the action to the
 * caller's onPress.
 */
import { StyleSheet } from 'react-native';
import type { IconName } from '~/common/colors';
import { scale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';

interface Props {
  icon: IconName;
  label: string;
  color: string;
  /**
   * Falls back to color, so the icon matches the label unless a caller sets it apart.
   */
  iconColor?: string;
  /**
   * Goes to Touchable only; the colors chosen here don't depend on it.
   */
  disabled?: boolean;
  onPress: () => void;
}

export const IconLink = ({ icon, label, color, iconColor = color, disabled, onPress }: Props) => (
  <Touchable disabled={disabled} onPress={onPress} style={styles.link}>
    <SvgIcon name={icon} size={16} color={iconColor} />
    <Text size={13.5} weight={700} color={color}>
      {label}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(6),
    minHeight: scale(48),
    paddingHorizontal: scale(14),
  },
});
