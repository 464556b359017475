import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { LoadingMark, scale, Text } from '~/components/ui';

/** Covers the page while the server draws the brackets again. */
export const ManageSeedsUpdating = () => (
  <View role="status" style={[StyleSheet.absoluteFill, styles.veil]}>
    <LoadingMark size={40} />
    <Text type="item">{i18n.s('competitions:arranging_matches')}</Text>
  </View>
);

const styles = StyleSheet.create({
  veil: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(12),
    backgroundColor: 'rgba(255, 255, 255, 0.94)',
  },
});
