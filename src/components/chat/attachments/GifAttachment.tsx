/*
 * Sizes a GIF from its stored aspect ratio before the file loads, or shows an error text when the
 * attachment holds no usable GIF.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, Image, scale, Text } from '~/components/ui';
import { type ChannelAttachment, gifSource } from '~/stores/channels';

const WIDTH = 180;
/**
 * Caps very tall GIFs: a ratio of 0.25 would give 180 / 0.25 = 720 and is cut to 360, while a
 * ratio of 2 gives 90.
 */
const HIGHEST = 360;
/**
 * Rejects zero, negatives and NaN, which would break the division; the GIF is then square.
 */
const isRatio = (ratio: unknown): ratio is number => typeof ratio === 'number' && ratio > 0;

/** An animated GIF at its own aspect ratio. */
export function GifAttachment({ attachment: { isGiphy, data } }: { attachment: ChannelAttachment }) {
  if (!isGiphy || !data || typeof data.url !== 'string')
    return (
      <View style={styles.missing}>
        <Text size={12} weight={700} color={Colors.RED}>
          {i18n.s('common:error_giphy')}
        </Text>
      </View>
    );
  const ratio = isRatio(data.aspectRatio) ? data.aspectRatio : 1;
  const size = { width: scale(WIDTH), height: scale(Math.min(WIDTH / ratio, HIGHEST)) };
  return (
    <Image
      source={gifSource(data.url)}
      resizeMode="contain"
      style={[styles.gif, size]}
      aria-label={i18n.s('Chat:drawer.gifs')}
    />
  );
}

const styles = StyleSheet.create({
  gif: { borderRadius: scale(12), backgroundColor: Colors.LIGHTERGRAY },
  missing: { padding: scale(8) },
});
