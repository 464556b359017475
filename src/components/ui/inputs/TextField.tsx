/*
 * Stacks a label, a `TextInput` and a `FieldError`. The visible label is hidden from screen
 * readers because the input carries the same text as its `aria-label`, which would otherwise be
 * heard twice.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { verticalScale } from '~/common/scaling';
import { Text } from '../text/Text';
import { ErrorMark } from './ErrorMark';
import { FieldError } from './FieldError';
import { TextInput } from './TextInput';

/**
 * An explicit `hasError` marks the field without a message. It also overrides the value derived
 * from `error`, because the input's props are spread last.
 */
interface Props extends ComponentProps<typeof TextInput> {
  label: string;
  /** A short validation message. */
  error?: string;
}

/** A form field with its label above and its error below. */
export const TextField = ({ label, error, ...input }: Props) => (
  <View style={styles.field}>
    {(input.hasError || error) && <ErrorMark />}
    <Text size={13} weight={700} aria-hidden>
      {label}
    </Text>
    <TextInput aria-label={label} hasError={Boolean(error)} {...input} />
    <FieldError error={error} />
  </View>
);

const styles = StyleSheet.create({
  field: { gap: verticalScale(6), marginBottom: verticalScale(14) },
});
