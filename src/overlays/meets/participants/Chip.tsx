import { StyleSheet } from 'react-native';
import { Colors, type IconName, textColorOn } from '~/common/colors';
import { scale } from '~/common/scaling';
import { LoadingMark, SvgIcon, Tappable, Text } from '~/components/ui';

interface Props {
  label: string;
  isOn: boolean;
  isBusy?: boolean;
  onPress: () => void;
  /** The fill while it is on. */
  color?: string;
  icon?: IconName;
  small?: boolean;
}

/** A grey pill that is filled while it is on: a tag, a role, a position. */
export function Chip({ label, isOn, isBusy, onPress, color = Colors.GREEN, icon, small }: Props) {
  const ink = isOn ? textColorOn(color) : Colors.BLACK;
  return (
    <Tappable
      role="checkbox"
      aria-checked={isOn}
      aria-busy={isBusy}
      onPress={onPress}
      style={[styles.chip, small && styles.small, isOn && { backgroundColor: color }]}
    >
      {isBusy ? <LoadingMark size={15} isBlue={!isOn} /> : <SvgIcon name={icon} size={15} color={ink} />}
      <Text size={small ? 12 : 13} weight={isOn ? 700 : 600} color={ink}>
        {label}
      </Text>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(6),
    minHeight: scale(32),
    paddingHorizontal: scale(12),
    borderRadius: scale(24),
    backgroundColor: Colors.WHITEGRAY,
  },
  small: { minHeight: scale(28), paddingHorizontal: scale(10) },
});
