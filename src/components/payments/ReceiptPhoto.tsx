import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Media, MEDIA_SIZES } from '~/components/ui';
import type { MediaItem } from '~/stores/media/MediaItem';

/** A receipt, fitted whole into its parent. */
export const ReceiptPhoto = ({ media }: { media: MediaItem }) => (
  <View role="group" aria-label={i18n.s('payment:proof_of_payment')} style={StyleSheet.absoluteFill}>
    {/* Keyed, so that a replaced photo does not inherit the previous one's loading or error state. */}
    <Media
      key={media.id}
      id={media.id}
      media={media}
      size={MEDIA_SIZES.lg}
      resizeMode="contain"
      style={styles.photo}
    />
  </View>
);

const styles = StyleSheet.create({
  photo: { width: '100%', height: '100%', backgroundColor: 'transparent' },
});
