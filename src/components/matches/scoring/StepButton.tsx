/*
 * Draws a plus or minus from plain bars and reports its delta on each press. It holds no count, so
 * the parent adds the delta and decides when the button is disabled.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Tappable } from '~/components/ui';

interface Props {
  delta: 1 | -1;
  /** What is counted, for screen readers. */
  name: string;
  onStep: (delta: number) => void;
  disabled?: boolean;
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** A plus or minus that counts every tap, however fast. */
export function StepButton({ delta, name, onStep, disabled, size = 13, style }: Props) {
  // The sign's box scales with size, while the button keeps a touch area of at least 44 by 44.
  const box = { width: scale(size), height: scale(size) };
  // Both strokes share this style. They are positioned absolutely, so the rotated one crosses the
  // other at the centre and turns a minus into a plus.
  const bar = [styles.bar, { backgroundColor: disabled ? Colors.GRAY : Colors.BLUE }];
  return (
    <Tappable
      aria-label={i18n.s(delta > 0 ? 'kit:increase' : 'kit:decrease', { name })}
      disabled={disabled}
      onPress={() => onStep(delta)}
      style={[styles.button, style]}
    >
      <View style={[styles.sign, box]}>
        <View style={bar} />
        {delta > 0 && <View style={[bar, styles.upright]} />}
      </View>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  button: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  sign: { justifyContent: 'center' },
  bar: { position: 'absolute', width: '100%', height: 2, borderRadius: 1 },
  upright: { transform: [{ rotate: '90deg' }] },
});
