import { StyleSheet } from 'react-native';
import { scale, Sticker } from '~/components/ui';
import type { ChannelAttachment } from '~/stores/channels';

export const StickerAttachment = ({ attachment: { reference, text } }: { attachment: ChannelAttachment }) => (
  <Sticker sticker={reference} text={text || undefined} style={styles.sticker} />
);

const styles = StyleSheet.create({ sticker: { width: scale(105), height: scale(105) } });
