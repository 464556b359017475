/*
 * Fills the screen with a back button above the default skeleton rows, so that the user can leave
 * a page before its value has arrived.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { BackButton, TopSpace } from '~/components/ui';
import { LoadingRows } from './LoadingRows';

export const LoadingPage = ({ onBack }: { onBack: () => void }) => (
  <View style={styles.page}>
    <TopSpace extraSpace={4} />
    <BackButton onPress={onBack} style={styles.back} />
    <LoadingRows />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  back: { alignSelf: 'flex-start', marginLeft: scale(6) },
});
