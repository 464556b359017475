import { StyleSheet } from 'react-native';
import { Colors, scale, Text, Touchable } from '~/components/ui';

interface Props {
  label: string;
  isChosen: boolean;
  onPress: () => void;
  /** The label's colour while it is not selected. */
  color?: string;
}

/** One of a few equal boxes in a `RadioGroup`. */
export const OptionBox = ({ label, isChosen, onPress, color }: Props) => (
  <Touchable
    role="radio"
    aria-checked={isChosen}
    onPress={onPress}
    style={[styles.box, isChosen && styles.chosen]}
  >
    <Text size={12} weight={700} align="center" color={isChosen ? Colors.BLUE : color}>
      {label}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  box: {
    flex: 1,
    minHeight: 44,
    justifyContent: 'center',
    padding: scale(4),
    borderWidth: 1.5,
    borderColor: Colors.LIGHTGRAY,
    borderRadius: scale(12),
    backgroundColor: Colors.WHITE,
  },
  chosen: { borderColor: Colors.BLUE, backgroundColor: Colors.PALEBLUE },
});
