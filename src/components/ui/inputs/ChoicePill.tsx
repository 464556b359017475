/*
 * Draws one selectable pill that holds no state: the owner passes `isChosen` and changes it in
 * response to `onPress`. `isOneOfMany` changes only the role that assistive technology hears,
 * checkbox or radio, while the look and the press handling stay the same.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { scale } from '~/common/scaling';
import { SvgIcon } from '../artwork';
import { Tappable } from '../buttons/Tappable';
import { Text } from '../text/Text';

interface Props {
  label: string;
  icon?: IconName;
  isChosen: boolean;
  /** For multiple selection. */
  isOneOfMany?: boolean;
  /**
   * Greys the label as well; a pill that is also chosen keeps its green ground.
   */
  disabled?: boolean;
  /**
   * Passed on whether or not the pill is already chosen, so the owner decides what a second press
   * does.
   */
  onPress: () => void;
  /** Applies while the pill is not selected. */
  style?: StyleProp<ViewStyle>;
}

/** A short option in a row of options: a level, a position, an age group. */
export const ChoicePill = ({ label, icon, isChosen, isOneOfMany, disabled, onPress, style }: Props) => (
  <Tappable
    role={isOneOfMany ? 'checkbox' : 'radio'}
    aria-checked={isChosen}
    disabled={disabled}
    onPress={onPress}
    style={[styles.pill, style, isChosen && styles.chosen]}
  >
    <SvgIcon name={icon} size={16} />
    <Text
      size={13}
      weight={isChosen ? 700 : 600}
      color={disabled ? Colors.GRAY : Colors.BLACK}
      style={styles.label}
    >
      {label}
    </Text>
  </Tappable>
);

/**
 * `chosen` follows the caller's `style` in the array, so its green wins over a border or
 * background colour given there. `flexShrink` on the label lets long text wrap within the pill's
 * `maxWidth`.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(6),
    minHeight: scale(36),
    maxWidth: '100%',
    paddingVertical: scale(6),
    paddingHorizontal: scale(14),
    borderWidth: scale(1),
    borderRadius: scale(24),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  label: { flexShrink: 1 },
  chosen: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
});
