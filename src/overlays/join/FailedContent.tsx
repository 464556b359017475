/*
 * Wraps the shared error state in a white card for the join overlay; the retry is left to the
 * caller, which passes the loader's own load.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { ErrorState } from '~/components/ui';

/** The club or meet to join failed to load. */
export const FailedContent = ({ onRetry }: { onRetry: () => void }) => (
  <View style={styles.card}>
    <ErrorState onRetry={onRetry} />
  </View>
);

const styles = StyleSheet.create({
  card: { marginHorizontal: scale(32), borderRadius: scale(16), backgroundColor: Colors.WHITE },
});
