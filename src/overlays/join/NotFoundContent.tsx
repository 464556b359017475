/*
 * Shows a white card with a sticker and a short text, which the join overlay falls back to when it
 * has neither a club nor a meet and no failed load. It takes no props and offers no retry, unlike
 * FailedContent.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Sticker, Text } from '~/components/ui';

/** The club or meet to join does not exist. */
export const NotFoundContent = () => (
  <View style={styles.card}>
    <Sticker sticker="shock" style={styles.sticker} />
    <Text size={14} weight={800} align="center" role="heading">
      {i18n.s('common:not_available.title')}
    </Text>
    <Text type="body" align="center" color={Colors.DARKGRAY}>
      {i18n.s('common:not_available.description')}
    </Text>
  </View>
);

/**
 * The side margins keep the card clear of the screen edges, since the card itself sets no width.
 */
const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: verticalScale(6),
    marginHorizontal: scale(32),
    padding: scale(20),
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
  },
  sticker: { width: scale(120), height: scale(120) },
});
