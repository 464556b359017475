import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Tappable, Text, announce } from '~/components/ui';

interface Props {
  /** What is counted, for screen readers. */
  label: string;
  value: number;
  onChange: (value: number) => void;
  min?: number;
  max?: number;
  step?: number;
  format?: (value: number) => string;
  disabled?: boolean;
}

/** A number between a minus and a plus button, each of which turns grey at its bound. */
export function Stepper({
  label,
  value,
  onChange,
  min = 0,
  max = Infinity,
  step = 1,
  format = String,
  disabled,
}: Props) {
  // Rounded, so that steps of 0.1 don't pile up floating-point errors.
  const change = (by: number) => {
    const changed = Math.min(max, Math.max(min, Number((value + by).toFixed(6))));
    announce(format(changed));
    onChange(changed);
  };
  return (
    <View role="group" aria-label={label} style={styles.stepper}>
      <StepButton
        label={i18n.s('kit:decrease', { name: label })}
        disabled={disabled || value <= min}
        onPress={() => change(-step)}
      />
      <Text size={16} weight={800} align="center" role="status" style={styles.value}>
        {format(value)}
      </Text>
      <StepButton
        isPlus
        label={i18n.s('kit:increase', { name: label })}
        disabled={disabled || value >= max}
        onPress={() => change(step)}
      />
    </View>
  );
}

interface StepButtonProps {
  label: string;
  isPlus?: boolean;
  disabled: boolean;
  onPress: () => void;
}

function StepButton({ label, isPlus, disabled, onPress }: StepButtonProps) {
  const bar = [styles.bar, { backgroundColor: disabled ? Colors.GRAY : Colors.BLUE }];
  return (
    <Tappable aria-label={label} disabled={disabled} onPress={onPress} style={styles.button}>
      <View style={bar} />
      {isPlus && <View style={[bar, styles.upright]} />}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  stepper: { flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  value: { minWidth: scale(26) },
  button: {
    width: scale(34),
    height: scale(34),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(8),
    backgroundColor: Colors.LIGHTBLUE,
  },
  bar: { position: 'absolute', width: scale(12), height: scale(2), borderRadius: scale(1) },
  upright: { transform: [{ rotate: '90deg' }] },
});
