import { StyleSheet, View } from 'react-native';
import { RadioGroup, type RadioOption } from '~/components/forms';
import { BaseStyles, Colors, scale, Tappable, Text, Tick } from '~/components/ui';

interface Props<Value> {
  label: string;
  heading?: 'section' | 'none';
  options: readonly RadioOption<Value>[];
  value: NoInfer<Value> | null | undefined;
  onChange: (value: NoInfer<Value>) => void;
}

/** A single choice whose options each need a sentence of explanation. */
export const OptionList = <Value extends number>({ heading = 'none', ...group }: Props<Value>) => (
  <RadioGroup
    {...group}
    heading={heading}
    look="rows"
    renderOption={({ label, note, isChosen, onPress }) => (
      <Tappable role="radio" aria-checked={isChosen} onPress={onPress} style={styles.row}>
        {isChosen ? <Tick /> : <View style={styles.ring} />}
        <View style={BaseStyles.flex1}>
          <Text type="item">{label}</Text>
          <Text type="note">{note}</Text>
        </View>
      </Tappable>
    )}
  />
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: scale(12), paddingVertical: scale(12) },
  ring: {
    width: scale(22),
    height: scale(22),
    borderRadius: scale(11),
    borderWidth: scale(2),
    borderColor: Colors.BLUE,
  },
});
