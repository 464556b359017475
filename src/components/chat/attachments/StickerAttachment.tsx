/*
 * Draws a sticker in a fixed square and exposes it to screen readers as one labelled image.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale, Sticker } from '~/components/ui';
import type { ChannelAttachment } from '~/stores/channels';

/**
 * `||` also replaces an empty text, so the label falls back to the general word.
 */
export const StickerAttachment = ({ attachment: { reference, text } }: { attachment: ChannelAttachment }) => (
  <View accessible role="img" aria-label={text || i18n.s('common:sticker')} style={styles.sticker}>
    <Sticker sticker={reference} text={text || undefined} />
  </View>
);

const styles = StyleSheet.create({ sticker: { width: scale(105), height: scale(105) } });
