/*
 * Supplies layout pieces for form sections: full-width rows, one of them with a stepper, and a
 * choice drawn as tiles. `AdjustNumBox` builds on `Line`, while `Segments` leaves the choosing to
 * `RadioGroup` and only supplies how an option looks.
 */
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { FormRow, RadioGroup, type RadioOption, Stepper } from '~/components/forms';
import { Colors, scale, Tappable, Text } from '~/components/ui';

/** Stretches a form row across a section's side padding, under a hairline. */
export const Line = ({ children }: { children: ReactNode }) => <View style={styles.line}>{children}</View>;

/** A titled row with a stepper. */
export const AdjustNumBox = ({ note, ...stepper }: ComponentProps<typeof Stepper> & { note?: string }) => (
  <Line>
    <FormRow title={stepper.label} note={note}>
      <Stepper {...stepper} />
    </FormRow>
  </Line>
);

interface SegmentsProps<Value> {
  label: string;
  /**
   * Without it no heading is drawn, but the label is still passed on to `RadioGroup`.
   */
  showLabel?: boolean;
  options: readonly RadioOption<Value>[];
  /**
   * When omitted, no option is disabled.
   */
  isDisabled?: (value: Value) => boolean;
  /**
   * `NoInfer` leaves the options to determine the type, so a value that is not among them is a
   * type error instead of widening the type.
   */
  value: NoInfer<Value> | null | undefined;
  onChange: (value: NoInfer<Value>) => void;
}

/** A single choice as equal boxes side by side, the selected one green. */
export function Segments<Value extends string | number>({
  showLabel,
  isDisabled,
  ...group
}: SegmentsProps<Value>) {
  return (
    <RadioGroup
      {...group}
      look="tiles"
      heading={showLabel ? 'groupLabel' : 'none'}
      renderOption={({ value, label, note, isChosen, onPress }) => {
        // Disabling blocks the press and grays the label, but leaves the green of a selected tile,
        // so the current choice stays visible even where it can no longer be picked.
        const disabled = isDisabled?.(value);
        return (
          <Tappable
            role="radio"
            aria-checked={isChosen}
            disabled={disabled}
            onPress={onPress}
            style={[styles.segment, isChosen && styles.selected]}
          >
            <Text
              size={13}
              weight={isChosen ? 700 : 600}
              align="center"
              color={disabled ? Colors.GRAY : Colors.BLACK}
            >
              {label}
            </Text>
            {note ? (
              <Text size={11} weight={500} align="center" color={isChosen ? Colors.BLACK : Colors.DARKGRAY}>
                {note}
              </Text>
            ) : null}
          </Tappable>
        );
      }}
    />
  );
}

/**
 * A line reaches 16 units out on both sides and pads its content by 2, so the content starts 14
 * units outside the section's own. In a segment, `flex: 1` makes the tiles equally wide whatever
 * their labels.
 */
const styles = StyleSheet.create({
  line: {
    marginHorizontal: -scale(16),
    paddingHorizontal: scale(2),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  segment: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: scale(40),
    paddingVertical: scale(8),
    paddingHorizontal: scale(4),
    borderWidth: scale(1),
    borderRadius: scale(12),
    borderColor: Colors.LIGHTGRAY,
  },
  selected: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
});
