import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, ErrorMark, FieldError, type IconName, scale, SvgIcon, Text } from '~/components/ui';

export interface RowLabelProps {
  icon?: IconName;
  title: string;
  note?: string;
  /** Turns the title red. */
  isAlert?: boolean;
  /** The value is missing: likewise, and screen readers say so. */
  hasError?: boolean;
  error?: string;
}

/** The icon and texts at the start of a row. */
export function RowLabel({ icon, title, note, error, hasError = Boolean(error), isAlert }: RowLabelProps) {
  const isRed = hasError || isAlert;
  return (
    <>
      <SvgIcon name={icon} size={20} color={Colors.BLUE} />
      <View style={[rowTextStyle, styles.label]}>
        <Text size={14} weight={isRed ? 700 : 600} color={isRed ? Colors.RED : Colors.BLACK}>
          {title}
        </Text>
        {hasError && <ErrorMark isMissing={!error} />}
        {note ? <Text type="note">{note}</Text> : null}
        <FieldError error={error} />
      </View>
    </>
  );
}

/** A labelled row with any control at its end, such as a `Stepper`. */
export const FormRow = ({ children, ...label }: RowLabelProps & { children?: ReactNode }) => (
  <View style={rowStyle}>
    <RowLabel {...label} />
    {children}
  </View>
);

const styles = StyleSheet.create({
  // In browsers, as wide as its longest word. Otherwise a long value would break that word.
  label: { minWidth: 'auto' },
});

export const { rowStyle, rowTextStyle } = StyleSheet.create({
  rowStyle: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    minHeight: scale(52),
    paddingVertical: scale(8),
    paddingHorizontal: scale(14),
  },
  rowTextStyle: { flex: 1 },
});
