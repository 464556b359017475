/*
 * Shows a validation message as an alert row and hands the same text to `useAnnouncement`. The
 * `ErrorMark` must stay inside the `role="alert"` view: on the web, `markField` looks for that
 * ancestor to link the message to its field.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { SvgIcon } from '../artwork';
import { useAnnouncement } from '../text/announce';
import { Text } from '../text/Text';
import { ErrorMark } from './ErrorMark';

/** The error message below a field; nothing without one. */
export function FieldError({ error }: { error?: string }) {
  // Runs before the empty case is decided, because a hook must be called on every render, with or
  // without an error.
  useAnnouncement(error);
  return error ? (
    <View role="alert" style={styles.error}>
      <ErrorMark />
      <SvgIcon name="ico-close-fill" size={13} color={Colors.RED} />
      <Text type="note" color={Colors.BLACK} style={styles.words}>
        {error}
      </Text>
    </View>
  ) : null;
}

const styles = StyleSheet.create({
  error: { flexDirection: 'row', alignItems: 'center', gap: scale(5) },
  words: { flexShrink: 1 },
});
