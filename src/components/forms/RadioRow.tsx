import { StyleSheet, View } from 'react-native';
import { Colors, type IconName, scale, Tappable } from '~/components/ui';
import { RowLabel, rowStyle } from './FormRow';

interface Props {
  label: string;
  note?: string;
  icon?: IconName;
  isChosen: boolean;
  onPress: () => void;
}

/** One option of a `RadioGroup` that is laid out as a list. */
export const RadioRow = ({ label, note, icon, isChosen, onPress }: Props) => (
  <Tappable role="radio" aria-checked={isChosen} onPress={onPress} style={rowStyle}>
    <RowLabel icon={icon} title={label} note={note} />
    <View style={[styles.ring, isChosen && styles.chosen]} />
  </Tappable>
);

const styles = StyleSheet.create({
  ring: {
    width: scale(22),
    height: scale(22),
    borderRadius: scale(11),
    borderWidth: scale(2),
    borderColor: Colors.MEDIUMGRAY,
  },
  chosen: { borderWidth: scale(7), borderColor: Colors.BLUE },
});
