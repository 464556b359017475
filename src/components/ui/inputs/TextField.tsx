import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon } from '../artwork';
import { Text } from '../text/Text';
import { TextInput } from './TextInput';

interface Props extends ComponentProps<typeof TextInput> {
  label: string;
  /** What is missing, in a few words. */
  error?: string;
}

/** One question of a form: its label above, what is wrong with the answer below. */
export const TextField = ({ label, error, ...input }: Props) => (
  <View style={styles.field}>
    <Text size={13} weight={700} aria-hidden>
      {label}
    </Text>
    <TextInput aria-label={label} hasError={Boolean(error)} {...input} />
    {error && (
      <View role="alert" style={styles.error}>
        <SvgIcon name="ico-close-fill" size={13} color={Colors.RED} />
        <Text type="note" color={Colors.BLACK} style={styles.words}>
          {error}
        </Text>
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  field: { gap: verticalScale(6), marginBottom: verticalScale(14) },
  error: { flexDirection: 'row', alignItems: 'center', gap: scale(5) },
  words: { flexShrink: 1 },
});
