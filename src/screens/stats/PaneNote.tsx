import { StyleSheet } from 'react-native';
import { Colors, scale, Text } from '~/components/ui';

/** The sentence at the top of a pane that says what it shows. */
export const PaneNote = ({ text }: { text: string }) => (
  <Text type="body" size={13} color={Colors.DARKGRAY} style={styles.note}>
    {text}
  </Text>
);

const styles = StyleSheet.create({ note: { flexShrink: 1, paddingHorizontal: scale(16) } });
