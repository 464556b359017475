import { StyleSheet } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { scale } from '~/common/scaling';
import { SvgIcon, Tappable, Text, Touchable } from '~/components/ui';

interface Props {
  text: string;
  icon?: IconName;
  /** Leads to a further page of the sheet. */
  hasArrow?: boolean;
  /** Makes the row a choice, which is blue and ticked while `isOn`. */
  role?: 'checkbox' | 'radio';
  isOn?: boolean;
  action: () => void;
}

/** One option of a sheet's list. */
export function SheetRow({ text, icon, hasArrow, role, isOn, action }: Props) {
  const color = isOn ? Colors.BLUE : Colors.BLACK;
  const Press = role ? Tappable : Touchable;
  return (
    <Press role={role ?? 'button'} aria-checked={role && isOn} onPress={action} style={styles.row}>
      <SvgIcon name={icon} size={18} color={color} />
      <Text size={15} color={color} style={styles.text}>
        {text}
      </Text>
      {isOn && <SvgIcon name="ico-checkmark" size={16} color={Colors.BLUE} />}
      {hasArrow && <SvgIcon name="ico-arrow-right" size={14} color={Colors.DARKGRAY} />}
    </Press>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: scale(48),
    paddingHorizontal: scale(16),
    borderTopWidth: 1,
    borderColor: Colors.WHITEGRAY,
  },
  text: { flex: 1 },
});
