/*
 * Draws a full-width pressable row with an optional icon, a label and, unless hidden, an arrow at
 * the end.
 */
import { StyleSheet } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { scale } from '~/common/scaling';
import { SvgIcon } from '../artwork';
import { Text } from '../text/Text';
import { Touchable } from '../buttons/Touchable';

interface Props {
  label: string;
  icon?: IconName;
  iconColor?: string;
  /**
   * Also makes the label bolder, and colours the icon unless `iconColor` is given.
   */
  color?: string;
  /** For a row that performs an action instead of opening a page. */
  hideArrow?: boolean;
  onPress: () => void;
}

/**
 * `color` has to be destructured before `iconColor`, whose default reads it; the other way round
 * would throw.
 */
export const MenuRow = ({ label, icon, color, iconColor = color, hideArrow, onPress }: Props) => (
  <Touchable style={styles.row} onPress={onPress}>
    {icon && <SvgIcon name={icon} size={20} color={iconColor} />}
    <Text size={15} weight={color ? 700 : 600} color={color} style={styles.label}>
      {label}
    </Text>
    {!hideArrow && <SvgIcon name="ico-arrow-right" size={18} color={Colors.DARKGRAY} />}
  </Touchable>
);

/**
 * The sides are margins, not padding, so the dividing line is inset along with the content. The
 * label's `flex: 1` takes the free width and pushes the arrow to the end.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(14),
    minHeight: scale(52),
    paddingVertical: scale(8),
    marginHorizontal: scale(16),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  label: { flex: 1 },
});
