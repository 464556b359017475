import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { scale, Text, TextField } from '~/components/ui';

type Props = ComponentProps<typeof TextField> & { value: string; maxLength: number };

/** A text field that shows how much of its length limit is used. */
export const CountedField = (props: Props) => (
  <View>
    <TextField {...props} />
    <Text type="note" style={styles.counter}>{`${props.value.length}/${props.maxLength}`}</Text>
  </View>
);

const styles = StyleSheet.create({ counter: { position: 'absolute', top: 0, right: scale(2) } });
