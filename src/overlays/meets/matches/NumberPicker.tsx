/*
 * Shows a card with a scrolling grid of numeric options, and a remove link while something is
 * chosen. Every press goes through pick, which reports the new value and then closes the card. The
 * choice is not kept here: the marked cell follows value, which the parent has to update in
 * onChange.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { Text, Touchable } from '~/components/ui';
import { selectedState } from '~/components/ui/buttons/selectedState';
import { IconLink } from './IconLink';
import { PickerCard } from './PickerCard';

interface Props {
  visible: boolean;
  title: string;
  removeLabel: string;
  options: readonly number[];
  labelOf: (option: number) => string;
  /**
   * Null means that nothing is chosen. 0 can be a real option, so this has to be compared with
   * null and not tested for truth.
   */
  value: number | null;
  onChange: (value: number | null) => void;
  onClose: () => void;
}

/** A grid of numbers. Picking the current one again clears it. */
export function NumberPicker({
  visible,
  title,
  removeLabel,
  options,
  labelOf,
  value,
  onChange,
  onClose,
}: Props) {
  // With 3 chosen, picking 3 reports null and picking 5 reports 5. The remove link passes null and
  // shows only while there is a value, so it always ends in null as well.
  const pick = (picked: number | null) => {
    onChange(picked === value ? null : picked);
    onClose();
  };
  return (
    <PickerCard visible={visible} label={title} onClose={onClose}>
      <Text type="section" role="heading" align="center" style={styles.title}>
        {title}
      </Text>
      <ScrollView style={styles.scroll} contentContainerStyle={styles.grid}>
        {options.map((option) => (
          <Touchable
            key={option}
            {...selectedState(option === value)}
            onPress={() => pick(option)}
            style={[styles.cell, option === value && styles.chosen]}
          >
            <Text size={14} weight={700} align="center">
              {labelOf(option)}
            </Text>
          </Touchable>
        ))}
      </ScrollView>
      {value !== null && (
        <IconLink icon="ico-trash" label={removeLabel} color={Colors.RED} onPress={() => pick(null)} />
      )}
    </PickerCard>
  );
}

/**
 * Three cells of 31% leave 7% of the row for the two gaps between them; wider cells could push the
 * third onto the next line.
 */
const styles = StyleSheet.create({
  title: { margin: scale(16) },
  scroll: { maxHeight: scale(330) },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(8), padding: scale(16), paddingTop: 0 },
  cell: {
    width: '31%',
    minHeight: scale(42),
    justifyContent: 'center',
    borderRadius: scale(8),
    backgroundColor: Colors.LIGHTBLUE,
  },
  chosen: { backgroundColor: Colors.GREEN },
});
